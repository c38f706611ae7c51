/*
 * Turns hand-written tables of carousels, banners and quick actions into the rows that the app
 * receives. An entry's position in its table supplies its order on the screen and, together with
 * the carousel's id, its row id, so moving an entry changes both. The cardholder's own coupons
 * decide which banners appear and until when, while the content editors' carousels go through a
 * separate path that doesn't look at coupons. Dates follow one pattern throughout: a row starts
 * with the open-ended period, and narrower dates spread after it replace that.
 */
import { CarouselType, Context, EndPointType } from '../../src/contracts/records/tables'
import {
  EndPointDetailRec, HomePage_Carousel_DetailRec, Sync_CarouselBannersDetailRec, Sync_CarouselCouponsDetailsRec,
  Sync_CarouselQuickActionsDetailsRec,
} from '../../src/contracts/records/Velmora_AppCarousels_CS'
import { Sync_QuickActionsDetailsRec } from '../../src/contracts/records/Velmora_CS'
import { Sync_BannerRec, Sync_CarouselRec } from '../../src/contracts/records/VelmoraBOCMS_CS'
import { today, type Day } from '../../src/runtime/dates'
import { switches } from '../development/switches'
import { festival } from '../festival/festival.content'
import type { Say, Words } from '../runtime/sessions'

interface Banner {
  /**
   * Portuguese first, then English: the pair is spread into say in that order.
   */
  words: Words
  /** A picture of public/art/banners/. Its left half is calm: the words stand there, dark in both themes. */
  picture: string
  /**
   * A key of Context. Its number also serves as the id of an end point, so a banner needs no end
   * point of its own.
   */
  to: keyof typeof Context
  /** It promises this one: whoever hasn't got it, or has used it, doesn't see the banner. */
  coupon?: number
  /** First and last day of each year; without them it always shows. */
  season?: [from: string, until: string]
  /** The entry of relationships.ts that it stands for. */
  relationship?: number
  /** The place belongs to an ad of this zone. */
  zone?: number
}

interface Carousel {
  /**
   * Multiplied by 100 to number the carousel's rows, so it must be unique within its table and
   * leave room for at most 100 rows.
   */
  id: number
  type: keyof typeof CarouselType
  title: Words
  banners?: Banner[]
  /** Coupons by their numbers. Free places go to those that end soonest. */
  coupons?: number[]
}

/** In the order in which they stand on the home page; the last two stand on the page of advantages and partners. */
const carousels: Carousel[] = [
  { id: 1, type: 'quickActions', title: ['Atalhos', 'Quick actions'] },
  { id: 2, type: 'coupons', title: ['Escolhidos para si', 'Picked for you'], coupons: [101, 102, 103, 127] },
  { id: 3, type: 'banners', title: ['Esta semana', 'This week'], banners: [
    { words: ['Bolo-rei com 2\u00A0€ em cartão', 'Bolo-rei: €2 back on your card'],
      picture: 'natal', to: 'coupons', coupon: 122, season: ['11-25', '12-25'] },
    { words: ['Legumes da época: 25% em cartão', '25% back on seasonal vegetables'], picture: 'market', to: 'coupons', coupon: 111 },
    { words: ['12\u00A0cêntimos por litro em cartão', '12\u00A0cents back on every litre'], picture: 'fuel', to: 'coupons', coupon: 602 },
    { words: ['Junte selos e leve uma frigideira', 'Collect stamps for a frying pan'], picture: 'stamps', to: 'stampBooks' },
    { words: ['Festival da Comida: venha com fome', 'Food festival: come hungry'], picture: 'festival', to: 'foodFestival' },
    { words: ['A nova coleção Zefi já chegou', 'The new Zefi collection is here'], picture: 'fashion', to: 'fashionClub' },
  ] },
  { id: 4, type: 'coupons', title: ['Não deixe passar', 'Don’t miss these'], coupons: [125, 405, 506, 124] },
  { id: 5, type: 'advantages', title: ['Vantagens', 'Benefits'], banners: [
    { words: ['Parte do que gasta volta para si', 'Part of what you spend comes back'],
      picture: 'savings', to: 'relationships', relationship: 1 },
    { words: ['Um código: descontos e pagamento', 'One code: discounts and payment'], picture: 'pay', to: 'paymentCards', relationship: 2 },
  ] },
  { id: 6, type: 'partnerships', title: ['Marcas associadas', 'Partner brands'], banners: [
    { words: ['Abasteça na Zovo por menos', 'Fill up at Zovo for less'], picture: 'fuel', to: 'relationships', relationship: 12 },
    { words: ['Consultas a preços reduzidos', 'Appointments at reduced prices'], picture: 'health', to: 'healthPlan', relationship: 15 },
  ] },
]

