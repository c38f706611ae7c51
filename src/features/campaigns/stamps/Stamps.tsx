import type { LocalStampBook } from '../../../localdb/entities'
import { countOf, type Of, say } from '../../../runtime'
import { CheckIcon } from '../../../ui/icons'
import { GiftIcon } from '../../../ui/moreIcons'
import { ImageControl } from '../../../ui/ImageControl'
import css from './Stamps.module.css'
import { progressOf } from './rules'

type Counts = Pick<Of<typeof LocalStampBook>, 'StampsAvailable' | 'StampsPerBook'>

const told = (collected: number, of: number) => say(`${collected} de ${of} selos`, `${collected} of ${of} stamps`)

/** What the book still needs, as its headline. */
export function missing(book: Counts) {
  const { Missing } = progressOf(book),
    count = countOf(Missing, ['selo', 'selos'], ['stamp to go', 'stamps to go'])
  return say(`${Missing === 1 ? 'Falta' : 'Faltam'} ${count}`, count)
}

/** One dot for each stamp. */
export const StampDots = ({ book }: { book: Counts }) => {
  const { Collected } = progressOf(book),
    { StampsPerBook } = book
  return (
    <progress
      class={css.dots}
      value={Collected}
      max={StampsPerBook}
      style={{ '--of': StampsPerBook }}
      aria-label={told(Collected, StampsPerBook)}
    />
  )
}

/** One place of a book. The award's picture stands on what is collected. */
const Stamp = ({ picture, isCollected, isLast }: { picture: string; isCollected: boolean; isLast: boolean }) => (
  <span class={isCollected ? css.collected : css.place}>
    {isCollected ? (
      <ImageControl class={css.picture} src={picture}>
        <CheckIcon size={20} />
      </ImageControl>
    ) : (
      isLast && <GiftIcon size={20} />
    )}
  </span>
)

/** The page on which the stamps are stuck: the last one is the award. */
export function Stamps({ book }: { book: Counts & { ImagePath: string } }) {
  const { Full, Collected } = progressOf(book),
    { StampsPerBook, ImagePath } = book
  const stuck = Full ? StampsPerBook : Collected
  // Five in a row where that comes out even, six where it doesn't or where there are many.
  const isWide = StampsPerBook > 25 || StampsPerBook % 5 > 0
  return (
    <div class={css.page} role="img" aria-label={told(stuck, StampsPerBook)} data-wide={isWide || undefined}>
      {Array.from({ length: StampsPerBook }, (_, place) => (
        <Stamp key={place} picture={ImagePath} isCollected={place < stuck} isLast={place === StampsPerBook - 1} />
      ))}
    </div>
  )
}
