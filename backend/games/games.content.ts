/*
 * Defines the prize games: the coupons they can give, the campaigns with their texts, pictures and
 * days, and the terms that a player reads. The keys of `coupons` are the names of the prizes; a
 * campaign lists them in `awards`, and `couponFor` leads from a name back to its coupon. Days are
 * written as offsets and become calendar dates only when a function is called, so the table needs
 * no upkeep as time passes. Lists for the home page and the hub start from `runningCampaigns`,
 * while `campaignWith` also finds one that isn't running.
 */
import { Context, GamingCampaignType } from '../../src/contracts/records/tables'
import { Gaming_CampaignsRec } from '../../src/contracts/records/Velmora_Gaming_CS'
import { addDays, formatDate } from '../../src/runtime/dates'
import { countedFrom, firstDay, lastDay, timesAgain } from '../programme/dates'
import type { Say, Words } from '../runtime/sessions'
import type { Coupon } from '../coupons/coupons.content'

/**
 * Takes the id away from each member of a union by itself. `T extends unknown` is true for any
 * type; it is there because a conditional type is applied to a union member by member. A plain
 * `Omit` on a union keeps only the keys that all members share, so if kinds of coupon differ by
 * `percent`, `euros` or `surprise`, those keys would be lost and the entries below would no longer
 * check.
 */
type Numberless<T> = T extends unknown ? Omit<T, 'id'> : never

/** What a play may win: a coupon, valid from the day on which it is won. */
const coupons = {
  chocolate: { words: 'Uma tablete de chocolate de culinária', english: 'A bar of cooking chocolate', brand: 'BREVANTA', percent: 100,
    picture: 'chocolate', title: ['Chocolate de culinária', 'Cooking chocolate'],
    offer: ['numa tablete de 200\u00A0g', 'back on a 200\u00A0g bar'], onOne: true, days: [0, 7] },
  fiveEuros: { words: '5\u00A0€ em compras a partir de 30\u00A0€', english: '€5 back when you spend €30', brand: 'BREVANTA', euros: 5,
    picture: 'basket', title: ['Prémio de 5\u00A0€', '€5 prize'], offer: ['em compras', 'back on your shopping'], least: 30, days: [0, 14] },
  twoEuros: { words: '2\u00A0€ em compras a partir de 15\u00A0€', english: '€2 back when you spend €15', brand: 'BREVANTA', euros: 2,
    picture: 'basket', title: ['Prémio de 2\u00A0€', '€2 prize'], offer: ['em compras', 'back on your shopping'], least: 15, days: [0, 14] },
  bread: { words: 'Um pão de mistura', english: 'A loaf of mixed-grain bread', brand: 'BREVANTA', percent: 100, picture: 'bread',
    title: ['Pão de mistura', 'Mixed-grain bread'], offer: ['num pão de 400\u00A0g', 'back on a 400\u00A0g loaf'], onOne: true, days: [0, 7] },
  coffee: { words: 'Um café na cafetaria', english: 'A coffee in the café', brand: 'BREVANTA', percent: 100, picture: 'coffee',
    shelf: 'espresso', title: ['Café', 'Coffee'], offer: ['num café na cafetaria', 'back on a coffee in the café'], onOne: true,
    days: [0, 7] },
  gelado: { words: 'Um gelado', english: 'An ice cream', brand: 'BREVANTA', percent: 100, picture: 'gelado', shelf: 'cones',
    title: ['Gelado', 'Ice cream'], offer: ['num cone à escolha', 'back on a cone of your choice'], onOne: true, days: [0, 7] },
  cheese: { words: '20% em queijos portugueses', english: '20% back on Portuguese cheese', brand: 'BREVANTA', percent: 20, picture: 'cheese',
    title: ['Queijos portugueses', 'Portuguese cheese'], offer: ['em queijos portugueses ao corte', 'back on Portuguese cheese cut to order'],
    days: [0, 7] },
  wine: { words: '25% em vinhos do Douro', english: '25% back on Douro wines', brand: 'BREVANTA', percent: 25, picture: 'wine',
    title: ['Vinhos do Douro', 'Douro wines'], offer: ['em vinhos do Douro', 'back on Douro wines'],
    terms: ['Venda proibida a menores de 18\u00A0anos. Beba com moderação.', 'Not for sale to under-18s. Drink in moderation.'],
    days: [0, 7] },
  fruit: { words: '1\u00A0€ em fruta da época', english: '€1 back on seasonal fruit', brand: 'BREVANTA', euros: 1, picture: 'fruit',
    title: ['Fruta da época', 'Seasonal fruit'], offer: ['em fruta da época', 'back on seasonal fruit'], days: [0, 7] },
  surprise: { words: 'Um cupão-surpresa', english: 'A surprise coupon', brand: 'BREVANTA', surprise: [1, 10], picture: 'basket',
    title: ['Cupão-surpresa', 'Surprise coupon'], offer: ['em compras', 'back on your shopping'], least: 20, days: [0, 7] },
} satisfies Record<string, Numberless<Coupon> & { words: string; english: string }>

