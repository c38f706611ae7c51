export { BottomSheet_TurnTicket } from './tickets/BottomSheet_TurnTicket'
export { CalculateStoresDistance } from './tickets/distance'
export { GetLocalInsigniasWithStoresNearby, GetLocalTurnTickets } from './tickets/queries'
export { DeleteExpiredTurnTickets } from './tickets/turns'
