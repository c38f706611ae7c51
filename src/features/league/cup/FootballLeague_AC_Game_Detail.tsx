/*
 * Collects a name and a document number for each ticket in the cart, saves them there and then
 * takes the payment on the same screen. The cart's answer sets which rows exist, while what is
 * typed lives in Rows until GoToPayment sends it. Each complete number is checked with the back
 * end, and the way to payment opens only when every row is valid and its number is known to be
 * free. The page has three faces, the form, the payment and the confirmation, and IsInPayment and
 * IsInConfirmation decide which is drawn. Each new read of the cart merges the typed rows into the
 * new list.
 */
import type { ComponentChildren } from 'preact'
import { follow } from '../../../app/steps/once'
import { Checkout, type PayTickets as payTickets } from '../../../contracts/endpoints/cup'
import { FootballLeaguePayment } from '../../../contracts/endpoints/payments'
import { isDocumentNumber, isHolderName, plainNumber } from '../../../contracts/identityNumber'
import { BL_FixturesRec } from '../../../contracts/records/SoccerLeague_BL'
import type { BL_CupGameTicketRec } from '../../../contracts/records/SoccerLeague_CS'
import { askToConfirm } from '../../../platform/confirm'
import { boolean, integer, type Of, record, say, screen, shortMoney, Source, text } from '../../../runtime'
import { SnackBar, SnackBar_Hide } from '../../../services/messages'
import { GetLocalAccountInfo } from '../../../services/queries'
import { Button, IconButton } from '../../../ui/Button'
import { CheckMark } from '../../../ui/CheckMark'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Foot } from '../../../ui/Foot'
import { FormField } from '../../../ui/FormField'
import { CheckIcon, CloseIcon } from '../../../ui/icons'
import { DeleteIcon } from '../../../ui/moreIcons'
import { EmptyState, whenRead } from '../../../ui/states'
import { Steps } from '../../../ui/Steps'
import { CupCarrouselTickets } from '../tickets/CupCarrouselTickets'
import { LeaguePage } from '../frame'
import { Side, sideOf, ticketsOf } from '../match'
import { bill, lossPopups, paid, payFoot, paymentSheets, timeLeft, ways } from '../payment/paymentPage'
import { PayingScreen } from '../payment/PayingScreen'
import { PayTickets } from '../payment/steps'
import type { CupTicket } from '../tickets/tickets'
import css from './FootballLeague_AC_Game_Detail.module.css'

const Inputs = record({
  GameId: text(),
  CompetitionId: integer(),
  MatchWeekId: integer(),
  IsFromAddCardAndCardAdded: boolean(),
  IsFromDeepLink: boolean(),
  IsFromHomepage: boolean(),
  /** What was chosen, should the time run out while a card is added. */
  TeamId: integer(),
  TicketsSelected: integer(1),
})

/**
 * One ticket of the cart with its holder. TicketId identifies the row throughout this screen,
 * because its position changes when a ticket is removed.
 */
type Holder = Of<typeof BL_CupGameTicketRec>

/** The last step to a cup game: who sits where, and the payment. What is typed stays in this screen. */
class FootballLeague_AC_Game_Detail extends PayingScreen<Of<typeof Inputs>, Of<typeof payTickets.outputs>> {
  get Payment() {
    return PayTickets
  }
  get PaymentCalls() {
    return FootballLeaguePayment.FootballLeague_AC_Game_Detail
  }

  GetFixtures = new Source(this, Checkout.GetFixtures.outputs(), () => Checkout.GetFixtures(this.Game), {
    then: () => this.GetFixturesOnAfterFetch(),
  })
  /** Which of the numbers hold a ticket already. Only those that are complete are asked about. */
  CheckCCInUse = new Source(this, { Typed: [] as string[], Used: [] as string[] }, () => this.Check(), {
    onDemand: true,
    failsQuietly: true,
  })

  /**
   * The working copy that the form edits. Changes replace the array and the row instead of
   * altering them in place. Its length also serves as the number of tickets in the cart, in the
   * footer, the bill and the way back.
   */
  Rows: Holder[] = []
  TicketList: CupTicket[] = []
  /**
   * True when the screen opens again after a card was added. It allows one automatic step into the
   * payment and is then switched off.
   */
  IsToGoOn = this.inputs.IsFromAddCardAndCardAdded

