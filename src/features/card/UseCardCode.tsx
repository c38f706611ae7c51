import { MenuIcon } from '../../app/frames/headerIcons'
import { LayoutAlt } from '../../app/frames/layouts'
import { ChangeStatusBarDarkestRed } from '../../app/theme'
import * as server from '../../contracts/endpoints/till'
import { RetailMedia_Screen } from '../../contracts/records/tables'
import { trace } from '../../logging/messageLog'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { vibrate } from '../../platform/phone'
import { pushToken } from '../../platform/push'
import { keepScreenOn } from '../../platform/screenLight'
import {
  addMinutes,
  boolean,
  CommunicationError,
  formatMoney,
  fromJSON,
  InvalidSession,
  NotAuthenticated,
  now,
  nullMoment,
  type Of,
  pause,
  record,
  say,
  Screen,
  screen,
  showFromTop,
  Source,
  text,
  today,
  toJSON,
  tried,
} from '../../runtime'
import { findBalance, moreLater } from '../../services/balance'
import { ownBrand } from '../../services/brands'
import { GetMessage, SnackBar } from '../../services/messages'
import { TriggerOfflineDataSync } from '../../sync/run'
import { BannerBPay, PaymentItemCard } from '../../blocks/cards'
import { couponOffer, couponSaving } from '../../blocks/coupons'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Header } from '../../ui/Header'
import { HomeIndicator } from '../../ui/HomeIndicator'
import { Slow } from '../../ui/Slow'
import { Sentence } from '../../ui/Words'
import { RetailMedia_Ads } from '../ads'
import { Code, CodeSkeleton, NoCode, Pass, takeSheet } from './Pass'
import { activeCard, missingToPay, paymentState, preferencesAndCards, usesMealCard } from './payment'
import { GetVouchersChosen, GetVouchersToUse } from './queries'
import css from './UseCardCode.module.css'

const Page = 'UseCardCode'
const Log = logOf(Page)

const Inputs = record({ VouchersToUseListJSON: text(), IsFromDeepLink: boolean(), IsFromHome: boolean() })

/** The code's time is counted from the question on, so that none looks valid that the till refuses. */
async function GenerateCheckout_(VouchersToUseListJSON: string) {
  const asked = now()
  const checkout = await server.GenerateCheckout_({ VouchersToUseListJSON })
  return { ...checkout, ExpirationDateTime: addMinutes(asked, Number(checkout.Response.CodeExpirationMinute)) }
}

