/*
 * Shows which channels and which partners may write to the cardholder, and stores a change to
 * either. A tap on a switch works out the opposite of what stands and, for all but the partner row
 * with Order 0, opens a sheet that asks first. The sheet's button runs ConfirmChannel or
 * ConfirmPartner, and both hand the change to Store. Store sends it to the back end and then
 * merges it into the Source's answer, which is what the switches are drawn from. Closing a sheet
 * therefore has nothing to undo.
 */
import { Layout } from '../../app/frames/layouts'
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Fetch_GetPreferences, pointsForLessPaper, Set_ContactsPreferences } from '../../contracts/endpoints/account'
import {
  ContactPreferencesGet_ResponseRec,
  type ContactPreferencesGet_ChannelRec,
  type ContactPreferencesGet_PartnerItemRec,
} from '../../contracts/records/Velmora_Loyalty_IS'
import { switchToNotificationSettings } from '../../logging/diagnostics'
import { GetFeatureToggleById } from '../../logging/featureToggles'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { type Of, record, say, screen, Source } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { TriggerOfflineDataSync } from '../../sync/run'
import { Button, IconButton, Understood } from '../../ui/Button'
import { ConfirmSheet } from '../../ui/ConfirmSheet'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Switch } from '../../ui/fields'
import { Group } from '../../ui/Group'
import { Header } from '../../ui/Header'
import { BellIcon, InfoIcon, TicketIcon } from '../../ui/icons'
import { Lead } from '../../ui/Lead'
import { ListItem } from '../../ui/ListItem'
import { MailIcon, MobileIcon } from '../../ui/moreIcons'
import { whenRead } from '../../ui/states'
import { AccountScreen } from './AccountScreen'
import css from './Communications.module.css'
import { PhoneSetting } from './PhoneSetting'

const Page = 'Communications'
const Log = logOf(Page)

/**
 * Wider than the switches on the page: Allows_phone is a channel as well, which is why the map
 * below is partial.
 */
type Channel = keyof Of<typeof ContactPreferencesGet_ChannelRec>
type Partner = Of<typeof ContactPreferencesGet_PartnerItemRec>

/** The channels that have a switch, each under its name in the log. */
const channels: Partial<Record<Channel, string>> = {
  Allows_mobile_phone: 'SMS',
  Allows_email: 'E-Mail',
  Allows_address: 'Coupons by letter',
}

class Communications extends AccountScreen {
  /** The one road to a consent: what stands here is what is stored. */
  Fetch_GetPreferences = new Source(this, ContactPreferencesGet_ResponseRec(), async () => (await Fetch_GetPreferences()).Response)

  /** What a sheet asks about. It stays while the sheet slides away. */
  ChannelSelected: Channel = 'Allows_mobile_phone'
  /**
   * The value that the sheet's button will store, so the opposite of how the switch stands while
   * the sheet is open.
   */
  IsChannelWanted = false
  /**
   * A copy of the tapped row with Allows_contact already turned round, ready to be stored as it
   * is. Undefined until a partner's sheet is first asked for.
   */
  PartnerSelected?: Partner = undefined
  ShowChannelPopup = false
  ShowPartnerPopup = false
  ShowVelmoraPopup = false

  /**
   * With the toggle off, whoever lands here is sent on to AccountManagement. The way back is
   * registered first, so it works while the screen is being left.
   */
  async OnInitialize() {
    this.onBack(this.OnAndroidBack)
    if (!GetFeatureToggleById('VL_APP_Communications', 'Vel Mora')) await this.backTo('AccountManagement', { IsFromHome: false }, 'Default')
  }

  /**
   * Shared by the phone's back and the arrow in the header, so both log the same action and lead
   * to the same place.
   */
  OnAndroidBack() {
    return this.busy(async () => {
      Log({ Action: 'go back' })
      await this.backTo('AccountManagement', { IsFromHome: false })
    })
  }

