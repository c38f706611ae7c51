/*
 * Shows and changes how the app pays: the server's preferences for paying with the app and with
 * the meal card first, and the phone's own setting for contactless payment. The inputs stand in
 * until the server has answered with success; from then on its answer is shown and its switches
 * can be used. A change reads the preferences anew, sends both values together, and writes what
 * was sent into the held answer, so the screen follows without another read. The contactless
 * switch goes its own way, through the wallet settings that stay on the phone.
 */
import { MenuIcon } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { ContactlessIcon } from '../../blocks/MiniCard'
import { PaymentSettings as server } from '../../contracts/endpoints/paymentCards'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { askToConfirm } from '../../platform/confirm'
import { hasWallet } from '../../platform/wallet'
import { boolean, integer, type Of, record, say, screen, Source } from '../../runtime'
import { GetMessage, SnackBar } from '../../services/messages'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Switch } from '../../ui/fields'
import { Group } from '../../ui/Group'
import { Header } from '../../ui/Header'
import { CardIcon, CutleryIcon, NextIcon } from '../../ui/icons'
import { Lead } from '../../ui/Lead'
import { ListItem } from '../../ui/ListItem'
import { RoundPicture } from '../../ui/RoundPicture'
import { LoadingFailed } from '../../ui/states'
import { PaymentScreen, tryLater } from './PaymentScreen'
import css from './PaymentSettings.module.css'
import { whatEnds } from './renewal'
import { turnOnContactless, walletSettings } from './wallet'

const Page = 'PaymentSettings'
const Log = logOf(Page)

const Inputs = record({
  /** 1 on, 0 off, 2 where the caller doesn't know. */
  BrevPayIsActive: integer(2),
  /** As `BrevPayIsActive`. */
  CardKUIsActive: integer(2),
  HasCartaoKu: boolean(),
  ComesFromAccountManagement: boolean(),
  ComesFromBrvLabs: boolean(),
})

class PaymentSettings extends PaymentScreen<Of<typeof Inputs>> {
  GetCustomerPreferences = new Source(this, server.GetCustomerPreferences.outputs(), () => server.GetCustomerPreferences(), {
    failsQuietly: true,
  })

  /**
   * Asks again once the phone is back online, but not where the preferences are known: what is on
   * the screen then stays as it is.
   */
  TryAgain({ IsOnline }: { IsOnline: boolean }) {
    if (IsOnline && !this.IsKnown) return this.GetCustomerPreferences.refresh()
  }

  /** Nothing changes before it is known how it stands. */
  get IsKnown() {
    return this.GetCustomerPreferences.status === 'fetched' && this.GetCustomerPreferences.answer.IsSuccess
  }

  /** Whether there is a state to show: what nobody knows yet isn't off. */
  get IsSaid() {
    return this.IsKnown || this.inputs.BrevPayIsActive !== 2
  }

  /**
   * What the switches show. The answer is taken apart before it is known to be good, so it needs
   * its full shape even before the first fetch. Without a good answer, an input of 2 reads as off:
   * BrevPayIsActive 1 with CardKUIsActive 2 gives on and off.
   */
  get Preferences() {
    const {
      CustomerPreferences: { IsActive, Preferences },
    } = this.GetCustomerPreferences.answer
    if (this.IsKnown) return { IsActive, IfPossibleUseCardFood: Preferences.IfPossibleUseFoodCard }
    return { IsActive: this.inputs.BrevPayIsActive === 1, IfPossibleUseCardFood: this.inputs.CardKUIsActive === 1 }
  }

  get HasMealCard() {
    return this.IsKnown ? this.GetCustomerPreferences.answer.HasCardKU : this.inputs.HasCartaoKu
  }

  /**
   * Takes just the value that was tapped and runs inside busy. Nothing on the screen changes until
   * the server has accepted, so a refusal leaves the switch where it was.
   */
  Change(change: Partial<PaymentSettings['Preferences']>) {
    return this.busy(async () => {
      // Turning payment off is the one change that may end something. A change of the meal card
      // alone leaves IsActive undefined and passes without a question.
      if (change.IsActive === false && !(await this.IsSure())) return
      // Both travel: the other one as it stands now, whoever changed it.
      const { IsSuccess, CustomerPreferences: now } = await server.GetCustomerPreferences()
      if (!IsSuccess) return SnackBar(tryLater())
      // The change is spread last so that it wins over what was just read. If another phone turned
      // payment off and the meal card is switched on here, IsActive false and
      // IfPossibleUseCardFood true are sent.
      const wanted = { IsActive: now.IsActive, IfPossibleUseCardFood: now.Preferences.IfPossibleUseFoodCard, ...change }
      const { Success } = await server.SetCustomerPreferences(wanted)
      if (!Success) return SnackBar(tryLater())
      // The rest of the held answer, such as HasCardKU, is kept; the preference goes back under
      // the server's own name for it, IfPossibleUseFoodCard.
      const { answer } = this.GetCustomerPreferences
      const CustomerPreferences = {
        ...answer.CustomerPreferences,
        IsActive: wanted.IsActive,
        Preferences: { IfPossibleUseFoodCard: wanted.IfPossibleUseCardFood },
      }
      this.GetCustomerPreferences.answer = { ...answer, CustomerPreferences }
    })
  }

