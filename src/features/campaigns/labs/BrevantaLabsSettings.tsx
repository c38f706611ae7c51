/*
 * Checks what a cardholder needs before the first visit to the store without tills: a valid card,
 * the pay service turned on and the electronic invoice. One call brings these facts, conditions
 * turns them into two rows that are either marked active or lead to the screen that mends them,
 * and the Continue button waits until all three hold. A message that comes with the answer opens
 * in a sheet over the page.
 */
import { HeaderMenuIcon } from '../../../app/frames/HeaderMenuIcon'
import { Layout } from '../../../app/frames/layouts'
import { Badge_Label } from '../../../blocks/labels'
import { CanUseBRVLabs } from '../../../contracts/endpoints/labs'
import { GetFeatureToggleById } from '../../../logging/featureToggles'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { boolean, type Of, record, say, screen, Source } from '../../../runtime'
import { GetMessage } from '../../../services/messages'
import { Button } from '../../../ui/Button'
import { ConfirmSheet } from '../../../ui/ConfirmSheet'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Foot } from '../../../ui/Foot'
import { Group } from '../../../ui/Group'
import { CardIcon, NextIcon } from '../../../ui/icons'
import { Lead } from '../../../ui/Lead'
import { ListItem } from '../../../ui/ListItem'
import { HelpIcon, ReceiptIcon } from '../../../ui/moreIcons'
import { whenRead } from '../../../ui/states'
import css from './BrevantaLabsHome.module.css'
import { LabsScreen } from './flow'

const Page = 'BrevantaLabsSettings'
const Log = logOf(Page)

const Inputs = record({ IsFromHomepage: boolean() })

/**
 * The facts lie one level down in the answer, under a field with the call's own name.
 */
type Facts = Of<typeof CanUseBRVLabs.outputs>['CanUseBRVLabs']

/** What has to be ready before the first visit. It asks afresh: whoever comes back has just changed something. */
class BrevantaLabsSettings extends LabsScreen<Of<typeof Inputs>> {
  /**
   * Both the starting value and the fetched answer are taken out of that outer level, so
   * IsReadyToGo and conditions read one shape at any time.
   */
  CanUseBRVLabs = new Source<Facts>(this, CanUseBRVLabs.outputs().CanUseBRVLabs, async () => (await CanUseBRVLabs()).CanUseBRVLabs, {
    then: ({ ErrorMessage }) => {
      // The sheet opens after a short wait, and its text is read from the answer when it is drawn,
      // not handed over here.
      if (ErrorMessage) this.after(500, this.OpenPopUpError)
    },
  })
  IsShowPopUpError = false

  /**
   * Stricter than either row. With card and pay service in order but no electronic invoice, the
   * card row is marked active and the button stays disabled.
   */
  get IsReadyToGo() {
    const { HasValidCard, IsBRVPayActive, IsEletronicInvoiceOn } = this.CanUseBRVLabs.answer
    return HasValidCard && IsBRVPayActive && IsEletronicInvoiceOn
  }

  async OnInitialize() {
    // With the feature switched off the screen gives way to the home page, however it was reached.
    if (!GetFeatureToggleById('VL_MenuMore_Show_BVTLabs')) await this.go('HomePage', {}, 'None')
  }

  OpenPopUpError() {
    this.IsShowPopUpError = true
  }
  ClosePopUpError() {
    this.IsShowPopUpError = false
  }

  /** The veil stays until the next screen stands. */
  GotoAccountManagement() {
    return this.busy(async () => {
      Log({ Functionality: 'DigitalInvoice', Value: 'not valid' })
      await this.go('AccountManagement', { IsFromBrvLabs: true, IsFromHome: false })
    })
  }

  /** Who has a good card only has to turn the pay service on. */
  async GoToNewPaymentMethod() {
    Log({ Functionality: 'BrevantaPay', Value: 'not valid' })
    // Called only while the card row isn't active, so a valid card here means that the pay service
    // is what's missing.
    await this.go(this.CanUseBRVLabs.answer.HasValidCard ? 'PaymentSettings' : 'NewPaymentMethod_Adyen', { ComesFromBrvLabs: true })
  }

