/*
 * Stops the cardholder with a message, by default the request to update the app, and at most one
 * button, which opens a page through `OpenInAppBrowserWrapper`. Two sources feed it: the local
 * user info, whose arrival writes the device and the versions to the log, and the store addresses,
 * from which `StoreUrl` picks by platform. `GoToStore` decides between the store and `GoToUrl`.
 */
import { GetStoresUrls } from '../../contracts/endpoints/common'
import { LogMessage } from '../../logging/messageLog'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { appVersion, buildNumber } from '../../platform/build'
import { boolean, type Of, record, say, screen, Source, text } from '../../runtime'
import { GetDeviceInfoStructure, IsAndroid } from '../../services/device'
import { SnackBar } from '../../services/messages'
import { Button } from '../../ui/Button'
import { Layout_Outside } from '../../app/frames/layouts'
import { OpenInAppBrowserWrapper } from '../../app/links'
import { Message } from '../../app/frames/Message'
import { PhoneLocked } from '../../app/frames/pictures'
import { GetLocalUserInfo } from '../../localdb/settings'
import { CommonScreen } from './flow'

const Page = 'Locked'
const Log = logOf(Page)

/**
 * An empty title or message falls back to the update wording in the view.
 */
const Inputs = record({ GoToStore: boolean(), GoToUrl: text(), LockedTitle: text(), LokedMessage: text(), IsShowButton: boolean(true) })

class Locked extends CommonScreen<Of<typeof Inputs>> {
  /**
   * The log hangs on `then` because the card number is known only after this read.
   */
  GetLocalUserInfoes = new Source(this, [], GetLocalUserInfo, { then: () => this.GetLocalUserInfoesOnAfterFetch() })
  /**
   * `outputs()` stands in until the request answers, so `StoreUrl` can be read from the start.
   */
  GetStoresUrls = new Source(this, GetStoresUrls.outputs(), () => GetStoresUrls())

  /** The lock has no way back into the app. */
  OnInitialize() {
    this.onBack(() => {})
  }

  GetLocalUserInfoesOnAfterFetch() {
    const { Manufacturer, Model, Platform, Version } = GetDeviceInfoStructure()
    // Without a stored user the list is empty, and the log carries 0 as the card number.
    const card = this.GetLocalUserInfoes.answer[0]?.LocalUserInfo.UserProfile_VirtualCardNumbe ?? 0
    LogMessage(
      `Locked Screen for device: ${Manufacturer} - ${Model} - ${Platform} - ${Version}` +
        ` - virtual card number: ${card} - App version: ${appVersion} App build: ${buildNumber}`,
      'VL_LockedDevice',
    )
  }

  get StoreUrl() {
    const { Url_GooglePlayStore, Url_AppleStore } = this.GetStoresUrls.answer
    return IsAndroid() ? Url_GooglePlayStore : Url_AppleStore
  }

  LinkOnClick() {
    return this.busy(async () => {
      Log({ Action: 'confirm' })
      // The address may still be missing when the button is tapped, so it is fetched once more,
      // and only where the store is wanted. `StoreUrl` is a getter: the next line reads the
      // refreshed answer.
      if (this.inputs.GoToStore && !this.StoreUrl) await this.GetStoresUrls.refresh()
      const address = this.inputs.GoToStore ? this.StoreUrl : this.inputs.GoToUrl
      // A falsy result means that the page didn't open; the cardholder is told and can tap again.
      if (!OpenInAppBrowserWrapper(address))
        SnackBar(say('Não foi possível abrir a página. Tente novamente.', 'The page didn’t open. Please try again.'))
    })
  }
}

export default screen(Inputs, Locked, ({ inputs, LinkOnClick }) => (
  <Layout_Outside>
    <NavigationLog Page={Page} />
    <Message
      picture={<PhoneLocked />}
      title={inputs.LockedTitle || say('Atualize a app', 'Update the app')}
      text={
        inputs.LokedMessage ||
        say(
          'Esta versão já não está disponível. Instale a mais recente para continuar.',
          'This version is no longer available. Install the latest one to continue.',
        )
      }>
      {inputs.IsShowButton && (
        <Button onClick={LinkOnClick}>{inputs.GoToStore ? say('Atualizar', 'Update') : say('Continuar', 'Continue')}</Button>
      )}
    </Message>
  </Layout_Outside>
))