  /**
   * Stores one consent. The others travel as they stand now, whoever changed them: on another phone perhaps.
   * The switch moves once the back end has it.
   */
  async Store(change: { Channels?: Partial<Of<typeof ContactPreferencesGet_ChannelRec>>; Partner?: Partner }) {
    // Read afresh, because the call below sends the whole set of channels and the screen's own
    // answer may be old. Say the screen was read with e-mail on, another phone has since turned it
    // off, and SMS is turned off here: this read brings e-mail off, and off is what travels. Sent
    // from the screen's answer, e-mail would come back on.
    const { Response } = await Fetch_GetPreferences()
    // The channels travel complete, the partners only as the one row that changed. With a channel
    // change the list is empty, which leaves the partners' consents as they are.
    const { IsSuccess } = await Set_ContactsPreferences({
      ContactPreferences: { Channels: { ...Response.Channels, ...change.Channels }, Partners: change.Partner ? [change.Partner] : [] },
    })
    // Returns before the answer is touched, so the switch keeps its place. The callers go on from
    // here and close their sheet; if one of the calls above throws instead, they don't get that
    // far and the sheet stays open.
    if (!IsSuccess) return SnackBar(say('Não foi possível guardar. Fica como estava.', 'This couldn’t be saved. It stays as it was.'))
    // Taken after the awaits, so the change is merged into what the screen holds by now and not
    // into what it held at the tap.
    const { Channels, Partners } = this.Fetch_GetPreferences.answer
    // Both kinds of change pass through the same merge. For a channel, change.Partner is
    // undefined, no row's Id matches and the rows stay as they are. For a partner, spreading the
    // undefined channels adds nothing.
    this.Fetch_GetPreferences.answer = {
      Channels: { ...Channels, ...change.Channels },
      Partners: Partners.map(partner => (partner.Id === change.Partner?.Id ? change.Partner : partner)),
    }
  }

  /**
   * Stores nothing, it only sets up the question. With SMS on, IsChannelWanted becomes false, the
   * sheet asks whether to stop the texts, and its button reads “Turn off”.
   */
  ToggleChannel(channel: Channel) {
    this.ChannelSelected = channel
    this.IsChannelWanted = !this.Fetch_GetPreferences.answer.Channels[channel]
    this.ShowChannelPopup = true
  }

  ConfirmChannel() {
    // The sheet closes as the last step, so it stays in view while the consent is being stored and
    // read again.
    return this.busy(async () => {
      await this.Store({ Channels: { [this.ChannelSelected]: this.IsChannelWanted } })
      // Whoever wants coupons by post, or no e-mail, gets none by e-mail any more: the account's settings say so, and the other channel.
      if (this.ChannelSelected === 'Allows_address' || this.ChannelSelected === 'Allows_email') {
        // Not awaited: the account's settings on the phone catch up on their own, and the sheet
        // needn't wait for them.
        TriggerOfflineDataSync('AccountInfo')
        // Store has merged only the channel that was tapped. Where the back end has moved the
        // other one with it, this read brings that in before the sheet closes.
        await this.Fetch_GetPreferences.catchUp()
      }
      this.ShowChannelPopup = false
    })
  }

  /**
   * The switch hasn't moved yet, so lowering the flag is enough. ChannelSelected keeps its value,
   * for the log line as for the sheet's text.
   */
  ChannelCloseOnClick() {
    this.ShowChannelPopup = false
    Log({ Action: 'confirmation pop-up', Value: `Back / ${channels[this.ChannelSelected]}` })
  }

  /** The programme's own row asks nothing. */
  TogglePartnerItem(row: Partner) {
    return this.busy(async () => {
      // A copy, so that the row in the list stays as it is if the sheet is closed without a yes.
      const Partner = { ...row, Allows_contact: !row.Allows_contact }
      // Goes straight to Store and returns, so neither the log entry nor the sheet below applies
      // to this row.
      if (row.Order === 0) return this.Store({ Partner })
      // Logged at the tap, before the answer to the sheet is known. Going back adds an entry of
      // its own in ClosePartnerOnClick.
      Log({ Action: 'select option', Value: `${Partner.Allows_contact ? 'on' : 'off'} ${row.Name}` })
      this.PartnerSelected = Partner
      this.ShowPartnerPopup = true
    })
  }