/** The right half of a game’s picture, without the room for words. */
const drawingIn = (picture: string) => `/art/games/${picture}.svg#svgView(viewBox(204,0,156,150))`

/** `again` is another turn, `nothing` no prize. */
export type Award = keyof typeof coupons | 'again' | 'nothing'
/**
 * Gives undefined for `again` and `nothing`, the two awards without a coupon, so callers have to
 * allow for that; `termsOf` uses it to leave them out. The cast is needed because `in` doesn't
 * narrow the type of the key. What comes back is the entry of `coupons` itself, not a copy:
 * changing it would change the prize for everyone.
 */
export const couponFor = (award: Award) => (award in coupons ? coupons[award as keyof typeof coupons] : undefined)

/**
 * One game over one stretch of days. The fields left out matter as much as those given: without
 * `place` it isn't listed in the hub or on the home page, without `type` it isn't on the home
 * page, and without prizes in `awards` its terms speak neither of prizes nor of one turn a day. So
 * a new campaign needs these three chosen together.
 */
export interface Campaign {
  /**
   * Has to be unique, as `campaignWith` returns the first match, and should stay with its
   * campaign, since what an account played is looked up by it. It doesn't follow the order of the
   * list, where 9 stands last, so it can't be worked out from the place. It is also added to
   * 2,900,000,000,000 for the code: 10 gives 2900000000010.
   */
  id: number
  /**
   * Which set of requests serves the game. Several campaigns may share one: 4, 10 and 11 are all
   * scratch cards and run at the same time, so there the type alone doesn't tell which is meant.
   * The fruit snake and Save the Planet have none, and `gamingCampaigns` leaves them out, though
   * the hub shows them by their `place`.
   */
  type?: keyof typeof GamingCampaignType
  /** Where it is played. Only a code or a link leads to a game without one. */
  place?: keyof typeof Context
  /**
   * In Portuguese, as `words` is; the fields with English in their names hold the same text for
   * the other language. Both are needed, because some answers send the two side by side and others
   * let `say` choose.
   */
  name: string
  nameInEnglish: string
  words: string
  english: string
  /** Of public/art/games/: dark, with room for light words on its left. */
  picture: string
  /** The hub’s own large one, for the game that it shows first. */
  highlight?: string
  /**
   * Behind the picture in the hub, and on the page of a game at rest when there is no `ground`.
   */
  colour: string
  /** First and last day, counted from the day on which it is offered. */
  days: [from: number, until: number]
  /**
   * Works in three places: the campaign's record gets a notice about age, the award of a wheel or
   * bottle is handed over only when the phone sends `IsOver18`, and the terms say that players
   * must be 18 or over. Set it when a prize such as `wine` is among the awards.
   */
  isForAdults?: boolean
  /** In the order of their places on `board`, the picture that is played with. One that stands there twice comes out twice as often. */
  awards: Award[]
  /**
   * A file name without folder and ending: `wheel-board` is sent as `/art/games/wheel-board.svg`,
   * and a game without a board sends an empty path. The picture and `awards` have to be changed
   * together, or the game would stop at one prize and give another.
   */
  board?: string
  /** What its card is scratched on, in place of the plain colour. */
  background?: string
  /** What fills its page when there is nothing left to play. */
  asleep?: string
  /** The ground of its pages, where it is light. */
  ground?: string
  /** How its prizes come about, where they aren’t drawn. */
  rule?: Words
  /** The brand of the week, or how it is played. */
  info: { title: string; titleInEnglish?: string; words: string; english: string; picture?: string }
}

