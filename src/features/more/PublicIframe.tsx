/*
 * Shows a page inside the app, in an InternalBrowser under the title from the inputs. The address
 * passes through FetchIframe first, which resolves it, turns down what mayOpen refuses and, for
 * the app's own origin, makes a request before giving the address on. A failure at any of these
 * steps puts LoadingFailed in place of the frame.
 */
import { HeaderMenuIcon } from '../../app/frames/HeaderMenuIcon'
import { Layout } from '../../app/frames/layouts'
import { InternalBrowser } from '../../blocks/InternalBrowser'
import { NavigationLog } from '../../logging/NavigationLog'
import { mayOpen } from '../../platform/browser'
import { antiForgery, Block, block, CommunicationError, type Of, record, screen, Source, text } from '../../runtime'
import { LoadingFailed } from '../../ui/states'
import { PublicScreen } from './flow'

const Inputs = record({ Title: text(), Source: text() })

/** A page of the back end itself is asked for first, with the token of the app's session. Nobody else gets that. */
class SessionBrowser extends Block<Of<typeof Inputs>> {
  FetchIframe = new Source(this, '', async () => {
    // A path such as '/publico/acessibilidade' takes the origin of the current page and so goes
    // through the request below. An absolute address keeps its own origin.
    const { href, origin } = new URL(this.inputs.Source, location.href)
    if (!mayOpen(href)) throw new Error('No page')
    if (origin === location.origin) {
      const request = { headers: { 'X-CSRFToken': antiForgery.token }, redirect: 'manual', signal: AbortSignal.timeout(20_000) } as const
      // fetch rejects when the network fails or the 20 seconds run out, but not on an HTTP error
      // status, which is why ok is tested separately.
      const { ok, status, type } = await fetch(href, request).catch(cause => {
        throw new CommunicationError('No page', { cause })
      })
      // With redirect set to 'manual', a redirect comes back as type 'opaqueredirect' with ok
      // false and status 0. It counts as an answer here, while a 404 throws.
      if (!ok && type !== 'opaqueredirect') throw new CommunicationError(`No page: ${status}`)
    }
    return href
  })
}

const InternalBrowser_Session = block(SessionBrowser, ({ inputs, FetchIframe }) =>
  FetchIframe.status === 'failed' ? <LoadingFailed of={FetchIframe} /> : <InternalBrowser src={FetchIframe.answer} title={inputs.Title} />,
)

export default screen(Inputs, class PublicIframe extends PublicScreen<Of<typeof Inputs>> {}, ({ inputs }) => (
  <Layout header={<HeaderMenuIcon title={inputs.Title} />}>
    <NavigationLog Page="PublicIframe" Value={inputs.Title} />
    <InternalBrowser_Session {...inputs} />
  </Layout>
))
