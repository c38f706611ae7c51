import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { InternalBrowser } from '../../blocks/InternalBrowser'
import { isMealCard } from '../../contracts/records/CreditCardPlugin_CS'
import { PaymentCardList, PaymentSettings, type NewPaymentMethod_Adyen } from '../../contracts/endpoints/paymentCards'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { askToConfirm } from '../../platform/confirm'
import { ProofNeeded, say, Source } from '../../runtime'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { TextField } from '../../ui/fields'
import { Header } from '../../ui/Header'
import { RoundPicture } from '../../ui/RoundPicture'
import { EmptyState, LoadingFailed } from '../../ui/states'
import css from './AddBankCard.module.css'
import { cardAdded, cardRefused, cardUnknown, PaymentScreen } from './PaymentScreen'
import { formSteps } from './rules'

const Page = 'NewPaymentMethod'
const Log = logOf(Page)

/** A form that doesn't say how it ended leaves nobody behind a veil. */
const longestStep = 30_000

/** Adds a bank card in the payment provider's own form. Where the cardholder goes then is each screen's business. */
export abstract class AddBankCard<I> extends PaymentScreen<I> {
  IsFormLoaded = false

  /** Each screen asks at its own address. */
  abstract GetForm(inputs: { IsToPayWith: boolean }): ReturnType<typeof NewPaymentMethod_Adyen.GetAdyenForm>

  /** The card is to pay now, in the step from which the cardholder came. */
  get IsToPayWith() {
    return true
  }

  GetAdyenForm = new Source(this, { URLForm: '', IsSuccess: false }, () => this.AskForForm(), {
    then: () => this.AfterFetch_GetAdyenForm(),
    failsQuietly: true,
  })

  /** The cards before: where the form doesn't hear how it ended, they tell. */
  GetPaymentMethods = new Source(this, undefined, () => PaymentCardList.GetPaymentMethods(), { failsQuietly: true })

  /** Without the PIN there is no form, and nothing to do here. */
  async AskForForm() {
    try {
      return await this.GetForm({ IsToPayWith: this.IsToPayWith })
    } catch (error) {
      if (error instanceof ProofNeeded) await this.BackEvent()
      throw error
    }
  }

  /** The payment provider has no form to give. */
  get HasFailed() {
    return this.GetAdyenForm.status === 'fetched' && !this.GetAdyenForm.answer.IsSuccess
  }

  AfterFetch_GetAdyenForm(): unknown {
    return
  }

  /** In the middle of a step it is the bank's page, where a code is typed. */
  FormIsLoaded() {
    this.IsFormLoaded = true
    this.#stopWaiting()
  }

  #stopWaiting = () => {}

  ToggleLoading(isWorking: boolean) {
    this.#stopWaiting()
    if (isWorking)
      void this.busy(
        () =>
          new Promise<void>(done => {
            this.#stopWaiting = done
            this.after(longestStep, done)
          }),
      )
  }

  /** Whether there is a card that wasn't there before; nothing where nobody can say. */
  async IsCardAdded(): Promise<boolean | undefined> {
    const before = this.GetPaymentMethods.answer
    await this.GetPaymentMethods.refresh()
    if (!before || this.GetPaymentMethods.status !== 'fetched') return undefined
    const known = before.PaymentMethodsList.map(({ PaymentMethodId }) => PaymentMethodId)
    return this.GetPaymentMethods.answer!.PaymentMethodsList.some(({ PaymentMethodId }) => !known.includes(PaymentMethodId))
  }

  /** The form's last answer may have been lost after the card was added. */
  async AddCardError() {
    const isAdded = await this.IsCardAdded()
    this.#stopWaiting()
    if (isAdded) return this.CardAdded()
    Log({ Action: 'add_error' })
    await this.AfterError(isAdded === undefined ? cardUnknown() : cardRefused())
  }

  /** No card pays with the app, in it or at the till. Where the last question got no answer, nobody can say so. */
  get IsPayOff() {
    const { status, answer } = this.GetPaymentMethods
    return status === 'fetched' && answer?.CustomerPreferences.IsActive === false
  }

