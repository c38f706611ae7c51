import { GetActiveSlotCampaign } from '../../../contracts/endpoints/games'
import { type Of, record, say, screen, Source } from '../../../runtime'
import { gamePage, tryAgain } from '../frame/gamePage'
import { origin } from '../frame/GameScreen'
import { ClosedGame } from '../frame/RestingGame'
import { look, Machine } from './Machine'

const Inputs = record(origin)

/** Leads on to the play, or to the page that says why there is none. It looks like them, so that nobody sees it go. */
class SlotMachine extends ClosedGame<Of<typeof Inputs>> {
  GetActiveSlotCampaign = new Source(this, [], async () => (await GetActiveSlotCampaign()).List, {
    then: ([campaign]) => this.Lead(campaign),
  })

  get Look() {
    return look
  }
  get LogPage() {
    return 'JackPot'
  }

  /** Each takes this one's place: the way back passes it over. */
  Lead(campaign?: { CanPlay: boolean }) {
    if (!campaign) return this.backTo('SlotMachine_NoCampaigns', this.inputs, 'None')
    return this.backTo(campaign.CanPlay ? 'SlotMachine_Play' : 'SlotMachine_NoPlays', this.inputs, 'None')
  }
}

export default screen(Inputs, SlotMachine, page =>
  gamePage(page, {
    title: say('Máquina dos Prémios', 'Prize machine'),
    call: say('Três iguais, um prémio', 'Three of a kind, one prize'),
    children: <Machine />,
    foot: page.GetActiveSlotCampaign.status === 'failed' && tryAgain(page),
  }),
)
