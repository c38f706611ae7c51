/*
 * Describes the products on trial and the coupon each one gives, and works out which run of a
 * trial is on now. A trial that returns gets a new public id for each run, made from its fixed id
 * and the number of times it has come round. The answers look a trial up by that public id and
 * record wins under it. From those wins the fixed id is recovered again, to build the coupon with
 * an id that belongs to the same run.
 */
import { ProductExperimentationInsigniaRec, ProductExperimentationRec } from '../../src/contracts/records/Velmora_CS'
import type { Day } from '../../src/runtime/dates'
import type { Say } from '../runtime/sessions'
import { lastDay, timesAgain } from '../programme/dates'
import { brands } from '../programme/brands'
import { voucher, type Coupon } from '../coupons/coupons.content'

interface Trial {
  /**
   * Has to be unique and lie between 1 and 9: the last digit of a public id is read back as this
   * number.
   */
  id: number
  name: string
  english: string
  about: string
  aboutEnglish: string
  /** A picture of public/art/campaigns/. */
  picture: string
  /** What the QR code beside the product says. */
  code: string
  /**
   * The euros are required here because the prize shown in the list is written from them.
   */
  coupon: Coupon & { euros: number }
  /** Days until it ends. */
  days: number
}

/**
 * Coupon ids grow by ten with each run, as trial ids do: 960_001 is followed by 960_011. The bases
 * must therefore differ in their last digit, or two trials would end up sharing coupon ids.
 */
const trials: Trial[] = [
  { id: 1, name: 'Iogurte de morango', english: 'Strawberry yogurt', about: 'Prove-o no balcão dos frescos e leia o código que lá está.',
    aboutEnglish: 'Taste it at the fresh food counter and scan the code there.',
    picture: 'trial-yogurt', code: 'https://velmora.example/prova/iogurte-5KX2', days: 18,
    coupon: { id: 960_001, brand: 'BREVANTA', euros: 2, picture: 'yogurt', title: ['Iogurtes', 'Yogurt'],
      offer: ['no seu próximo iogurte', 'back on your next yogurt'], days: [0, 30] } },
  { id: 2, name: 'Café de cevada torrada', english: 'Roasted barley coffee', about: 'Peça uma prova e leia o código da chávena.',
    aboutEnglish: 'Ask for a taste and scan the code on the cup.',
    picture: 'trial-barley', code: 'https://velmora.example/prova/cevada-9TQ7', days: 25,
    coupon: { id: 960_002, brand: 'ZOVOCAFE', euros: 1, picture: 'coffee', title: ['Café', 'Coffee'],
      offer: ['no seu próximo café', 'back on your next coffee'], days: [0, 30] } },
  { id: 3, name: 'Champô sólido de alfazema', english: 'Solid lavender shampoo', about: 'Leve a amostra e leia o código da embalagem.',
    aboutEnglish: 'Take the sample and scan the code on its pack.',
    picture: 'trial-shampoo', code: 'https://velmora.example/prova/alfazema-3MD4', days: 39,
    coupon: { id: 960_003, brand: 'BREVANTA', euros: 3, picture: 'shampoo', title: ['Champôs', 'Shampoo'],
      offer: ['em qualquer champô', 'back on any shampoo'], days: [0, 30] } },
]

/** A product that comes back can be won with again: each time has an id of its own. */
const again = 10
/**
 * Trial 2 is 2 on its first run, 12 after coming back once and 22 after twice.
 */
const idOf = ({ id, days }: Trial) => id + again * timesAgain(days)

/** One that has just ended still takes a code that was read in time. */
export const trialOf = (id: number) => trials.find(trial => id === idOf(trial) || id === idOf(trial) - again)

/** `won` holds the day of each prize, by trial. */
export const trialsFor = (won: Record<string, Day>, say: Say) => trials.map(trial => ProductExperimentationInsigniaRec({
  InsigniaImagePath: `/art/brands/${brands[trial.coupon.brand].art}.svg`,
  ProductExperimentation: ProductExperimentationRec({
    Id: idOf(trial),
    Name: trial.name,
    Name_EN: trial.english,
    Description: trial.about,
    Description_EN: trial.aboutEnglish,
    ImagePath: `/art/campaigns/${trial.picture}.svg`,
    EndDate: lastDay(trial.days),
    Prize: say(`${trial.coupon.euros}\u00A0€`, `€${trial.coupon.euros}`),
    PrizeDescription: trial.coupon.offer[0],
    PrizeDescription_EN: trial.coupon.offer[1],
    IsPlayed: idOf(trial) in won,
  }),
}))

/**
 * Goes through all wins, those of earlier runs included. The day of the win is handed on, so the
 * coupon's own days count from then and not from today.
 */
export const trialCoupons = (won: Record<string, Day>) => Object.entries(won).flatMap(([id, day]) => {
  // The keys of `won` are public ids as text. A win under 23 gives 23 % 10 = 3, the shampoo, and
  // the coupon id 960_003 + 23 - 3 = 960_023.
  const trial = trials.find(trial => trial.id === Number(id) % again)
  // A win whose trial has since been taken off the list gives no coupon, instead of failing.
  return trial ? [voucher({ ...trial.coupon, id: trial.coupon.id + Number(id) - trial.id }, day)] : []
})