/** The carousels of the content editors, with their banners. */
const editorsCarousels: Carousel[] = [
  { id: 1, type: 'banners', title: ['Aproveite melhor o cartão', 'More from your card'], banners: [
    { words: ['Pague com o mesmo código', 'Pay with the same code'], picture: 'pay', to: 'paymentCards' },
    { words: ['Veja quanto já poupou', 'See what you’ve saved'], picture: 'savings', to: 'savings' },
    { words: ['Publicidade', 'Advertisement'], picture: '', to: 'home', zone: 1 },
    { words: ['Uma varanda cheia de verde', 'A balcony full of green'], picture: 'garden', to: 'coupons' },
    { words: ['Cuide de si com a Halvesta', 'Look after yourself with Halvesta'], picture: 'health', to: 'healthPlan' },
  ] },
]

/** The first ones stand on the home page until the cardholder chooses others. `icon` is one of src/features/home/QuickActionItem.tsx. */
const offered: { name: Words; icon: string; to: keyof typeof Context; season?: Banner['season'] }[] = [
  { name: ['Selos', 'Stamps'], icon: 'Stamp', to: 'stampBooks' },
  { name: ['Lojas', 'Stores'], icon: 'Store', to: 'stores' },
  { name: ['Jogos', 'Games'], icon: 'Games', to: 'games' },
  { name: ['Carregar', 'Top up'], icon: 'Wallet', to: 'topUp' },
  { name: ['Poupança', 'Savings'], icon: 'Euro', to: 'savings' },
  { name: ['Senhas', 'Queue tickets'], icon: 'Ticket', to: 'turnTickets' },
  { name: ['Cartões', 'Cards'], icon: 'Card', to: 'paymentCards' },
  { name: ['Online', 'Online shop'], icon: 'Bag', to: 'shop' },
  { name: ['Ajuda', 'Help'], icon: 'Info', to: 'help' },
  { name: ['Missão de Natal', 'Christmas mission'], icon: 'Heart', to: 'charityMission', season: ['11-25', '12-31'] },
  { name: ['Festival', 'Festival'], icon: 'Ticket', to: 'foodFestival' },
]
/**
 * Puts stamps, stores, games and top-up on the home page. None of these has a season, so the first
 * places don't point to an action that is out of date.
 */
const atFirst = 4

const always = { StartDate: '2026-01-01', EndDate: '2099-12-31' }
/**
 * Puts the current year before both days: on 2026-03-02 the season 11-25 to 12-25 gives 2026-11-25
 * to 2026-12-25. Both ends get the same year, so a season can't run past New Year. Without a
 * season the result is undefined, and spreading that leaves the earlier dates alone.
 */
const thisYear = (season: Banner['season'], day: Day) =>
  season && { StartDate: `${day.slice(0, 4)}-${season[0]}`, EndDate: `${day.slice(0, 4)}-${season[1]}` }
/**
 * An empty picture stays an empty string instead of becoming a path without a file name; the
 * advertisement relies on this.
 */
const pictureOf = ({ picture }: Banner) => picture && `/art/banners/${picture}.svg`
/**
 * Compares with undefined so that a zone numbered 0 would still count as an ad.
 */
const adPlace = ({ zone }: Banner) => ({ IsRetailMedia: zone !== undefined, RetailMediaZoneId: zone })

/** Rows of carousels are numbered by their carousel and place. */
const idIn = (carousel: Carousel, at: number) => carousel.id * 100 + at

/** Every place of the app is an end point under the place's own number. */
export const endPoints = Object.values(Context)
  .map(ContextId => EndPointDetailRec({ Id: ContextId, EndPointTypeId: EndPointType.internal, ContextId }))

/**
 * Both titles go into the row, while the texts of the closing 'see all' card are already in the
 * caller's language. For other types the condition is false, and spreading false adds no fields.
 */
export const homeCarousels = (say: Say) => carousels.map(({ id, type, title: [Title, TitleEN] }, at) => HomePage_Carousel_DetailRec({
  Id: id,
  Title,
  TitleEN,
  OrderInScreen: at + 1,
  CarouselTypeId: CarouselType[type],
  ...type === 'coupons' && {
    LastCoupon_Title: say('Ver todos', 'See all'),
    LastCoupon_Description: say('Os seus cupões, marca a marca', 'Your coupons, brand by brand'),
    LastCoupon_Color: '#74B442',
    LastCoupon_EndPointId: Context.coupons,
    LastCoupon_IsActive: true,
    LastCoupon_IconPath: '/art/symbols/percent.svg',
    LastCoupon_PicturePath: '/art/help/coupons.svg',
  },
}))

type Own = { CouponId: string; DueDate: Day; coupon: { id: number } }[]
/**
 * A banner without a coupon passes undefined, which equals no numeric id, so it finds nothing.
 */
