import { GetVouchersAndTickets } from '../../../contracts/endpoints/league'
import { Source } from '../../../runtime'
import { LeagueScreen } from '../flow'
import { LeagueTickets, matchOf, type TicketsInfo } from './tickets'

/** What was bought for one match: from the phone at once, then as the back end has it. */
export abstract class BoughtScreen<I> extends LeagueScreen<I> {
  abstract IsThisMatch(row: TicketsInfo): boolean

  Kept = new Source(this, undefined, LeagueTickets.read)
  /** Whoever comes by a link hasn't seen the list yet, which knows the match. */
  GetVouchersAndTickets = new Source(this, GetVouchersAndTickets.outputs(), () => GetVouchersAndTickets(), { evenIfFailed: true })

  get Match() {
    const { Out_AvailableList, Out_ExpiredList } = this.GetVouchersAndTickets.answer
    const row = [...(this.Kept.answer?.Available ?? []), ...Out_AvailableList, ...Out_ExpiredList].find(this.IsThisMatch)
    return row && matchOf(row)
  }
  get HasFailed() {
    return this.sources.some(({ status }) => status === 'failed')
  }
}
