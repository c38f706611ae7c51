/*
 * Lets the buyer pick the home or the away side of one match and carries that choice to a purchase
 * screen. One read brings both the match and what this phone already holds; its follow-up raises
 * the question about held seats or the league's notice, and marks the reserved side. The methods
 * share TeamIdSelected: the pennants set it, a release clears it, and GoOn sends it on.
 */
import { purchases, FootballLeague_SelectTeam as server } from '../../../contracts/endpoints/league'
import { BL_FixturesRec } from '../../../contracts/records/SoccerLeague_BL'
import { NavigationLog } from '../../../logging/NavigationLog'
import { boolean, integer, type Of, record, say, screen, Source, text } from '../../../runtime'
import { Check_ShowLigaPopup, Create_FootballLeague_Popup } from './notice'
import { Button } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Foot } from '../../../ui/Foot'
import { whenRead } from '../../../ui/states'
import { Log, MatchScreen } from '../flow'
import { LeagueNight, StillReserved } from '../frame'
import { DateLine, partsOf, soldAs } from '../match'
import { Pennants } from '../Pennants'
import { purchaseScreen } from '../sale'
import css from './FootballLeague_SelectTeam.module.css'
import { LigaPopup } from './purchasePage'

const Inputs = record({
  GameId: text(),
  CompetitionId: integer(),
  MatchWeekId: integer(),
  IsFromDeepLink: boolean(),
  IsFromHomepage: boolean(),
})

class FootballLeague_SelectTeam extends MatchScreen<Of<typeof Inputs>> {
  /**
   * Match and the page read the answer from the start, so an empty outputs record stands there
   * until the server replies. The follow-up needs the real answer and therefore hangs on the read.
   */
  GetFixtureByID = new Source(this, server.GetFixtureByID.outputs(), () => server.GetFixtureByID(this.Game), {
    then: () => this.GetFixturesOnAfterFetch(),
  })

  /**
   * 0 means no side yet and keeps the footer button disabled. A tap on a team with id 7 makes it
   * 7, and GoOn hands that over as TeamID.
   */
  TeamIdSelected = 0
  Liga_popup_DontShowAnymore = false
  PopUpVouchersStillReserved = false

  /**
   * An empty list has no first row; the blank fixture then keeps the page from reading fields of
   * undefined.
   */
  get Match() {
    return this.GetFixtureByID.answer.GetFixturesList[0] ?? BL_FixturesRec()
  }

  override OnReady() {
    this.onBack(this.BackClick)
    return super.OnReady()
  }

  async GetFixturesOnAfterFetch() {
    const { HasTicketsReservedToDeviceId, Reservation } = this.GetFixtureByID.answer
    const { Show_PopUp } = await Check_ShowLigaPopup(this.inputs.GameId)
    // True for a match sold as vouchers whose notice hasn't been read. It can be true together
    // with the question about held seats; the page then keeps the notice back until that question
    // closes.
    this.Liga_popup_DontShowAnymore = Show_PopUp && !this.Match.IsTicket
    this.PopUpVouchersStillReserved = HasTicketsReservedToDeviceId
    // Held seats belong to a side, so going on from the question sends that side without a new
    // tap.
    this.TeamIdSelected = Reservation.TeamId
  }

  OnClick_TeamHOME() {
    this.TeamIdSelected = this.Match.TeamHomeId
    Log({ Functionality: 'TicketTeamSelection', Action: 'Select team', Value: this.Match.TeamHomeLabel })
  }

  OnClick_TeamAWAY() {
    this.TeamIdSelected = this.Match.TeamAwayId
    Log({ Functionality: 'TicketTeamSelection', Action: 'Select team', Value: this.Match.TeamAwayLabel })
  }

  /** What is still reserved has its side already. */
  GoOn(IsToGoOn = false) {
    // IsToGoOn lets the purchase screen go straight to the payment if seats are still held. The
    // buttons wrap GoOn in an arrow, since a click event passed as its first argument would count
    // as true.
    const { GameId, IsFromDeepLink, IsFromHomepage } = this.inputs
    return this.busy(async () => {
      const way = await server.CheckIfUserCanBuyMemberTicket(this.Game)
      await this.go(purchaseScreen(way), { GameId, TeamID: this.TeamIdSelected, IsToGoOn, IsFromDeepLink, IsFromHomepage })
    })
  }

