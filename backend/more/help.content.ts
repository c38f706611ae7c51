/*
 * Keeps the help cards in both languages, keyed by the place they belong to, and makes records of
 * them in the language of the caller. Places are written by name here and become the numbers or
 * values of Context only in contextualHelp.
 */
import { Context } from '../../src/contracts/records/tables'
import { ContextualHelpDetailRec } from '../../src/contracts/records/Velmora_CS'
import type { Say, Words } from '../runtime/sessions'

/**
 * Taken from Context itself, so a card or button for a place that Context doesn't have fails to
 * compile.
 */
type Place = keyof typeof Context

interface Card {
  title: Words
  subtitle: Words
  text: Words
  /** A picture of public/art/help/. */
  picture: string
  /**
   * The label comes first, then the place it leads to. A button that leads to the card's own
   * place, as those with "Got it" do, just names that place again.
   */
  button: [words: Words, to: Place]
  secondButton?: [words: Words, to: Place]
}

const understood: Words = ['Percebi', 'Got it']

/** What a cardholder is shown once, at the first visit of home and of the league. */
const cards: Partial<Record<Place, Card>> = {
  home: {
    title: ['O seu telemóvel é o cartão', 'Your phone is the card'], subtitle: ['Boas-vindas', 'Welcome'], picture: 'phone',
    text: ['Na caixa, toque em «Usar cartão», escolha os cupões e mostre o código. O saldo e os selos juntam-\u2060se sozinhos.',
      'At the till, tap “Use Card”, choose your coupons and show the code. Your balance and stamps add up by themselves.'],
    button: [understood, 'home'], secondButton: [['Ver os meus cupões', 'See my coupons'], 'coupons'],
  },
  footballLeague: {
    title: ['O seu lugar no estádio', 'Your seat in the stadium'], subtitle: ['Futebol', 'Football'], picture: 'league',
    text: ['Escolha o jogo e compre aqui os seus vouchers. Antes do jogo, troque-os por bilhetes.',
      'Choose the match and buy your vouchers here. Exchange them for tickets before it begins.'],
    button: [understood, 'footballLeague'],
  },
  footballCup: {
    title: ['Com bilhete na mão', 'Ticket in hand'], subtitle: ['Taça', 'Cup'], picture: 'league',
    text: ['Escolha o lado, o setor e quem vai. O bilhete dá entrada direta no estádio.',
      'Choose your side, the sector and who is coming. The ticket lets you straight into the stadium.'],
    button: [understood, 'footballCup'],
  },
}

/**
 * Object.entries gives its keys as plain strings, hence the cast back to Place. For a card without
 * a second button, both secondary fields are undefined.
 */
export const contextualHelp = (say: Say) => Object.entries(cards).map(([place, card]) => ContextualHelpDetailRec({
  ContextId: Context[place as Place],
  Title: say(...card.title),
  SubTilte: say(...card.subtitle),
  Text: say(...card.text),
  ImagePath: `/art/help/${card.picture}.svg`,
  ButtonPrimary: say(...card.button[0]),
  LinkPrimary: Context[card.button[1]],
  ButtonSecondary: card.secondButton && say(...card.secondButton[0]),
  LinkSecondary: card.secondButton && Context[card.secondButton[1]],
  StartDate: '2026-01-01',
  EndDate: '2099-12-31',
  IsActive: true,
}))
