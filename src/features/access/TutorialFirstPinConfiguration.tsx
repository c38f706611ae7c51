/*
 * Explains what the PIN protects, in a picture, a text and one button. It holds no state and saves
 * nothing, so it can be opened and closed at will during the first steps.
 */
import { Layout } from '../../app/frames/layouts'
import { Message } from '../../app/frames/Message'
import { PhoneLocked } from '../../app/frames/pictures'
import { NavigationLog } from '../../logging/NavigationLog'
import { record, say, screen } from '../../runtime'
import { Button } from '../../ui/Button'
import { FirstStepsScreen } from './flows'

/** What the PIN is good for. */
class TutorialFirstPinConfiguration extends FirstStepsScreen {
  /**
   * Goes back instead of naming a screen, so the cardholder returns to wherever the explanation
   * was opened, and the button's words must suit that place.
   */
  Close() {
    return this.back()
  }
}

export default screen(record({}), TutorialFirstPinConfiguration, ({ Close }) => (
  <Layout>
    <NavigationLog Page="TutorialFirstPinConfiguration" />
    <Message
      picture={<PhoneLocked />}
      title={say('Quatro algarismos, só seus', 'Four digits, yours alone')}
      text={say(
        'Abrem a app na caixa num instante. Sem eles, quem encontrar o telemóvel não chega ao seu saldo. Não os diga a ninguém.',
        'They open the app at the till in a moment. Without them, whoever finds your phone can’t reach your balance. Tell them to no one.',
      )}>
      <Button onClick={Close}>{say('Escolher o PIN', 'Choose a PIN')}</Button>
    </Message>
  </Layout>
))