  get Match() {
    return this.GetFixtures.answer.GetFixturesList[0] ?? BL_FixturesRec()
  }
  /**
   * The total as the cart last reported it, not a sum made from Rows. It can therefore change only
   * when the cart is read again.
   */
  get Amount() {
    return this.GetFixtures.answer.Amount
  }
  get Side() {
    return sideOf(this.Match, this.GetFixtures.answer.TeamId)
  }
  /**
   * What the card form receives. The count comes from the rows, not from the inputs, since tickets
   * may have been removed since the page opened.
   */
  get CardFormInputs() {
    const { GameId, IsFromHomepage, IsFromDeepLink } = this.inputs
    return {
      GameId,
      IsFromHomepage,
      IsFromDeepLink,
      IsCup: true,
      TeamID: this.GetFixtures.answer.TeamId,
      TicketsSelected: this.Rows.length,
    }
  }

  /**
   * The length is tested because every() is true for an empty list, which would open the payment
   * with no ticket at all. A number still waiting for its check counts as not valid.
   */
  get IsAllFieldsValid() {
    return this.Rows.length > 0 && this.Rows.every(row => isHolderName(row.Name) && this.IsNumberFree(row))
  }

  override OnReady() {
    this.onBack(this.OnBackClick)
    follow(this, [PayTickets], this.ToMatch, this.Game)
    return super.OnReady()
  }

  /** The places are those of the cart. What was typed for them isn't in it yet. */
  async GetFixturesOnAfterFetch() {
    // Rows already on the page are kept whole, matched by TicketId, so that reading the cart again
    // doesn't wipe what was typed. If tickets 11 and 12 were typed and the cart now holds 12 and
    // 13, the typed 12 stays, 13 comes from the cart and 11 goes.
    const typed = this.Rows
    this.Rows = this.GetFixtures.answer.CupGameTicketList.map(row => typed.find(({ TicketId }) => TicketId === row.TicketId) ?? row)
    this.HoldFor(this.GetFixtures.answer.SecondsLeft)
    const goesOn = this.IsToGoOn
    // Cleared before the first await, so that another read of the cart, such as the one after
    // removing a ticket, can't jump into the payment again.
    this.IsToGoOn = false
    // Must finish before the tests below: IsAllFieldsValid relies on this answer, and without it
    // no number would count as free.
    await this.CheckCCInUse.refresh()
    // The person was about to pay and came back to an empty cart, so the places ran out in the
    // meantime. Someone who simply opens the page with an empty cart sees the text in the form
    // instead.
    if (goesOn && !this.Rows.length) {
      SnackBar_Hide()
      this.Popup = 'VouchersExpired'
    }
    // If a row is no longer valid, the form stays open so that its holder can be corrected.
    if (goesOn && this.IsAllFieldsValid) await this.EnterPayment()
  }

  async Check() {
    // Only complete numbers are sent, in their plain form, which is also the form that the later
    // comparisons use.
    const Typed = this.Rows.filter(({ CC, IsCitizenCard }) => isDocumentNumber(CC, IsCitizenCard)).map(({ CC }) => plainNumber(CC))
    // With no complete number there is nothing to ask, so no call is made and both lists are
    // empty.
    if (!Typed.length) return { Typed, Used: [] }
    const { CupBlackList } = await Checkout.CheckCCInUse({ GameId: this.Game.GameId, Typed })
    // The numbers asked about are returned with the result. A number typed while the call was
    // under way isn't among them, so it isn't mistaken for one that was checked.
    return { Typed, Used: CupBlackList.map(({ ClientId }) => ClientId) }
  }

  /** One document, one ticket: neither bought before nor twice in this cart. */
  IsNumberUsed({ TicketId, CC }: Holder) {
    // An empty number is never used, otherwise two rows not yet filled in would clash. The row's
    // own TicketId is skipped so that it doesn't match itself. When two rows carry the same
    // number, both are reported, as neither has a better claim to it.
    const number = plainNumber(CC)
    return (
      number !== '' &&
      (this.CheckCCInUse.answer.Used.includes(number) || this.Rows.some(row => row.TicketId !== TicketId && plainNumber(row.CC) === number))
    )
  }

