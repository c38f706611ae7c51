import { Layout_Headerless } from '../../app/frames/layouts'
import { ChangeStatusBarDarkestRed } from '../../app/theme'
import { GeneralFeedback } from '../../blocks/GeneralFeedback'
import { Paid } from '../../blocks/Paid'
import { NavigationLog } from '../../logging/NavigationLog'
import { vibrate } from '../../platform/phone'
import { decimal, formatMoney, type Of, record, say, Screen, screen, text } from '../../runtime'
import { SavingsHaveChanged } from '../../services/variables'
import { TriggerOfflineDataSync } from '../../sync/run'
import { Button } from '../../ui/Button'
import css from './QrCodeConfirmation.module.css'

const Inputs = record({ Amount: decimal(), SavedAmount: decimal(), RetailStoreName: text() })

/** The till has taken the code: the phone can go back into the pocket. */
class QrCodeConfirmation extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_UseCard'
  }

  OnReady() {
    ChangeStatusBarDarkestRed()
    vibrate(200)
    SavingsHaveChanged()
    TriggerOfflineDataSync('Transactions')
    this.onBack(this.Close)
  }

  /** The code behind this is used up. */
  Close() {
    return this.go('HomePage')
  }
}

export default screen(Inputs, QrCodeConfirmation, ({ inputs: { Amount, SavedAmount, RetailStoreName }, Close }) => (
  <Layout_Headerless>
    <NavigationLog Page="QrCodeConfirmation" />
    <GeneralFeedback
      class={css.page}
      footer={
        <Button look="white" onClick={Close}>
          {say('Voltar ao início', 'Go to home')}
        </Button>
      }>
      <Paid
        title={say('Compra feita', 'All done')}
        amount={formatMoney(Amount)}
        place={RetailStoreName}
        facts={[SavedAmount > 0 && [say('Poupou com o cartão', 'Your card saved you'), formatMoney(SavedAmount)]]}
      />
    </GeneralFeedback>
  </Layout_Headerless>
))
