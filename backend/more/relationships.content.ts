/*
 * Keeps the advantages and partners of the programme as data, in Portuguese and English, and turns
 * them into the records that the app gets. An entry holds its wordings in pairs;
 * relationships(say) walks through both lists, lets say make one text of a pair and builds a
 * record from the result. Nothing is kept between calls, so the same lists serve callers of either
 * language. The order in the lists is the order of the result, advantages first.
 */
import { RelationshipType } from '../../src/contracts/records/tables'
import { Sync_RelationshipDetailRec } from '../../src/contracts/records/Velmora_CS'
import { encoded } from '../programme/markup'
import type { Say, Words } from '../runtime/sessions'

/**
 * One entry as it is written here, before a language is chosen. It doesn't say its own type: that
 * follows from the list it stands in, so moving an entry to the other list changes its
 * RelationshipTypeId.
 */
interface Relationship {
  /**
   * Becomes RelationshipId. Both lists end up in one array, so a number must not be used twice
   * across them: advantages have 1 to 5 and partnerships 11 to 16.
   */
  id: number
  /** A picture of public/art/. */
  picture: string
  /**
   * Portuguese first, then English, as in the other pairs. The order counts, because the pair is
   * spread into the arguments of say: the wrong way round, callers would read the other language.
   */
  title: Words
  /**
   * A short category that entries may share, as parking and invoices do with 'In store', so it
   * can't serve as a key.
   */
  label: Words
  subtitle: Words
  /** The page behind it, as markup. */
  page: Words
}

/**
 * Keyed by the names in RelationshipType, so the compiler asks for a list under each of them and
 * refuses a name that isn't there. A new type needs its list here before this compiles; an empty
 * one adds no records.
 */
