/** The hunt's terms, which are in Portuguese only. */
export const HTML_TCs_PT = `<h2>Caça ao tesouro do Festival da Comida</h2>
<p>A caça ao tesouro é para quem tem o cartão Velmora e visita o festival. Participar é grátis.</p>
<h3>Como se joga</h3>
<p>Cada banca do mapa tem um código QR e uma pergunta. Leia o código com a app e responda. Pode tentar as vezes que quiser.</p>
<h3>Onde se joga</h3>
<p>A caça só abre nas lojas Brevanta que recebem o festival.</p>
<h3>Os seus dados</h3>
<p>A caça vê a sua localização só para saber se já chegou ao festival, e não a envia. Os desafios que encontrou ficam no telemóvel.</p>`
