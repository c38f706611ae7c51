import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { ContactlessIcon } from '../../blocks/MiniCard'
import { Chip, LastDigits, Plastic } from '../../blocks/PaymentCard'
import { Asset_StructRec, CardStateChangeRec, IDWP_MainStructRec } from '../../contracts/records/MeaWallet'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf, SendPushLog } from '../../logging/usageLog'
import { askToConfirm } from '../../platform/confirm'
import { letKeyboardCover } from '../../platform/keyboard'
import { onPushReceived, receivesPushes } from '../../platform/push'
import { askWallet, hasWallet } from '../../platform/wallet'
import { boolean, type Of, record, say, screen } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { Button, IconButton, Understood } from '../../ui/Button'
import { Callout } from '../../ui/Callout'
import { ConfirmSheet } from '../../ui/ConfirmSheet'
import { readOn } from '../../ui/focus'
import { Foot } from '../../ui/Foot'
import { Header } from '../../ui/Header'
import { InfoIcon } from '../../ui/icons'
import { ListItem } from '../../ui/ListItem'
import { RoundPicture } from '../../ui/RoundPicture'
import { SafeHtml } from '../../ui/SafeHtml'
import { Sheet } from '../../ui/Sheet'
import css from './NewPaymentMethod_NFC.module.css'
import { NoWallet } from './NoWallet'
import { PaymentScreen, cardAdded, tryLater } from './PaymentScreen'
import { PlasticField, typedInto } from './PlasticField'
import { decodeTerms, FormatCreditCard, isActivated, MaskDate, pushKind, withoutAccents } from './rules'
import {
  CardReplenishListener,
  CompleteDigitization,
  LogMeaError,
  onCardReplenished,
  readWallet,
  turnOnContactless,
  walletSettings,
} from './wallet'

const Page = 'NewPaymentMethod'
const Log = logOf(Page)

const Inputs = record({ IsFirstNFCCard: boolean() })

const allowedTries = 3
/** The wallet tells by itself when a card can pay; after this long the cardholder needn't wait for it. */
const longestActivation = 30_000

/** Puts a bank card into the phone's wallet. What is typed stands in its fields, until the wallet has it. */
class NewPaymentMethod_NFC extends PaymentScreen<Of<typeof Inputs>> {
  /** The card that the wallet is taking in. */
  CardId = ''
  LastDigits = ''
  IsShowCodeScreen = false
  Terms = ''
  ErrorMessage = ''
  ShowInfoPopup = false
  /** This card is to pay whenever the phone is held out. */
  CardIsActive = true
  #tries = 0
  /** What the wallet needs once the issuer's terms are accepted. */
  #waiting?: { receipt: string; termsId: string; securityCode: string }
  #stopWaiting = () => {}

  OnReady() {
    if (!hasWallet()) return
    this.untilLeft(letKeyboardCover())
    this.untilLeft(onCardReplenished(card => this.run(() => this.ReplenishListener(card))))
    if (receivesPushes()) this.untilLeft(onPushReceived(push => this.run(() => this.RelayPush(push))))
    else this.ErrorMessage = tryLater()
    this.onBack(this.BackEvent)
    this.after(500, this.Validate_Status)
  }

  /** The wallet's service speaks to the wallet through the app's pushes. The log learns their kind, never what they carry. */
  async RelayPush(push: Record<string, string>) {
    const kind = pushKind(push)
    SendPushLog(`wallet: ${kind}`, push)
    if (kind === 'unreadable') return
    const { Success, ErrorMessage } = await askWallet(kind === 'wallet' ? 'RnsOnMessageReceived' : 'RnsParseTransactionMessage', push)
    if (Success || kind === 'transaction') return
    LogMeaError('RnsOnMessageReceived', ErrorMessage)
    this.ErrorMessage = tryLater()
    this.#stopWaiting()
  }

