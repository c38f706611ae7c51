/*
 * Draws the purchase page for a club's member: one place on the member's terms at the top, places
 * for others below, and the sum in the footer. Numbers and limits come from MemberPurchase, and
 * each stepper hands its new value back to a handler there, which may lower other choices too.
 * Confirmation and payment replace the whole page with views shared with the ordinary purchase.
 */
import type { ComponentChildren } from 'preact'
import { Popup_3Sections } from '../../../blocks/Popup'
import { NavigationLog } from '../../../logging/NavigationLog'
import { say, shortMoney } from '../../../runtime'
import { Button, Understood } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Foot } from '../../../ui/Foot'
import { ClockIcon, TicketIcon } from '../../../ui/icons'
import { Ticket } from '../../../ui/Paper'
import { QuantityInput } from '../../../ui/QuantityInput'
import { LoadingFailed } from '../../../ui/states'
import { Sentence } from '../../../ui/Words'
import { LeaguePage } from '../frame'
import { Crest, Side, soldAs } from '../match'
import type { MemberPurchase } from './membership'
import css from './membership.module.css'
import { NothingLeft, payment, popups, success, VouchersLimit } from './purchasePage'

const memberPlace = (page: MemberPurchase) => {
  const { one, One } = soldAs(page.IsTicket)
  // HasRight means nothing until the answer is in. Without the isReady test the placeholder, which
  // is drawn by this same function, could claim that the seat is already chosen.
  if (page.GetFixtures.isReady && !page.HasRight)
    return (
      <p class={css.right}>
        {say('O seu lugar de sócio neste jogo já está escolhido.', 'Your member’s seat at this match has already been chosen.')}
      </p>
    )
  // Taking the member's place can cost another: with an allowance of 4 and 4 vouchers chosen, a
  // step from 0 to 1 leaves room for 4 - 1 = 3, so GiveWay lowers the vouchers to 3. With no
  // allowance the maximum is 0.
  return (
    <>
      <p class={css.right}>
        <Sentence>
          {say('Por ser ', 'As a ')}
          <b>{say(`sócio do ${page.Match.TeamHomeLabel}`, `member of ${page.Match.TeamHomeLabel}`)}</b>
          {say(' tem direito a ', ' you are entitled to ')}
          <b>{say(`um ${one} sócio `, `a member ${one} `)}</b>
          {say('com condições especiais', 'on special terms')}
        </Sentence>
      </p>
      <div class={css.gold} data-theme="light">
        <Ticket isRow>
          <Crest picture={page.Match.TeamHomeImage} size={60} />
          <div class={css.place}>
            <p>
              {say(`${One} sócio`, `Member ${one}`)}
              <b>{shortMoney(page.Match.MemberPrice)}</b>
            </p>
            <QuantityInput
              label={say('Lugar de sócio', 'Member’s seat')}
              InitialValue={page.VouchersSelected_Member}
              MinValue={0}
              MaxValue={page.Allowance ? 1 : 0}
              IsReset
              ValueChangedEvent={page.QuantityInputValueChangedEvent_Member}
            />
          </div>
        </Ticket>
      </div>
    </>
  )
}

const row = (sign: ComponentChildren, title: string, detail: string, stepper: ComponentChildren) => (
  <li>
    <Ticket isRow>
      {sign}
      <div class={css.place}>
        <p>
          {title}
          <small>{detail}</small>
        </p>
        {stepper}
      </div>
    </Ticket>
  </li>
)

/**
 * The two steppers share one allowance, and each maximum leaves out what the other has taken. With
 * 6 allowed, the member's place taken, 1 new voucher and 2 reserved ones chosen out of 2, there
 * may be 6 - 1 - 2 = 3 new and min(2, 6 - 1 - 1) = 2 reserved.
 */
