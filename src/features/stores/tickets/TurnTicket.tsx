import { GetServicesFromStore } from '../../../contracts/endpoints/queues'
import { now, type Of, record, say, screen, text } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { GetLocalTurnTickets } from './queries'
import { type Service } from './turns'
import { queuesInputs, queuesPage, TurnTicket_List } from './TurnTicket_List'

const Inputs = record({
  /** Its code, in any case. */
  Queue: text(),
  ...queuesInputs,
})

/** A queue that the store doesn't have leads to all that it has. */
function FilterServicesWithCode(services: Service[], queue: string) {
  const found = services.filter(({ Code }) => Code.toUpperCase() === queue)
  return found.length ? found : services
}

/** One queue of a store: whoever holds a ticket for it sees the ticket. */
class TurnTicket extends TurnTicket_List<Of<typeof Inputs>> {
  Queue = this.inputs.Queue.toUpperCase()

  override async OnInitialize() {
    const own = await this.FindOwn()
    if (own) {
      this.RetailStoreId = own.RetailStoreId
      // One whose turn has passed goes now. Without a network it may still hold.
      await Promise.race([this.GetStoreServices.refresh().catch(() => {}), this.pause(3000)])
      const { IsFromHomepage } = this.inputs
      if (await this.FindOwn()) return this.backTo('TurnTicket_Ticket', { TicketId: own.Id, IsFromHomepage }, 'None')
    }
    return super.OnInitialize()
  }

  async FindOwn() {
    const tickets = (await GetLocalTurnTickets(now())).map(({ LocalTurnTicket }) => LocalTurnTicket)
    return tickets.find(
      ({ ServiceCode, RetailStoreId }) => ServiceCode.toUpperCase() === this.Queue && [RetailStoreId, ''].includes(this.RetailStoreId),
    )
  }

  SeeAll() {
    const { InsigniaCode: SelectedInsigniaCode, RetailStoreId: SelectedRetailStoreId } = this
    return this.backTo('TurnTicket_List', { ...this.inputs, SelectedInsigniaCode, SelectedRetailStoreId }, 'None')
  }

  override async ReadServices() {
    return (await GetServicesFromStore.TurnTicket({ RetailStoreId: this.RetailStoreId })).StoreServices
  }

  override get Offered() {
    return FilterServicesWithCode(this.Services, this.Queue)
  }
}

export default screen(Inputs, TurnTicket, page =>
  queuesPage(
    page,
    <Button look="plain" onClick={page.SeeAll}>
      {say('Ver todas as filas da loja', 'See all of the store’s queues')}
    </Button>,
  ),
)
