import { SubscriptionDynamicRec, SubscriptionsRec } from '../../src/contracts/records/subscriptions'
import { toJSON } from '../../src/runtime/record'
import { encoded } from '../programme/markup'
import type { Say } from '../runtime/sessions'

/** What partners offer to whoever has the card, in the caller's language. */
export const subscriptions = (say: Say) => [
  {
    Label: 'Gazetor', banner: 'newspaper', art: 'newspaper', IsBPayGazetor: true, PageButton: say('Subscrever', 'Subscribe'),
    PagePrice: say('4,99\u00A0€ por mês', '€4.99 a month'),
    PageTitle: say('O jornal do dia, ao pequeno-almoço', 'Today’s paper, with your breakfast'),
    PagePresentation: say('Leia o Gazetor no telemóvel todas as manhãs e receba a edição em papel ao fim de semana. Por 4,99\u00A0€ por mês, sem fidelização.',
      'Read Gazetor on your phone every morning, and get the printed paper at the weekend. €4.99 a month, cancel whenever you like.'),
    PageTerms: encoded(say('<h3>Condições</h3><ul><li>4,99\u00A0€ por mês, no cartão preferencial.</li><li>Pode cancelar quando quiser, no site do Gazetor.</li><li>A edição em papel chega aos sábados e domingos.</li></ul>',
      '<h3>Terms</h3><ul><li>€4.99 a month, on your preferred card.</li><li>Cancel whenever you like, on Gazetor’s site.</li><li>The printed paper comes on Saturdays and Sundays.</li></ul>')),
  },
  {
    Label: 'Zovo Energia', banner: 'energy', art: 'energy', IsBottomSheetZovo: true, PageButton: say('Aderir', 'Join'),
    PageTitle: say('Luz em casa, saldo no cartão', 'Power at home, balance on your card'),
    PagePresentation: say('Mude a eletricidade para a Zovo Energia e receba todos os meses 5% da fatura em saldo no cartão.',
      'Move your electricity to Zovo Energia, and get 5% of each bill back on your card every month.'),
    PageTerms: encoded(say('<p>O saldo chega ao cartão até 5\u00A0dias depois de pagar a fatura.</p>',
      '<p>The balance reaches your card within 5\u00A0days of paying the bill.</p>')),
  },
  {
    Label: 'Halvesta', banner: 'health', art: 'health', PageButton: say('Saber mais', 'Find out more'),
    PageButtonUrl: 'https://halvesta.example/plano',
    PageTitle: say('Consultas mais baratas para toda a família', 'Cheaper appointments for the whole family'),
    PagePresentation: say('Médicos, dentistas e análises com preços acordados.', 'Doctors, dentists and tests at agreed prices.'),
    PageTerms: '',
  },
  {
    Label: 'Tovelar', banner: 'garden', art: 'garden', PageButton: say('Escolher a primeira', 'Choose your first'),
    PageButtonUrl: 'https://tovelar.example/plantas',
    PageTitle: say('Uma planta nova todos os meses', 'A new plant every month'),
    PagePresentation: say('Escolhida para a sua casa e para a estação, entregue à porta por 9,90\u00A0€.',
      'Chosen for your home and the season, brought to your door for €9.90.'),
    PageTerms: '',
  },
].map(({ Label, banner, art, ...page }, at) => SubscriptionsRec({
  Id: at + 1, Label, Title: page.PageTitle, ImagePath: `/art/banners/${banner}.svg`,
  JSONSubscription: toJSON(SubscriptionDynamicRec, SubscriptionDynamicRec({ ...page, PageImage: `/art/subscriptions/${art}.svg` })),
}))
