/*
 * Draws a voucher purchase in three views: choosing how many, paying, and the finished vouchers.
 * All state and handlers come from the VoucherPurchase object passed in; the functions here keep
 * nothing themselves, so what shows follows from its flags at each render. The choosing view needs
 * the fixtures first, and shows a placeholder or the failure until they are ready. The same set of
 * popups is laid over both the choosing and the payment view, because reserved vouchers can raise
 * a question in either.
 */
import type { ComponentChildren } from 'preact'
import { Popup_3Sections } from '../../../blocks/Popup'
import { NavigationLog } from '../../../logging/NavigationLog'
import { say, shortMoney } from '../../../runtime'
import { Button, Understood } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Foot } from '../../../ui/Foot'
import { OpenIcon } from '../../../ui/moreIcons'
import { Ticket } from '../../../ui/Paper'
import { QuantityInput } from '../../../ui/QuantityInput'
import { EmptyState, LoadingFailed } from '../../../ui/states'
import { Goto_LigaNacional } from '../flow'
import { LeaguePage, NotOnSale, OnOtherPhone, StillReserved } from '../frame'
import { dateOf, hourOf, MatchCard_NoBackground, Side, soldAs } from '../match'
import { bill, lossPopups, paid, payFoot, paymentSheets, timeLeft, ways } from '../payment/paymentPage'
import { Voucher_Ticket } from '../tickets/Voucher_Ticket'
import css from './purchase.module.css'
import type { VoucherPurchase } from './purchase'

/** The question about what is still held, in its own pieces. */
const stillReserved = ({ Held, IsTicket }: VoucherPurchase) =>
  say(
    `Ainda tem ${soldAs(IsTicket).of(Held)} ${Held > 1 ? 'reservados' : 'reservado'}. Quer continuar com a compra?`,
    `You still have ${soldAs(IsTicket).of(Held)} reserved. Would you like to continue your purchase?`,
  )

/**
 * IsMembership changes only the sentence about the limit. The numbers of vouchers bought and held
 * elsewhere are told in the same way with or without it.
 */
interface LimitProps {
  page: VoucherPurchase
  IsMembership?: boolean
}

/** How many there may be, and what the cardholder has already. */
export function VouchersLimit({ page: { HeldElsewhere, GetFixtures }, IsMembership }: LimitProps) {
  const { VouchersLimit: limit, VouchersBoughtReserved, NumberOfVouchersReservedTotal } = GetFixtures.answer
  // VouchersBoughtReserved counts the reserved ones too, so they are taken off to leave those
  // already bought: 3 with 1 reserved gives 2. At 0 the sentence about them is left out.
  const VouchersBought = VouchersBoughtReserved - NumberOfVouchersReservedTotal
  // Each optional sentence brings the full stop that ends the one before it, and the last stop is
  // written once at the end. Any mix therefore reads well: with a limit of 4 and 2 bought it says
  // “Each customer can have 4 per match. You have 2.”
  return (
    <p class={css.limit}>
      {IsMembership
        ? say(
            `Cada sócio pode ter ${limit} lugares por jogo, um deles de sócio`,
            `Each member can have ${limit} seats per match, one of them a member’s`,
          )
        : say(`Cada cliente pode ter ${limit} por jogo`, `Each customer can have ${limit} per match`)}
      {VouchersBought > 0 && say(`. Já tem ${VouchersBought}`, `. You have ${VouchersBought}`)}
      {HeldElsewhere > 0 &&
        say(`. Tem ${HeldElsewhere} por pagar noutro telemóvel`, `. You have ${HeldElsewhere} to pay for on another phone`)}
      .<br />
      <Button look="plain" onClick={Goto_LigaNacional}>
        {say('Ver no site da liga', 'See on the league’s website')}
        <OpenIcon size={18} />
      </Button>
    </p>
  )
}

/**
 * The ticket in front with bare edges behind it, one for each further voucher and three at most: 1
 * selected gives none, 3 give two, 4 or 9 give three. With 0 selected the length is -1, which
 * Array.from takes as empty.
 */
const stack = ({ Match, VouchersSelected, IsTicket }: VoucherPurchase) => (
  <div class={css.stack}>
    {Array.from({ length: Math.min(VouchersSelected, 4) - 1 }, (_, place) => (
      <i key={place} />
    ))}
    <Ticket>
      <MatchCard_NoBackground match={Match} size={60}>
        <b>{hourOf(Match)}</b>
        <span>{dateOf(Match)}</span>
      </MatchCard_NoBackground>
      <p class={css.price}>
        <span>{soldAs(IsTicket).One}</span>
        <b>{shortMoney(Match.Price)}</b>
      </p>
    </Ticket>
  </div>
)

/**
 * Called once the fixtures are ready, since the limit below is read from their answer. The input
 * is bounded by 1 and Allowance, and hands its changes to the page, whose VouchersSelected also
 * feeds the stack on top and the sum in the footer.
 */
