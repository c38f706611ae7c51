import { dataAction, forAnyone, serverAction, serviceCall } from '../../runtime/endpoint'
import { boolean, text } from '../../runtime/record'
import { CompetitionRec } from '../records/SoccerLeague_CS'

export const GetStoresUrls = forAnyone(dataAction('Velmora/Common/Locked', 'GetStoresUrls', {},
  { Url_GooglePlayStore: text(), Url_AppleStore: text() }))

const router = 'Velmora/Common/ContextRedirection'

const mailingTokenAt = (place: string) => serverAction(place, 'Get_Card_MailingToken_AccountAndVirtual', {},
  { MailingToken_AccountNumber: text(), MailingToken_VirtualCardNumber: text(), Success: boolean() })
/** The menu's own is for other versions of the app. */
export const Get_Card_MailingToken_AccountAndVirtual = {
  ContextRedirection: mailingTokenAt(router),
  More: mailingTokenAt('Velmora/UI_More/More'),
}

export const GetCUPCompetition = serviceCall(router, 'GetCUPCompetition', {}, { Competition: CompetitionRec })

const hasActivesAt = (place: string) => serverAction(place, 'ProductExperimentation_CheckIfHasActives', {}, { HasActives: boolean() })
/** Whether a product trial is under way: for whoever comes from outside, and for the menu. */
export const ProductExperimentation_CheckIfHasActives = {
  ContextRedirection: hasActivesAt(router),
  More: hasActivesAt('Velmora/UI_More/More'),
}
