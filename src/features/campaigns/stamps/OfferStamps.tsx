/*
 * Lets a cardholder give stamps to another one, in two steps within the same sheet: a form for the
 * quantity and the receiver, then a question that repeats the choice and its cost. Ask validates
 * the number, has the receiver checked and turns IsAsking on; Send then runs the gift through
 * once. The fields of Offer hold the draft. Choosing a country leaves for another screen, so the
 * quantity and the number travel out through OnChooseCountry and come back as inputs.
 */
import { once } from '../../../app/steps/once'
import { CheckStampsReceiver } from '../../../contracts/endpoints/stamps'
import { Block, block, say, Velmora } from '../../../runtime'
import { applyMask, digits, nationalNumber, withoutCode } from '../../../services/forms'
import { SnackBar } from '../../../services/messages'
import { Button } from '../../../ui/Button'
import { Facts } from '../../../ui/Facts'
import { TextField } from '../../../ui/fields'
import { readOn } from '../../../ui/focus'
import { QuantityInput } from '../../../ui/QuantityInput'
import { Tabs } from '../../../ui/Tabs'
import { Words } from '../../../ui/Words'
import css from './OfferStamps.module.css'
import { afterCode, cardFault, phoneFault, progressOf, stampsOf, type StampBook } from './rules'
import { given, GiveStamps } from './steps'

interface OfferProps {
  book: StampBook
  SelectedCountryCode: string
  PhoneNumber: string
  /** How many had been chosen, if any. */
  Stamps: number
  /** On a screen of its own, after which the offer goes on. */
  OnChooseCountry(offer: { Stamps: number; PhoneNumber: string }): unknown
  /** They have gone to the other cardholder. */
  OnOffered(): unknown
}

class Offer extends Block<OfferProps> {
  /**
   * Zero counts as nothing chosen, so the form then starts at 1.
   */
  Stamps = this.inputs.Stamps || 1
  IsMethodPhone = true
  /**
   * The code is kept with its leading 00 and shown with a plus: 00351 reads +351.
   */
  CountryCode = this.inputs.SelectedCountryCode || '00351'
  /** The telephone's or the card's. */
  Number = this.inputs.PhoneNumber
  /**
   * Holds the error text back until Continue is pressed, so a half-typed number isn't called
   * wrong.
   */
  IsChecked = false
  /** Everything is there: they only go after this question. */
  IsAsking = false

  /** Some may have gone from another phone meanwhile: then the cardholder chooses anew. */
  OnParametersChanged() {
    // With 5 chosen and 3 left, the choice drops to 3 and the question closes, because its figures
    // no longer hold. A choice that still fits stays as it is.
    const { StampsAvailable } = this.inputs.book
    if (this.Stamps <= StampsAvailable) return
    this.Stamps = StampsAvailable
    this.IsAsking = false
  }

  get Fault() {
    return this.IsMethodPhone ? phoneFault(this.CountryCode, this.Number) : cardFault(this.Number)
  }

  /**
   * A telephone number is no use as a card number, so the field is emptied and its error silenced
   * along with the switch.
   */
  ChangeMethod() {
    this.IsMethodPhone = !this.IsMethodPhone
    this.Number = ''
    this.IsChecked = false
  }

  Type(input: HTMLInputElement) {
    // The code is compared and stripped without its 00: 00351 becomes 351. Numbers of other
    // countries pass through withoutCode before digits(14).
    const code = this.CountryCode.slice(2)
    const phone = code === '351' ? nationalNumber : (text: string) => digits(14)(withoutCode(code, text))
    this.Number = applyMask(input, this.IsMethodPhone ? phone : digits(13))
  }

  OpenCountries() {
    // With no country picked yet the form stands on 00351, so the shared flag is set to match
    // before the picker opens.
    if (!this.inputs.SelectedCountryCode) Velmora.FlagEmoji = '🇵🇹'
    return this.inputs.OnChooseCountry({ Stamps: this.Stamps, PhoneNumber: this.Number })
  }

  /** Of the full books, so many would no longer be full. */
  get LostAwards() {
    // Compares the full books before and after the gift. With 12 stamps to a book, 13 available
    // and 2 given, 11 stay: one full book before, none after, so one award is lost.
    const { book } = this.inputs
    return progressOf(book).Full - progressOf({ ...book, StampsAvailable: book.StampsAvailable - this.Stamps }).Full
  }
  get Receiver() {
    // A space follows each three digits that have something after them, so 123456789 reads 123 456
    // 789 with none at the end.
    return this.IsMethodPhone
      ? `${this.CountryCode.replace(/^00/, '+')} ${this.Number.replace(/(.{3})(?=.)/g, '$1 ')}`
      : `${say('cartão', 'card')} ${this.Number}`
  }

  get Given() {
    // The receiver goes by telephone or by card, not both. Ask and Send share this, so the gift
    // goes to the same receiver that was checked.
    const { CountryCode, IsMethodPhone, Number } = this
    return IsMethodPhone ? { CountryCode, PhoneNumber: Number } : { BrevantaCard: Number }
  }

