/*
 * Asks the back end for the address of the challenges page and shows that page in an
 * InternalBrowser. If the call fails or brings no address, LoadingFailed appears instead.
 */
import { HeaderMenuIcon } from '../../app/frames/HeaderMenuIcon'
import { Layout } from '../../app/frames/layouts'
import { InternalBrowser } from '../../blocks/InternalBrowser'
import { GetAccountMDM } from '../../contracts/endpoints/more'
import { NavigationLog } from '../../logging/NavigationLog'
import { CommunicationError, record, say, screen, Source } from '../../runtime'
import { LoadingFailed } from '../../ui/states'
import { MoreScreen } from './flow'

class UserChallenges extends MoreScreen {
  /**
   * The endpoint's own outputs() is the starting answer, so the view can read UrlPortalSite before
   * the call has come back.
   */
  GetAccountMDM = new Source(this, GetAccountMDM.outputs(), async () => {
    const page = await GetAccountMDM()
    // A reply without an address is turned into a failure. Otherwise the Source would count as
    // read and the view would show a frame with no page.
    if (!page.UrlPortalSite) throw new CommunicationError('No page')
    return page
  })
}

export default screen(record({}), UserChallenges, page => (
  <Layout header={<HeaderMenuIcon title={say('Desafios', 'Challenges')} />}>
    <NavigationLog Page="UserChallenges" />
    {page.GetAccountMDM.status === 'failed' ? (
      <LoadingFailed of={page.GetAccountMDM} />
    ) : (
      <InternalBrowser src={page.GetAccountMDM.answer.UrlPortalSite} title={say('Desafios', 'Challenges')}>
        {say('Cada desafio cumprido dá-lhe um prémio.', 'Every challenge you complete wins you a prize.')}
      </InternalBrowser>
    )}
  </Layout>
))
