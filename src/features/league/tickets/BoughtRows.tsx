/*
 * Draws bought matches as a list, a small paper per row with teams, week, quantity and date. The
 * list item handles the tap, so the button in a row has no handler of its own: its click bubbles
 * up to the item. The vouchers screen uses the same button, week and quantity for its large first
 * match.
 */
import { say } from '../../../runtime'
import { Ticket } from '../../../ui/Paper'
import { Crests, DateLine, partsOf, soldAs } from '../match'
import css from './BoughtRows.module.css'
import type { TicketsInfo } from './tickets'

/**
 * A cup row counts as tickets even where IsTicket is false.
 */
export const quantity = ({ Quantity, IsCup, IsTicket }: TicketsInfo) => soldAs(IsCup || IsTicket).of(Quantity)
export const week = (row: TicketsInfo) => say(row.MatchWeekPT, row.MatchWeekEN)

/** The whole row takes the tap; this is its button for whoever doesn't see it. */
export const see = (row: TicketsInfo) => (
  <button type="button" class={css.see} aria-label={`${say('Ver', 'See')} ${row.TeamA} – ${row.TeamB}, ${week(row)}`}>
    {say('Ver', 'See')}
  </button>
)

/**
 * Old rows show the week alone, without the quantity.
 */
const VoucherItemSmall = ({ row, isOld }: { row: TicketsInfo; isOld?: boolean }) => (
  <Ticket isRow>
    <Crests home={row.TeamAImage} away={row.TeamBImage} />
    <div class={css.line}>
      <p class={css.words}>
        {row.TeamA} – {row.TeamB}
        <small>{isOld ? week(row) : `${week(row)}, ${quantity(row)}`}</small>
        <small>
          <DateLine parts={partsOf(row.MatchDate)} />
        </small>
      </p>
      {see(row)}
    </div>
  </Ticket>
)

/** What was bought, a match a row. */
export const BoughtRows = ({ rows, isOld, OnOpen }: { rows: TicketsInfo[]; isOld?: boolean; OnOpen?(row: TicketsInfo): unknown }) => (
  <ul class={css.list} data-old={isOld}>
    {rows.map(row => (
      <li key={row.GameId + row.CupGameId} class={css.row} onClick={() => OnOpen?.(row)}>
        <VoucherItemSmall row={row} isOld={isOld} />
      </li>
    ))}
  </ul>
)