function choice(page: VoucherPurchase) {
  const { Allowance, CanBuy, VouchersSelected, QuantityInputValueChangedEvent, IsTicket } = page
  const { many } = soldAs(IsTicket)
  if (!CanBuy) return <NothingLeft page={page} />
  return (
    <div class={css.choice}>
      <h2>{say(`Quantos ${many} quer?`, `How many ${many} would you like?`)}</h2>
      <Side team={page.Side} OnChange={page.ChangeSide} />
      <QuantityInput
        isBig
        label={say(`Número de ${many}`, `Number of ${many}`)}
        InitialValue={VouchersSelected}
        MinValue={1}
        MaxValue={Allowance}
        IsReset
        ValueChangedEvent={QuantityInputValueChangedEvent}
      />
      <VouchersLimit page={page} />
    </div>
  )
}

/** Why nothing can be chosen, and the way on. */
export function NothingLeft({ page: { Match, Allowance, HeldElsewhere, GetFixtures, IsTicket, go } }: { page: VoucherPurchase }) {
  // The order of the checks matters, as each message takes for granted that the earlier reasons
  // are ruled out: first the match itself, then its stock, then what the customer has.
  const { many, Many } = soldAs(IsTicket)
  // A limit of 0 counts as not on sale. It has to be caught here, or the last message could claim
  // that the customer has “all 0”.
  if (!Match.Id || !GetFixtures.answer.VouchersLimit) return <NotOnSale />
  // The customer could still take some, yet the choosing view found that nothing can be bought, so
  // it is the match that has run out.
  if (Allowance)
    return (
      <EmptyState
        picture="/art/league/seat.svg"
        title={say(`Os ${many} para este jogo estão esgotados`, `${Many} for this match are sold out`)}
        text={say('Escolha outro jogo.', 'Choose another match.')}
      />
    )
  // From here on Allowance is 0. Vouchers waiting on another phone are named before the limit,
  // because they still have to be paid for.
  if (HeldElsewhere) return <OnOtherPhone />
  // Nothing waits elsewhere and no allowance is left, so the customer has reached the maximum. The
  // way on leads to the vouchers they have.
  return (
    <EmptyState
      picture="/art/league/reserved.svg"
      title={say(
        `Já tem os ${GetFixtures.answer.VouchersLimit} deste jogo`,
        `You have all ${GetFixtures.answer.VouchersLimit} for this match`,
      )}
      text={say('É o máximo por cliente.', 'That’s the most a customer can have.')}>
      <Button look="soft" onClick={() => go('FootballLeague_Vouchers')}>
        {say(`Ver os meus ${many}`, `See my ${many}`)}
      </Button>
    </EmptyState>
  )
}

/** Told once for each game. */
export const LigaPopup = ({ isOpen, OnClose }: { isOpen: boolean; OnClose(): unknown }) => (
  <Popup_3Sections
    isOpen={isOpen}
    picture="/art/help/league.svg"
    title={say('Um voucher vale um lugar', 'One voucher, one seat')}
    OnClose={OnClose}
    footer={<Understood onClick={OnClose} />}>
    <p>
      {say(
        'Antes do jogo, troque-o por um bilhete nas bilheteiras do estádio.',
        'Exchange it for a ticket at the stadium’s ticket office before the match.',
      )}
    </p>
  </Popup_3Sections>
)

/**
 * Popup holds a single name and each of the four sheets compares it with its own, so no two of
 * these are open together. The league's explanation waits until Popup is empty, so it never covers
 * a question about reserved vouchers.
 */
export const popups = (page: VoucherPurchase) => {
  const { Popup, Held, KeepReserved, CloseReserverdVouchers, CloseNotTogether, CloseOutOfStock, IsTicket } = page
  const { many, of } = soldAs(IsTicket)
  // Counts what is held, not what was asked for: after asking for 4 with 2 kept, the button says
  // to continue with 2. Three sheets share it.
  const goOn = <Button onClick={KeepReserved}>{say(`Continuar com ${of(Held)}`, `Continue with ${of(Held)}`)}</Button>
  // Takes its handler because releasing differs by sheet: NotTogether has one of its own, the
  // other two share CloseReserverdVouchers. Dismissing any of the three goes to PutOff instead, so
  // closing a sheet isn't the same as pressing release.
  const free = (onClick: () => unknown) => (
    <Button look="plain" onClick={onClick}>
      {say(`Libertar ${many}`, `Release ${many}`)}
    </Button>
  )
  // When all are sold out there is nothing to keep or release, so this button and dismissing the
  // sheet do the same.
  const close = (onClick: () => unknown) => <Button onClick={onClick}>{say('Escolher de novo', 'Choose again')}</Button>
  return (
    <>
      <StillReserved
        isOpen={Popup === 'VouchersStillReserved'}
        text={stillReserved(page)}
        footer={
          <>
            {goOn}
            {free(CloseReserverdVouchers)}
          </>
        }
        OnClose={page.PutOff}
      />
      <Popup_3Sections
        isOpen={Popup === 'NotAllVouchersAvailable'}
        picture="/art/league/reserved.svg"
        title={say('Já não há tantos', 'There aren’t that many left')}
        footer={
          <>
            {goOn}
            {free(CloseReserverdVouchers)}
          </>
        }
        OnClose={page.PutOff}>
        <p>{say(`Guardámos ${of(Held)} para si.`, `We’ve kept ${of(Held)} for you.`)}</p>
      </Popup_3Sections>
      <Popup_3Sections
        isOpen={Popup === 'NotTogether'}
        picture="/art/league/seat.svg"
        title={say('Não há lugares juntos', 'No seats together')}
        footer={
          <>
            {goOn}
            {free(CloseNotTogether)}
          </>
        }
        OnClose={page.PutOff}>
        <p>{say('Os lugares que restam ficam separados uns dos outros.', 'The seats that are left aren’t next to each other.')}</p>
      </Popup_3Sections>
      <Popup_3Sections
        isOpen={Popup === 'OutOfStock'}
        picture="/art/league/seat.svg"
        title={say('Esgotaram agora mesmo', 'They’ve just sold out')}
        footer={close(CloseOutOfStock)}
        OnClose={CloseOutOfStock}>
        <p>{say(`Já não há ${many} para este jogo.`, `There are no ${many} left for this match.`)}</p>
      </Popup_3Sections>
      {lossPopups(page)}
      <LigaPopup isOpen={page.Liga_popup_DontShowAnymore && !Popup} OnClose={page.PopupDontShowAgain_Understand_OnClick} />
    </>
  )
}

