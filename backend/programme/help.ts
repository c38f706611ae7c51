/*
 * Turns a table of help cards, keyed by the place where each is shown, into the records that the
 * app receives. Places are written as keys of Context, so the compiler refuses an unknown one.
 * They become Context's values only in the last step, both for where a card appears and for where
 * its buttons lead.
 */
import { Context } from '../../src/contracts/records/tables'
import { ContextualHelpDetailRec } from '../../src/contracts/records/Velmora_CS'

type Place = keyof typeof Context

interface Card {
  title: string
  subtitle: string
  text: string
  /** A picture of public/art/help/. */
  picture: string
  /**
   * Each card names its own place here; only the second button of the home card leads somewhere
   * else.
   */
  button: [words: string, to: Place]
  /**
   * Without it, the record's words and link for the second button are both undefined, so neither
   * comes without the other.
   */
  secondButton?: [words: string, to: Place]
}

/** What a cardholder is shown once, at the first visit of a place. */
const cards: Partial<Record<Place, Card>> = {
  home: {
    title: 'O seu telemóvel é o cartão', subtitle: 'Bem-vinda, bem-vindo', picture: 'welcome',
    text: 'Na caixa, toque em «Usar cartão» e mostre o código. Descontos, saldo e selos entram sozinhos.',
    button: ['Percebi', 'home'], secondButton: ['Ver os meus cupões', 'coupons'],
  },
  coupons: {
    title: 'Escolha e poupe', subtitle: 'Os seus cupões', picture: 'coupons',
    text: 'Toque nos cupões que quer usar. Na próxima compra são descontados todos de uma vez.',
    button: ['Percebi', 'coupons'],
  },
  stampBooks: {
    title: 'Os selos já não se perdem', subtitle: 'Cadernetas', picture: 'stamps',
    text: 'Cada compra junta selos à sua caderneta. Quando estiver cheia, o prémio é seu.',
    button: ['Percebi', 'stampBooks'],
  },
  stores: {
    title: 'A loja mais perto de si', subtitle: 'Lojas', picture: 'stores',
    text: 'Veja horários, contactos e onde pode pagar com a app ou estacionar.',
    button: ['Percebi', 'stores'],
  },
  games: {
    title: 'Jogue e ganhe', subtitle: 'Jogos', picture: 'games',
    text: 'Uma jogada por dia em cada jogo. Os prémios chegam como cupões ou saldo.',
    button: ['Jogar', 'games'],
  },
  footballLeague: {
    title: 'O seu lugar no estádio', subtitle: 'Futebol', picture: 'league',
    text: 'Escolha o jogo, compre os vales com desconto e mostre-os à entrada.',
    button: ['Ver jogos', 'footballLeague'],
  },
}

/**
 * Object.entries widens the keys to string, hence the cast back to Place. The home card gets
 * Context.home as ContextId, /art/help/welcome.svg as its picture and Context.coupons as its
 * second link. All cards share one period.
 */
export const contextualHelp = Object.entries(cards).map(([place, card]) => ContextualHelpDetailRec({
  ContextId: Context[place as Place],
  Title: card.title,
  SubTilte: card.subtitle,
  Text: card.text,
  ImagePath: `/art/help/${card.picture}.svg`,
  ButtonPrimary: card.button[0],
  LinkPrimary: Context[card.button[1]],
  ButtonSecondary: card.secondButton?.[0],
  LinkSecondary: card.secondButton && Context[card.secondButton[1]],
  StartDate: '2026-01-01',
  EndDate: '2099-12-31',
  IsActive: true,
}))
