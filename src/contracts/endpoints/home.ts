import { dataAction, givesWay } from '../../runtime/endpoint'
import { boolean, integer, record } from '../../runtime/record'
import { ApplicationEventDetailsRec } from '../records/Velmora_Events_CS'

const home = 'Velmora/UI_MainFlow/HomePage'

export const GetUserAppEvents = givesWay(dataAction(home, 'GetUserAppEvents', {}, {
  /** One event, in spite of the name. */
  ApplicationEvent: record({ ApplicationEventDetailsList: ApplicationEventDetailsRec }),
  IsNoEvent: boolean(),
  IDMCredentialHasChanged: boolean(),
  IsSuccessCheckDiferences: boolean(),
}))

export const GetUnreadNotifications = givesWay(dataAction(home, 'GetUnreadNotifications', {}, { UnreadNotifications: integer() }))

export const Christmas_HasUserClaimedAward = dataAction(home, 'Christmas_HasUserClaimedAward', {}, { HasClaimedAward: boolean(true) })
