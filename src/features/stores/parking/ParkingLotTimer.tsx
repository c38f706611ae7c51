/*
 * Shows each parked car on a card of its own, with a dial that runs from the time of entry. The
 * server gives the entries, and a tick each second sets the page's idea of the present, from which
 * the views work out the times as they are drawn. Coming back to the app sets the time and reads
 * the cars again. With no car parked, a stopped dial and a way to the stores with a car park take
 * their place.
 */
import type { ComponentChildren } from 'preact'
import { HeaderMenuIcon } from '../../../app/frames/HeaderMenuIcon'
import { Layout } from '../../../app/frames/layouts'
import { Vehicle } from '../../../blocks/Vehicle'
import { GetParkAccesses } from '../../../contracts/endpoints/parking'
import type { ParkingAccessesRec } from '../../../contracts/records/Velmora_MDM_IS'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import {
  boolean,
  clock,
  dayOf,
  formatHour,
  GetFriendlyFormatByDate,
  isNullDate,
  type Of,
  record,
  say,
  screen,
  Source,
} from '../../../runtime'
import { Button } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Facts } from '../../../ui/Facts'
import { EmptyState, whenRead } from '../../../ui/states'
import { SwipedCards } from '../../../ui/SwipedCards'
import { ParkingScreen } from '../flow'
import { carColour, timeSince } from './cars'
import css from './ParkingLotTimer.module.css'

const Page = 'ParkingLotTimer'
const Log = logOf(Page)

const Inputs = record({ IsFromHomepage: boolean() })

class ParkingLotTimer extends ParkingScreen<Of<typeof Inputs>> {
  /**
   * The views read this field and not the clock, so the cards of one drawing agree on the instant,
   * and setting it is what moves the timers.
   */
  Now = clock()
  /** The car in view, from 1. */
  CarousselIndex = 1
  GetParkAccesses = new Source(this, [], async () => (await GetParkAccesses()).ParkingAcessesTemp)

  /**
   * The tick changes nothing but Now and asks the server for nothing; the cars are read again in
   * OnResume.
   */
  OnReady() {
    this.every(1000, this.UpdateTimers)
  }

  /** Each time is worked out anew from the entry, so that a phone that slept is right at once. */
  UpdateTimers() {
    this.Now = clock()
  }

  /**
   * The time is set before the server is asked, so the dials needn't wait for the answer. The
   * refresh then shows which cars have come or gone meanwhile.
   */
  OnResume() {
    this.UpdateTimers()
    return this.GetParkAccesses.refresh()
  }

  /**
   * Index counts from 0: the second card arrives as 1, is looked up as answer[1] and is kept as 2.
   * An index beyond the list is logged without a ticket.
   */
  CarouselOnItemChange(Index: number) {
    Log({ Action: 'swipe', Value: this.GetParkAccesses.answer[Index]?.TicketId })
    this.CarousselIndex = Index + 1
  }
}

/** A dial with the running time. `share` of its ring is red: the minutes of the hour. */
const Clock = ({ timer, message, share = 0 }: { timer: string; message?: ComponentChildren; share?: number }) => (
  <div class={css.clock}>
    <svg viewBox="0 0 240 240" aria-hidden="true">
      <circle cx="120" cy="120" r="108" />
      <path d="M120 24v6m48 7-3 5m38 30-5 3m18 45h-6m-7 48-5-3m-30 38-3-5m-45 18v-6m-48-7 3-5m-38-30 5-3m-18-45h6m7-48 5 3m30-38 3 5" />
      {share > 0 && <circle class={css.run} cx="120" cy="120" r="108" pathLength="1" stroke-dasharray={`${share} 1`} />}
    </svg>
    <div>
      {message}
      <strong role="timer">{timer}</strong>
    </div>
  </div>
)

/**
 * After 1 h 24 min 36 s, 5,076,000 ms / 3,600,000 is 1.41, and % 1 leaves 0.41 of the ring; its
 * pathLength of 1 lets that number serve as the dash length. An entry later than Now gives no
 * positive share, so no red is drawn and timeSince stays at zero. With a null date there is
 * nothing to count from: the dial shows dashes and the entry is left out of the facts.
 */
const parked = (
  page: ParkingLotTimer,
  { TicketId, LicensePlate, EntryDateTime, ParkingDescription }: Of<typeof ParkingAccessesRec>,
  place: number,
) => (
  <article key={TicketId} class={css.card}>
    <div class={css.scene}>
      {isNullDate(EntryDateTime) ? (
        <Clock timer="--:--:--" />
      ) : (
        <Clock
          timer={timeSince(EntryDateTime, page.Now)}
          message={say('Estacionado há', 'Parked for')}
          share={((page.Now - Date.parse(EntryDateTime)) / 3_600_000) % 1}
        />
      )}
      <div class={css.car}>
        <Vehicle colour={carColour(place)}>{LicensePlate}</Vehicle>
      </div>
    </div>
    <div class={css.facts}>
      <Facts
        facts={[
          [say('Parque', 'Car park'), ParkingDescription],
          !isNullDate(EntryDateTime) && [
            say('Entrada', 'Entry'),
            `${GetFriendlyFormatByDate(dayOf(EntryDateTime))}, ${formatHour(EntryDateTime)}`,
          ],
        ]}
      />
    </div>
  </article>
)

/**
 * Serves both the empty page and, within the placeholder, the wait for the answer, so the same
 * dial is seen before and after when no car is parked.
 */
const stoppedClock = (
  <div class={`${css.scene} ${css.stopped}`}>
    <Clock timer="00:00:00" />
  </div>
)

const nothing = (page: ParkingLotTimer) => (
  <EmptyState
    picture={stoppedClock}
    title={say('O relógio está parado', 'The clock isn’t running')}
    text={say(
      'Não existe nenhum estacionamento ativo\u00A0- nesta área poderá consultar o tempo de estacionamento e outras informações.',
      'No car is parked now. Here you’ll see how long it has been there, and more.',
    )}>
    <Button look="soft" onClick={() => page.go('Stores', { OnlyShowStoresWithParkingLot: true })}>
      {say('Ver lojas com estacionamento', 'See stores with a car park')}
    </Button>
  </EmptyState>
)

const skeleton = (
  <EasyPlaceholder>
    <div class={css.coming}>{stoppedClock}</div>
  </EasyPlaceholder>
)

/**
 * The visit is logged once the cars have been read; any earlier, the value would be 'no active
 * parking' even with a car inside. Where several are parked, the first one's ticket is logged.
 */
export default screen(Inputs, ParkingLotTimer, page => (
  <Layout OnResume={page.OnResume} header={<HeaderMenuIcon title={say('Estacionado agora', 'Parked now')} />}>
    {page.GetParkAccesses.isReady && <NavigationLog Page={Page} Value={page.GetParkAccesses.answer[0]?.TicketId ?? 'no active parking'} />}
    {whenRead(page.GetParkAccesses, skeleton, cars =>
      cars.length ? (
        <SwipedCards
          label={say('Carros estacionados', 'Parked cars')}
          cards={cars.map((car, place) => parked(page, car, place))}
          OnPositionChange={({ CurrentPosition }) => page.CarouselOnItemChange(CurrentPosition)}
        />
      ) : (
        nothing(page)
      ),
    )}
  </Layout>
))
