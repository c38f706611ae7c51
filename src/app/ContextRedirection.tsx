/*
 * Turns a link's destination or a context's number into a screen and goes there, with only a veil
 * drawn meanwhile. A destination goes before ContextId, except that the context footballCup takes
 * the cup's way whatever the destination says. The cup needs its competition from the back end
 * first. A failure on either way ends in leadHome.
 */
import { GetCUPCompetition } from '../contracts/endpoints/common'
import { Context } from '../contracts/records/tables'
import { boolean, integer, long, type Of, record, Screen, screen, text } from '../runtime'
import { Veil } from '../ui/Veil'
import { linkedPlace, placeOf } from './destinations'
import { leadHome } from './gate'

const Inputs = record({
  DeepLinkDestination: text(),
  ContextId: integer(),
  RelationshipId: long(),
  StampBookId: long(),
  IsFromHomePage: boolean(),
})

/** Turns a destination from outside, or a context that content names, into the screen to show. */
class ContextRedirection extends Screen<Of<typeof Inputs>> {
  override readonly IsPassedOver = true

  override get flow() {
    return 'Common'
  }

  /** This screen has nothing to show: whatever happens, the cardholder ends at home. */
  OnInitialize() {
    return this.Lead().catch(leadHome)
  }

  async Lead() {
    const { DeepLinkDestination, ContextId, RelationshipId, StampBookId, IsFromHomePage } = this.inputs
    // placeOf answers footballCup with this very screen, so the cup has to be caught before it.
    // The link may come in any case and with a query: "gotoarvanzacup?x=1" matches too.
    if (ContextId === Context.footballCup || /^GoToArvanzaCUP\b/i.test(DeepLinkDestination)) return this.GoToArvanzaCUP()
    const way = { RelationshipId, StampBookId, IsFromHome: IsFromHomePage, IsFromDeepLink: true }
    // The context stampBooks with StampBookId 7 leads to StampBookDetail; with 0 it leads to
    // StampBookList.
    await this.go(...(DeepLinkDestination ? linkedPlace(DeepLinkDestination, way) : placeOf(ContextId, way)))
  }

  async GoToArvanzaCUP() {
    const { Competition } = await GetCUPCompetition()
    await this.go('FootballLeague', {
      CompetitionId: Number(Competition.Id),
      IsFromDeepLink: true,
      IsFromHomepage: this.inputs.IsFromHomePage,
    })
  }
}

export default screen(Inputs, ContextRedirection, () => (
  <div style="height: 100%; background: var(--Principal-BG-Color)">
    <Veil />
  </div>
))
