import { formatDistance } from '../../../runtime'
import css from './Around.module.css'
import { pinOf } from './pin'
import type { StoreRow } from './queries'

export interface Position {
  Latitude: number
  Longitude: number
}

/** So far up in the outer ring a pin still stands whole. */
const highest = 0.79

const steps = [0.1, 0.2, 0.5, 1, 2, 5, 10, 20, 50, 100, 200, 500, 1000, 2000]

/** Kilometres to the east and to the north, as the crow flies. */
const way = (me: Position, store: Position) => ({
  east: (store.Longitude - me.Longitude) * 111.3 * Math.cos((me.Latitude * Math.PI) / 180),
  north: (store.Latitude - me.Latitude) * 110.6,
})

/** The nearest stores where they lie, seen from the cardholder: a ring for each distance, north above. */
export function Around({ me, stores }: { me?: Position; stores: StoreRow[] }) {
  const ways = me ? stores.slice(0, 6).map(store => ({ store, ...way(me, store) })) : []
  const reach =
    steps.find(
      step => ways.length && ways.slice(0, 3).every(({ east, north }) => Math.max(north / highest, -north, Math.abs(east) / 2) <= step),
    ) ?? 0
  const seen = ways.filter(({ east, north }) => north <= reach * highest && north >= -reach && Math.abs(east) <= reach * 2.1).reverse()
  const isPinBelow = seen.some(({ east, north }) => north < -0.7 * reach && Math.abs(east) < 0.7 * reach)
  return (
    <div class={css.around} aria-hidden="true">
      <i />
      <i />
      {reach > 0 && <small class={isPinBelow ? css.above : undefined}>{formatDistance(reach)}</small>}
      <img src="/art/pins/me.svg" alt="" />
      {seen.map(({ store, east, north }) => (
        <img
          key={store.Id}
          class={css.pin}
          src={pinOf(store.MarkerOptions)}
          alt=""
          style={{ '--east': east / reach, '--north': north / reach }}
        />
      ))}
    </div>
  )
}
