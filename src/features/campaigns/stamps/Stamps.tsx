/*
 * Tells how far a stamp book has come, in words and in pictures. The figures come from progressOf:
 * Full counts the books already filled, Collected the stamps in the one under way and Missing
 * those it still needs. Nothing here keeps state, so a new count is simply drawn anew.
 */
import type { LocalStampBook } from '../../../localdb/entities'
import { countOf, hasEnded, type Of, say } from '../../../runtime'
import { GiftIcon } from '../../../ui/moreIcons'
import css from './Stamps.module.css'
import { progressOf, stampsOf, type StampBook } from './rules'

type Counts = Pick<Of<typeof LocalStampBook>, 'StampsAvailable' | 'StampsPerBook'>

const told = (collected: number, of: number) => say(`${collected} de ${of} selos`, `${collected} of ${of} stamps`)

/** What the book still needs, as its headline, or that it has ended. */
export function missing(book: StampBook) {
  // Goes first, since an ended book may well have stamps missing that can no longer be collected.
  if (hasEnded(book.EndDate)) return say('Esta caderneta já terminou', 'This stamp book has ended')
  const { Missing } = progressOf(book),
    count = countOf(Missing, ['selo', 'selos'], ['stamp to go', 'stamps to go'])
  // The Portuguese verb follows the number: Falta for 1, Faltam for 3. In English the count says
  // it all.
  return say(`${Missing === 1 ? 'Falta' : 'Faltam'} ${count}`, count)
}

/** One dot for each stamp. */
export const StampDots = ({ book }: { book: Counts }) => {
  const { Collected } = progressOf(book),
    { StampsPerBook } = book
  // The stylesheet gets the number of stamps through --of. The text replaces a bare percentage for
  // screen readers: 4 of 12 stamps.
  return (
    <progress
      class={css.dots}
      value={Collected}
      max={StampsPerBook}
      style={{ '--of': StampsPerBook }}
      aria-valuetext={told(Collected, StampsPerBook)}
    />
  )
}

/** What waits, as its headline. */
export function waiting(book: Counts) {
  const { Full } = progressOf(book)
  return Full > 1 ? say(`Tem ${Full} prémios`, `You have ${Full} rewards`) : say('Já é seu', 'It’s yours')
}

/** Stuck by hand: none sits quite like the one beside it. */
const Mark = ({ place }: { place: number }) => (
  <svg viewBox="-20 -20 40 40" fill="none" stroke="#fff" stroke-linecap="round" stroke-linejoin="round">
    <circle r="19.5" fill="#EB0203" stroke="none" />
    <circle r="16.5" stroke-opacity=".75" stroke-dasharray="1.6 3.6" />
    <path d="M-7-7 0 8 7-7" stroke-width="5" transform={`rotate(${((place * 7) % 5) * 6 - 12})`} />
  </svg>
)

/** The page on which the stamps are stuck, five in a row: at its end stands the award. */
export function Stamps({ book }: { book: StampBook }) {
  const { Full, Collected } = progressOf(book),
    { StampsPerBook } = book
  // Once a book is full, Collected speaks of the next one. With 14 stamps at 12 to a book the page
  // shows as full, and the line below it tells of the other 2.
  const stuck = Full ? StampsPerBook : Collected
  // The last place is the award's, so 12 stamps to a book draw 11 marks or numbers and the gift. A
  // mark's tilt comes from its place and not from chance, so drawing again doesn't move it: places
  // 0 to 4 turn by -12, 0, 12, -6 and 6 degrees, and then it repeats.
  return (
    <div>
      <div class={css.page} role="img" aria-label={told(stuck, StampsPerBook)}>
        {Array.from({ length: StampsPerBook }, (_, place) =>
          place === StampsPerBook - 1 ? (
            <span key={place} class={css.award} data-full={Full > 0 || undefined}>
              <GiftIcon size={24} />
            </span>
          ) : place < stuck ? (
            <Mark key={place} place={place} />
          ) : (
            <span key={place} class={css.place}>
              {place + 1}
            </span>
          ),
        )}
      </div>
      {Full > 0 && Collected > 0 && !hasEnded(book.EndDate) && (
        <p class={css.next}>
          {say('E já tem', 'And you have')} {stampsOf(Collected)} {say('na próxima caderneta.', 'in your next book.')}
        </p>
      )}
    </div>
  )
}
