import { type Of, screen } from '../../runtime'
import { FestivalScreen, FromLink } from './flow'
import { FoodFestival } from './FoodFestival'

class FoodFest_PeddyPapper extends FestivalScreen<Of<typeof FromLink>> {
  GoToFestival() {
    return this.backTo('FoodFest_HomePage', this.inputs)
  }
  GoToCouponList() {
    return this.go('Coupons_List')
  }
  TermsConditions(Html: string, PageName: string) {
    return this.go('GamingTermsConditions', { Html, PageName })
  }
}

export default screen(FromLink, FoodFest_PeddyPapper, page => (
  <FoodFestival
    GoToFestival={page.GoToFestival}
    GoToCouponList={page.GoToCouponList}
    TermsConditions={page.TermsConditions}
    GoBack={page.GoBack}
  />
))
