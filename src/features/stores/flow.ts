import { now, Screen } from '../../runtime'

export abstract class StoreScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_Stores'
  }

  Now = now()

  /** A store that was open may have closed while the phone was in a pocket. */
  OnResume() {
    this.Now = now()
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