  async Validate_Status() {
    if (walletSettings.NFC_UseNfcCards) return
    Log({ Functionality: 'EnableNFCPopup', ActionType: 'screenView' })
    const isWanted = await askToConfirm({
      title: say('Ligar os pagamentos por aproximação?', 'Turn on contactless payment?'),
      message: say('Só assim o telemóvel paga com este cartão.', 'Only then does your phone pay with this card.'),
      cancel: say('Agora não', 'Not now'),
      confirm: say('Ligar', 'Turn on'),
    })
    if (!isWanted) return Log({ Functionality: 'EnableNFCPopup', Action: 'cancel' })
    if (!(await turnOnContactless())) SnackBar(tryLater())
  }

  OnSetPreferentialCardCheckbox() {
    this.CardIsActive = !this.CardIsActive
    Log({ Functionality: `${this.CardIsActive ? 'select' : 'deselect'} default card` })
  }

  Fail(step: string, ErrorMessage: string) {
    LogMeaError(step, ErrorMessage)
    this.ErrorMessage = say(
      'O cartão não foi aceite. Confirme os dados ou use outro.',
      'The card wasn’t accepted. Please check the details or use another one.',
    )
  }

  S1_ReadyCardToAdd(event: SubmitEvent) {
    const { number = '', expiry = '', holder: name = '', code: securityCode = '' } = typedInto(event)
    const pan = number.replace(/\D/g, ''),
      holder = withoutAccents(name.trim())
    const [month = '', year = ''] = expiry.split(' / ')
    this.ErrorMessage = ''
    if (pan.length !== 16 || !/^(0[1-9]|1[0-2])$/.test(month) || !/^\d\d$/.test(year) || !holder || !/^\d{3,4}$/.test(securityCode)) {
      this.ErrorMessage = say('Faltam dados do cartão ou não estão certos.', 'Some of the card’s details are missing or wrong.')
      return
    }
    return this.busy(async () => {
      const started = await readWallet(IDWP_MainStructRec, 'initializeDigitizationWithPan', pan, month, year, holder)
      if (!started.Success) return this.Fail('InitializeDigitizationWithPan', started.ErrorMessage)
      const { EligibilityReceipt, IsSecurityCodeApplicable, TermsAndConditionsAssetId: termsId } = started.Data.Data
      const terms = await readWallet(Asset_StructRec, 'getAsset', termsId)
      if (!terms.Success) return this.Fail('GetAsset', terms.ErrorMessage)
      this.LastDigits = pan.slice(-4)
      this.#waiting = { receipt: EligibilityReceipt.Value, termsId, securityCode: IsSecurityCodeApplicable ? securityCode : '' }
      this.Terms = terms.Data.Data.map(({ Data }) => decodeTerms(Data)).join('')
    })
  }

  /** Without a yes to the terms, nothing is added. */
  Close_TandCBottomSheet() {
    this.Terms = ''
    this.#waiting = undefined
  }

  AcceptedTerms() {
    return this.busy(async () => {
      const { receipt, termsId, securityCode } = this.#waiting!
      this.Close_TandCBottomSheet()
      Log({ Functionality: 'NFCTerms&ConditionsBottomSheet', Action: 'accept' })
      void CardReplenishListener()
      void this.run(this.S2_DigitizedCardStateChangeListener)
      const { ErrorCode, ErrorMessage, Data, Value_id } = await CompleteDigitization(receipt, termsId, String(Date.now()), securityCode)
      this.CardId = Data.Data.Id || this.CardId
      if (!Value_id && ErrorCode) {
        await this.GiveUp()
        return this.Fail('CompleteDigitization', ErrorMessage)
      }
      // Some issuers want no code.
      if (!Data.Data.DigitizationAuthenticationMethods.length) return this.WaitForCard()
      if (!Value_id) {
        await this.GiveUp()
        this.ErrorMessage = say(
          'O seu banco não confirma este cartão por SMS. Use outro cartão.',
          'Your bank doesn’t confirm this card by text message. Please use another one.',
        )
        return
      }
      const sent = await askWallet('initializeAdditionalAuthenticationForDigitization', this.CardId, Value_id)
      if (!sent.Success) {
        await this.GiveUp()
        return this.Fail('InitializeAdditionalAuthenticationForDigitization', sent.ErrorMessage)
      }
      this.#tries = 0
      this.IsShowCodeScreen = true
      Log({ Functionality: 'NFCValidationCode', ActionType: 'screenView' })
    })
  }