  /** Until the back end has said so, no number is free. */
  IsNumberFree(row: Holder) {
    // Three conditions: the number is complete, it was part of the last finished check, and it
    // isn't used. The middle one keeps a number that was just typed from passing on the strength
    // of an older answer.
    return (
      isDocumentNumber(row.CC, row.IsCitizenCard) && this.CheckCCInUse.answer.Typed.includes(plainNumber(row.CC)) && !this.IsNumberUsed(row)
    )
  }

  /**
   * The row is found by id and the change is laid over its current values. A handler holding an
   * older copy of the row therefore overwrites only the fields it names.
   */
  Change({ TicketId }: Holder, change: Partial<Holder>) {
    this.Rows = this.Rows.map(row => (row.TicketId === TicketId ? { ...row, ...change } : row))
  }

  /**
   * The number is stored first because the check reads it from Rows. An incomplete number is
   * stored too, but causes no call.
   */
  async ChangeNumber(row: Holder, CC: string) {
    this.Change(row, { CC })
    if (isDocumentNumber(CC, row.IsCitizenCard)) await this.CheckCCInUse.refresh()
  }

  /**
   * The number is cleared with the switch, since a citizen card number and a passport number are
   * tested by different rules.
   */
  CheckIsCCOnChange(row: Holder) {
    this.Change(row, { IsCitizenCard: !row.IsCitizenCard, CC: '' })
  }
  /**
   * Empties the name and the number, but leaves the kind of document as it was chosen.
   */
  LimparOnClick(row: Holder) {
    this.Change(row, { Name: '', CC: '' })
  }

  /** The first ticket is often one's own. */
  FillWithMine(row: Holder) {
    // The name and the document number are fetched together. If either call throws, nothing is
    // filled in.
    return this.busy(async () => {
      const [
        {
          LocalAccountInfo: { Name },
        },
        { Doc_Id, IsSuccess },
      ] = await Promise.all([GetLocalAccountInfo.first(), Checkout.GetDocId()])
      // The name goes in even when no document number was returned, so that at least one field is
      // saved from typing.
      this.Change(row, { Name, IsCitizenCard: true })
      // The row in hand still has the old kind of document, and ChangeNumber reads the kind from
      // its argument. The copy marks it as a citizen card, so the number is tested by the right
      // rule and then checked.
      if (IsSuccess && Doc_Id) await this.ChangeNumber({ ...row, IsCitizenCard: true }, Doc_Id)
    })
  }

  /**
   * The place is free for others at once: it is asked about first. Then
   * the cart says what is left in it, whatever was heard of the step.
   */
  RemoverBilheteOnClick({ TicketId }: Holder, ticket: string) {
    return this.busy(async () => {
      const isSure = await askToConfirm({
        title: say(`Retirar o ${ticket.toLowerCase()}?`, `Remove ${ticket.toLowerCase()}?`),
        message: say('O lugar deixa de estar guardado para si.', 'The seat will no longer be kept for you.'),
        cancel: say('Cancelar', 'Cancel'),
        confirm: say('Retirar', 'Remove'),
      })
      // A refusal ends here, before anything has been sent.
      if (!isSure) return
      await Checkout.DeleteSelectedTicket({ CupGamesTicketsId: TicketId, CupGameId: this.inputs.GameId })
      // This read rebuilds Rows, and the two tests below rely on it. They judge by whether the
      // ticket is still in the cart, not by the reply to the deletion.
      await this.GetFixtures.refresh()
      // The last ticket is gone, so there are no holders left to ask for.
      if (!this.Rows.length) return this.ToFirstStep()
      if (this.Rows.some(row => row.TicketId === TicketId))
        SnackBar(say('Não foi possível retirar o bilhete. Tente novamente.', 'The ticket couldn’t be removed. Please try again.'))
    })
  }

