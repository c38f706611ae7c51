/*
 * Searches for a purchase that is missing from the card, using what its receipt says: number,
 * brand, date and amount. The fields start from the page's inputs, so returning from the
 * confirmation page restores them. The chosen brand is kept as a code, and Brand looks up its row
 * for the search, for the earliest date and for the check that the form is complete. Search either
 * moves on to TransactionRecoveryConfirm or sets PopUp, whose value selects the sheet's texts from
 * popUps.
 */
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout } from '../../../app/frames/layouts'
import { FindTransaction, ReceiptRec } from '../../../contracts/endpoints/purchases'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { addDays, CommunicationError, type Day, isNullDate, type Of, say, screen, Source, today } from '../../../runtime'
import { applyMask, digits } from '../../../services/forms'
import { failureText, GetMessage } from '../../../services/messages'
import { TriggerOfflineDataSync } from '../../../sync/run'
import { Button } from '../../../ui/Button'
import { ConfirmSheet } from '../../../ui/ConfirmSheet'
import { CurrencyMask, TextField } from '../../../ui/fields'
import { Foot } from '../../../ui/Foot'
import { Header } from '../../../ui/Header'
import { Receipt } from '../../../ui/Paper'
import { Select } from '../../../ui/Select'
import { PurchaseScreen } from '../flow'
import { recoverableBrands } from '../queries'
import css from './TransactionRecoverySearch.module.css'

const Page = 'TransactionRecoverySearch'
const Log = logOf(Page)

type PopUp = 'Error' | 'Limit' | 'Invalid' | 'OnCard'

/** A receipt's number has at most so many digits. It stays a text: the first ones may be zeros. */
export const maskNumber = digits(15)

class TransactionRecoverySearch extends PurchaseScreen<Of<typeof ReceiptRec>> {
  /**
   * Once the brands are there, the brand Id from the inputs is turned into the code that the
   * select works with. ||= leaves a code that is already set alone, so a late answer doesn't undo
   * the customer's choice. An Id that matches no brand leaves the select without a choice.
   */
  GetLocalInsignias = new Source(this, [], recoverableBrands, {
    then: brands => {
      this.SelectedInsigniaCode ||=
        brands.find(({ LocalInsignia }) => LocalInsignia.Id === this.inputs.InsigniaId)?.LocalInsignia.Code_Upper ?? ''
    },
  })

  TransactionATN = this.inputs.AuditTrailNumber
  SelectedInsigniaCode = ''
  /**
   * A null date becomes an empty text, so the field starts blank and IsComplete stays false until
   * a day is entered.
   */
  Date: Day = isNullDate(this.inputs.TransactionDate) ? '' : this.inputs.TransactionDate
  Value = this.inputs.TransactionValue
  /** How the last search ended, while its pop-up is open. */
  PopUp: PopUp | undefined = undefined

  /**
   * Undefined while the brands are being read or none is chosen, so its users need a fallback or
   * must check IsComplete first.
   */
  get Brand() {
    return this.GetLocalInsignias.answer.find(({ LocalInsignia }) => LocalInsignia.Code_Upper === this.SelectedInsigniaCode)
  }
  /**
   * The earliest day the date field offers, counted back from today by the brand's own
   * RecoveryDays, or by 30 while no brand is known. On 31 March, 30 days give 1 March and 10 days
   * give 21 March. A value of 0 is kept, since ?? replaces only null and undefined, and leaves
   * just today.
   */
  get FirstDay() {
    return addDays(today(), -(this.Brand?.LocalInsigniaExtended.RecoveryDays ?? 30))
  }
  /**
   * Guards the search button, and Search relies on it: without a brand its Brand! would fail. An
   * amount of 0 counts as not filled in.
   */
  get IsComplete() {
    return this.TransactionATN !== '' && this.Brand !== undefined && this.Date !== '' && this.Value > 0
  }

  OnReady() {
    this.onBack(this.BackEvent)
  }

  Input_ATNOnChange(input: HTMLInputElement) {
    // The masked text is stored, not the raw input, so the search sends just what the mask lets
    // through.
    this.TransactionATN = applyMask(input, maskNumber)
  }

  Search() {
    return this.busy(async () => {
      // The date is left out here because the two users name it differently: TransactionDate in
      // the request, Date in the next page's inputs.
      const receipt = { InsigniaId: this.Brand!.LocalInsignia.Id, AuditTrailNumber: this.TransactionATN, TransactionValue: this.Value }
      try {
        const found = await FindTransaction({ ...receipt, TransactionDate: this.Date })
        // The order decides what is told, since several may apply. A purchase already on the card
        // that also can't be recovered shows 'OnCard', not 'Limit'. Only one that passes all three
        // checks goes on to the confirmation.
        if (found.IsOnCard) this.PopUp = 'OnCard'
        else if (!found.IsValidTransaction) this.PopUp = 'Invalid'
        else if (!found.CanRecoveryTransaction) this.PopUp = 'Limit'
        else
          await this.go('TransactionRecoveryConfirm', {
            ...receipt,
            Date: this.Date,
            Store: found.RetailStoreName,
            CanRecoverCoupons: found.CanRecoveryCupon,
          })
      } catch (error) {
        // A failed communication becomes the 'Error' sheet and leaves the fields as typed; other
        // errors are passed on.
        if (!(error instanceof CommunicationError)) throw error
        this.PopUp = 'Error'
      }
    })
  }