/**
 * The eight places of `wheel-board`, shared by campaigns 1, 8 and 9: the same array, so a change
 * here reaches all three. The app gets each place as its number from 1, which makes `chocolate` 1,
 * `again` 4 and `surprise` 8. Moving a prize therefore needs the picture redrawn in the same
 * order. There is no `nothing` here, so the terms of these wheels don't warn of turns without a
 * prize.
 */
const wheel: Award[] = ['chocolate', 'fiveEuros', 'bread', 'again', 'coffee', 'twoEuros', 'gelado', 'surprise']

/** In the order in which the home page and the hub show them. */
const campaigns: Campaign[] = [
  {
    id: 1, type: 'rouletteEAN', place: 'roulette', name: 'Roda da Sorte', nameInEnglish: 'Lucky wheel',
    words: 'Rode uma vez por dia e ganhe cupões.', english: 'Spin once a day and win coupons.',
    picture: 'wheel', highlight: 'wheel-large', colour: '#35215C', days: [-12, 18], awards: wheel, board: 'wheel-board',
    info: { title: 'Tovelar', words: 'Tudo para cuidar da casa, da lâmpada ao vaso da varanda.',
      english: 'All you need to look after your home, from the light bulb to the flowerpot on the balcony.', picture: '/art/brands/tovelar.svg' },
  },
  {
    id: 2, type: 'memoryGame', place: 'memoryGame', name: 'Jogo da Memória', nameInEnglish: 'Memory game',
    words: 'Encontre os pares e ganhe um prémio.', english: 'Find the pairs and win a prize.',
    picture: 'memory', colour: '#1F4E8C', days: [-5, 14], awards: ['fiveEuros', 'twoEuros', 'fruit', 'nothing'],
    rule: ['Quanto menos jogadas fizer para encontrar todos os pares, melhor é o prémio: até 14, até 20 ou até 30 jogadas. Baralhar as cartas não apaga as jogadas feitas. Se precisar de mais, tem uma segunda tentativa no mesmo dia',
      'The fewer turns you need to find all pairs, the better the prize: up to 14, up to 20 or up to 30 turns. Shuffling the cards takes no turns away. If you need more, you have a second try on the same day'],
    info: { title: 'Como se joga', titleInEnglish: 'How to play', words: 'Vire duas cartas de cada vez e encontre os pares iguais.',
      english: 'Turn two cards at a time and find the pairs.' },
  },
  {
    id: 3, type: 'spinDaBottle', place: 'spinDaBottle', name: 'Gira a Garrafa', nameInEnglish: 'Spin the bottle',
    words: 'Gire e ganhe o que a garrafa apontar.', english: 'Spin and win what the bottle points at.',
    picture: 'bottle', colour: '#0C5A6B', days: [-3, 27], isForAdults: true,
    awards: ['chocolate', 'fiveEuros', 'cheese', 'again', 'wine', 'twoEuros', 'gelado', 'surprise'],
    board: 'bottle-board', asleep: 'bottle-night',
    info: { title: 'Bebidas e petiscos', titleInEnglish: 'Drinks and snacks',
      words: 'Gire a garrafa e ganhe o prémio que ela apontar. Esta semana há vinhos, queijos e doces. Se parar na seta, joga outra vez.',
      english: 'Spin the bottle and win what it points at. This week there are wines, cheeses and sweets. If it stops at the arrow, you play again.',
      picture: '/art/coupons/wine.svg' },
  },
  {
    id: 4, type: 'scratchCard', place: 'scratchCard', name: 'Raspadinha dos Frescos', nameInEnglish: 'Fresh food scratch card',
    words: 'Raspe e descubra se ganhou.', english: 'Scratch and see if you’ve won.',
    picture: 'scratch', colour: '#8C1C2B', background: 'scratch-market', days: [-8, 18], awards: ['fruit', 'bread', 'twoEuros', 'nothing'],
    info: { title: 'Como se joga', titleInEnglish: 'How to play', words: 'Raspe três vezes com o dedo e descubra se ganhou.',
      english: 'Scratch three times with your finger and see if you’ve won.', picture: drawingIn('scratch') },
  },
  {
    id: 5, type: 'slotMachine', place: 'slotMachine', name: 'Máquina dos Prémios', nameInEnglish: 'Prize machine',
    words: 'Três símbolos iguais dão um prémio.', english: 'Three of a kind wins a prize.',
    picture: 'slots', colour: '#5B2A86', days: [-1, 39], awards: ['fiveEuros', 'twoEuros', 'fruit', 'gelado', 'coffee', 'nothing'],
    board: 'slots-board', ground: '#F0D273',
    info: { title: 'Como se joga', titleInEnglish: 'How to play',
      words: 'Toque em «Jogar» e espere que os três rolos parem. Três símbolos iguais dão um prémio, que fica logo nos seus cupões. Pode jogar uma vez por dia.',
      english: 'Tap “Play” and wait for the three reels to stop. Three of a kind wins a prize, which goes straight into your coupons. You can play once a day.' },
  },
  {
    id: 6, place: 'snake', name: 'Cobra das Frutas', nameInEnglish: 'Fruit snake', words: 'Apanhe fruta e junte pontos.',
    english: 'Catch fruit and collect points.',
    picture: 'snake', colour: '#2E6B3A', days: [-20, 8], awards: [],
    rule: ['Cada fruta vale pontos, que se juntam aos do cartão e se trocam por cupões na loja de cupões até ao fim do mês. Pode jogar as vezes que quiser',
      'Each fruit is worth points, which are added to your card’s and can be exchanged for coupons in the coupon store until the end of the month. You can play as often as you like'],
    info: { title: '', words: '', english: '' },
  },
  {
    id: 7, place: 'saveThePlanet', name: 'Salve o Planeta', nameInEnglish: 'Save the Planet',
    words: 'Cuide da árvore com gestos de todos os dias.', english: 'Look after the tree with everyday habits.',
    picture: 'tree', colour: '#175E63', days: [-20, 38], awards: [],
    rule: ['A árvore cresce com uma rega por dia e com o que faz para poupar papel. Por cada uma que chega ao fim plantamos uma a sério',
      'The tree grows with one watering a day and with what you do to save paper. For each one that is fully grown we plant a real one'],
    info: { title: '', words: '', english: '' },
  },
  {
    id: 8, type: 'rouletteQRCode', name: 'Roda da Loja', nameInEnglish: 'The store’s wheel', words: 'A roda de quem lê o código na loja.',
    english: 'The wheel for those who scan the code in the store.',
    picture: 'wheel', colour: '#35215C', days: [-2, 12], awards: wheel, board: 'wheel-board',
    info: { title: 'Brevanta', words: 'Leia o código à entrada da loja e rode uma vez por dia.',
      english: 'Scan the code at the store’s entrance and spin once a day.', picture: '/art/brands/brevanta.svg' },
  },
  {
    id: 10, type: 'scratchCard', place: 'luckyCard', name: 'Carta da Sorte', nameInEnglish: 'The lucky card',
    words: 'Raspe o trevo e tente a sua sorte.', english: 'Scratch the clover and try your luck.',
    picture: 'lucky', colour: '#1F5E3B', days: [-4, 21], awards: ['chocolate', 'coffee', 'twoEuros', 'nothing'],
    info: { title: 'Como se joga', titleInEnglish: 'How to play',
      words: 'Raspe a carta três vezes com o dedo. Se houver um prémio por baixo, fica logo nos seus cupões. Pode jogar uma vez por dia.',
      english: 'Scratch the card three times with your finger. If there’s a prize underneath, it goes straight into your coupons. You can play once a day.',
      picture: drawingIn('lucky') },
  },
  {
    id: 11, type: 'scratchCard', place: 'hatTrick', name: 'Hat-Trick', nameInEnglish: 'Hat-trick', words: 'Marque três golos e descubra se ganhou.',
    english: 'Score three goals and see if you’ve won.',
    picture: 'goal', colour: '#681410', days: [-2, 12], isForAdults: true, awards: ['cheese', 'wine', 'fiveEuros', 'nothing'],
    info: { title: 'Como se joga', titleInEnglish: 'How to play',
      words: 'Raspe a baliza três vezes: cada vez é um golo. Ao terceiro, vê se ganhou. O prémio fica logo nos seus cupões. Pode jogar uma vez por dia.',
      english: 'Scratch the goal three times: each time is a goal. At the third you see if you’ve won. Your prize goes straight into your coupons. You can play once a day.',
      picture: drawingIn('goal') },
  },
  {
    id: 9, type: 'rouletteEAN', place: 'roulette', name: 'Roda dos Reis', nameInEnglish: 'Three Kings’ wheel',
    words: 'Rode e ganhe um bolo-rei.', english: 'Spin and win a king cake.',
    picture: 'wheel', colour: '#35215C', days: [19, 33], awards: wheel, board: 'wheel-board', info: { title: '', words: '', english: '' },
  },
]

