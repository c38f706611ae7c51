/*
 * Lets the cardholder pick a side and a number of tickets for one cup game, then hands both to the
 * seat step. One request feeds the page: its answer gives the match, the limit and whether this
 * device still holds tickets, and the getters derive the rest from it. Held tickets come first:
 * until they are continued with or released, neither the quantity nor the footer is offered. The
 * popups, the body and the footer read the same page fields, so a change to one of these shows in
 * all three.
 */
import { DontShowAgain, Popup_5Sections } from '../../../blocks/Popup'
import { Checkout, GetCupFixtureByID } from '../../../contracts/endpoints/cup'
import { BL_FixturesRec } from '../../../contracts/records/SoccerLeague_BL'
import { NavigationLog } from '../../../logging/NavigationLog'
import { boolean, integer, type Of, record, say, screen, Source, text } from '../../../runtime'
import { Button, Understood } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Foot } from '../../../ui/Foot'
import { QuantityInput } from '../../../ui/QuantityInput'
import { EmptyState, LoadingFailed } from '../../../ui/states'
import { League, Log, MatchScreen } from '../flow'
import { LeaguePage, NotOnSale, OnOtherPhone, StillReserved } from '../frame'
import { Pennants } from '../Pennants'
import purchase from '../vouchers/purchase.module.css'
import css from './FootballLeague_AC_Detail.module.css'
import { Trophy } from './Trophy'

const Inputs = record({
  GameId: text(),
  CompetitionId: integer(),
  MatchWeekId: integer(),
  IsFromDeepLink: boolean(),
  IsFromHomepage: boolean(),
  /** As they were chosen before the time ran out. */
  TeamId: integer(),
  TicketsSelected: integer(1),
})

/** The first step to a cup game: a side, and how many come along. */
class FootballLeague_AC_Detail extends MatchScreen<Of<typeof Inputs>> {
  /**
   * Runs after each successful read, also the one that follows a release. The order of the bounds
   * matters: a wanted 0 is first raised to 1, then the allowance caps it. With 3 wanted and 2
   * allowed it gives 2; with an allowance of 0 it gives 0, not 1.
   */
  GetCupFixtureByID = new Source(this, GetCupFixtureByID.outputs(), () => GetCupFixtureByID(this.Game), {
    then: ({ HasTicketsReservedToDeviceId }) => {
      this.PopUpVouchersStillReserved = HasTicketsReservedToDeviceId
      this.TicketsSelected = Math.min(Math.max(1, this.TicketsSelected), this.Allowance)
    },
  })

  /**
   * Read once, when the screen is made. Ticking the box in the popup changes the stored setting
   * but not this field, so the popup stays open until it is closed.
   */
  ArvanzaCup_popup_DontShowAnymore = !League.ArvanzaCup_DontShowAgainPopup
  PopUpVouchersStillReserved = false
  TeamIdSelected = this.inputs.TeamId
  TicketsSelected = this.inputs.TicketsSelected

  /**
   * An empty record takes the place of a missing match, so that the getters and the pennants can
   * read its fields without a null check. A falsy Id is how the rest of the page recognises that
   * there is no match.
   */
  get Match() {
    return this.GetCupFixtureByID.answer.GetFixturesList[0] ?? BL_FixturesRec()
  }
  /**
   * Bought and reserved tickets both count against the limit: a limit of 4 with 3 taken leaves 1.
   * The floor of 0 covers a count above the limit, and without a match nothing is allowed.
   */
  get Allowance() {
    const { VouchersLimit, VouchersBoughtReserved } = this.GetCupFixtureByID.answer
    return this.Match.Id ? Math.max(0, VouchersLimit - VouchersBoughtReserved) : 0
  }

  get HasReserved() {
    return this.GetCupFixtureByID.answer.HasTicketsReservedToDeviceId
  }

  /**
   * The back handler is registered before the base class goes on with its own start.
   */
  override OnReady() {
    this.onBack(this.BackClick_Android)
    return super.OnReady()
  }

  OnClick_TeamHOME() {
    this.TeamIdSelected = this.Match.TeamHomeId
    Log({ Functionality: 'Arvanza_ChooseTeam', Action: 'Select team', Value: this.Match.TeamHomeLabel })
  }

  OnClick_TeamAWAY() {
    this.TeamIdSelected = this.Match.TeamAwayId
    Log({ Functionality: 'Arvanza_ChooseTeam', Action: 'Select team', Value: this.Match.TeamAwayLabel })
  }