const findOwn = (coupon: number | undefined, own: Own) => own.find(({ coupon: { id } }) => id === coupon)

/** A banner goes with the coupon that it promises. */
function daysOf({ season, coupon }: Banner, own: Own, day: Day) {
  // Without an own coupon, DueDate falls back to the end of the season or of the open period, and
  // the comparison below changes nothing.
  const days = { ...always, ...thisYear(season, day) },
    { DueDate = days.EndDate } = findOwn(coupon, own) ?? {}
  // Days are year-first text, so comparing them as strings puts them in order. The earlier end
  // wins: a Christmas coupon due on 2026-12-10 ends its banner then, not on 12-25.
  return { ...days, EndDate: DueDate < days.EndDate ? DueDate : days.EndDate }
}

/**
 * Banners whose coupon the cardholder lacks are removed before numbering, so Ranking and IsLast
 * have no gaps. Ids shift as well: without coupon 122 the vegetables banner is row 300, with it
 * 301. An id therefore doesn't identify the same banner for everyone.
 */
export const homeBanners = (own: Own, say: Say, day = today()) => carousels
  .map(({ banners = [], ...carousel }) => ({ ...carousel, banners: banners.filter(({ coupon }) => !coupon || findOwn(coupon, own)) }))
  .flatMap(carousel => carousel.banners.map((banner, at, { length }) => Sync_CarouselBannersDetailRec({
    Id: idIn(carousel, at),
    Description: say(...banner.words),
    Ranking: at + 1,
    ...daysOf(banner, own, day),
    CarouselId: carousel.id,
    IsLast: at === length - 1,
    EndPointId: Context[banner.to],
    SegmentedEndPoint: findOwn(banner.coupon, own)?.CouponId,
    Filename: `${banner.picture}.svg`,
    ImagePath: pictureOf(banner),
    RelationshipId: banner.relationship,
    ...adPlace(banner),
  })))

/**
 * Unlike banners, a coupon that the cardholder lacks keeps its place, with its plain number as
 * text, such as '101', where the own CouponId would stand. Positions and ids are thus the same for
 * everyone.
 */
export const couponPlaces = (own: Own) => carousels
  .flatMap(carousel => (carousel.coupons ?? []).map((coupon, at, { length }) => Sync_CarouselCouponsDetailsRec({
    Id: idIn(carousel, at),
    CouponNumber: findOwn(coupon, own)?.CouponId ?? String(coupon),
    PositionInCarousel: at + 1,
    ...always,
    CarouselId: carousel.id,
    IsLast: at === length - 1,
    EndPointId: Context.coupons,
  })))

export const editorsContent = (say: Say, day = today()) => ({
  Carousels: editorsCarousels.map(({ id, title: [Title, TitleEN] }, at) => Sync_CarouselRec({ Id: id, Title, TitleEN, Ranking: at + 1 })),
  Banners: editorsCarousels.flatMap(carousel => (carousel.banners ?? []).map((banner, at) => Sync_BannerRec({
    Id: idIn(carousel, at),
    Name: say(...banner.words),
    Ranking: at + 1,
    ...always,
    ...thisYear(banner.season, day),
    CarouselId: carousel.id,
    EndPointTypeId: EndPointType.internal,
    ContextId: Context[banner.to],
    ImagePath: pictureOf(banner),
    ...adPlace(banner),
  }))),
})

/**
 * A function, because seasons and the festival depend on the day. Later spreads win: the season
 * replaces the open period unless the Christmas switch is on, which leaves the mission available
 * all year, and the festival's dates come last. QuickActionId is the place's number, so a place
 * may be offered only once.
 */
export const quickActions = () => offered.map(({ name: [Name, NameEN], icon, to, season }) => Sync_QuickActionsDetailsRec({
  QuickActionId: Context[to],
  Name,
  NameEN,
  ShowAppEditMode: true,
  AllowsPersonalization: true,
  ...always,
  ...!switches.IsChristmas && thisYear(season, today()),
  ...to === 'foodFestival' && { StartDate: festival().StartDate, EndDate: festival().EndDate },
  ContextId: Context[to],
  Context_QA_label: Name,
  Context_QA_ClassFont: icon,
}))

/**
 * Links to quickActions through the same Context number. It needs a carousel of type quickActions,
 * otherwise loading the module throws.
 */
export const quickActionPlaces = offered.slice(0, atFirst).map(({ to }, at) => Sync_CarouselQuickActionsDetailsRec({
  CarouselId: carousels.find(({ type }) => type === 'quickActions')!.id,
  CarouselQuickActionsId: at + 1,
  QuickActionId: Context[to],
  QuickActionPosition: at + 1,
}))
