import { Layout_Headerless } from '../../app/frames/layouts'
import { ChangeStatusBarDarkestRed } from '../../app/theme'
import { GeneralFeedback } from '../../blocks/GeneralFeedback'
import { Paid } from '../../blocks/Paid'
import { NavigationLog } from '../../logging/NavigationLog'
import { vibrate } from '../../platform/phone'
import { addMinutes, decimal, formatMoney, now, type Of, prefersCalm, record, say, Screen, screen, text } from '../../runtime'
import { TriggerOfflineDataSync } from '../../sync/run'
import { Button } from '../../ui/Button'
import css from './QrCodeConfirmation.module.css'

const Inputs = record({ Amount: decimal(), SavedAmount: decimal(), RetailStoreName: text() })

/** The paper that the till has read stays where it is, as long as it was; line after line it becomes the receipt. */
function print() {
  const pass = document.querySelector<HTMLElement>('[data-paper]'),
    receipt = document.querySelector<HTMLElement>(`.${css.page} article`)!
  if (!pass || prefersCalm()) return
  const easing = 'cubic-bezier(.3, 0, .2, 1)'
  receipt.animate([{ height: `${pass.offsetHeight}px` }, { height: `${receipt.offsetHeight}px` }], { duration: 500, easing })
  for (const [at, line] of [...receipt.children].entries())
    line.animate([{ clipPath: 'inset(0 0 100%)' }, { clipPath: 'inset(0)' }], {
      duration: at ? 120 : 260,
      delay: at && 180 + 80 * at,
      easing,
      fill: 'backwards',
    })
}

/** The till has taken the code: the phone can go back into the pocket. */
class QrCodeConfirmation extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_UseCard'
  }

  readonly #paidAt = now()

  get Saved(): [string, string] | undefined {
    const { SavedAmount } = this.inputs
    return SavedAmount > 0 ? [say('Poupou com o cartão', 'Your card saved you'), formatMoney(SavedAmount)] : undefined
  }

  OnReady() {
    ChangeStatusBarDarkestRed()
    vibrate(200)
    TriggerOfflineDataSync('Transactions')
    this.onBack(this.Close)
    print()
  }

  /** It has been read. Who opens the app again, at the next shop perhaps, begins at home. */
  OnResume() {
    if (addMinutes(this.#paidAt, 15) < now()) return this.Close()
  }

  /** The code behind this is used up. */
  Close() {
    return this.backTo('HomePage')
  }
}

export default screen(Inputs, QrCodeConfirmation, ({ inputs: { Amount, RetailStoreName }, Saved, OnResume, Close }) => (
  <Layout_Headerless OnResume={OnResume}>
    <NavigationLog Page="QrCodeConfirmation" />
    <GeneralFeedback
      class={css.page}
      footer={
        <Button look="white" onClick={Close}>
          {say('Voltar ao início', 'Back to home')}
        </Button>
      }>
      <Paid
        title={say('Compra feita', 'All done')}
        amount={formatMoney(Amount)}
        place={RetailStoreName}
        aloud={Saved?.join(' ')}
        facts={[Saved]}
      />
    </GeneralFeedback>
  </Layout_Headerless>
))