  /** Another side is another reservation: what is held is let go before anybody chooses. */
  CloseReserverdVouchers() {
    return this.busy(async () => {
      // The release comes first: if it fails, the question stays open and the side stays chosen,
      // in step with seats that may still be held.
      await purchases.FootballLeague_Detail_Voucher.RemoveReserverdTickets({ GameId: String(this.Game.GameId), DeviceId: this.DeviceId })
      this.PopUpVouchersStillReserved = false
      this.TeamIdSelected = 0
    })
  }

  /** Closed without an answer: what is held stays so, on its side. */
  PutOff() {
    this.PopUpVouchersStillReserved = false
  }

  async PopupDontShowAgain_Understand_OnClick() {
    // Hides the sheet before the write, so a slow database doesn't hold it open. The stored row
    // keeps the notice away the next time.
    this.Liga_popup_DontShowAnymore = false
    await Create_FootballLeague_Popup(this.inputs.GameId)
  }

  async BackClick() {
    Log({ Functionality: 'TicketTeamSelection', Action: 'go back' })
    const { CompetitionId, MatchWeekId, IsFromDeepLink, IsFromHomepage } = this.inputs
    await this.backTo('FootballLeague', { CompetitionId, MatchWeekId, IsFromDeepLink, IsFromHomepage })
  }
}

const skeleton = (
  <EasyPlaceholder>
    <div class={css.content}>
      <h2>De que lado está?</h2>
      <Pennants
        match={BL_FixturesRec({ TeamHomeLabel: 'Monte Alvo', TeamAwayLabel: 'Costa Lume' })}
        TeamIdSelected={-1}
        OnClick_TeamHOME={() => {}}
        OnClick_TeamAWAY={() => {}}
      />
    </div>
  </EasyPlaceholder>
)

export default screen(Inputs, FootballLeague_SelectTeam, page => {
  const { GetFixtureByID, Match, TeamIdSelected, PopUpVouchersStillReserved } = page
  const { many } = soldAs(Match.IsTicket)
  return (
    <LeagueNight
      title={say('Escolha a equipa', 'Choose your team')}
      OnBack={page.BackClick}
      LogAction=""
      footer={
        GetFixtureByID.isReady && (
          <Foot>
            <div class={css.when}>
              <span>
                <DateLine parts={partsOf(Match.MatchDate)} />
              </span>
              <small>{Match.Stadium}</small>
            </div>
            <Button disabled={!TeamIdSelected} onClick={() => page.GoOn()}>
              {say(`Escolher ${many}`, `Choose ${many}`)}
            </Button>
          </Foot>
        )
      }
      sheets={
        <>
          <StillReserved
            isOpen={PopUpVouchersStillReserved}
            text={say('Ainda tem lugares reservados para este jogo.', 'You still have seats reserved for this match.')}
            OnClose={page.PutOff}
            footer={
              <>
                <Button onClick={() => page.GoOn(true)}>{say('Continuar com a compra', 'Continue your purchase')}</Button>
                <Button look="plain" onClick={page.CloseReserverdVouchers}>
                  {say('Libertar lugares', 'Release seats')}
                </Button>
              </>
            }
          />
          <LigaPopup
            isOpen={page.Liga_popup_DontShowAnymore && !PopUpVouchersStillReserved}
            OnClose={page.PopupDontShowAgain_Understand_OnClick}
          />
        </>
      }>
      <NavigationLog Page="FootballLeague" Functionality="TicketTeamSelection" />
      {whenRead(GetFixtureByID, skeleton, () => (
        <div class={css.content}>
          <h2>{say('De que lado está?', 'Which side are you on?')}</h2>
          <Pennants
            match={Match}
            TeamIdSelected={TeamIdSelected}
            OnClick_TeamHOME={page.OnClick_TeamHOME}
            OnClick_TeamAWAY={page.OnClick_TeamAWAY}
          />
        </div>
      ))}
    </LeagueNight>
  )
})