  /** The names are in the cart before anybody pays: the card form may come in between. */
  GoToPayment() {
    return this.busy(async () => {
      // Called before the cart is saved and handed to EnterPayment afterwards, so that it doesn't
      // have to wait for the save.
      const cards = this.AskForCards()
      // Only rows that are right come this far.
      const BL_CupGameTicket = this.Rows.map(row => ({ ...row, IsNameValid: true, IsCCValid: true, IsCCUsed: false }))
      const { IsSuccess } = await Checkout.UpdateTicketCart({ ...this.Game, BL_CupGameTicket })
      if (IsSuccess) {
        // Puts the current side and number of tickets among the inputs. ToFirstStep falls back on
        // these when the cart's answer has no side or no rows are left.
        this.keepInputs({ TeamId: this.GetFixtures.answer.TeamId, TicketsSelected: this.Rows.length })
        return this.EnterPayment(cards)
      }
      // The save was refused, so the cart is read again to see why. From 3 tickets to 0 brings up
      // the expiry popup and from 3 to 2 a message about the change. With the number unchanged,
      // neither appears and the form stays open.
      const before = this.Rows.length
      await this.GetFixtures.refresh()
      if (!this.Rows.length) this.Popup = 'VouchersExpired'
      else if (this.Rows.length !== before)
        SnackBar(say('Os bilhetes mudaram. Confirme quantos são.', 'The tickets have changed. Check how many there are.'), 6000)
    })
  }

  /** A document may have got a ticket elsewhere meanwhile: then its holder says so. */
  override async PaymentRefused() {
    // The numbers are checked again before the refusal is explained. If all are still free, the
    // base class deals with it. Otherwise the payment closes, and the form marks the row whose
    // document is now in use.
    await this.CheckCCInUse.refresh()
    if (this.IsAllFieldsValid) await super.PaymentRefused()
    else this.IsInPayment = false
  }

  /**
   * The confirmation draws the tickets from TicketList. Rows is emptied because what it held has
   * now been bought and is no longer waiting in the cart.
   */
  ShowBought({ TicketList }: { TicketList: CupTicket[] }) {
    this.TicketList = TicketList
    this.Rows = []
  }

  OnBackClick(): unknown {
    // The order matters. A finished purchase is concluded first, and an unsettled payment leaves
    // for the match without touching the cart. Both must come before the cases that lead to the
    // question about giving up the tickets.
    if (this.IsInConfirmation) return this.ConcluirOnClick()
    if (this.IsUnsettled()) return this.ToMatch()
    // Back from the payment leads to the form. Rows is left alone, so names and numbers are still
    // filled in.
    if (this.IsInPayment) {
      this.IsInPayment = false
      return
    }
    // With no tickets there is nothing to lose, so the question is skipped.
    if (!this.Rows.length) return this.ToFirstStep()
    this.Popup = 'LoseAllVouchers'
    return
  }

  /** What can't be let go now runs out by itself. */
  LoseAllVouchers() {
    // A failure to empty the cart is swallowed so that it can't keep anyone on this page.
    return this.busy(async () => {
      await Checkout.EmptyCart(this.Game).catch(() => {})
      await this.ToFirstStep()
    })
  }

  CloseVouchersExpired() {
    return this.ToFirstStep()
  }

  ToFirstStep() {
    // The cart's side and the current number of rows come first, and the inputs step in when these
    // are 0. After an expiry with no rows left, the first step can therefore still suggest the
    // earlier count.
    const { GameId, CompetitionId, MatchWeekId, IsFromDeepLink, IsFromHomepage } = this.inputs
    return this.backTo('FootballLeague_AC_Detail', {
      GameId,
      CompetitionId,
      MatchWeekId,
      IsFromDeepLink,
      IsFromHomepage,
      TeamId: this.GetFixtures.answer.TeamId || this.inputs.TeamId,
      TicketsSelected: this.Rows.length || this.inputs.TicketsSelected,
    })
  }
}

/**
 * The icon alone would say nothing to a screen reader, so the span acts as an image with a spoken
 * label. For a valid value data-wrong is left off entirely.
 */
const mark = (isRight: boolean) => (
  <span
    class={css.mark}
    data-wrong={!isRight || undefined}
    role="img"
    aria-label={isRight ? say('Válido', 'Valid') : say('Não é válido', 'Not valid')}>
    {isRight ? <CheckIcon size={18} /> : <CloseIcon size={16} />}
  </span>
)

