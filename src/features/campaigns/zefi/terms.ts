/** The club's terms, which are in Portuguese only. */
export const HTML_TCs_PT = `<h2>Club Zefi</h2>
<p>O Club Zefi é para quem tem o cartão Velmora e faz compras nas lojas Zefi. Aderir é grátis.</p>
<h3>Os patamares</h3>
<p>Há três: Friend, Fan e Family. O patamar depende do que gastou nas lojas Zefi desde a última atualização, depois dos descontos. As compras devolvidas deixam de contar.</p>
<h3>As vantagens</h3>
<p>São as do seu patamar e as dos anteriores. Mostre o cartão na caixa: os descontos ficam no saldo em cartão e não se trocam por dinheiro.</p>
<h3>As atualizações</h3>
<p>A app indica o dia da próxima atualização e quanto falta para subir ou manter o patamar.</p>
<h3>Os seus dados</h3>
<p>Usamos as suas compras nas lojas Zefi só para saber o seu patamar.</p>`
