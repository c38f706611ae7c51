import { Layout_Blank } from '../../app/frames/layouts'
import { CallToSupportWrapper } from '../../app/links'
import { Message } from '../../app/frames/Message'
import { SessionOver } from '../../app/frames/troubles'
import { NavigationLog } from '../../logging/NavigationLog'
import { record } from '../../runtime/record'
import { Screen, screen } from '../../runtime/screen'
import { say } from '../../runtime/texts'
import { Button } from '../../ui/Button'

class AccessUnavailable extends Screen {
  override get flow() { return 'UI_Security' }
}

export default screen(record({}), AccessUnavailable, () => (
  <Layout_Blank>
    <NavigationLog Page="AccessUnavailable" IsLoggedInArea={false} />
    <Message picture={<SessionOver />} title={say('O acesso não está disponível', 'Access isn’t available')}
      text={say('O seu saldo está seguro. Fale connosco e resolvemos tudo.', 'Your balance is safe. Talk to us and we’ll sort it out.')}>
      <Button onClick={CallToSupportWrapper}>{say('Ligar para o apoio', 'Call support')}</Button>
    </Message>
  </Layout_Blank>
))
