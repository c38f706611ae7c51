import type { ComponentChildren } from 'preact'
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import type { NewPaymentMethod_Adyen } from '../../contracts/endpoints/UI_DigitalPayments'
import { NavigationLog } from '../../logging/NavigationLog'
import { SendNavigationLog } from '../../logging/usageLog'
import { Screen } from '../../runtime/screen'
import { Source } from '../../runtime/source'
import { say } from '../../runtime/texts'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { TextField } from '../../ui/fields'
import { Header } from '../../ui/Header'
import { RoundPicture } from '../../ui/RoundPicture'
import { EmptyState } from '../../ui/states'
import { CardForm_Adyen } from './CardForm_Adyen'
import css from './CardForm_Adyen.module.css'

/** A form that doesn't say how it ended leaves nobody behind a veil. */
const longestStep = 30_000

/** Adds a bank card in the payment provider's own form. Where the cardholder goes then is each screen's business. */
export abstract class AddBankCard<I> extends Screen<I> {
  override get flow() { return 'UI_DigitalPayments' }
  IsFormLoaded = false

  /** Each screen asks at its own address. */
  abstract GetForm(inputs: { IsToPayWith: boolean }): ReturnType<typeof NewPaymentMethod_Adyen.GetAdyenForm>

  /** The card is to pay now, in the step from which the cardholder came. */
  get IsToPayWith() { return true }

  GetAdyenForm = new Source(this, { URLForm: '', IsSuccess: false }, () => this.GetForm({ IsToPayWith: this.IsToPayWith }), {
    then: () => this.AfterFetch_GetAdyenForm(), evenIfFailed: true,
  })

  get HasFailed() { return this.GetAdyenForm.status === 'failed' || (this.GetAdyenForm.status === 'fetched' && !this.GetAdyenForm.answer.IsSuccess) }

  AfterFetch_GetAdyenForm(): unknown { return }

  FormIsLoaded() { this.IsFormLoaded = true }

  ToggleLoading({ ForceStopLoading }: { ForceStopLoading: boolean }) {
    this.isBusy = !ForceStopLoading
    if (this.isBusy) this.after(longestStep, () => { this.isBusy = false })
  }

  async AddCardError() {
    this.isBusy = false
    await SendNavigationLog({ Page: 'NewPaymentMethod', Action: 'add_error' })
    await this.AfterError()
  }

  abstract AfterError(): unknown
  abstract AddCardSuccess(): unknown
  abstract BackEvent(): unknown
}

export const addBankCard = (page: AddBankCard<any>, more?: ComponentChildren) => (
  <Layout header={<Header title={say('Adicionar cartão', 'Add card')} start={<MenuIconBack BackEvent={page.BackEvent} />} />}>
    <NavigationLog Page="NewPaymentMethod" />
    {page.HasFailed ? (
      <EmptyState picture={<RoundPicture src="/art/payments/later.svg" size={160} />} title={say('Volte daqui a pouco', 'Please come back later')}
        text={say('Pedimos desculpa, mas o serviço está temporariamente indisponível. Por favor tente mais tarde.', 'We’re sorry, but the service isn’t available just now. Please try again later.')}>
        <Button onClick={page.BackEvent}>{say('Voltar', 'Back')}</Button>
      </EmptyState>
    ) : (
      <div class={css.page}>
        <div class={css.promise}>
          <RoundPicture src="/art/payments/lock.svg" />
          <p><b>{say('A app não vê estes dados', 'The app doesn’t see these details')}</b><span>{say('Vão diretamente para o serviço de pagamentos.', 'They go straight to the payment service.')}</span></p>
        </div>
        <div class={css.sheet} data-theme="light">
          {page.GetAdyenForm.answer.URLForm && (
            <CardForm_Adyen URLForm={page.GetAdyenForm.answer.URLForm} CompletedFormLoad={page.FormIsLoaded} ToggleLoadingEvent={page.ToggleLoading}
              AddCardErrorEvent={page.AddCardError} AddCardSuccessEvent={page.AddCardSuccess} />
          )}
          {!page.IsFormLoaded && <div class={css.waiting}><EasyPlaceholder count={3}><TextField name="waiting" label={say('Número do cartão', 'Card number')} /></EasyPlaceholder></div>}
        </div>
        {more}
      </div>
    )}
  </Layout>
)
