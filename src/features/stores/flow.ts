/*
 * Three abstract screens that differ only in the flow name they report, so a page chooses its flow
 * by its base class.
 */
import { Screen } from '../../runtime'

export abstract class StoreScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_Stores'
  }
}

export abstract class TurnTicketScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_TurnTicket'
  }
}

export abstract class ParkingScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_ParkingLot'
  }
}