  ConfirmPartner() {
    return this.busy(async () => {
      // Already holds the new value, so nothing is turned round here. Doing it again would store
      // the consent as it was.
      await this.Store({ Partner: this.PartnerSelected })
      this.ShowPartnerPopup = false
    })
  }

  ClosePartnerOnClick() {
    this.ShowPartnerPopup = false
    Log({ Action: 'confirmation pop-up', Value: `Back / ${this.PartnerSelected?.Name}` })
  }

  /**
   * Opens and closes alike: the info button, the sheet's own closing and its “understood” button
   * all come here.
   */
  BrevantaInfoOnClick() {
    this.ShowVelmoraPopup = !this.ShowVelmoraPopup
  }
}

/** A brand's picture comes as its bytes. Only a drawing has to be told by its kind. */
const Logo = ({ of: { Logo }, size = 40 }: { of: Pick<Partner, 'Logo'>; size?: number }) => (
  <img
    class={css.logo}
    src={`data:image/${/^(PHN2Z|PD94b)/.test(Logo) ? 'svg+xml' : 'png'};base64,${Logo}`}
    alt=""
    width={size}
    height={size}
  />
)

const skeleton = (
  <EasyPlaceholder count={5}>
    <ListItem title="Tovelar e jardim" start={<BellIcon />} end="0000" />
  </EasyPlaceholder>
)

/** What is asked before a channel changes. */
function questionOf(channel: Channel, isOn: boolean) {
  // The first of each pair completes the title, the second the sentence under it: “Stop getting
  // texts?” goes with “hear by text”.
  const [what, name] = {
    Allows_mobile_phone: [say('SMS', 'texts'), say('por SMS', 'by text')],
    Allows_email: [say('e-mails', 'e-mails'), say('por e-mail', 'by e-mail')],
    Allows_address: [say('cupões por carta', 'coupons by post'), say('por carta', 'by post')],
    Allows_phone: [say('chamadas', 'calls'), say('por telefone', 'by phone')],
  }[channel] as [string, string]
  // Starts with a space because it is joined to a sentence. It appears where the points are at
  // stake: when e-mail is turned off and when coupons by post are turned on.
  const earned = say(
    ` Os cupões por e-mail dão ${pointsForLessPaper} pontos por mês.`,
    ` Coupons by e-mail earn ${pointsForLessPaper} points a month.`,
  )
  // isOn is how the switch stands now, not what is wanted. That is why the page passes the
  // opposite of IsChannelWanted.
  return isOn
    ? {
        title: say(`Deixar de receber ${what}?`, `Stop getting ${what}?`),
        text:
          say(`Os descontos que enviamos ${name} deixam de lhe chegar.`, `You’ll no longer hear ${name} about savings picked for you.`) +
          (channel === 'Allows_email' ? earned : ''),
      }
    : {
        title: say(`Receber ${what}?`, `Get ${what}?`),
        text:
          channel === 'Allows_address'
            ? say('Os seus cupões passam a chegar por carta, e não por e-mail.', 'Your coupons will come by post, not by e-mail.') + earned
            : say(`Passa a saber ${name} dos descontos que são para si.`, `You’ll hear ${name} about savings picked for you.`),
      }
}