  /** Where the wallet's answer doesn't name the card, this does. */
  async S2_DigitizedCardStateChangeListener() {
    const { Success, ErrorMessage, Data } = await readWallet(CardStateChangeRec, 'setDigitizedCardStateChangeListener')
    if (!Success) return LogMeaError('SetDigitizedCardStateChangeListener', ErrorMessage)
    this.CardId ||= Data.DigitizationCardId
  }

  SubmitCode(event: SubmitEvent) {
    const { validation: code = '' } = typedInto(event)
    this.ErrorMessage = code.trim() ? '' : say('Escreva o código da mensagem.', 'Please type the code from the message.')
    if (this.ErrorMessage) return
    return this.busy(async () => {
      const { Success, ErrorMessage } = await askWallet('completeAdditionalAuthenticationForDigitization', this.CardId, code.trim())
      if (Success) return this.WaitForCard()
      LogMeaError('CompleteAdditionalAuthenticationForDigitization', ErrorMessage)
      this.ErrorMessage = say(
        'O código não é este. Confirme a mensagem do banco.',
        'That isn’t the code. Please check your bank’s message.',
      )
      if (++this.#tries < allowedTries) return
      await this.GiveUp()
      this.ErrorMessage = say('Tentou demasiadas vezes. Comece de novo.', 'Too many attempts. Please start again.')
    })
  }

  /** The wallet goes on by itself: `ReplenishListener` hears when the card can pay. A push that doesn't reach the wallet ends the wait. */
  async WaitForCard() {
    const isOnItsWay = await new Promise<boolean>(done => {
      this.#stopWaiting = () => done(false)
      this.after(longestActivation, () => done(true))
    })
    if (isOnItsWay) await this.BackToCards(say('O cartão fica pronto dentro de momentos', 'The card will be ready in a moment'))
  }

  async ReplenishListener(card: object) {
    if (!this.CardId || !isActivated(card, this.CardId)) return
    if (this.CardIsActive) await askWallet('setAsDefaultForContactlessPayments', this.CardId)
    const canPay = this.inputs.IsFirstNFCCard && walletSettings.NFC_UseNfcCards
    await this.BackToCards(canPay ? say('Já pode pagar por aproximação', 'Now you can pay contactless') : cardAdded())
  }

  /** A half-made card leaves the wallet again. */
  async GiveUp() {
    this.IsShowCodeScreen = false
    this.ErrorMessage = ''
    // The wallet may have refused before there was a card.
    if (!this.CardId) return
    const { Success, ErrorMessage } = await askWallet('deleteMeaCard', this.CardId)
    if (!Success) LogMeaError('DeleteMeaCard', ErrorMessage)
    this.CardId = ''
  }

  BackEvent() {
    return this.IsShowCodeScreen ? this.GiveUp() : this.back()
  }

  ToggleInfoPopup(Show: boolean) {
    this.ShowInfoPopup = Show
  }
}

const codeStep = ({ LastDigits: digits, ErrorMessage, SubmitCode }: NewPaymentMethod_NFC) => (
  <form id="card" class={css.code} onSubmit={SubmitCode} noValidate>
    <RoundPicture src="/art/payments/code.svg" size={168} />
    <h2 ref={readOn}>{say('Que código recebeu?', 'Which code did you get?')}</h2>
    <p>
      {say('O banco enviou-o por SMS para confirmar o cartão', 'Your bank sent it by text message to confirm card')}{' '}
      <LastDigits>{digits}</LastDigits>.
    </p>
    <label for="validation">{say('Código', 'Code')}</label>
    <input id="validation" name="validation" inputMode="numeric" autocomplete="one-time-code" />
    {ErrorMessage && <Callout isWarning>{ErrorMessage}</Callout>}
  </form>
)

const cardStep = ({ ErrorMessage, CardIsActive, S1_ReadyCardToAdd, OnSetPreferentialCardCheckbox }: NewPaymentMethod_NFC) => (
  <form id="card" class={css.page} onSubmit={S1_ReadyCardToAdd} noValidate>
    <Plastic look="tap">
      <div class={css.card}>
        <div class={css.head}>
          <Chip />
          <ContactlessIcon size={28} />
        </div>
        <PlasticField name="number" type="tel" inputMode="numeric" label={say('Número do cartão', 'Card number')} mask={FormatCreditCard} />
        <PlasticField name="holder" autocapitalize="characters" label={say('Nome no cartão', 'Name on the card')} />
        <div class={css.pair}>
          <PlasticField
            name="expiry"
            type="tel"
            inputMode="numeric"
            maxLength={7}
            label={say('Validade', 'Expiry')}
            placeholder={say('MM / AA', 'MM / YY')}
            mask={MaskDate}
          />
          <PlasticField name="code" type="password" inputMode="numeric" maxLength={4} label={say('Código no verso', 'Security code')} />
        </div>
      </div>
    </Plastic>
    <ListItem
      isChosen={CardIsActive}
      title={say('Pagar sempre com este cartão', 'Always pay with this card')}
      detail={say('Ao encostar o telemóvel ao terminal', 'When you hold your phone to the terminal')}
      onClick={OnSetPreferentialCardCheckbox}
    />
    {ErrorMessage && <Callout isWarning>{ErrorMessage}</Callout>}
  </form>
)

export default screen(Inputs, NewPaymentMethod_NFC, page => {
  if (!hasWallet()) return <NoWallet Page="NewPaymentMethod" />
  const { IsShowCodeScreen, Terms, ShowInfoPopup, ToggleInfoPopup } = page
  return (
    <Layout
      header={
        <Header
          title={IsShowCodeScreen ? say('Confirmar cartão', 'Confirm card') : say('Pagar por aproximação', 'Contactless payment')}
          start={<MenuIconBack BackEvent={page.BackEvent} />}
          end={
            !IsShowCodeScreen && (
              <IconButton label={say('Como funciona', 'How it works')} onClick={() => ToggleInfoPopup(true)}>
                <InfoIcon />
              </IconButton>
            )
          }
        />
      }
      footer={
        <Foot>
          <Button type="submit" form="card">
            {IsShowCodeScreen ? say('Ativar cartão', 'Activate card') : say('Adicionar cartão', 'Add card')}
          </Button>
        </Foot>
      }>
      <NavigationLog Page={Page} />
      {IsShowCodeScreen ? codeStep(page) : cardStep(page)}
      <Sheet
        isOpen={Terms !== ''}
        OnClose={page.Close_TandCBottomSheet}
        title={say('Condições do banco', 'Your bank’s terms')}
        footer={<Button onClick={page.AcceptedTerms}>{say('Li e aceito', 'I have read and accept')}</Button>}>
        <SafeHtml HtmlText={Terms} />
      </Sheet>
      <ConfirmSheet
        isOpen={ShowInfoPopup}
        OnClose={() => ToggleInfoPopup(false)}
        picture="/art/help/pay.svg"
        title={say('Pague com o telemóvel', 'Pay with your phone')}
        text={say(
          'O cartão fica guardado neste telemóvel. Encoste-o ao terminal e está pago.',
          'The card is kept on this phone. Hold it to the terminal, and it’s paid.',
        )}
        footer={<Understood onClick={() => ToggleInfoPopup(false)} />}
      />
    </Layout>
  )
})