  Button_Avancar() {
    return this.busy(async () => {
      Log({ Action: 'advance' })
      // IsFromSettings keeps the next screen from sending the cardholder straight back here when
      // no code is given: it explains the refusal in a sheet instead.
      await this.go('BrevantaLabsHome', { IsFromSettings: true, IsFromHomepage: this.inputs.IsFromHomepage })
    })
  }

  async TutorialBegin() {
    Log({ Functionality: 'ShowBrevantaLabsTutorial' })
    await this.go('BrevantaLabsTutorial', { IsFirstEntry: false })
  }
}

const BVT_Labs_Active = () => <Badge_Label isGreen>{say('Ativo', 'Active')}</Badge_Label>

function conditions(page: BrevantaLabsSettings, { HasValidCard, IsBRVPayActive, IsEletronicInvoiceOn, IsExceptionError }: Facts) {
  // Two facts share one row. No card asks for a card; a card without the pay service asks to turn
  // it on; only both together mark the row active.
  const canPay = HasValidCard && IsBRVPayActive
  // Nobody is sent to turn on what may well be on.
  const [missing, mend] = IsExceptionError
    ? [GetMessage('TryAgainText'), () => page.CanUseBRVLabs.refresh()]
    : [HasValidCard ? say('Ativar', 'Turn on') : say('Adicionar cartão', 'Add a card'), page.GoToNewPaymentMethod]
  return (
    <Group>
      <ListItem
        start={<ReceiptIcon />}
        title={say('Fatura eletrónica', 'Electronic invoice')}
        detail={IsEletronicInvoiceOn ? undefined : say('Aderir', 'Turn on')}
        end={IsEletronicInvoiceOn ? <BVT_Labs_Active /> : <NextIcon size={20} />}
        onClick={IsEletronicInvoiceOn ? undefined : page.GotoAccountManagement}
      />
      <ListItem
        start={<CardIcon />}
        title={say('Cartão para pagar com a app', 'Card to pay with the app')}
        detail={canPay ? undefined : missing}
        end={canPay ? <BVT_Labs_Active /> : <NextIcon size={20} />}
        onClick={canPay ? undefined : mend}
      />
    </Group>
  )
}

/**
 * Has the same two rows as conditions, so the page keeps its shape when the facts arrive.
 */
const skeleton = (
  <EasyPlaceholder>
    <Group>
      <ListItem title="Fatura eletrónica" detail="Aderir" />
      <ListItem title="Cartão para pagar com a app" detail="Ativar" />
    </Group>
  </EasyPlaceholder>
)

/**
 * Only the rows wait for the facts. The tutorial can be opened meanwhile, and also when the
 * reading fails.
 */
export default screen(Inputs, BrevantaLabsSettings, page => (
  <Layout
    header={<HeaderMenuIcon title="Brevanta Labs" />}
    footer={
      <Foot>
        <Button disabled={!page.IsReadyToGo} onClick={page.Button_Avancar}>
          {say('Continuar', 'Continue')}
        </Button>
      </Foot>
    }>
    <NavigationLog Page={Page} />
    <div class={css.page}>
      <Lead title={say('Uma loja sem caixas', 'A store without tills')} picture="/art/menu/labs.svg">
        {say('Para entrar, precisa destas duas coisas ativas.', 'To come in, you need these two things turned on.')}
      </Lead>
      {whenRead(page.CanUseBRVLabs, skeleton, facts => conditions(page, facts))}
      <Group>
        <ListItem
          start={<HelpIcon />}
          title={say('Como funciona', 'How it works')}
          end={<NextIcon size={20} />}
          onClick={page.TutorialBegin}
        />
      </Group>
    </div>
    <ConfirmSheet
      isOpen={page.IsShowPopUpError}
      title={say('Ainda não pode entrar', 'You can’t come in yet')}
      picture="/art/campaigns/labs-closed.svg"
      text={page.CanUseBRVLabs.answer.ErrorMessage}
      OnClose={page.ClosePopUpError}
      footer={<Button onClick={page.ClosePopUpError}>{say('Fechar', 'Close')}</Button>}
    />
  </Layout>
))
