/*
 * Shows the closed machine when the campaign allows no play, with the campaign's own name as title
 * once there is one. RestingGame gets the campaign through Server; this class adds the look, the
 * log page and the terms.
 */
import { SlotMachine_NoPlays as server } from '../../../contracts/endpoints/games'
import { type Of, record, say, screen } from '../../../runtime'
import { restPage } from '../frame/gamePage'
import { origin } from '../frame/GameScreen'
import { RestingGame } from '../frame/RestingGame'
import { PlaySlots } from '../steps'
import { ClosedMachine, look } from './Machine'

const Inputs = record(origin)

class SlotMachine_NoPlays extends RestingGame<Of<typeof Inputs>> {
  get Server() {
    return server
  }
  /**
   * The same step with which SlotMachine_Play claims its prize.
   */
  override get Ends() {
    return [PlaySlots]
  }
  get OwnLook() {
    return look
  }
  /**
   * Leads to the page that asks for the campaign anew and chooses between play and rest, not
   * straight to the play.
   */
  override get Start() {
    return 'SlotMachine' as const
  }
  get LogPage() {
    return 'JackPot'
  }
  get TermsPage() {
    return 'SlotMachineTermsConditions'
  }
}

export default screen(Inputs, SlotMachine_NoPlays, page =>
  restPage(page, {
    title: page.Campaign?.Name || say('Máquina dos Prémios', 'Prize machine'),
    call: say('Por hoje é tudo', 'That’s all for today'),
    text: say(
      'A máquina já fechou. Passe por cá noutro dia para jogar outra vez.',
      'The machine has closed. Come back another day to play again.',
    ),
    children: <ClosedMachine>{say('Até breve!', 'See you soon!')}</ClosedMachine>,
  }),
)