  /**
   * The direction is worked out before the field is overwritten, since the log needs the old
   * value. Zero is accepted here and disables the button in the footer; numbers below 0 or above
   * the allowance change nothing and aren't logged.
   */
  QuantityInputValueChangedEvent({ Value }: { Value: number }) {
    const isLess = this.TicketsSelected > Value
    if (Value < 0 || Value > this.Allowance) return
    this.TicketsSelected = Value
    Log({ Functionality: 'Arvanza_ChooseTeam', Action: isLess ? 'Remove ticket' : 'Add ticket', Value: String(Value) })
  }

  PopupDontShowAgain_OnClick() {
    League.ArvanzaCup_DontShowAgainPopup = !League.ArvanzaCup_DontShowAgainPopup
  }
  PopupDontShowAgain_Understand_OnClick() {
    this.ArvanzaCup_popup_DontShowAnymore = false
  }

  /**
   * The inputs are spread first so that the side and the count chosen on this page replace the
   * ones it was opened with. The competition, the week and the two origin flags travel along,
   * because the later steps need them for the way back.
   */
  GoOn() {
    return this.go('FootballLeague_AC_Detail_Select_SEATS', {
      ...this.inputs,
      GameId: this.Game.GameId,
      TeamId: this.TeamIdSelected,
      TicketsSelected: this.TicketsSelected,
    })
  }

  /**
   * Skips the seat step: the places are already in the cart, so the next thing to ask for is the
   * holders' names.
   */
  KeepReserved() {
    this.PopUpVouchersStillReserved = false
    return this.go('FootballLeague_AC_Game_Detail', this.inputs)
  }

  /** Closed without an answer: the page itself asks. */
  PutOff() {
    // HasReserved is still true after this, so the body shows the same two answers as buttons in
    // place of the popup.
    this.PopUpVouchersStillReserved = false
  }

  /**
   * The cart is emptied before the game is read again, because the new answer decides what the
   * page shows. If tickets are still reported as held, the popup opens once more. If emptying
   * throws, the second read isn't reached.
   */
  async CloseReserverdVouchers() {
    this.PopUpVouchersStillReserved = false
    await this.busy(async () => {
      await Checkout.EmptyCart(this.Game)
      await this.GetCupFixtureByID.refresh()
    })
  }

  /**
   * Someone who came by a deep link goes to the home page. Others return to the league page with
   * the same competition and week.
   */
  BackClick_Android() {
    Log({ Functionality: 'Arvanza_ChooseTeam', Action: 'go back' })
    const { CompetitionId, MatchWeekId, IsFromDeepLink, IsFromHomepage } = this.inputs
    return IsFromDeepLink
      ? this.backTo('HomePage')
      : this.backTo('FootballLeague', { CompetitionId, MatchWeekId, IsFromDeepLink, IsFromHomepage })
  }
}

const stillReserved = () => say('Ainda tem bilhetes reservados para este jogo.', 'You still have tickets reserved for this match.')

/** They wait for their holders' names, or go when somebody says so. */
const reserved = (page: FootballLeague_AC_Detail) => (
  <>
    <Button onClick={page.KeepReserved}>{say('Continuar com a compra', 'Continue your purchase')}</Button>
    <Button look="plain" onClick={page.CloseReserverdVouchers}>
      {say('Libertar bilhetes', 'Release tickets')}
    </Button>
  </>
)

/**
 * The two popups are never open together: the introduction waits until the question about held
 * tickets has been closed. Closing the introduction by its button or in any other way runs the
 * same handler.
 */
const popups = (page: FootballLeague_AC_Detail) => (
  <>
    <Popup_5Sections
      isOpen={page.ArvanzaCup_popup_DontShowAnymore && !page.PopUpVouchersStillReserved}
      picture="/art/league/final.svg"
      title="Final four"
      OnClose={page.PopupDontShowAgain_Understand_OnClick}
      footer={<Understood onClick={page.PopupDontShowAgain_Understand_OnClick} />}
      end={<DontShowAgain isOn={League.ArvanzaCup_DontShowAgainPopup} onClick={page.PopupDontShowAgain_OnClick} />}>
      <p>
        {say(
          'Para a final four da Arvanza CUP poderá comprar bilhetes na App ',
          'For the final four of the Arvanza CUP you can buy tickets in the app ',
        )}
        {say(
          'que lhe permitirão aceder diretamente ao estádio sem necessidade de os trocar no dia do jogo',
          'that let you straight into the stadium without exchanging them on the day',
        )}
      </p>
    </Popup_5Sections>
    <StillReserved isOpen={page.PopUpVouchersStillReserved} text={stillReserved()} footer={reserved(page)} OnClose={page.PutOff} />
  </>
)