  /** Only asked where something ends with it. */
  async IsSure() {
    const message = await whatEnds()
    return (
      !message ||
      askToConfirm({
        title: say('Deixar de pagar com a app?', 'Stop paying with the app?'),
        message,
        cancel: GetMessage('CancelText'),
        confirm: say('Desligar', 'Turn off'),
      })
    )
  }

  Toggle_NfcPayments() {
    return this.busy(async () => {
      // The state that is wanted, not the present one.
      const isOn = !walletSettings.NFC_UseNfcCards
      Log({ Functionality: 'NFC', Value: isOn ? 'on' : 'off' })
      // Off is written here at once. On is written by turnOnContactless itself, after the proof
      // and the registration; when it gives false the setting is false too, so there is nothing to
      // undo.
      if (!isOn) walletSettings.NFC_UseNfcCards = false
      else if (!(await turnOnContactless())) SnackBar(tryLater())
    })
  }

  async GoToStores() {
    Log({ Action: 'view stores' })
    await this.go('Stores', { OnlyShowStoresWithParkingLot: false, IsBackToPrevious: true, OnlyShowStoresWithPayments: true })
  }
}

/**
 * The order of the cases matters: a failure goes first, even where the inputs said on or off, then
 * the placeholder, then the switches.
 */
function preferences(page: PaymentSettings) {
  const { IsActive, IfPossibleUseCardFood } = page.Preferences
  const label = say('Pagar com a app', 'Pay with the app'),
    detail = say('Com os cartões que adicionou', 'With the cards you’ve added')
  // Switches that can't be changed would say nothing of why.
  if (!page.IsKnown && /fetched|failed/.test(page.GetCustomerPreferences.status)) return <LoadingFailed of={page.GetCustomerPreferences} />
  // Reached while the answer is still on its way and the caller passed 2.
  if (!page.IsSaid)
    return (
      <EasyPlaceholder>
        <Group>
          <ListItem start={<CardIcon />} title={label} detail={detail} />
        </Group>
      </EasyPlaceholder>
    )
  // With an input of 0 or 1 the switches show at once, but stay disabled until the server's answer
  // is in. The meal card's switch is idle while payment is off.
  return (
    <fieldset disabled={!page.IsKnown}>
      <Group>
        <Switch start={<CardIcon />} label={label} detail={detail} isOn={IsActive} onClick={() => page.Change({ IsActive: !IsActive })} />
        {page.HasMealCard && (
          <Switch
            start={<CutleryIcon />}
            label={say('Cartão Kú Refeição primeiro', 'Kú meal card first')}
            detail={say('Sempre que for possível', 'Whenever possible')}
            isOn={IfPossibleUseCardFood}
            isIdle={!IsActive}
            onClick={() => page.Change({ IfPossibleUseCardFood: !IfPossibleUseCardFood })}
          />
        )}
      </Group>
    </fieldset>
  )
}

export default screen(Inputs, PaymentSettings, page => (
  <Layout NetworkStatusChange={page.TryAgain} header={<Header title={say('Pagamentos', 'Payments')} start={<MenuIcon />} />}>
    <NavigationLog Page={Page} />
    <div class={css.page}>
      <Lead title={say('Pague com o telemóvel', 'Pay with your phone')} picture="/art/help/pay.svg" />
      {preferences(page)}
      {hasWallet() && (
        <Group>
          <Switch
            start={<ContactlessIcon />}
            label={say('Pagar por aproximação', 'Contactless payment')}
            detail={say('Encoste o telemóvel ao terminal', 'Hold your phone to the terminal')}
            isOn={walletSettings.NFC_UseNfcCards}
            onClick={page.Toggle_NfcPayments}
          />
        </Group>
      )}
      <Group>
        <ListItem
          start={<RoundPicture src="/art/payments/stores.svg" />}
          title={say('Onde pode pagar com a app', 'Where you can pay with the app')}
          detail={say('Ver as lojas', 'See the stores')}
          end={<NextIcon />}
          onClick={page.GoToStores}
        />
      </Group>
    </div>
  </Layout>
))
