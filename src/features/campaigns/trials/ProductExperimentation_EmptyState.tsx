/*
 * Stands in for the trials screen when there is nothing to try, and reads no data. The tutorial
 * opens only by hand here, through Tutorial_Open, and closing it with the inherited method stores
 * nothing.
 */
import { Layout } from '../../../app/frames/layouts'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { screen } from '../../../runtime'
import { Inputs, TrialScreen } from './flow'
import { header, howItWorks, noTrials, tutorial } from './parts'

/**
 * Actions are logged under the trials screen's name; only NavigationLog gets this page's own.
 */
const Log = logOf('ProductExperimentation')

class ProductExperimentation_EmptyState extends TrialScreen {
  Tutorial_Open() {
    this.ShowTutorialInfo = true
    Log({ Action: 'tutorial', Value: 'no products available' })
  }
}

export default screen(Inputs, ProductExperimentation_EmptyState, page => (
  <Layout IsGroundSoft={!page.ShowTutorialInfo} header={header(page)}>
    <NavigationLog Page="ProductExperimentation_EmptyState" />
    {page.ShowTutorialInfo ? (
      tutorial(page)
    ) : (
      <>
        {noTrials()}
        {howItWorks(page.Tutorial_Open)}
      </>
    )}
  </Layout>
))