/**
 * Draws the fields for one ticket. The position is used for the visible number and for offering
 * one's own details on the first row, so removing ticket 1 of 3 renumbers the others as 1 and 2.
 * Keys and field names use TicketId, which keeps each input with its own ticket.
 */
function holder(page: FootballLeague_AC_Game_Detail, row: Holder, place: number) {
  const isNumber = isDocumentNumber(row.CC, row.IsCitizenCard),
    isUsed = page.IsNumberUsed(row)
  // A complete number that is neither known to be used nor confirmed as free. It gets no mark and
  // no fault while the check runs, and if the check fails a button to try again appears below it.
  const isWaiting = isNumber && !isUsed && !page.IsNumberFree(row)
  const ticket = `${say('Bilhete', 'Ticket')} ${place + 1}`
  return (
    <li key={row.TicketId}>
      <section class={css.holder} aria-label={ticket}>
        <header>
          <h3>{ticket}</h3>
          <Button look="plain" onClick={() => page.LimparOnClick(row)}>
            {say('Limpar', 'Clear')}
          </Button>
          <IconButton
            label={say(`Retirar o bilhete ${place + 1}`, `Remove ticket ${place + 1}`)}
            onClick={() => page.RemoverBilheteOnClick(row, ticket)}>
            <DeleteIcon size={22} />
          </IconButton>
        </header>
        <div class={css.fields}>
          {place === 0 && !row.Name && !row.CC && (
            <div class={css.mine}>
              <Button look="plain" onClick={() => page.FillWithMine(row)}>
                {say('Preencher com os meus dados', 'Fill in with my details')}
              </Button>
            </div>
          )}
          <FormField
            name={`name-${row.TicketId}`}
            label={say('Nome completo', 'Full name')}
            autocomplete="off"
            autocapitalize="words"
            maxLength={80}
            value={row.Name}
            end={row.Name && mark(isHolderName(row.Name))}
            fault={row.Name && !isHolderName(row.Name) ? say('Escreva o nome completo.', 'Write the full name.') : ''}
            OnChange={({ Value }) => page.Change(row, { Name: Value })}
          />
          <button
            type="button"
            class={css.check}
            role="checkbox"
            aria-checked={row.IsCitizenCard}
            onClick={() => page.CheckIsCCOnChange(row)}>
            <span>
              {say('Cartão de Cidadão', 'Portuguese citizen card')}
              <small>{say('Sem ele, serve o passaporte', 'Without one, a passport will do')}</small>
            </span>
            <CheckMark />
          </button>
          <FormField
            name={`number-${row.TicketId}`}
            label={row.IsCitizenCard ? say('Número', 'Number') : say('Passaporte', 'Passport')}
            autocomplete="off"
            autocapitalize="characters"
            maxLength={20}
            value={row.CC}
            end={row.CC && !isWaiting && mark(isNumber && !isUsed)}
            isChecked={isUsed}
            fault={
              isUsed
                ? say('Este documento já tem um bilhete.', 'This document already has a ticket.')
                : row.CC && !isNumber
                  ? row.IsCitizenCard
                    ? say('Copie os 12 algarismos e letras do cartão.', 'Copy all 12 digits and letters from the card.')
                    : say('Veja se o número está completo.', 'Check that the number is complete.')
                  : ''
            }
            OnChange={({ Value }) => page.ChangeNumber(row, Value)}
          />
          {isWaiting && page.CheckCCInUse.status === 'failed' && (
            <Button look="plain" onClick={() => page.CheckCCInUse.refresh()}>
              {say('Não foi possível verificar. Tentar novamente', 'It couldn’t be checked. Try again')}
            </Button>
          )}
        </div>
      </section>
    </li>
  )
}

const skeleton = (
  <EasyPlaceholder>
    <div class={css.holders}>
      <h2>Quem vai ao jogo?</h2>
      <ul>
        <li class={css.holder}>
          <header>
            <h3>Bilhete 1</h3>
          </header>
        </li>
      </ul>
    </div>
  </EasyPlaceholder>
)

