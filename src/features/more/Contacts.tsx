/*
 * Shows the contact form in an embedded browser. One source fetches both the form's address and
 * the encrypted details of the writer, and the view passes them on together. Without the address
 * the screen fails; without the details it goes on.
 */
import { HeaderMenuIcon } from '../../app/frames/HeaderMenuIcon'
import { Layout } from '../../app/frames/layouts'
import { GetEncryptedWriter } from '../../contracts/endpoints/more'
import { Get_Lirra_FaleConnoscoURL } from '../../contracts/endpoints/app'
import { NavigationLog } from '../../logging/NavigationLog'
import { boolean, CommunicationError, type Of, record, say, screen, Source, Velmora } from '../../runtime'
import { LoadingFailed } from '../../ui/states'
import { MoreScreen } from './flow'
import { InternalBrowser_FaleConnoscoURL } from './InternalBrowser_FaleConnoscoURL'

/** Where the cardholder came from; the way back leads there. */
const Inputs = record({
  IsFromHelp: boolean(),
  IsRecoveredTransaction: boolean(),
  FromTransactionsList: boolean(),
  IsFromRatingArea: boolean(),
})

class Contacts extends MoreScreen<Of<typeof Inputs>> {
  /** It opens also when nobody can tell it who writes. */
  Form = new Source(this, { Value: '', writer: GetEncryptedWriter.outputs() }, async () => {
    // Both requests run side by side. Only the writer's has a catch, which puts the blank record
    // in its place, so its failure can't reject the pair.
    const [{ Value }, writer] = await Promise.all([
      Get_Lirra_FaleConnoscoURL({ IsDarkMode: Velmora.IsThemeDark }),
      GetEncryptedWriter().catch(() => GetEncryptedWriter.outputs()),
    ])
    // An answer without an address counts as a failure too, so that the view shows LoadingFailed
    // instead of a browser with nothing to load.
    if (!Value) throw new CommunicationError('No page')
    return { Value, writer }
  })
}

export default screen(Inputs, Contacts, ({ Form }) => (
  <Layout header={<HeaderMenuIcon title={say('Contactos', 'Contact')} />}>
    <NavigationLog Page="Contacts" />
    {Form.status === 'failed' ? (
      <LoadingFailed of={Form} />
    ) : (
      <InternalBrowser_FaleConnoscoURL {...Form.answer.writer} src={Form.answer.Value} />
    )}
  </Layout>
))
