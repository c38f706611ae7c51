/*
 * Stands in for a page that is opened outside this screen: it names the site and leaves the
 * opening to a tap. The title and the address arrive as inputs, and mayOpen judges the address on
 * each render. Only an accepted address gets the button that leads to Open; for the rest an
 * explanation takes its place.
 */
import { HeaderMenuIcon } from '../../app/frames/HeaderMenuIcon'
import { Layout } from '../../app/frames/layouts'
import { OpenUrlView } from '../../app/links'
import { NavigationLog } from '../../logging/NavigationLog'
import { mayOpen } from '../../platform/browser'
import { type Of, record, say, screen, text } from '../../runtime'
import { Button } from '../../ui/Button'
import { OpenIcon } from '../../ui/moreIcons'
import { EmptyState } from '../../ui/states'
import { Breakable } from '../../ui/Words'
import { PublicScreen } from './flow'

/**
 * Url has to be absolute. The view parses it with new URL and no base, which throws on a bare
 * path, and so the host is worked out only after mayOpen has agreed.
 */
const Inputs = record({ Title: text(), Url: text() })

/** A public page that no app may frame opens over this one. */
class PublicITab extends PublicScreen<Of<typeof Inputs>> {
  Open() {
    OpenUrlView(this.inputs.Url)
  }
}

export default screen(Inputs, PublicITab, ({ inputs: { Title, Url }, Open }) => (
  <Layout header={<HeaderMenuIcon title={Title} />}>
    <NavigationLog Page="PublicITab" Value={Title} />
    {mayOpen(Url) ? (
      <EmptyState
        picture={<OpenIcon />}
        title={say('Esta página é de outro site', 'This page is on another site')}
        text={<Breakable>{new URL(Url).host}</Breakable>}>
        <Button onClick={Open}>{say('Abrir página', 'Open page')}</Button>
      </EmptyState>
    ) : (
      <EmptyState
        picture={<OpenIcon />}
        title={say('Não foi possível abrir a página', 'The page couldn’t be opened')}
        text={say('O endereço desta página não está certo.', 'This page’s address isn’t right.')}
      />
    )}
  </Layout>
))