const skeleton = (
  <EasyPlaceholder>
    <div class={purchase.choice}>
      <h2>Quantos bilhetes quer?</h2>
      <p>0</p>
    </div>
  </EasyPlaceholder>
)

/**
 * The order of the cases carries their meaning, as each one relies on those before it having been
 * ruled out. It is called once the game has been read, so an empty answer here means there is no
 * sale, not that the page is loading.
 */
function choice(page: FootballLeague_AC_Detail) {
  const {
    Allowance,
    GetCupFixtureByID: {
      answer: { VouchersLimit, NumberOfTicketsReservedTotal },
    },
  } = page
  // While the popup is asking, the body stays empty so that the same question isn't on the page
  // twice.
  if (page.HasReserved)
    return (
      !page.PopUpVouchersStillReserved && (
        <EmptyState picture="/art/league/reserved.svg" title={say('Ficou tudo guardado', 'Still kept for you')} text={stillReserved()}>
          {reserved(page)}
        </EmptyState>
      )
    )
  if (!page.Match.Id || !VouchersLimit) return <NotOnSale />
  // This device holds nothing, as the first case has returned by now. Reserved tickets that still
  // use up the allowance must then belong to another device.
  if (!Allowance && NumberOfTicketsReservedTotal) return <OnOtherPhone />
  // What remains is a limit used up with nothing reserved, so the tickets count as bought. With a
  // limit of 4 the title says that the customer has all 4.
  if (!Allowance)
    return (
      <EmptyState
        picture="/art/league/reserved.svg"
        title={say(`Já tem os ${VouchersLimit} deste jogo`, `You have all ${VouchersLimit} for this match`)}
        text={say('É o máximo por cliente.', 'That’s the most a customer can have.')}>
        <Button look="soft" onClick={() => page.go('FootballLeague_Vouchers')}>
          {say('Ver os meus bilhetes', 'See my tickets')}
        </Button>
      </EmptyState>
    )
  return (
    <div class={purchase.choice}>
      <h2>{say('Quantos bilhetes quer?', 'How many tickets would you like?')}</h2>
      <QuantityInput
        isBig
        label={say('Número de bilhetes', 'Number of tickets')}
        InitialValue={page.TicketsSelected}
        MinValue={0}
        MaxValue={Allowance}
        IsReset
        ValueChangedEvent={page.QuantityInputValueChangedEvent}
      />
      <p class={purchase.limit}>{say(`Pode levar até ${Allowance} para este jogo.`, `You can take up to ${Allowance} for this match.`)}</p>
    </div>
  )
}

/**
 * The pennants show while the game is loading too, and go when reading failed or the answer has no
 * match. A side of 0 is passed on as -1, so that no choice can't equal a team id of 0. The footer
 * needs a finished read, an allowance above 0 and nothing held; its button also needs a side and
 * at least one ticket.
 */
export default screen(Inputs, FootballLeague_AC_Detail, page => {
  const { GetCupFixtureByID: game, Allowance, TeamIdSelected, TicketsSelected } = page
  return (
    <LeaguePage
      title="Arvanza CUP"
      OnBack={page.BackClick_Android}
      LogAction=""
      end={<Trophy class={css.trophy} />}
      sheets={popups(page)}
      top={
        game.status !== 'failed' &&
        !(game.isReady && !page.Match.Id) && (
          <div class={css.ground}>
            <Pennants
              match={page.Match}
              TeamIdSelected={TeamIdSelected || -1}
              OnClick_TeamHOME={page.OnClick_TeamHOME}
              OnClick_TeamAWAY={page.OnClick_TeamAWAY}
            />
          </div>
        )
      }
      footer={
        game.isReady &&
        Allowance > 0 &&
        !page.HasReserved && (
          <Foot>
            <Button disabled={!TeamIdSelected || !TicketsSelected} onClick={page.GoOn}>
              {say('Escolher setor', 'Choose a sector')}
            </Button>
          </Foot>
        )
      }>
      <NavigationLog Page="FootballLeague" Functionality="Arvanza_ChooseTeam" />
      {game.isReady ? choice(page) : game.status === 'failed' ? <LoadingFailed of={game} /> : skeleton}
    </LeaguePage>
  )
})
