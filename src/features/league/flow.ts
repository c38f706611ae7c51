import { ChangeStatusBarByHex } from '../../app/theme'
import { logOf } from '../../logging/usageLog'
import { openAddress } from '../../platform/browser'
import { boolean, clientVariables, record, Screen } from '../../runtime'
import { GetDeviceInfoStructure } from '../../services/device'
import type { TicketsInfo } from './tickets/tickets'

export const Log = logOf('FootballLeague')

export const League = clientVariables(
  'League',
  record({
    /** Something was bought since the cardholder last looked at what they have. */
    Show_NewTicketsWarning: boolean(),
    ArvanzaCup_DontShowAgainPopup: boolean(),
  }),
)

export abstract class LeagueScreen<I> extends Screen<I> {
  override get flow() {
    return 'UI_FootballLeague'
  }

  /** Reservations belong to a phone. */
  DeviceId = GetDeviceInfoStructure().DeviceId

  OnReady(): unknown {
    return ChangeStatusBarByHex('#001941', true)
  }

  /** What was bought for one match, with its codes. */
  VoucherDetailOnClick({ GameId, CupGameId, IsCup }: TicketsInfo) {
    return IsCup ? this.go('FootballLeague_TicketsDetail', { CupGameId }) : this.go('FootballLeague_VouchersDetail', { GameId })
  }

  /** New content begins at its top. With large text the page around it scrolls, too. */
  ScrollToTop() {
    const content = document.getElementById('ligacontent')
    for (const part of [content, content?.parentElement]) part?.scrollTo(0, 0)
  }
}

/** One that is about a match. */
export abstract class MatchScreen<I extends { GameId: string }> extends LeagueScreen<I> {
  get Game() {
    return { GameId: Number(this.inputs.GameId), DeviceId: this.DeviceId }
  }
}

const leagueAddress: string = import.meta.env.VITE_LEAGUE_ADDRESS

/** The league's own page, in the phone's browser. */
export async function Goto_LigaNacional() {
  Log({ Action: 'Open url ', Value: leagueAddress })
  openAddress(leagueAddress)
}