const others = (page: MemberPurchase) => {
  const { One, Many } = soldAs(page.IsTicket)
  return (
    <div class={css.more}>
      <Side team={page.Side} OnChange={page.ChangeSide} />
      <h2>{say('Quem vai consigo?', 'Who is coming with you?')}</h2>
      <ul>
        {row(
          <TicketIcon size={28} />,
          One,
          say(`${shortMoney(page.Match.Price)} cada`, `${shortMoney(page.Match.Price)} each`),
          <QuantityInput
            label={Many}
            InitialValue={page.VouchersSelected}
            MinValue={0}
            MaxValue={page.MostVouchers}
            IsReset
            ValueChangedEvent={page.QuantityInputValueChangedEvent}
          />,
        )}
        {page.Reservation.Vouchers > 0 &&
          row(
            <ClockIcon size={28} />,
            say('Já reservados', 'Already reserved'),
            say(`Tem ${page.Reservation.Vouchers}`, `You have ${page.Reservation.Vouchers}`),
            <QuantityInput
              label={say(`${Many} já reservados`, `${Many} already reserved`)}
              InitialValue={page.NumberOfVouchersReserved}
              MinValue={0}
              MaxValue={page.MostReserved}
              IsReset
              ValueChangedEvent={page.QuantityInputValueChangedEvent_Reserved}
            />,
          )}
      </ul>
      <VouchersLimit page={page} IsMembership />
    </div>
  )
}

/**
 * The introduction waits while a question stands in page.Popup, so the two don't compete. Its
 * button and its closing share one handler, which also logs the close.
 */
const allPopups = (page: MemberPurchase) => (
  <>
    {popups(page)}
    <Popup_3Sections
      isOpen={page.MemberInfo.isOpen && !page.Popup}
      picture="/art/league/member.svg"
      title={say('Os sócios pagam menos', 'Members pay less')}
      OnClose={page.CompreendiOnClick}
      footer={<Understood onClick={page.CompreendiOnClick} />}>
      <p>
        {say(
          `Cada sócio tem um lugar com condições especiais por jogo. Para quem vai consigo, junte ${soldAs(page.IsTicket).many}.`,
          `Each member has one seat on special terms per match. Add ${soldAs(page.IsTicket).many} for those who come with you.`,
        )}
      </p>
    </Popup_3Sections>
  </>
)

const skeleton = (
  <EasyPlaceholder>
    <div class={css.more}>
      <h2>Quem vai consigo?</h2>
      <ul>{row(<span>00</span>, 'Voucher', '12 € cada', null)}</ul>
    </div>
  </EasyPlaceholder>
)

export function membershipPage(page: MemberPurchase) {
  // With 2 new vouchers, 1 reserved and the member's place, at 10 each and 5 for the member,
  // Places is 4 and page.Price is 3 * 10 + 5 = 35.
  const { GetFixtures, Match, Places, CanBuy } = page
  if (page.IsInConfirmation) return success(page)
  // LeavePayment asks through Popup while the payment stays on screen, so the payment view needs
  // these sheets too.
  if (page.IsInPayment) return payment(page, allPopups(page))
  const { many, of } = soldAs(page.IsTicket)
  // Id 0 marks the blank fixture, which gets neither a title of team names nor, once read, the
  // member's place. After a failed read the top stays empty and the body shows LoadingFailed.
  return (
    <LeaguePage
      title={Match.Id ? `${Match.TeamHomeLabel} – ${Match.TeamAwayLabel}` : say(`Comprar ${many}`, `Buy ${many}`)}
      OnBack={page.OnBackClick}
      top={
        GetFixtures.isReady
          ? Match.Id !== 0 && memberPlace(page)
          : GetFixtures.status !== 'failed' && <EasyPlaceholder>{memberPlace(page)}</EasyPlaceholder>
      }
      sheets={allPopups(page)}
      footer={
        GetFixtures.isReady &&
        CanBuy && (
          <Foot count={of(Places)} sum={shortMoney(page.Price)}>
            <Button disabled={!Places} onClick={page.GoToPayment}>
              {say('Continuar', 'Continue')}
            </Button>
          </Foot>
        )
      }>
      <NavigationLog Page="FootballLeague" Functionality="MatchDetail" />
      {GetFixtures.isReady ? (
        CanBuy ? (
          others(page)
        ) : (
          <NothingLeft page={page} />
        )
      ) : GetFixtures.status === 'failed' ? (
        <LoadingFailed of={GetFixtures} />
      ) : (
        skeleton
      )}
    </LeaguePage>
  )
}