  get News() {
    return this.IsPayOff
      ? say('Cartão adicionado. Pagar com a app está desligado.', 'Card added. Paying with the app is turned off.')
      : cardAdded()
  }

  /** Who adds a first card wants to pay with it: where that is turned off, the same step asks. */
  async CardAdded() {
    await this.GetPaymentMethods.refresh()
    const cards = this.GetPaymentMethods.answer?.PaymentMethodsList.filter(card => !isMealCard(card))
    if (cards?.length === 1 && this.IsPayOff && (await this.AskToPay())) {
      await this.busy(() => this.TurnPayOn())
      await this.GetPaymentMethods.refresh()
    }
    await this.AddCardSuccess()
  }

  AskToPay() {
    return askToConfirm({
      title: say('Pagar com a app?', 'Pay with the app?'),
      message: say(
        'O cartão está adicionado. Se ligar os pagamentos, é ele que paga na app, e na caixa quando mostra o código.',
        'Your card is added. Turn payments on to use it in the app, and at the till by showing your code.',
      ),
      cancel: say('Agora não', 'Not now'),
      confirm: say('Ligar', 'Turn on'),
    })
  }

  /** The card is there, however this ends: the news say whether it can pay. */
  async TurnPayOn() {
    const { IfPossibleUseFoodCard: IfPossibleUseCardFood } = this.GetPaymentMethods.answer!.CustomerPreferences.Preferences
    await PaymentSettings.SetCustomerPreferences({ IsActive: true, IfPossibleUseCardFood }).catch(() => {})
  }

  /** The form says how far it is. One message can mean several things. */
  async Hear({ Data }: { Data: unknown }) {
    for (const step of formSteps(Data)) {
      if (step === 'fails') await this.AddCardError()
      else if (step === 'adds') await this.CardAdded()
      else this.ToggleLoading(step === 'works')
    }
  }

  abstract AfterError(news: string): unknown
  abstract AddCardSuccess(): unknown
  abstract BackEvent(): unknown
}

export const addBankCard = (page: AddBankCard<any>) => (
  <Layout header={<Header title={say('Adicionar cartão', 'Add card')} start={<MenuIconBack LogAction="" BackEvent={page.BackEvent} />} />}>
    <NavigationLog Page={Page} />
    {page.GetAdyenForm.status === 'failed' ? (
      <LoadingFailed of={page.GetAdyenForm} />
    ) : page.HasFailed ? (
      <EmptyState
        picture="/art/payments/later.svg"
        title={say('Volte mais tarde', 'Please come back later')}
        text={say(
          'Pedimos desculpa, mas o serviço está temporariamente indisponível. Por favor tente mais tarde.',
          'We’re sorry, but the service isn’t available just now. Please try again later.',
        )}>
        <Button onClick={page.BackEvent}>{say('Voltar', 'Back')}</Button>
      </EmptyState>
    ) : (
      <div class={css.page}>
        <div class={css.promise}>
          <RoundPicture src="/art/payments/lock.svg" />
          <p>
            <b>{say('A app não vê estes dados', 'The app doesn’t see these details')}</b>
            <span>{say('Vão diretamente para o serviço de pagamentos.', 'They go straight to the payment service.')}</span>
          </p>
        </div>
        <div class={css.form}>
          {page.GetAdyenForm.answer.URLForm && (
            <InternalBrowser
              isPaper
              src={page.GetAdyenForm.answer.URLForm}
              title={say('Dados do cartão', 'Card details')}
              OnLoaded={page.FormIsLoaded}
              OnFailed={page.FormIsLoaded}
              OnMessage={page.Hear}
            />
          )}
          {!page.IsFormLoaded && (
            <div class={css.waiting} data-theme="light">
              <EasyPlaceholder count={3}>
                <TextField name="waiting" label={say('Número do cartão', 'Card number')} />
              </EasyPlaceholder>
            </div>
          )}
        </div>
      </div>
    )}
  </Layout>
)
