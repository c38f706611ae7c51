/*
 * Tells the cardholder that no store is close enough for a queue ticket, and offers a button to
 * the stores page instead; it reads no data and keeps no state.
 */
import { HeaderMenuIcon } from '../../../app/frames/HeaderMenuIcon'
import { Layout } from '../../../app/frames/layouts'
import { NavigationLog } from '../../../logging/NavigationLog'
import { record, say, screen } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { EmptyState } from '../../../ui/states'
import { TurnTicketScreen } from '../flow'

/**
 * Adds nothing of its own: it gives the page below its type and the inherited go that the button
 * calls.
 */
class TurnTicket_NoStores extends TurnTicketScreen {}

/** Nobody takes a queue ticket from another country, or an hour away. */
export default screen(record({}), TurnTicket_NoStores, page => (
  <Layout header={<HeaderMenuIcon title={say('Senhas', 'Queue tickets')} />}>
    <NavigationLog Page="TurnTicket_NoStores" />
    <EmptyState
      picture="/art/queues/ticket.svg"
      title={say('Não há lojas por perto', 'There are no stores nearby')}
      text={say('Tire a senha quando estiver perto de uma loja.', 'You can take a ticket once you’re near a store.')}>
      <Button look="soft" onClick={() => page.go('Stores')}>
        {say('Ver as lojas', 'See the stores')}
      </Button>
    </EmptyState>
  </Layout>
))