class UseCardCode extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_UseCard'
  }

  LocalBalance = new Source(this, undefined, findBalance)
  VouchersToUse = new Source(this, [], () =>
    GetVouchersToUse(fromJSON(server.VouchersToUse, this.inputs.VouchersToUseListJSON).map(({ CouponId }) => CouponId)),
  )

  // Nobody at a till is stopped for want of these, and the question for the code goes out before them.
  GetRebateStatus_ = new Source(this, server.GetRebateStatus_.outputs(), () => server.GetRebateStatus_(), {
    failsQuietly: true,
    canWait: true,
  })
  GetCustomerPreferencesAndCards_ = new Source(
    this,
    server.GetCustomerPreferencesAndCards_.outputs(),
    () => (this.#cards = preferencesAndCards()),
    { failsQuietly: true },
  )
  GetCardKUBalance_ = new Source(this, server.GetCardKUBalance_.outputs(), () => server.GetCardKUBalance_(), {
    after: this.GetCustomerPreferencesAndCards_,
    failsQuietly: true,
    canWait: true,
  })
  PaymentsAuthorizations = new Source(
    this,
    server.PaymentsAuthorizations.outputs(),
    async () =>
      this.ActiveCard ? server.PaymentsAuthorizations({ DeviceId: await pushToken() }) : server.PaymentsAuthorizations.outputs(),
    { after: this.GetCustomerPreferencesAndCards_, failsQuietly: true, canWait: true },
  )

  /** The cards come first, but no code waits long for them. Once it stands, nothing asks for another. */
  GenerateCheckout_ = new Source(
    this,
    { ...server.GenerateCheckout_.outputs(), ExpirationDateTime: nullMoment },
    async () => {
      await Promise.race([this.#cards!.catch(() => {}), pause(2000)])
      return GenerateCheckout_(this.inputs.VouchersToUseListJSON)
    },
    { then: () => void (this.inputs.VouchersToUseListJSON && this.run(() => this.AskTill())) },
  )
  /** Somebody with the same card has paid with them since they were chosen here. */
  UsedCouponIds: string[] = []
  #cards?: Promise<unknown>

  get ActiveCard() {
    return activeCard(this.GetCustomerPreferencesAndCards_.answer)
  }

  OnInitialize() {
    const { IsFromDeepLink, IsFromHome } = this.inputs
    if (IsFromDeepLink || IsFromHome) return this.TakeChoice()
  }

  /** Who hasn't been asked for coupons on the way takes those along that stand chosen on the phone. No code waits long for them. */
  async TakeChoice() {
    const chosen = await Promise.race([tried(GetVouchersChosen(today())), this.pause(2000)])
    if (chosen?.length)
      this.inputs = {
        ...this.inputs,
        VouchersToUseListJSON: toJSON(
          server.VouchersToUse,
          chosen.map(({ LocalVoucher }) => LocalVoucher),
        ),
      }
  }

  OnReady() {
    takeSheet()
    ChangeStatusBarDarkestRed()
    vibrate(200)
    this.untilLeft(keepScreenOn())
    this.after(5000, this.FollowTill)
  }

  /**
   * Leads on when the till has taken the code, and learns until then which coupons it no longer takes.
   * The till needs nothing of this: a call that fails is just made again. Only where this phone was shut out, the code is no longer good.
   */
  async AskTill(seconds?: number) {
    const { Response, ExpirationDateTime } = this.GenerateCheckout_.answer
    const { CheckoutCode } = Response
    if (!CheckoutCode) return false
    const { IsDone, UsedCouponIds, ...purchase } = await server.GetCheckoutPurchase({ CheckoutCode }, { seconds }).catch(error => {
      if (error instanceof InvalidSession || error instanceof NotAuthenticated) throw error
      return { IsDone: false, UsedCouponIds: this.UsedCouponIds }
    })
    // Whoever paid with them may have paid with the balance too.
    if (!IsDone && UsedCouponIds.length > this.UsedCouponIds.length) TriggerOfflineDataSync('Balance')
    this.UsedCouponIds = UsedCouponIds
    // At the next till, an earlier purchase would look as if the new one were done.
    const isLongAgo = addMinutes(ExpirationDateTime, 12 * 60) < now()
    if (IsDone) await (isLongAgo ? this.go('HomePage') : this.go('QrCodeConfirmation', purchase, 'Fade'))
    return IsDone
  }

  /**
   * Most purchases are done within a minute. Whoever waits longer is asked about less often, and nobody while the phone is in a pocket. Where
   * the way on fails, it is tried again.
   */
  async FollowTill(count = 1) {
    try {
      if (document.visibilityState === 'visible') await this.AskTill()
    } finally {
      this.after(count < 12 ? 5000 : 15_000, () => this.FollowTill(count + 1))
    }
  }

  /** A purchase changes the balance, the stamps and the coupons that are left, and comes first in the list of them all. */
  OnDestroy() {
    if (!this.GenerateCheckout_.answer.WasCodeGenerated) return
    TriggerOfflineDataSync('Balance', 'StampsBook', 'Vouchers')
    showFromTop('Transactions')
  }

  /** Without a connection there is no code yet: the pass says so. */
  OnError(error: unknown) {
    if (!(error instanceof CommunicationError)) throw error
    trace(this.flow, error)
  }

  OnResume() {
    this.run(() => this.AskTill())
    return this.TryAgainIfFailed()
  }

  /** Back in the app, or back online, the code comes by itself: all is asked again, since the cards may have changed too. */
  TryAgainIfFailed() {
    if (this.GenerateCheckout_.status === 'failed') return this.readSources()
  }

  /**
   * Whoever paid and put the phone away learns that, and not that the code is over. Neither is told to a pocket. On a poor line nobody
   * knows yet.
   */
  async OnExpiration_V2() {
    while (document.visibilityState !== 'visible') await this.pause(1000)
    if ((await this.AskTill(3)) || this.left) return
    await this.go('HomePage')
    SnackBar(
      say(
        'O código já não é válido. Se ainda não pagou, toque em «Usar cartão» para ter outro.',
        'The code is no longer valid. If you haven’t paid yet, tap “Use Card” for another one.',
      ),
      // Whoever has put the phone down in the queue finds it when their turn comes. The next tap takes it away.
      600_000,
    )
  }

  GoToBRVPay(ChangeCard: boolean) {
    return this.busy(async () => {
      Log(ChangeCard ? { Functionality: 'ChangePaymentCard' } : { Action: 'go to BRV Pay' })
      await this.go('PaymentCardList', { BackToPrevious: true })
    })
  }
}

/** What pays for the purchase. Whatever is wrong with it, the code is good. */
function payment(page: UseCardCode) {
  const {
    ActiveCard,
    GetCustomerPreferencesAndCards_: preferences,
    GetCardKUBalance_: mealCard,
    PaymentsAuthorizations: authorization,
  } = page
  const hasNoAnswer = preferences.status === 'failed'
  if ([preferences, authorization].some(({ status }) => status === 'idle' || status === 'fetching'))
    return (
      <EasyPlaceholder>
        <PaymentItemCard UseBrvPay UseFoodCard={false} />
      </EasyPlaceholder>
    )
  const states = {
    pays: {},
    expired: { detail: say('Expirou: escolha outro cartão', 'Expired: choose another card') },
    unavailable: {
      detail: say('Sem resposta: pague de outra forma', 'No answer: pay another way'),
      action: GetMessage('TryAgainText'),
      onClick: () => (hasNoAnswer ? preferences : authorization).refresh(),
    },
  }
  return (
    <div>
      {preferences.status === 'fetched' && !ActiveCard && (
        <BannerBPay missing={missingToPay(preferences.answer)} onClick={() => page.GoToBRVPay(false)} />
      )}
      <PaymentItemCard
        UseBrvPay={hasNoAnswer || ActiveCard !== undefined}
        CardNumber={ActiveCard?.CardNumber}
        Alias={ActiveCard?.Alias}
        CardType={ActiveCard?.CardType}
        onClick={() => page.GoToBRVPay(true)}
        {...states[hasNoAnswer ? 'unavailable' : paymentState(authorization.answer)]}
        UseFoodCard={mealCard.answer.BalanceSuccess && usesMealCard(preferences.answer)}
        FoodCardBalance={mealCard.answer.KuCardPayment.Balance}
      />
    </div>
  )
}

/** What the purchase may take: the balance, for whoever asks for it, and the coupons. */
function chips(page: UseCardCode) {
  const balance = page.LocalBalance.answer,
    later = balance && moreLater(balance.Later)
  return (
    <ul class={css.chips}>
      {balance && (page.GetRebateStatus_.answer.CanUseRebate || later) && (
        <li>
          <Sentence>
            {say('Saldo', 'Balance')} <b>{formatMoney(balance.Value)}</b>
            {page.GetRebateStatus_.answer.CanUseRebate &&
              say(': na caixa, diga se o quer usar', ': tell the cashier if you’d like to use it')}
          </Sentence>
        </li>
      )}
      {later && <li>{later}</li>}
      {page.VouchersToUse.answer.map(({ LocalVoucher, LocalInsignia }) => {
        const offer = (
          <>
            {LocalInsignia.Name && LocalInsignia.Code_Upper !== ownBrand && `${LocalInsignia.Name}: `}
            <b>{couponSaving(LocalVoucher)}</b> {couponOffer(LocalVoucher)}
          </>
        )
        return (
          <li key={LocalVoucher.CouponId}>
            <Sentence>
              {page.UsedCouponIds.includes(LocalVoucher.CouponId) ? (
                <>
                  {say('Já usado', 'Already used')}: <s>{offer}</s>
                </>
              ) : (
                offer
              )}
            </Sentence>
          </li>
        )
      })}
    </ul>
  )
}

export default screen(Inputs, UseCardCode, page => {
  const { status, answer, failure } = page.GenerateCheckout_
  const hasAnswer = status === 'fetched',
    hasNoCode = status === 'failed' || (hasAnswer && !answer.WasCodeGenerated)
  const title = hasAnswer
    ? say('Mostre este código na caixa', 'Show this code at the till')
    : say('A preparar o seu código', 'Getting your code ready')
  return (
    <LayoutAlt OnResume={page.OnResume} NetworkStatusChange={page.TryAgainIfFailed} OnSyncComplete={page.LocalBalance.again}>
      <NavigationLog Page={Page} />
      <div class={css.till}>
        <Header title={say('Usar cartão', 'Use Card')} start={<MenuIcon />} />
        <div class={css.body}>
          <Pass news={hasNoCode ? <NoCode {...(hasAnswer ? answer : { failure })} onClick={page.readSources} /> : title}>
            {!hasNoCode && (hasAnswer ? <Code {...answer} {...answer.Response} OnExpiration={page.OnExpiration_V2} /> : <CodeSkeleton />)}
          </Pass>
          {!hasNoCode && payment(page)}
          {chips(page)}
          {page.VouchersToUse.answer.length > 1 && (
            <p class={css.rule}>
              {say('Em cada produto conta o cupão que mais poupa.', 'For each product, the coupon that saves most counts.')}
            </p>
          )}
          {status === 'fetching' && <Slow />}
          <div class={css.ad}>
            {answer.WasCodeGenerated && <RetailMedia_Ads Page="UseCardCode" Screen={RetailMedia_Screen.tillCode} isStill />}
          </div>
        </div>
        <HomeIndicator OnSwipe={() => page.back()} />
      </div>
    </LayoutAlt>
  )
})
