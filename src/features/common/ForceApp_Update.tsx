/*
 * Tells the cardholder that there is a new version and offers one button, which leaves the running
 * page for the address that `newestPage` gives.
 */
import { NavigationLog } from '../../logging/NavigationLog'
import { newestPage } from '../../platform/offline'
import { record, say, screen } from '../../runtime'
import { Button } from '../../ui/Button'
import { Layout_Outside } from '../../app/frames/layouts'
import { Message } from '../../app/frames/Message'
import { NewVersion } from '../../app/frames/troubles'
import { CommonScreen } from './flow'

class ForceApp_Update extends CommonScreen {
  /**
   * The address is awaited first: if `newestPage` rejects, `location.assign` isn't reached and
   * this screen stays. `busy` spans the wait as well.
   */
  Update() {
    return this.busy(async () => {
      location.assign(await newestPage())
    })
  }
}

export default screen(record({}), ForceApp_Update, ({ Update }) => (
  <Layout_Outside>
    <NavigationLog Page="ForceApp_Update" />
    <Message
      picture={<NewVersion />}
      title={say('Há uma versão nova', 'There is a new version')}
      text={say('Demora só um instante e os seus dados ficam como estão.', 'It only takes a moment, and your data stays as it is.')}>
      <Button onClick={Update}>{say('Atualizar', 'Update')}</Button>
    </Message>
  </Layout_Outside>
))