  /** A number that belongs to nobody is noticed before the question. */
  Ask() {
    // Has to come before Fault is read, which judges the number as rewritten here.
    if (this.IsMethodPhone) this.Number = afterCode(this.CountryCode, this.Number)
    this.IsChecked = true
    if (this.Fault) return
    return this.busy(async () => {
      const { FriendlyErrorMessage } = await CheckStampsReceiver(this.Given)
      if (FriendlyErrorMessage) SnackBar(FriendlyErrorMessage, 5000)
      // An empty message is the go-ahead. With any other the form stays, number and all, to be
      // corrected.
      this.IsAsking = !FriendlyErrorMessage
    })
  }

  Send() {
    // Taken before the wait: OnParametersChanged may lower Stamps meanwhile, and the message must
    // name the amount that was sent.
    const { Stamps } = this
    return this.busy(async () => {
      const outcome = await once(
        GiveStamps,
        { StampsBookCampaignId: this.inputs.book.Id, Stamps, ...this.Given },
        ({ FriendlyErrorMessage }) => SnackBar(FriendlyErrorMessage, 5000),
      )
      // Without an outcome the offer isn't closed, and OnOffered isn't called.
      if (!outcome) return
      SnackBar(given(Stamps))
      await this.inputs.OnOffered()
    })
  }
}

/** What is given, to whom, and what it costs. */
const question = (offer: Offer) => {
  const { Stamps, LostAwards, inputs } = offer,
    { StampsAvailable, AwardName, AwardName_EN } = inputs.book
  return (
    <div key="question" ref={readOn} class={css.form}>
      <Facts
        facts={[
          [say('Oferece', 'You give'), stampsOf(Stamps)],
          [say('Para', 'To'), offer.Receiver],
          [say('Fica com', 'You keep'), stampsOf(StampsAvailable - Stamps)],
        ]}
      />
      {LostAwards > 0 && (
        <p class={css.lost}>
          <b>
            {LostAwards > 1
              ? say(`Perde ${LostAwards} prémios`, `You lose ${LostAwards} rewards`)
              : say('Perde o prémio', 'You lose the reward')}
            : <Words pt={AwardName} en={AwardName_EN} />.
          </b>{' '}
          {LostAwards > 1
            ? say('Se os quer, receba-os antes de oferecer.', 'If you want them, get them before you give any.')
            : say('Se o quer, receba-o antes de oferecer.', 'If you want it, get it before you give any.')}
        </p>
      )}
      <Button onClick={offer.Send}>
        {say('Oferecer', 'Give')} {stampsOf(Stamps)}
      </Button>
      <Button
        look="plain"
        onClick={() => {
          offer.IsAsking = false
        }}>
        {say('Alterar', 'Change')}
      </Button>
    </div>
  )
}

/** How many stamps, and to whom: the content of a sheet. */
export const OfferForm = block(Offer, offer => {
  if (offer.IsAsking) return question(offer)
  // The name serves as the key below too, so changing the method makes a new input instead of
  // reusing the other's element.
  const field = offer.IsMethodPhone
    ? {
        name: 'PhoneNumberInput',
        label: say('Telemóvel de quem recebe', 'Their mobile number'),
        autocomplete: 'off',
        start: (
          <button
            type="button"
            class={css.country}
            aria-label={`${say('Indicativo do país', 'Country code')}: ${offer.CountryCode.replace(/^00/, '+')}`}
            onClick={offer.OpenCountries}>
            {offer.CountryCode.replace(/^00/, '+')}
          </button>
        ),
      }
    : {
        name: 'BrevantaCardInput',
        label: say('Cartão de quem recebe', 'Their card number'),
        autocomplete: 'off',
        start: undefined,
      }
  return (
    <div class={css.form}>
      <QuantityInput
        isBig
        IsReset
        label={say('Quantos selos', 'How many stamps')}
        InitialValue={offer.Stamps}
        MinValue={1}
        MaxValue={offer.inputs.book.StampsAvailable}
        ValueChangedEvent={({ Value }) => {
          offer.Stamps = Value
        }}
      />
      <Tabs
        isPill
        label={say('A quem', 'To whom')}
        tabs={[say('Telemóvel', 'Mobile'), say('Cartão', 'Card')]}
        place={offer.IsMethodPhone ? 0 : 1}
        OnSelect={({ Place }) => {
          // A tap on the tab already chosen must not reach ChangeMethod, which would flip to the
          // other one and empty the field.
          if ((Place === 0) !== offer.IsMethodPhone) offer.ChangeMethod()
        }}
      />
      <TextField
        key={field.name}
        {...field}
        value={offer.Number}
        inputMode="numeric"
        error={offer.IsChecked ? offer.Fault : ''}
        onInput={event => offer.Type(event.currentTarget)}
      />
      <Button onClick={offer.Ask}>{say('Continuar', 'Continue')}</Button>
    </div>
  )
})
