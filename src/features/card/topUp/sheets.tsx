/*
 * Holds the sheets that open over the top-up screen: choice of card, confirmation, cancellation,
 * terms and the question about invoices. They are rendered together and mostly closed; page.Open
 * names the one to show, so two of those that depend on it can't be open at once. Their buttons
 * call methods of the page, which does the work. The lists of promises are built from small shared
 * pieces, so switching off reads the same whichever way the user came to it, and Lines drops
 * entries that are empty.
 */
import type { ComponentChildren } from 'preact'
import { CardName } from '../../../blocks/PaymentCard'
import { ChooseCard } from '../../../blocks/PayWithCard'
import { Seal } from '../../../blocks/Seal'
import { TopUpPayment } from '../../../contracts/endpoints/payments'
import { isDiscount } from '../../../contracts/endpoints/topUp'
import { formatDate, say, shortMoney } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { ConfirmSheet } from '../../../ui/ConfirmSheet'
import { Facts } from '../../../ui/Facts'
import { CheckIcon } from '../../../ui/icons'
import { Sheet } from '../../../ui/Sheet'
import { Sentence } from '../../../ui/Words'
import { ElectronicInvoice } from '../../account'
import css from './TopUp.module.css'
import type { TopUp } from './TopUp'
import { Availability, fromAmount, gainTitle, Promised, Renews } from './words'

/** What the cardholder gets, one line each. */
const Lines = ({ lines }: { lines: ComponentChildren[] }) => (
  <ul class={css.lines}>
    {lines.map(
      (line, place) =>
        line && (
          <li key={place}>
            <i>
              <CheckIcon size={16} />
            </i>
            <Sentence>{line}</Sentence>
          </li>
        ),
    )}
  </ul>
)

/** The confirmation of a first top-up. */
const TopUp_ConfirmPayment = ({ Winnings, IsRecurrent, Level }: Pick<TopUp, 'Winnings' | 'IsRecurrent'> & { Level: string }) => (
  <Lines lines={[Winnings && <Promised winnings={Winnings} />, <Availability />, IsRecurrent && <Renews Level={Level} />]} />
)

/** The confirmation of another renewal: nothing is paid today. */
function TopUp_ResumeConfirmPayment({ page, isOn }: { page: TopUp; isOn: boolean }) {
  // The end of the running period is also the day of the next charge, so one date serves both.
  const day = formatDate(page.Subscription.EndDate)
  // The third line depends on the amount now chosen, not on the one that runs. With TOP10, going
  // from 100 € to 60 € loses the discount, so the line tells how long the present one is kept. If
  // there is no DiscountUntil either, Lines leaves the line out.
  return isOn ? (
    <Lines
      lines={[
        <>
          {say('Hoje não paga nada: ', 'You pay nothing today: ')}
          <b>{say(`o próximo carregamento é a ${day}`, `the next top-up is on ${day}`)}</b>
        </>,
        <>
          {say('Depois renova-se ', 'After that it renews ')}
          <b>{say('a cada 30\u00A0dias', 'every 30\u00A0days')}</b>
        </>,
        isDiscount(page.Winnings) ? (
          <>
            {say('Beneficia sempre do ', 'You always have the ')}
            <b>{say('maior desconto em cartão que tiver disponível', 'highest card discount available to you')}</b>
          </>
        ) : (
          keptDiscount(page)
        ),
      ]}
    />
  ) : (
    <Lines lines={endOfRenewal(page)} />
  )
}

/** Where the next renewal brings none, or there is no next one. */
const keptDiscount = ({ DiscountUntil }: TopUp) =>
  DiscountUntil && (
    <>
      {say('Mantém o seu desconto ', 'You keep your discount ')}
      <b>{say(`até ${formatDate(DiscountUntil)}`, `until ${formatDate(DiscountUntil)}`)}</b>
    </>
  )

/** What stays when the renewal ends: the discount for a while, or the balance alone. */
const kept = ({ Badge, DiscountUntil }: TopUp) =>
  DiscountUntil ? (
    <span class={css.kept}>
      <Seal winnings={Badge!.Winnings} size={107} />
    </span>
  ) : (
    '/art/advantages/balance.svg'
  )

/**
 * Used by the confirmation of an edit that switches the renewal off and by the cancellation sheet.
 * The first entry is empty when no discount is running, and the other two hold in either case.
 */
const endOfRenewal = (page: TopUp) => [
  keptDiscount(page),
  <>
    {say('O saldo carregado ', 'The balance you topped up ')}
    <b>{say('continua no seu cartão', 'stays on your card')}</b>
  </>,
  <>
    {say('Não lhe cobramos ', 'You’ll be charged ')}
    <b>{say('mais nada', 'nothing more')}</b>
  </>,
]

/**
 * One sheet serves three cases: a first load, a renewal that is on after confirming, and one that
 * is switched off. Task and IsRecurrent decide between them, and the sheet stays mounted with
 * isOpen false while it isn't wanted.
 */