/** What was drawn in one stays its player's, also when it is over. */
export const campaignWith = (id: number) => campaigns.find(campaign => campaign.id === id)

/** How often a campaign has come again. */
export const roundOf = (campaign: Campaign | undefined) => (campaign ? timesAgain(campaign.days[1]) : 0)

/**
 * Both ends count as running. The offsets are compared with 0, the day on which the campaign is
 * offered, and not with today's date: [-12, 18] is in, [19, 33] is out because 19 is above 0, and
 * [0, 0] would be in. So the result changes only when the table does; what moves with time are the
 * dates made from the offsets. Ten of the eleven campaigns pass, all but the Three Kings' wheel.
 * The order of the table is kept, and `gamingCampaigns` numbers its games by it.
 */
export const runningCampaigns = () => campaigns.filter(({ days: [from, until] }) => from <= 0 && until >= 0)

/** Campaigns that are over, the last one first. */
export const pastCampaigns = () => [
  { name: 'Gira a Garrafa: edição das vindimas', nameInEnglish: 'Spin the bottle: the harvest edition', picture: 'bottle', days: 23,
    words: 'Foram entregues 18\u00A0400 cupões em bebidas e petiscos.', english: '18,400 coupons for drinks and snacks were won.' },
  { name: 'Raspadinha de Verão', nameInEnglish: 'Summer scratch card', picture: 'scratch', days: 69,
    words: 'Uma em cada três raspadinhas deu um gelado.', english: 'One card in three won an ice cream.' },
].map(({ days, ...campaign }) => ({ ...campaign, end: formatDate(addDays(firstDay(), -days)) }))