function form(page: FootballLeague_AC_Game_Detail): ComponentChildren {
  // Reached after the cart was read and turned out empty. While it is still loading, the skeleton
  // is shown instead.
  if (!page.Rows.length)
    return (
      <EmptyState
        picture="/art/league/reserved.svg"
        title={say('Não tem bilhetes guardados', 'No tickets are being kept for you')}
        text={say('A reserva terminou. Escolha os lugares outra vez.', 'The reservation has ended. Choose your seats again.')}>
        <Button look="soft" onClick={page.ToFirstStep}>
          {say('Escolher de novo', 'Choose again')}
        </Button>
      </EmptyState>
    )
  // Changing the side takes the same path as going back, so the person is first asked about losing
  // the reserved tickets.
  return (
    <div class={css.holders}>
      <h2>{say('Quem vai ao jogo?', 'Who is going to the match?')}</h2>
      <Side team={page.Side} OnChange={page.OnBackClick} />
      <ul>{page.Rows.map((row, place) => holder(page, row, place))}</ul>
    </div>
  )
}

export default screen(Inputs, FootballLeague_AC_Game_Detail, page => {
  const { GetFixtures, Match, Rows, IsInPayment, Amount } = page
  // Comes before everything else because the confirmation replaces the whole page, and Rows is
  // empty by then.
  if (page.IsInConfirmation)
    return paid(
      page,
      page.TicketList.length === 1
        ? say('O seu bilhete dá entrada direta no estádio.', 'Your ticket lets you straight into the stadium.')
        : say('Os seus bilhetes dão entrada direta no estádio.', 'Your tickets let you straight into the stadium.'),
      <CupCarrouselTickets TicketList={page.TicketList} match={Match} />,
    )
  // Describes the purchase once for both the footer of the form and the bill of the payment, so
  // the two can't differ.
  const tickets = ticketsOf(Rows.length)
  const what = `${tickets}, ${say('setor', 'sector')} ${GetFixtures.answer.Sector}`
  // Places count from 0: the form is at 2, the holders, and the payment at 3. The side and the
  // sector were settled on the two earlier pages.
  const steps = (
    <div class={css.steps}>
      <Steps
        steps={[say('Equipa', 'Team'), say('Setor', 'Sector'), say('Titulares', 'Holders'), say('Pagamento', 'Payment')]}
        place={IsInPayment ? 3 : 2}
      />
    </div>
  )
  // Title, footer, log name and body all switch on IsInPayment, so form and payment share one page
  // and one countdown. The price of a ticket in the payment sheet is the total divided by the
  // rows, which suits tickets from one sector at one price: 60 for 3 tickets reads as 3 × 20.
  return (
    <LeaguePage
      title={IsInPayment ? say('Pagamento', 'Payment') : Match.Id ? `${Match.TeamHomeLabel} – ${Match.TeamAwayLabel}` : 'Arvanza CUP'}
      OnBack={page.OnBackClick}
      LogFunctionality={IsInPayment ? 'CheckoutPage' : 'Arvanza_TicketId'}
      end={Rows.length > 0 && timeLeft(page)}
      top={
        <>
          {steps}
          {IsInPayment && bill(page, what)}
        </>
      }
      footer={
        IsInPayment
          ? payFoot(page)
          : Rows.length > 0 && (
              <Foot count={what} sum={shortMoney(Amount)}>
                <Button disabled={!page.IsAllFieldsValid} onClick={page.GoToPayment}>
                  {say('Ir para o pagamento', 'Go to payment')}
                </Button>
              </Foot>
            )
      }
      sheets={
        <>
          {IsInPayment &&
            paymentSheets(page, [
              [say('Bilhetes', 'Tickets'), `${Rows.length} × ${shortMoney(Amount / Rows.length)}`],
              [say('Setor', 'Sector'), String(GetFixtures.answer.Sector)],
              [say('Titulares', 'Holders'), Rows.map(({ Name }) => Name.trim()).join(', ')],
            ])}
          {lossPopups(page)}
        </>
      }>
      {IsInPayment ? ways(page, false) : whenRead(GetFixtures, skeleton, () => form(page))}
    </LeaguePage>
  )
})