const lists: Record<keyof typeof RelationshipType, Relationship[]> = {
  advantages: [
    { id: 1, picture: 'advantages/balance', title: ['Saldo em cartão', 'Card balance'], label: ['Poupança', 'Savings'],
      subtitle: ['Use-o em todas as lojas do programa', 'Use it in every store of the programme'],
      page: ['<p>Cada vez que mostra o cartão, os descontos ficam no seu saldo. Na compra seguinte já os pode usar, em qualquer loja do programa.</p><ul><li>Sem mínimo para usar.</li><li>Numa compra, tudo ou só uma parte.</li><li>Vê na app quanto tem e até quando.</li></ul>',
        '<p>Each time you show your card, your discounts go to your balance. You can use them from the next purchase on, in any store of the programme.</p><ul><li>No minimum to use it.</li><li>All of it in one purchase, or only a part.</li><li>The app shows how much you have, and until when.</li></ul>'] },
    { id: 2, picture: 'advantages/exclusive', title: ['Cupões só na app', 'App-only coupons'], label: ['Cupões', 'Coupons'],
      subtitle: ['Escolhidos pelo que costuma comprar', 'Picked to suit what you usually buy'],
      page: ['<p>Todas as semanas chegam cupões que só existem na app. Escolha os que quer e mostre o código: o que poupar fica no saldo em cartão.</p>',
        '<p>New app-only coupons arrive every week. Choose the ones you want and show your code: what you save goes to your card balance.</p>'] },
    { id: 3, picture: 'advantages/parking', title: ['Estacionamento', 'Parking'], label: ['Nas lojas', 'In store'],
      subtitle: ['2\u00A0horas grátis nas lojas grandes', '2\u00A0hours free at large stores'],
      page: ['<p>Nas lojas Brevanta com parque, a cancela abre com a sua matrícula e as primeiras 2\u00A0horas são grátis. Junte a matrícula em Mais › Estacionar.</p>',
        '<p>At Brevanta stores with a car park, the barrier opens for your number plate and the first 2\u00A0hours are free. Add your number plate in More › Parking.</p>'] },
    { id: 4, picture: 'advantages/receipts', title: ['Faturas sem papel', 'Paperless invoices'], label: ['Nas lojas', 'In store'],
      subtitle: ['Tudo na app durante 24\u00A0meses', 'All in the app for 24\u00A0months'],
      page: ['<p>Trocas, garantias, contas da casa: a fatura está sempre na compra. E com a fatura eletrónica ativada tem mais 100 pontos.</p>',
        '<p>Exchanges, warranties, household accounts: the invoice is always with the purchase. And with the electronic invoice turned on, you get 100 points more.</p>'] },
    { id: 5, picture: 'advantages/miles', title: ['Milhas', 'Miles'], label: ['Viagens', 'Travel'],
      subtitle: ['Troque saldo por viagens', 'Turn your balance into trips'],
      page: [`<p>Transforme o seu saldo em milhas aéreas. Escolha quantas e diga-nos o NIF da conta Miles&Rota que as vai receber.</p><h2>Quanto vale</h2>
        <ul><li>10\u00A0€ de saldo dão 1000 milhas.</li><li>As milhas não voltam a ser
        saldo.</li></ul>
        <p>Ainda não tem conta Miles&Rota? <a href="https://milhas.example">Registe-se na página do programa</a>, é grátis.</p>`,
        `<p>Turn your balance into air miles. Choose how many, and give us the tax number of the Miles&Rota account that is to receive them.</p>
        <h2>What they’re worth</h2><ul><li>€10 of balance buys 1,000 miles.</li><li>Miles can’t be turned back into balance.</li></ul>
        <p>No Miles&Rota account yet? <a href="https://milhas.example">Join on the programme’s page</a>, it’s free.</p>`] },
  ],
  partnerships: [
    { id: 11, picture: 'partners/brevanta', title: ['Brevanta', 'Brevanta'], label: ['Supermercado', 'Supermarket'],
      subtitle: ['Supermercados em todo o país', 'Supermarkets all over the country'],
      page: ['<p>Do grande Brevanta ao Brevanta Bairro, ao virar da esquina. Em média, 5% das suas compras voltam em saldo.</p>',
        '<p>From the large Brevanta to the Brevanta Bairro around the corner. On average, 5% of what you spend comes back on your card.</p>'] },
    { id: 12, picture: 'partners/zovo', title: ['Zovo', 'Zovo'], label: ['Combustível', 'Fuel'],
      subtitle: ['Até 12\u00A0cêntimos por litro', 'Up to 12\u00A0cents a litre'],
      page: ['<p>Escolha um cupão Zovo antes de abastecer e mostre o código na caixa. Cada abastecimento aceita um cupão.</p>',
        '<p>Choose a Zovo coupon before you fill up, and show your code at the till. Each fill-up takes one coupon.</p>'] },
    { id: 13, picture: 'partners/zefi', title: ['Zefi', 'Zefi'], label: ['Moda', 'Fashion'],
      subtitle: ['Moda para toda a família', 'Fashion for the whole family'],
      page: ['<p>Novidades todas as semanas e 30\u00A0dias para mudar de ideias. O clube Zefi dá-lhe mais quanto mais o usa.</p>',
        '<p>Something new every week, and 30\u00A0days to change your mind. The more you use the Zefi club, the more it gives you.</p>'] },
    { id: 14, picture: 'partners/tovelar', title: ['Tovelar', 'Tovelar'], label: ['Casa', 'Home'],
      subtitle: ['Casa, jardim e ferramentas', 'Home, garden and tools'],
      page: ['<p>Tudo para cuidar da casa, da lâmpada ao vaso da varanda. Com o cartão, a entrega de compras grandes é grátis até 20\u00A0km.</p>',
        '<p>All you need to look after your home, from the light bulb to the flowerpot on the balcony. With your card, large purchases are delivered free up to 20\u00A0km away.</p>'] },
    { id: 15, picture: 'partners/halvesta', title: ['Halvesta', 'Halvesta'], label: ['Saúde', 'Health'],
      subtitle: ['Consultas e exames a preços reduzidos', 'Appointments and tests at reduced prices'],
      page: ['<p>Consultas, exames e tratamentos mais baratos, em clínicas de todo o país. Procure na app o preço de cada um antes de marcar.</p>',
        '<p>Cheaper appointments, tests and treatments, in clinics all over the country. Look up the price of each one in the app before you book.</p>'] },
    { id: 16, picture: 'partners/orbelle', title: ['Orbelle', 'Orbelle'], label: ['Pagamentos', 'Payments'],
      subtitle: ['O cartão de pagamento do grupo', 'The group’s payment card'],
      page: ['<p>Pague como quiser e ganhe 1% em saldo em todas as suas compras, dentro e fora das nossas lojas.</p>',
        '<p>Pay as you like and get 1% back on your card for everything you buy, inside and outside our stores.</p>'] },
  ],
}

/**
 * Object.entries gives the names of the lists as plain strings, hence the cast, which the type of
 * lists makes true. Zovo, in English, becomes RelationshipId 12 with the type of partnerships,
 * Label 'Fuel' and ImagePath '/art/partners/zovo.svg', so a picture is written without its
 * extension. The page is brought down to one language before encoded gets it.
 */
export const relationships = (say: Say) => Object.entries(lists)
  .flatMap(([type, list]) => list.map(({ id, title, subtitle, label, picture, page }) => Sync_RelationshipDetailRec({
    RelationshipId: id,
    RelationshipTypeId: RelationshipType[type as keyof typeof RelationshipType],
    Title: say(...title),
    Subtitle: say(...subtitle),
    Label: say(...label),
    Description: encoded(say(...page)),
    ImagePath: `/art/${picture}.svg`,
  })))
