import { dataAction, doneOnce, serverAction } from '../../runtime/endpoint'
import { boolean, text } from '../../runtime/record'
import { StoreServicesRec, TicketRec } from '../records/Velmora_Quevo_IS'

const list = 'Velmora/UI_TurnTicket/TurnTicket_List'

/** The store's queues, each with the number that is served now. */
export const GetStoreServices = dataAction(list, 'GetStoreServices', { SelectedRetailStoreId: text() },
  { StoreServices: StoreServicesRec })

/** Gives the next ticket of a queue, if the store still gives any. */
export const IssueTicket = doneOnce(serverAction(list, 'IssueTicket', { ServiceCode: text(), RetailStoreId: text(), DeviceId: text() },
  { IsSuccess: boolean(), Ticket: TicketRec }))

const servicesFor = (screen: string) => serverAction(`Velmora/${screen}`, 'GetServicesFromStore', { RetailStoreId: text() },
  { StoreServices: StoreServicesRec, Success: boolean(), ErrorMessage: text() })
/** The same for those who hold a ticket, and for those who come for one queue. The menu's own is for other versions of the app. */
export const GetServicesFromStore = {
  TurnTicket: servicesFor('UI_TurnTicket/TurnTicket'),
  TurnTicket_Ticket: servicesFor('UI_TurnTicket/TurnTicket_Ticket'),
  More: servicesFor('UI_More/More'),
}