function confirmation(page: TopUp) {
  const {
    Task,
    Amount,
    IsRecurrent,
    Card,
    Winnings,
    Offer: { Level },
  } = page
  const isOpen = page.Open === 'confirm'
  // Card can be missing, and then there is no payer text. Portuguese needs the word for card
  // before an alias but not before other names, while English says "from" in both cases.
  const payer = Card && (
    <>
      {say(Card.Alias ? 'do cartão ' : 'do ', 'from ')}
      <CardName card={Card} />
    </>
  )
  // This is the case in which money is taken now, so the amount stands both as the figure and on
  // the button that charges it.
  if (Task === 'load')
    return (
      <ConfirmSheet
        isOpen={isOpen}
        title={say('Confirmar carregamento', 'Confirm your top-up')}
        picture="/art/advantages/balance.svg"
        figure={shortMoney(Amount)}
        text={payer}
        OnClose={page.CloseSheet}
        footer={
          <Button onClick={page.Confirm}>
            {say('Carregar', 'Top up')} {shortMoney(Amount)}
          </Button>
        }>
        <TopUp_ConfirmPayment Winnings={Winnings} IsRecurrent={IsRecurrent} Level={Level} />
      </ConfirmSheet>
    )
  // 'activate' means on whatever IsRecurrent says. Otherwise the switch decides: an edit with
  // IsRecurrent false turns this into the sheet for switching off, with the other title, picture
  // and button.
  const isOn = Task === 'activate' || IsRecurrent
  // Both buttons call the same page.Confirm, which isn't told about isOn. It has to reach the same
  // decision from the page's own state, so a change to the condition above concerns it too.
  return (
    <ConfirmSheet
      isOpen={isOpen}
      title={isOn ? say('Confirmar renovação', 'Confirm the renewal') : say('Desativar a renovação?', 'Turn the renewal off?')}
      picture={isOn ? undefined : kept(page)}
      figure={isOn ? shortMoney(Amount) : undefined}
      text={
        isOn && (
          <>
            {say('a cada 30\u00A0dias', 'every 30\u00A0days')}
            {payer && <>, {payer}</>}
          </>
        )
      }
      OnClose={page.CloseSheet}
      footer={
        <Button onClick={page.Confirm}>{isOn ? say('Confirmar', 'Confirm') : say('Desativar renovação', 'Turn renewal off')}</Button>
      }>
      <TopUp_ResumeConfirmPayment page={page} isOn={isOn} />
    </ConfirmSheet>
  )
}

/**
 * The direct way to switch off, opened from the foot of the summary. It calls CancelRenovation,
 * not Confirm, because no edit is under way. The picture comes from kept, which expects a Badge
 * whenever DiscountUntil is set; a date without a badge would throw while rendering.
 */
const cancellation = (page: TopUp) => (
  <ConfirmSheet
    isOpen={page.Open === 'cancel'}
    title={say('Desativar a renovação?', 'Turn the renewal off?')}
    picture={kept(page)}
    OnClose={page.CloseSheet}
    footer={
      <>
        <Button onClick={page.CancelRenovation}>{say('Desativar renovação', 'Turn renewal off')}</Button>
        <Button look="plain" onClick={page.CloseSheet}>
          {say('Manter', 'Keep it')}
        </Button>
      </>
    }>
    <Lines lines={endOfRenewal(page)} />
  </ConfirmSheet>
)

/** Everything that the offer brings, and its rules. */
const terms = ({ Open, Offer: { Badges, Least, Most }, CloseSheet }: TopUp) => (
  <Sheet
    isOpen={Open === 'terms'}
    title={Badges.length ? say('A oferta', 'The offer') : say('Carregamento', 'Top-up')}
    OnClose={CloseSheet}>
    {Badges.length > 0 && (
      <ul class={css.steps}>
        {Badges.map(({ Id, Start, Winnings }) => (
          <li key={Id}>
            <Seal winnings={Winnings} size={44} />
            <span>
              <b>{gainTitle(Winnings)}</b>
              <small>{fromAmount(Start)}</small>
            </span>
          </li>
        ))}
      </ul>
    )}
    <Facts
      facts={[
        [
          say('Pode carregar', 'You can top up'),
          say(`${shortMoney(Least)} a ${shortMoney(Most)}`, `${shortMoney(Least)} to ${shortMoney(Most)}`),
        ],
        [say('Fica disponível', 'Ready to spend'), say('Dentro de 1\u00A0hora', 'Within 1\u00A0hour')],
        Badges.some(({ Winnings }) => isDiscount(Winnings)) && [
          say('O desconto dura', 'The discount lasts'),
          say('30\u00A0dias', '30\u00A0days'),
        ],
        [say('O saldo', 'The balance'), say('Não tem prazo', 'Doesn’t expire')],
      ]}
    />
  </Sheet>
)

/**
 * Four of the sheets follow page.Open and share CloseSheet. The invoice question has its own flag
 * and its own way to close, so it can appear without disturbing what page.Open says.
 */
export const sheets = (page: TopUp) => (
  <>
    <ChooseCard
      isOpen={page.Open === 'selectCard'}
      cards={page.GetPaymentMethods.answer.PaymentMethodsList}
      calls={TopUpPayment}
      OnClose={page.CloseSheet}
      OnCardChanged={page.SelectCard_CardChanged}
      OnAddCard={page.AdicionarCartaoBancarioOnClick}
    />
    {confirmation(page)}
    {cancellation(page)}
    {terms(page)}
    <ElectronicInvoice isOpen={page.IsShowPopUpElectronicInvoiceConfirm} OnClose={page.CloseInvoice} />
  </>
)