export default screen(record({}), Communications, page => {
  // Undefined until a row has been tapped, while the partner's sheet is drawn from the start,
  // closed. Hence the optional access further down.
  const partner = page.PartnerSelected,
    { Channels } = page.Fetch_GetPreferences.answer
  const on = say('Ativar', 'Turn on'),
    off = say('Desativar', 'Turn off'),
    back = say('Voltar', 'Back')
  // The switches take isOn from the answer and a tap changes only the page's own fields, so they
  // move when Store or a new read replaces the answer. The sheets stay in the tree and open by
  // their flags.
  return (
    <Layout
      header={
        <Header title={say('Comunicações', 'Communications')} start={<MenuIconBack LogAction="" BackEvent={page.OnAndroidBack} />} />
      }>
      <NavigationLog Page={Page} />
      <div class={css.page}>
        <Lead title={say('Só as novidades que quer receber', 'Only the news you want')} picture="/art/letter.svg" />
        {whenRead(page.Fetch_GetPreferences, skeleton, ({ Partners }) => (
          <>
            <Group title={say('Como', 'How')}>
              <Switch
                start={<MobileIcon />}
                label="SMS"
                isOn={Channels.Allows_mobile_phone}
                onClick={() => page.ToggleChannel('Allows_mobile_phone')}
              />
              <Switch start={<MailIcon />} label="E-mail" isOn={Channels.Allows_email} onClick={() => page.ToggleChannel('Allows_email')} />
              <Switch
                start={<TicketIcon />}
                label={say('Cupões por carta', 'Coupons by post')}
                isOn={Channels.Allows_address}
                onClick={() => page.ToggleChannel('Allows_address')}
              />
              <PhoneSetting start={<BellIcon />} title={say('Notificações', 'Notifications')} Open={switchToNotificationSettings} />
            </Group>
            <div>
              <div class={css.title}>
                <h2>{say('De quem', 'Who from')}</h2>
                <IconButton label={say('O que a Velmora envia', 'What Velmora sends')} onClick={page.BrevantaInfoOnClick}>
                  <InfoIcon size={22} />
                </IconButton>
              </div>
              <Group>
                {Partners.map(row => (
                  <Switch
                    key={row.Id}
                    start={<Logo of={row} />}
                    label={row.Name}
                    isOn={row.Allows_contact}
                    onClick={() => page.TogglePartnerItem(row)}
                  />
                ))}
              </Group>
            </div>
          </>
        ))}
      </div>
      <ConfirmSheet
        isOpen={page.ShowChannelPopup}
        OnClose={page.ChannelCloseOnClick}
        picture="/art/letter.svg"
        {...questionOf(page.ChannelSelected, !page.IsChannelWanted)}
        footer={
          <>
            <Button onClick={page.ConfirmChannel}>{page.IsChannelWanted ? on : off}</Button>
            <Button look="plain" onClick={page.ChannelCloseOnClick}>
              {back}
            </Button>
          </>
        }
      />
      <ConfirmSheet
        isOpen={page.ShowPartnerPopup}
        OnClose={page.ClosePartnerOnClick}
        picture={
          partner && (
            <span class={css.sign}>
              <Logo of={partner} size={88} />
            </span>
          )
        }
        title={
          partner?.Allows_contact
            ? say(`Novidades da ${partner.Name}?`, `News from ${partner.Name}?`)
            : say('Deixar de receber novidades?', 'Stop getting news?')
        }
        text={
          partner?.Allows_contact
            ? say(
                `Ao ativar esta opção passará a receber comunicações da marca ${partner.Name}.`,
                `Once this is on, you will get news from the ${partner.Name} brand.`,
              )
            : say(
                `Deixa de receber comunicações da marca ${partner?.Name}.`,
                `You will no longer get news from the ${partner?.Name} brand.`,
              )
        }
        footer={
          <>
            <Button onClick={page.ConfirmPartner}>{partner?.Allows_contact ? on : off}</Button>
            <Button look="plain" onClick={page.ClosePartnerOnClick}>
              {back}
            </Button>
          </>
        }
      />
      <ConfirmSheet
        isOpen={page.ShowVelmoraPopup}
        OnClose={page.BrevantaInfoOnClick}
        picture="/art/letter.svg"
        title={say('O que a Velmora envia', 'What Velmora sends')}
        text={say(
          'Os descontos do seu cartão e as novidades das lojas do programa. As marcas só lhe escrevem se as ativar aqui.',
          'Your card’s savings and news from the programme’s stores. Brands write to you only if you turn them on here.',
        )}
        footer={<Understood onClick={page.BrevantaInfoOnClick} />}
      />
    </Layout>
  )
})