/**
 * The wording follows the number of vouchers in the list: exactly 1 gives the singular, everything
 * else the plural.
 */
export function success(page: VoucherPurchase) {
  const { one, many } = soldAs(page.IsTicket)
  return paid(
    page,
    page.VoucherList.length === 1
      ? say(`O seu ${one} está pronto.`, `Your ${one} is ready.`)
      : say(`Os seus ${many} estão prontos.`, `Your ${many} are ready.`),
    <Voucher_Ticket VoucherList={page.VoucherList} match={page.Match} OpenLink={Goto_LigaNacional} />,
  )
}

/**
 * The bill counts Held, since fewer may have been reserved than were selected. In the price list a
 * kind with a count of 0 turns into false rather than a line, so 2 vouchers and no member's one
 * give a single “2 ×” line. The popups come from the caller, and the parameter hides the function
 * of the same name.
 */
export const payment = (page: VoucherPurchase, popups: ComponentChildren) => (
  <LeaguePage
    title={say('Pagamento', 'Payment')}
    OnBack={page.OnBackClick}
    LogFunctionality="CheckoutPage"
    end={timeLeft(page)}
    top={bill(page, soldAs(page.IsTicket).of(page.Held))}
    footer={payFoot(page)}
    sheets={
      <>
        {paymentSheets(page, [
          page.Reservation.Vouchers > 0 && [soldAs(page.IsTicket).Many, `${page.Reservation.Vouchers} × ${shortMoney(page.Match.Price)}`],
          page.Reservation.MemberVouchers > 0 && [say('Sócio', 'Member'), shortMoney(page.Match.MemberPrice)],
        ])}
        {popups}
      </>
    }>
    {ways(page)}
  </LeaguePage>
)

/**
 * Built once when the module loads, so it can't use anything of the page: the 4 here is sample
 * content, not the real limit, and the input's handler does nothing.
 */
const skeleton = (
  <EasyPlaceholder>
    <div class={css.choice}>
      <h2>Quantos vouchers quer?</h2>
      <QuantityInput isBig InitialValue={1} MinValue={1} MaxValue={4} ValueChangedEvent={() => {}} />
      <p>Cada cliente pode ter 4 por jogo.</p>
    </div>
  </EasyPlaceholder>
)

/** A purchase of vouchers alone. */
export function purchasePage(page: VoucherPurchase) {
  const { GetFixtures, Match, VouchersSelected, CanBuy, GoToPayment } = page
  // Confirmation is looked at before payment, so the finished vouchers win if both flags are set.
  if (page.IsInConfirmation) return success(page)
  if (page.IsInPayment) return payment(page, popups(page))
  const { many, of } = soldAs(page.IsTicket)
  // Top, footer and body each follow the state of the fixtures. While they load, the stack stands
  // inside a placeholder; after a failure the top stays empty and the body offers the failure
  // instead. The footer also needs CanBuy, and its sum is the selected number times the price: 3
  // at 5 euros make 15.
  return (
    <LeaguePage
      title={say(`Comprar ${many}`, `Buy ${many}`)}
      OnBack={page.OnBackClick}
      top={
        GetFixtures.isReady
          ? Match.Id !== 0 && stack(page)
          : GetFixtures.status !== 'failed' && <EasyPlaceholder>{stack(page)}</EasyPlaceholder>
      }
      sheets={popups(page)}
      footer={
        GetFixtures.isReady &&
        CanBuy && (
          <Foot count={of(VouchersSelected)} sum={shortMoney(VouchersSelected * Match.Price)}>
            <Button onClick={GoToPayment}>{say('Continuar', 'Continue')}</Button>
          </Foot>
        )
      }>
      <NavigationLog Page="FootballLeague" Functionality="MatchDetail" />
      {GetFixtures.isReady ? choice(page) : GetFixtures.status === 'failed' ? <LoadingFailed of={GetFixtures} /> : skeleton}
    </LeaguePage>
  )
}