  ClosePopUpError() {
    // Has to come before PopUp is cleared, as it depends on the outcome being closed: 'Limit' is
    // not logged, the other outcomes are.
    if (this.PopUp !== 'Limit') Log({ Functionality: 'TransactionRecoveryErrorPopup', Action: 'close' })
    this.PopUp = undefined
  }

  /**
   * Serves the device's back and the header's arrow. The sync of the purchases is started without
   * waiting for it, so leaving isn't held up.
   */
  BackEvent() {
    TriggerOfflineDataSync('Transactions')
    return this.backTo('Transactions')
  }
}

/**
 * Each entry is a function, so its texts are worked out when the sheet is drawn and not when the
 * module loads. The Record type makes the compiler ask for an entry whenever PopUp gains an
 * outcome.
 */
const popUps: Record<PopUp, () => { picture: string; title: string; text: string; button: string }> = {
  Invalid: () => ({
    picture: '/art/purchases/unknown.svg',
    title: say('Não encontrámos esta compra', 'We couldn’t find this purchase'),
    text: say(
      'Compare os dados com os do talão. Uma compra de hoje pode só aparecer amanhã.',
      'Check what you typed against the receipt. A purchase made today may only be found tomorrow.',
    ),
    button: say('Corrigir dados', 'Correct it'),
  }),
  Limit: () => ({
    picture: '/art/purchases/unknown.svg',
    title: say('Não é possível recuperar esta compra', 'This purchase can’t be recovered'),
    text: say(
      'O prazo da marca já passou, ou chegou por agora ao limite. Guarde o talão e tente noutro dia.',
      'It’s too old for this brand, or you’ve reached the limit for now. Keep the receipt and try another day.',
    ),
    button: say('Percebi', 'Got it'),
  }),
  OnCard: () => ({
    picture: '/art/advantages/receipts.svg',
    title: say('Já está no seu cartão', 'It’s on your card already'),
    text: say('Encontra-a na lista das suas compras.', 'You’ll find it in your list of purchases.'),
    button: say('Percebi', 'Got it'),
  }),
  Error: () => ({
    picture: '/art/purchases/search.svg',
    title: GetMessage('RemoteErrorTitle'),
    text: failureText(),
    button: say('Fechar', 'Close'),
  }),
}

/** Who comes back from a purchase that isn't theirs finds what they have typed. */
export default screen(ReceiptRec, TransactionRecoverySearch, page => {
  // The sheet is rendered even while closed and needs some texts then, so 'Invalid' stands in;
  // isOpen keeps it from being shown.
  const popUp = popUps[page.PopUp ?? 'Invalid']()
  return (
    <Layout
      IsGroundSoft
      header={<Header title={say('Recuperar compra', 'Recover a purchase')} start={<MenuIconBack BackEvent={page.BackEvent} />} />}
      footer={
        <Foot>
          <Button disabled={!page.IsComplete} onClick={page.Search}>
            {say('Procurar compra', 'Find the purchase')}
          </Button>
        </Foot>
      }>
      <NavigationLog Page={Page} />
      <div class={css.paper}>
        <Receipt>
          <div class={css.lead}>
            <img src="/art/purchases/search.svg" alt="" width={84} height={84} />
            <div>
              <h2>{say('Falta uma compra?', 'Missing a purchase?')}</h2>
              <p>{say('Encontre-a com os dados que estão no talão.', 'Find it with what its receipt says.')}</p>
            </div>
          </div>
          <div class={css.form}>
            <TextField
              name="Input_ATN"
              label={say('Número ATN', 'ATN number')}
              hint={say('Está no fim do talão.', 'It’s at the end of the receipt.')}
              inputMode="numeric"
              autocomplete="off"
              value={page.TransactionATN}
              onInput={event => page.Input_ATNOnChange(event.currentTarget)}
            />
            <Select
              name="DDL_Insignias"
              label={say('Marca', 'Brand')}
              placeholder=" "
              value={page.SelectedInsigniaCode}
              OnSelect={({ Value }) => {
                // Changing the brand may also move the date field's lower limit, because FirstDay
                // follows Brand.
                page.SelectedInsigniaCode = Value
              }}
              options={page.GetLocalInsignias.answer.map(({ LocalInsignia }) => ({
                value: LocalInsignia.Code_Upper,
                label: LocalInsignia.Name,
              }))}
            />
            <div class={css.pair}>
              <TextField
                name="Date"
                type="date"
                label={say('Data', 'Date')}
                min={page.FirstDay}
                max={today()}
                value={page.Date}
                onInput={event => {
                  // A browser's date field gives year-month-day, or an empty text while the date
                  // is incomplete, which disables the search button again.
                  page.Date = event.currentTarget.value
                }}
              />
              <CurrencyMask
                name="Input_ValueEnabled"
                label={say('Valor', 'Amount')}
                Amount={page.Value}
                OnAmountChange={({ Amount }) => {
                  page.Value = Amount
                }}
              />
            </div>
          </div>
        </Receipt>
      </div>
      <ConfirmSheet
        isOpen={page.PopUp !== undefined}
        picture={popUp.picture}
        title={popUp.title}
        text={popUp.text}
        OnClose={page.ClosePopUpError}
        footer={<Button onClick={page.ClosePopUpError}>{popUp.button}</Button>}
      />
    </Layout>
  )
})
