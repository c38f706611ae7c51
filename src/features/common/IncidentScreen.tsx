/*
 * Shows one of three incidents: an error, a missing connection or an ended session. `Course`
 * derives which one from the inputs, and the rest follows from it: whether to lock out at the
 * start, whether to listen for the connection, the words and picture from `courses`, and what the
 * button does. Error and connection lead back to `Splash`, an ended session to the login.
 */
import { GetLocalUserInfo } from '../../localdb/settings'
import { LogMessageWithLocalInfo } from '../../logging/messageLog'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { boolean, type Of, record, say, screen, text } from '../../runtime'
import { Button } from '../../ui/Button'
import { lockOut } from '../../app/gate'
import { Layout_Outside } from '../../app/frames/layouts'
import { Message } from '../../app/frames/Message'
import { NoConnection, SessionOver, SomethingBroke } from '../../app/frames/troubles'
import { InvalidateSession } from '../../app/session'
import { CommonScreen } from './flow'

const Log = logOf('InvalidSession Screen')

const Inputs = record({
  IsInvalidSession: boolean(),
  IsErrorScreen: boolean(),
  IsWithoutConnection: boolean(),
  IsInvalidUserData: boolean(),
  ErrorCode: text(),
})

class IncidentScreen extends CommonScreen<Of<typeof Inputs>> {
  /** What happened, the most serious first. */
  get Course(): 'error' | 'connection' | 'session' {
    // With both flags set, the error wins. 'session' is what remains, so it also holds where no
    // flag is set.
    return this.inputs.IsErrorScreen ? 'error' : this.inputs.IsWithoutConnection ? 'connection' : 'session'
  }

  /**
   * The lock comes at the start, not with the tap on the button. The other two courses go back
   * through `Splash` and don't call `lockOut`.
   */
  OnInitialize() {
    if (this.Course === 'session') lockOut()
  }

  OnReady() {
    // Once the browser reports a connection, the screen goes on by itself, just as if the button
    // had been tapped.
    if (this.Course === 'connection') this.on(window, 'online', this.Restart)
  }

  SelectedAction() {
    // The method is handed over uncalled, so that `busy` spans its whole run.
    return this.busy(this.Course === 'session' ? this.Login : this.Restart)
  }

  Restart() {
    return this.go('Splash', {}, 'None')
  }

  /**
   * Order matters: the card number is read for the log before the session is invalidated, and the
   * login opens only after `InvalidateSession` has resolved. If a step rejects, the later ones
   * don't run.
   */
  async Login() {
    Log({ Action: 'login' })
    const { LocalUserInfo } = await GetLocalUserInfo.first()
    LogMessageWithLocalInfo(
      `Error screen for local UserId = ${LocalUserInfo.UserProfile_VirtualCardNumbe}\r\n${this.inputs.ErrorCode}`,
      'ErrorScreen',
    )
    await InvalidateSession()
    await this.go('BrevantaCredentialsLogin', {}, 'None')
  }
}

/**
 * Functions rather than ready objects: `say` then runs at each render, not once when the module
 * loads. The keys must match the values of `Course`.
 */
const courses = {
  error: () => ({
    picture: <SomethingBroke />,
    title: say('Algo correu mal', 'Something went wrong'),
    text: say('A culpa é nossa. Volte a abrir a app e tente novamente.', 'It’s our fault. Open the app again and try once more.'),
    way: say('Recomeçar', 'Start again'),
  }),
  connection: () => ({
    picture: <NoConnection />,
    title: say('Sem ligação', 'No connection'),
    text: say('Verifique se tem Internet no telemóvel e tente novamente.', 'Check that your phone is online and try again.'),
    way: say('Tentar novamente', 'Try again'),
  }),
  session: () => ({
    picture: <SessionOver />,
    title: say('A sua sessão terminou', 'Your session has ended'),
    text: say(
      'O PIN, a palavra-passe ou um contacto pode ter mudado noutro telemóvel. Entre outra vez: está tudo guardado.',
      'Your PIN, your password or a contact may have changed on another phone. Please sign in again: nothing is lost.',
    ),
    way: say('Entrar', 'Sign in'),
  }),
}

export default screen(Inputs, IncidentScreen, incident => {
  // `way` labels the button; the other fields bear the names of `Message` props and are spread
  // into it.
  const { way, ...message } = courses[incident.Course]()
  return (
    <Layout_Outside>
      <NavigationLog Page="IncidentScreen" Value={incident.inputs.ErrorCode} />
      <Message {...message}>
        <Button onClick={incident.SelectedAction}>{way}</Button>
      </Message>
    </Layout_Outside>
  )
})
