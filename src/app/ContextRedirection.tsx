import { GetCUPCompetition } from '../contracts/endpoints/Common'
import { Context } from '../contracts/records/tables'
import { Velmora } from '../runtime/clientVariables'
import { boolean, integer, long, record, text, type Of } from '../runtime/record'
import type { ScreenName } from '../runtime/router'
import { Screen, screen } from '../runtime/screen'
import { screenOf } from './destinations'
import { screens } from './screens'

const Inputs = record({ DeepLinkDestination: text(), ContextId: integer(), RelationshipId: long(), IsFromHomePage: boolean() })

/** Turns a destination from outside, or a context that content names, into the screen to show. */
class ContextRedirection extends Screen<Of<typeof Inputs>> {
  override get flow() { return 'Common' }

  async OnInitialize() {
    Velmora.DeepLinkDestination_Push = ''
    const { DeepLinkDestination, ContextId } = this.inputs
    if (ContextId === Context.footballCup || /^GoToArvanzaCUP\b/i.test(DeepLinkDestination)) return this.GoToArvanzaCUP()
    await this.Open(screenOf(DeepLinkDestination, ContextId))
  }

  /** This screen has nothing to show: whatever happens, the cardholder ends at home. */
  async OnError(error: unknown) {
    await this.go('HomePage', {}, 'None')
    throw error
  }

  async GoToArvanzaCUP() {
    const { Competition } = await GetCUPCompetition()
    await this.Open('FootballLeague', { CompetitionId: Number(Competition.Id) })
  }

  async Open(name: ScreenName, inputs = {}) {
    const { IsFromHomePage, RelationshipId } = this.inputs
    await this.go(name, { IsFromDeepLink: true, IsFromHomepage: IsFromHomePage, RelationshipId, ...inputs })
    if (!screens[name]) await this.go('HomePage', {}, 'None')
  }
}

export default screen(Inputs, ContextRedirection, () => null)
