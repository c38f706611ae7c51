import { RelationshipType } from '../../src/contracts/records/tables'
import { Sync_RelationshipDetailRec } from '../../src/contracts/records/Velmora_CS'
import { encoded } from '../programme/markup'

interface Relationship {
  id: number
  title: string
  subtitle: string
  label: string
  /** A picture of public/art/. */
  picture: string
  /** The page behind it, as markup. */
  page: string
}

const lists: Record<keyof typeof RelationshipType, Relationship[]> = {
  advantages: [
    { id: 1, title: 'Saldo em cartão', subtitle: 'Use-o em todas as lojas do programa', label: 'Poupança', picture: 'advantages/balance',
      page: '<p>Cada vez que mostra o cartão, os descontos ficam no seu saldo. Na compra seguinte já os pode usar, em qualquer loja do programa.</p><ul><li>Sem mínimo para usar.</li><li>Numa compra, tudo ou só uma parte.</li><li>Vê na app quanto tem e até quando.</li></ul>' },
    { id: 2, title: 'Cupões só na app', subtitle: 'Escolhidos pelo que costuma comprar', label: 'Cupões', picture: 'advantages/exclusive',
      page: '<p>Todas as semanas chegam cupões que só existem na app. Escolha os que quer, mostre o código e são descontados de uma vez.</p>' },
    { id: 3, title: 'Estacionamento', subtitle: '2 horas grátis nas lojas grandes', label: 'Nas lojas', picture: 'advantages/parking',
      page: '<p>Nas lojas Brevanta com parque, a cancela abre com a sua matrícula e as primeiras 2 horas são grátis. Junte a matrícula em Mais › Estacionar.</p>' },
    { id: 4, title: 'Faturas sem papel', subtitle: 'Tudo na app durante 24 meses', label: 'Nas lojas', picture: 'advantages/receipts',
      page: '<p>Trocas, garantias, contas da casa: a fatura está sempre na compra. E com a fatura eletrónica ativada tem mais 100 pontos.</p>' },
    { id: 5, title: 'Milhas', subtitle: 'Troque saldo por viagens', label: 'Viagens', picture: 'advantages/miles',
      page: `<p>Transforme o seu saldo em milhas aéreas. Escolha quantas e diga-nos o NIF da conta Miles&Rota que as vai receber.</p><h2>Quanto vale</h2>
        <ul><li>10\u00A0€ de saldo dão 1000 milhas.</li><li>As milhas não voltam a ser
        saldo.</li></ul>
        <p>Ainda não tem conta Miles&Rota? <a href="https://milhas.example">Registe-se na página do programa</a>, é grátis.</p>` },
  ],
  partnerships: [
    { id: 11, title: 'Brevanta', subtitle: 'Supermercados em todo o país', label: 'Supermercado', picture: 'partners/brevanta',
      page: '<p>Do grande Brevanta ao Brevanta Bairro, ao virar da esquina. Em média, 5% das suas compras voltam em saldo.</p>' },
    { id: 12, title: 'Zovo', subtitle: 'Até 12 cêntimos por litro', label: 'Combustível', picture: 'partners/zovo',
      page: '<p>Escolha um cupão Zovo antes de abastecer e mostre o código na caixa. Cada abastecimento aceita um cupão.</p>' },
    { id: 13, title: 'Zefi', subtitle: 'Moda para toda a família', label: 'Moda', picture: 'partners/zefi',
      page: '<p>Novidades todas as semanas e 30 dias para mudar de ideias. O clube Zefi dá-lhe mais quanto mais o usa.</p>' },
    { id: 14, title: 'Tovelar', subtitle: 'Casa, jardim e ferramentas', label: 'Casa', picture: 'partners/tovelar',
      page: '<p>Tudo para cuidar da casa, da lâmpada ao vaso da varanda. Com o cartão, a entrega de compras grandes é grátis até 20\u00A0km.</p>' },
    { id: 15, title: 'Halvesta', subtitle: 'Consultas e exames a preços reduzidos', label: 'Saúde', picture: 'partners/halvesta',
      page: '<p>Consultas, exames e tratamentos mais baratos, em clínicas de todo o país. Procure na app o preço de cada um antes de marcar.</p>' },
    { id: 16, title: 'Orbelle', subtitle: 'O cartão de pagamento do grupo', label: 'Pagamentos', picture: 'partners/orbelle',
      page: '<p>Pague como quiser e ganhe 1% em saldo em todas as suas compras, dentro e fora das nossas lojas.</p>' },
  ],
}

export const relationships = Object.entries(lists)
  .flatMap(([type, list]) => list.map(({ id, title, subtitle, label, picture, page }) => Sync_RelationshipDetailRec({
    RelationshipId: id,
    RelationshipTypeId: RelationshipType[type as keyof typeof RelationshipType],
    Title: title,
    Subtitle: subtitle,
    Label: label,
    Description: encoded(page),
    ImagePath: `/art/${picture}.svg`,
  })))
