/*
 * Gives the treasure hunt its route: the `FoodFestival` block gets its ways out as props made from
 * this screen's navigation, so it needs no route names. Once the festival is over the block isn't
 * mounted, so its search for the position doesn't start.
 */
import { NavigationLog } from '../../logging/NavigationLog'
import { type Of, screen } from '../../runtime'
import { FestivalScreen, FromLink } from './flow'
import { FoodFestival, title } from './FoodFestival'
import { FestivalPage, Over } from './frame'

class FoodFest_PeddyPapper extends FestivalScreen<Of<typeof FromLink>> {
  /**
   * Goes back to the homepage with the inputs this screen was opened with.
   */
  GoToFestival() {
    return this.backTo('FoodFest_HomePage', this.inputs)
  }
  GoToTickets() {
    return this.go('FoodFest_TicketsDetail')
  }
  GoToCouponList() {
    return this.go('Coupons_List')
  }
  TermsConditions(Html: string, PageName: string) {
    return this.go('GamingTermsConditions', { Html, PageName })
  }
}

export default screen(FromLink, FoodFest_PeddyPapper, page =>
  page.IsOver ? (
    <FestivalPage title={title()} OnBack={page.GoBack}>
      <NavigationLog Page="PeddyPaper" />
      <Over />
    </FestivalPage>
  ) : (
    <FoodFestival
      GoToFestival={page.GoToFestival}
      GoToTickets={page.GoToTickets}
      GoToCouponList={page.GoToCouponList}
      TermsConditions={page.TermsConditions}
      GoBack={page.GoBack}
    />
  ),
)
