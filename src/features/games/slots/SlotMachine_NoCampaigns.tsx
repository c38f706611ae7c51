/*
 * Shows the slot machine with its shutter down after SlotMachine finds an empty list of campaigns.
 * It declares no request of its own: SlotMachine hands on its inputs and takes itself out of the
 * way back, and the words here are fixed.
 */
import { type Of, record, say, screen } from '../../../runtime'
import { restPage } from '../frame/gamePage'
import { origin } from '../frame/GameScreen'
import { ClosedGame } from '../frame/RestingGame'
import { ClosedMachine, look } from './Machine'

const Inputs = record(origin)

class SlotMachine_NoCampaigns extends ClosedGame<Of<typeof Inputs>> {
  get Look() {
    return look
  }
  get LogPage() {
    return 'JackPot'
  }
}

export default screen(Inputs, SlotMachine_NoCampaigns, page =>
  restPage(page, {
    title: say('Máquina dos Prémios', 'Prize machine'),
    call: say('Não há campanhas ativas', 'There are no active campaigns'),
    isOver: true,
    text: say('A máquina volta em breve.', 'The machine will be back soon.'),
    children: <ClosedMachine>{say('Até breve!', 'See you soon!')}</ClosedMachine>,
  }),
)
