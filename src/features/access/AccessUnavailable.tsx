/*
 * Calls lockOut as the screen initializes, then offers two ways on: a call to support, or another
 * start by way of Splash. The screen doesn't ask whether the block still stands; trying again
 * simply leaves it.
 */
import { Layout_Outside } from '../../app/frames/layouts'
import { lockOut } from '../../app/gate'
import { CallToSupportWrapper } from '../../app/links'
import { Message } from '../../app/frames/Message'
import { SessionOver } from '../../app/frames/troubles'
import { NavigationLog } from '../../logging/NavigationLog'
import { record, say, Screen, screen } from '../../runtime'
import { GetMessage } from '../../services/messages'
import { Button } from '../../ui/Button'

/** The programme has blocked the card or its account. Nothing else of the app is open until that is lifted. */
class AccessUnavailable extends Screen {
  override get flow() {
    return 'UI_Security'
  }

  /**
   * The screen does this itself, so whoever sends somebody here needn't lock out first.
   */
  OnInitialize() {
    lockOut()
  }

  /**
   * The last argument is the transition: 'None' goes without one, where the tutorial of the first
   * PIN passes 'SlideFromBottom'.
   */
  Restart() {
    return this.go('Splash', {}, 'None')
  }
}

export default screen(record({}), AccessUnavailable, ({ Restart }) => (
  <Layout_Outside>
    <NavigationLog Page="AccessUnavailable" IsLoggedInArea={false} />
    <Message
      picture={<SessionOver />}
      title={say('O acesso não está disponível', 'Access isn’t available')}
      text={say(
        'O seu saldo está seguro. Fale connosco: ajudamos a resolver.',
        'Your balance is safe. Talk to us: we’ll help you sort it out.',
      )}>
      <Button onClick={CallToSupportWrapper}>{say('Ligar para o apoio', 'Call support')}</Button>
      <Button look="plain" onClick={Restart}>
        {GetMessage('TryAgainText')}
      </Button>
    </Message>
  </Layout_Outside>
))
