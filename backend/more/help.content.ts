import { Context } from '../../src/contracts/records/tables'
import { ContextualHelpDetailRec } from '../../src/contracts/records/Velmora_CS'
import type { Say, Words } from '../runtime/sessions'

type Place = keyof typeof Context

interface Card {
  title: Words
  subtitle: Words
  text: Words
  /** A picture of public/art/help/. */
  picture: string
  button: [words: Words, to: Place]
  secondButton?: [words: Words, to: Place]
}

const understood: Words = ['Percebi', 'Got it']

/** What a cardholder is shown once, at the first visit of a place. */
const cards: Partial<Record<Place, Card>> = {
  home: {
    title: ['O seu telemóvel é o cartão', 'Your phone is the card'], subtitle: ['Boas-vindas', 'Welcome'], picture: 'phone',
    text: ['Na caixa, toque em «Usar cartão», escolha os cupões e mostre o código. O saldo e os selos são automáticos.',
      'At the till, tap “Use Card”, choose your coupons and show the code. Your balance and stamps add up by themselves.'],
    button: [understood, 'home'], secondButton: [['Ver os meus cupões', 'See my coupons'], 'coupons'],
  },
  coupons: {
    title: ['Escolha e poupe', 'Choose and save'], subtitle: ['Os seus cupões', 'Your coupons'], picture: 'coupons',
    text: ['Toque nos cupões que quer usar na próxima compra. O que poupar fica no saldo em cartão.',
      'Tap the coupons you want to use on your next purchase. What you save goes to your card balance.'],
    button: [understood, 'coupons'],
  },
  stampBooks: {
    title: ['Os selos já não se perdem', 'Stamps no longer get lost'], subtitle: ['Cadernetas', 'Stamp books'], picture: 'stamps',
    text: ['Cada compra junta selos à sua caderneta. Quando estiver cheia, o prémio é seu.',
      'Each purchase adds stamps to your book. When it’s full, the reward is yours.'],
    button: [understood, 'stampBooks'],
  },
  stores: {
    title: ['A loja mais próxima de si', 'The store nearest to you'], subtitle: ['Lojas', 'Stores'], picture: 'stores',
    text: ['Veja horários, contactos e onde pode pagar com a app ou estacionar.',
      'See opening hours, contact details, and where you can pay with the app or park.'],
    button: [understood, 'stores'],
  },
  games: {
    title: ['Jogue e ganhe', 'Play and win'], subtitle: ['Jogos', 'Games'], picture: 'games',
    text: ['Jogue todos os dias. Os prémios ficam nos seus cupões.',
      'Play every day. Your prizes go into your coupons.'],
    button: [['Jogar', 'Play'], 'games'],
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
