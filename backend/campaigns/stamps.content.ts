/*
 * Holds the stamp campaigns as a table of books and turns it into what the app and the purchase
 * side need. When something is bought, the brand and the trolley lines go in, and pairs of book id
 * and stamps come out. The stamps an account has collected, kept by the same book id, then become
 * one record per book, with texts in both languages and the number of awards already earned. A
 * filled book is exchanged for a coupon built by the shared voucher function. Nothing is stored
 * here: counts come in as arguments, and each result is worked out afresh from the table.
 */
import { Sync_StampsBookDetailsRec } from '../../src/contracts/records/Velmora_CS'
import { addDays, type Day } from '../../src/runtime/dates'
import { countedFrom, lastDay } from '../programme/dates'
import { sum } from '../../src/runtime/numbers'
import { brands, type BrandCode } from '../programme/brands'
import { voucher } from '../coupons/coupons.content'
import type { Line } from '../purchases/trolley'
import type { Words } from '../runtime/sessions'

interface StampBook {
  /**
   * The key under which collected stamps are counted, so changing it cuts a book off from the
   * stamps already given for it.
   */
  id: number
  /**
   * Portuguese comes first and English second, here and in the other texts: everything below picks
   * them by position.
   */
  name: Words
  about: Words
  award: Words
  /** A picture of public/art/stamps/. */
  picture: string
  /**
   * Stamps that fill one book. Every multiple of it earns another award.
   */
  stamps: number
  /** A purchase gives one for so many euros, or for each piece from this shelf. */
  for: number | string
  /**
   * Order matters and the list can't be empty: a purchase from any of these brands earns stamps,
   * but the award coupon is made out to the first. For book 2 that is TOVELAR.
   */
  brands: BrandCode[]
  /** First and last day, counted from the day on which it is offered. */
  days: [from: number, until: number]
}

/**
 * The texts repeat by hand what the numbers say, so a change to `for` needs one in `about` as
 * well. Euros are added up over the whole purchase and rounded down: €47 at BREVANTA gives 4
 * stamps in book 1 and 3 in book 2, and the rest isn't carried over to the next purchase.
 */
const books: StampBook[] = [
  { id: 1, name: ['Cozinha de sempre', 'Everyday kitchen'], about: ['1 selo por cada 10\u00A0€ em compras', '1 stamp for every €10 you spend'],
    award: ['Frigideira de 24 cm', '24 cm frying pan'], picture: 'pans', stamps: 30, for: 10,
    brands: ['BREVANTA', 'BAIRRO'], days: [-60, 32] },
  { id: 2, name: ['Casa macia', 'Soft home'], about: ['1 selo por cada 15\u00A0€ em compras', '1 stamp for every €15 you spend'],
    award: ['Toalha de banho', 'Bath towel'], picture: 'towels', stamps: 20, for: 15,
    brands: ['TOVELAR', 'BREVANTA'], days: [-40, 51] },
  { id: 3, name: ['À nossa', 'Cheers'],
    about: ['1 selo por cada garrafa de vinho português', '1 stamp for every bottle of Portuguese wine'],
    award: ['Dois copos de vidro', 'Two glasses'], picture: 'glasses', stamps: 12, for: 'wine',
    brands: ['BREVANTA', 'BAIRRO'], days: [-12, 46] },
]

/**
 * The line breaks only keep the template readable and are taken out, so the app gets one line of
 * HTML. No-break spaces keep a number beside its unit.
 */
const inEnglish = ({ name, about, award, stamps }: StampBook) => `
<h3>${name[1]}</h3>
<ul>
<li>${about[1]}, whenever you show your card.</li>
<li>Your reward for ${stamps} stamps: ${award[1]}.</li>
<li>Stamps appear in the app within 24\u00A0hours of the purchase.</li>
<li>You can give stamps to another card. They can’t be exchanged for money.</li>
<li>While stocks last. You have 15\u00A0days after the end of the campaign to ask for your reward.</li>
</ul>`.replaceAll('\n', '')

/**
 * The Portuguese twin of the list above, with the same points in the same order. A rule that
 * changes in one has to change in the other.
 */
const conditions = ({ name, about, award, stamps }: StampBook) => `
<h3>${name[0]}</h3>
<ul>
<li>${about[0]}, sempre que mostra o cartão.</li>
<li>Com ${stamps} selos recebe: ${award[0]}.</li>
<li>Os selos aparecem na app até 24\u00A0horas depois da compra.</li>
<li>Pode oferecer selos a outro cartão. Não se trocam por dinheiro.</li>
<li>Limitado ao stock existente. Depois do fim da campanha tem 15\u00A0dias para pedir o prémio.</li>
</ul>`.replaceAll('\n', '')

/**
 * Gives undefined for an id that no book has, which the caller has to deal with.
 */
export const stampBookOf = (id: number) => books.find(book => book.id === id)

/** What a purchase gives, by book. */
export const stampsFor = (brand: BrandCode, lines: Line[]) => books.filter(({ brands }) => brands.includes(brand))
  .map(book => [book.id, typeof book.for === 'number'
    ? Math.floor(sum(lines.map(({ paid }) => paid)) / book.for)
    : sum(lines.filter(({ shelf }) => shelf === book.for).map(({ pieces }) => pieces))] as const)

/** What a full book gives: a coupon that pays the whole award. */
export const awardCoupon = ({ award, name, picture, brands: [brand] }: StampBook, id: number, day: Day) => ({
  ...voucher({ id, brand: brand!, percent: 100, onOne: true, picture, title: award,
    offer: [`${award[0]}: o seu prémio de «${name[0]}»`, `${award[1]}: your reward from “${name[1]}”`], days: [0, 45] }, day),
  DiscountPath: `/art/stamps/${picture}.svg`,
})

/** `collected` holds stamps by book. */
export const stampBooks = (collected: Record<string, number>) => books.map(book => {
  // A book without any stamps yet has no entry, and counts as 0.
  const StampsAvailable = collected[book.id] ?? 0
  // StampsAvailable stays the full count, and isn't reduced by the books it fills: 65 stamps at 30
  // a book show as 65 stamps and 2 awards.
  return Sync_StampsBookDetailsRec({
    Id: book.id,
    CampaignName: book.name[0],
    CampaignName_EN: book.name[1],
    Conditions: conditions(book),
    Conditions_EN: inEnglish(book),
    LMCampaignType: 'Stamps',
    Description: book.about[0],
    Description_EN: book.about[1],
    ImagePath: `/art/stamps/${book.picture}.svg`,
    StartDate: addDays(countedFrom(book.days[1]), book.days[0]),
    EndDate: lastDay(book.days[1]),
    StampsAvailable,
    StampsPerBook: book.stamps,
    AwardsAvailable: Math.floor(StampsAvailable / book.stamps),
    AwardName: book.award[0],
    AwardName_EN: book.award[1],
    IsDematerialized: true,
    InsigniaIds: book.brands.map(code => brands[code].id).join(),
  })
})
