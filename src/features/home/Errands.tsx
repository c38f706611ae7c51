import { UpdateDeviceSystemToken } from '../../app/session'
import { GetUserAppEvents } from '../../contracts/endpoints/home'
import { Send_GeoLocationLM } from '../../contracts/endpoints/app'
import type { ApplicationEventDetailsRec } from '../../contracts/records/Velmora_Events_CS'
import { GetLocalSettings, GetLocalUserInfo, Settings_Change } from '../../localdb/settings'
import { trace } from '../../logging/messageLog'
import { keepData, keepForOffline } from '../../platform/offline'
import { permissionState } from '../../platform/permissions'
import { currentPosition } from '../../platform/position'
import { pushToken } from '../../platform/push'
import { Block, block, leadsOut, lineIsFree, type Of, Source } from '../../runtime'
import { GetDeviceInfoStructure } from '../../services/device'

export type AppEvent = Of<typeof ApplicationEventDetailsRec>

/** What the home page sees to once it stands. Nothing on it waits for any of this. */
export const Errands = block(
  class extends Block<{ OnEvent(event?: AppEvent): unknown }> {
    GetUserAppEvents = new Source(this, GetUserAppEvents.outputs(), () => GetUserAppEvents(), {
      then: () => this.GetUserAppEventsOnAfterFetch(),
    })

    OnReady() {
      for (const errand of [this.CompleteFlow, this.MKTcloud, this.Send_GeoLocationLM]) this.run(errand)
      // Also for whoever goes on to the till at once.
      setTimeout(() => {
        void lineIsFree().then(keepForOffline)
        void keepData()
      }, 2000)
    }

    /** Whoever is here has been through the first run. */
    async CompleteFlow() {
      if (!(await GetLocalSettings()).FlowIsCompleted)
        await Settings_Change(row => {
          row.FlowIsCompleted = true
        })
    }

    /** The marketing service's pushes find this phone. */
    async MKTcloud() {
      const token = await pushToken()
      if (token) await UpdateDeviceSystemToken(token)
    }

    /** Nobody is asked for it here, or hears where it fails. */
    async Send_GeoLocationLM() {
      const position = (await permissionState('geolocation')) === 'granted' && (await currentPosition())
      if (!position) return
      const { LocalUserInfo } = await GetLocalUserInfo.first()
      await Send_GeoLocationLM({
        VirtualCardNumber: LocalUserInfo.UserProfile_VirtualCardNumbe,
        DeviceId: GetDeviceInfoStructure().DeviceId,
        Latitude: position.latitude,
        Longitude: position.longitude,
      }).catch(error => trace('HomePage', error))
    }

    /** The password was changed elsewhere: the start makes sure who holds the phone. */
    GetUserAppEventsOnAfterFetch(): unknown {
      const { IsSuccessCheckDiferences, IDMCredentialHasChanged, IsNoEvent, ApplicationEvent } = this.GetUserAppEvents.answer
      if (IsSuccessCheckDiferences && IDMCredentialHasChanged && leadsOut('password')) return this.go('Splash', {}, 'None')
      return this.inputs.OnEvent(IsNoEvent ? undefined : ApplicationEvent.ApplicationEventDetailsList)
    }
  },
  () => null,
)
