import { GetVouchersAndTickets } from '../../../contracts/endpoints/league'
import { say, Source } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { LeagueScreen } from '../flow'
import { LeagueTickets, matchOf, type TicketsInfo } from './tickets'

/** What was bought for one match: from the phone at once, then as the back end has it. */
export abstract class BoughtScreen<I> extends LeagueScreen<I> {
  abstract IsThisMatch(row: TicketsInfo): boolean

  Kept = new Source(this, undefined, LeagueTickets.read)
  /** Whoever comes by a link hasn't seen the list yet, which knows the match. */
  GetVouchersAndTickets = new Source(this, GetVouchersAndTickets.outputs(), () => GetVouchersAndTickets(), { failsQuietly: true })

  get Row() {
    const { Out_AvailableList, Out_ExpiredList } = this.GetVouchersAndTickets.answer
    return [...(this.Kept.answer?.Available ?? []), ...Out_AvailableList, ...Out_ExpiredList].find(this.IsThisMatch)
  }
  get Match() {
    return this.Row && matchOf(this.Row)
  }

  OnFanEngagement() {
    return this.Row && this.go('FootballLeague_LandingPage', { GameId: this.Row.GameId || this.Row.CupGameId })
  }

  /** It can’t be read, or the list that has come doesn’t know the match. */
  IsLost(bought: unknown[]) {
    return this.sources.some(({ status }) => status === 'failed') || (bought.length > 0 && this.GetVouchersAndTickets.isReady && !this.Row)
  }
}

/** In the header: what there is on the day, and afterwards how it was. */
export const matchDay = (page: BoughtScreen<any>) =>
  page.Match && (
    <Button look="plain" onClick={page.OnFanEngagement}>
      {say('Dia do jogo', 'Match day')}
    </Button>
  )