/** The games that the home page shows, and whether each can be played now. */
export const gamingCampaigns = (canPlay: (campaign: Campaign) => boolean) => runningCampaigns().filter(({ type, place }) => type && place)
  .map((campaign, at) => Gaming_CampaignsRec({
    GamingCampaignId: campaign.id,
    GamingCampaignTypeId: GamingCampaignType[campaign.type!],
    ContextId: Context[campaign.place!],
    BannerImagePath: `/art/games/${campaign.picture}.svg`,
    CanPlay: canPlay(campaign),
    EAN: String(2_900_000_000_000 + campaign.id),
    ShowCarousel: true,
    Order: at + 1,
  }))

/** The terms, which hold for all of them. They name their own language, whatever the page around them speaks. */
export function termsOf({ name, nameInEnglish, days: [from, until], isForAdults, awards, rule }: Campaign, say: Say) {
  // The `Set` names a prize once even if it has several places, in the order of its first.
  // `couponFor` gives undefined for `again` and `nothing`, and the empty array in its stead makes
  // `flatMap` drop them: the eight places of the wheel leave seven prizes, and the memory game's
  // four awards leave three.
  const prizes = [...new Set(awards)].flatMap(award => couponFor(award) ?? [])
  // `from` is added to the day that `countedFrom` gives for `until`, so both dates belong to the
  // same round of the campaign: for campaign 1, `first` lies 12 days before `countedFrom(18)` and
  // `last` is `lastDay(18)`. Passing anything but `until` could mix two rounds. `isDaily` is read
  // from the prizes, so the snake and the tree, whose `awards` are empty, aren't said to be
  // limited to one turn a day.
  const first = formatDate(addDays(countedFrom(until), from)), last = formatDate(lastDay(until)), isDaily = prizes.length > 0
  // The sentences for a game without a `rule` of its own. They carry no full stop, because `join`
  // puts one between them and the template adds the last; a `rule` has to end without one for the
  // same reason. A scratch card with `nothing` gets the first and the third sentence, the wheel
  // the first and the second.
  const drawn = [
    say('O prémio é sorteado antes de cada jogada', 'The prize is drawn before each turn'),
    ...awards.includes('again') ? [say('A seta dá outra jogada no mesmo dia',
      'The arrow gives another turn on the same day')] : [],
    ...awards.includes('nothing') ? [say('Nem todas as jogadas dão prémio', 'Not every turn wins a prize')] : [],
  ]
  // Built as HTML in the one language that `say` picks, and `lang` is picked by the same call, so
  // the mark always fits the text. `say(...rule)` relies on the pair having the Portuguese first.
  // Without prizes the whole middle part, from the list to how a prize is used, becomes an empty
  // string: the snake's terms go straight from its rule to the part about data.
  return `<div lang="${say('pt', 'en')}"><h2>${say(name, nameInEnglish)}</h2>
<p>${say(
    `Pode jogar quem tem o cartão Velmora${isForAdults ? ' e 18\u00A0anos ou mais' : ''}, de ${first} a ${last}${isDaily ? ', uma vez por dia' : ''}.`,
    `Anyone with the Velmora card${isForAdults ? ' who is 18 or over' : ''} can play, from ${first} to ${last}${isDaily ? ', once a day' : ''}.`,
  )}</p>
<p>${rule ? say(...rule) : drawn.join('. ')}.</p>
${isDaily ? `<h3>${say('Os prémios', 'The prizes')}</h3>
<ul>${prizes.map(({ words, english }) => `<li>${say(words, english)}</li>`).join('')}</ul>
<h3>${say('Como se usa o prémio', 'How to use the prize')}</h3>
<p>${say(
    'O cupão fica nos seus cupões, na app. Escolha-o antes de pagar e mostre o código na caixa. Vale uma vez e não se troca por dinheiro.',
    'You’ll find the coupon with your others in the app. Choose it before you pay and show the code at the till. It is valid once and can’t be exchanged for money.',
  )}</p>` : ''}
<h3>${say('Os seus dados', 'Your data')}</h3>
<p>${say('Guardamos as suas jogadas enquanto a campanha dura, só para entregar os prémios.', 'We keep your turns for as long as the campaign lasts, only to give you the prizes.')}</p></div>`
}
