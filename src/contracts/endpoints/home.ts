/*
 * Declares what the home page asks for: app events, the unread count, whether the Christmas award
 * was claimed, and single feature toggles.
 */
import { dataAction, forAnyone, givesWay, serverAction } from '../../runtime/endpoint'
import { boolean, integer, record, text } from '../../runtime/record'
import { ApplicationEventDetailsRec } from '../records/Velmora_Events_CS'

const home = 'Velmora/UI_MainFlow/HomePage'

/**
 * ApplicationEvent is one record and not a list that could be empty, so IsNoEvent has to tell when
 * there is nothing to show.
 */
export const GetUserAppEvents = givesWay(dataAction(home, 'GetUserAppEvents', {}, {
  /** One event, in spite of the name. */
  ApplicationEvent: record({ ApplicationEventDetailsList: ApplicationEventDetailsRec }),
  IsNoEvent: boolean(),
  /** The password has changed since the app last started. */
  IDMCredentialHasChanged: boolean(),
  IsSuccessCheckDiferences: boolean(),
}))

export const GetUnreadNotifications = givesWay(dataAction(home, 'GetUnreadNotifications', {}, { UnreadNotifications: integer() }))

export const Christmas_HasUserClaimedAward = dataAction(home, 'Christmas_HasUserClaimedAward', {}, { HasClaimedAward: boolean(true) })

/**
 * Has no output fields, so a caller learns nothing beyond whether the call went through.
 */
export const InitiChangeManifest = serverAction(home, 'InitiChangeManifest', {}, {})

/**
 * Asks for one toggle by id and module, where GetFeatureToggles brings the whole list.
 */
export const GetFeatureToggleById = forAnyone(serverAction('Velmora/UI_MainFlow/GamingCarousel', 'GetFeatureToggleById',
  { FeatureToggleId: text(), ModuleName: text() }, { IsOn: boolean() }))
