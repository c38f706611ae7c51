import { Message } from '../../app/frames/Message'
import { PhoneLocked } from '../../app/frames/pictures'
import { CallToSupportWrapper } from '../../app/links'
import { StartUnblockFlow } from '../../contracts/endpoints/pinEntry'
import { GetVersionControl_OperationFlags } from '../../contracts/endpoints/start'
import { IsAccountBlocked } from '../../contracts/endpoints/validation'
import { LocalSettings } from '../../localdb/entities/device'
import { GetLocalSettings, GetLocalUserInfo } from '../../localdb/settings'
import { onResume } from '../../platform/shell'
import { Block, block, InvalidSession, leadsOut, say, Source } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { Button } from '../../ui/Button'
import { Sheet } from '../../ui/Sheet'
import { keepLetter, letterOnItsWay } from './letter'
import css from './ways.module.css'

/** Whose account it is, as the calls on the way to the PIN say it. */
async function cardholder() {
  const { PhoneNumber, UserProfile_PhoneCountry } = (await GetLocalUserInfo.first()).LocalUserInfo
  return { PhoneCountryCode: UserProfile_PhoneCountry, PhoneNumber }
}

async function isBlocked(seconds?: number) {
  const { PhoneNumber, PhoneCountryCode } = await cardholder()
  return (await IsAccountBlocked({ PhoneNumber: Number(PhoneNumber), PhoneCountryCode }, { seconds })).IsBlocked
}

class Blocked extends Block {
  GetLocalSettings = new Source(this, LocalSettings(), GetLocalSettings, { then: () => this.OpenPopup() })
  IsPopupOpen = false

  /** Whoever has called support comes back to an app that is open: the block that was lifted meanwhile goes. */
  OnReady() {
    this.untilLeft(onResume(() => this.run(this.LookAgain)))
    if (leadsOut('blocked')) return this.LookAgain()
  }

  async LookAgain() {
    // What support has ordered is done with this question.
    await GetVersionControl_OperationFlags()
    if (!(await isBlocked())) await this.go('Splash', {}, 'None')
  }

  OpenPopup() {
    this.IsPopupOpen = true
  }
  ClosePopup() {
    this.IsPopupOpen = false
  }

  /** The code that is e-mailed lifts the block. Where none can be sent, the password does. */
  Unblock() {
    return this.busy(async () => {
      const letter = letterOnItsWay()
      if (letter) return this.go('UnblockAccountEmail', letter)
      const { IsEmailUnblockFlow, ...process } = await StartUnblockFlow(await cardholder())
      keepLetter(process)
      if (IsEmailUnblockFlow) await this.go('UnblockAccountEmail', process)
      else
        SnackBar(
          say(
            'Agora não lhe podemos enviar um código. Entre com a palavra-passe.',
            'We can’t send you a code now. Please sign in with your password.',
          ),
          6000,
        )
    })
  }

  /** Where another phone has lifted the block since, the PIN that was chosen there holds: one more would end that phone's session. */
  SignIn() {
    return this.busy(async () => {
      const IsPinForgotten = await isBlocked(3).catch(error => !(error instanceof InvalidSession))
      await this.go('BrevantaCredentialsLogin', { IsPinForgotten })
    })
  }
}

/** After too many wrong PINs: what is safe, and the ways on. */
export const PinBlocked = block(Blocked, ({ GetLocalSettings, IsPopupOpen, OpenPopup, ClosePopup, Unblock, SignIn }) => {
  const hasSession = GetLocalSettings.answer.Token !== ''
  return (
    <>
      <Message
        picture={<PhoneLocked />}
        title={say('O seu PIN está bloqueado', 'Your PIN is blocked')}
        text={say('O seu saldo e os seus cupões estão seguros.', 'Your balance and your coupons are safe.')}>
        <Button onClick={OpenPopup}>{say('Desbloquear', 'Unblock it')}</Button>
      </Message>
      <Sheet isOpen={IsPopupOpen} title={say('Desbloquear o PIN', 'Unblock your PIN')} OnClose={ClosePopup}>
        <div class={css.ways}>
          <p>
            {say(
              'Foram várias tentativas erradas seguidas, neste ou noutro telemóvel. Confirme que o cartão é seu e escolha outro PIN.',
              'There were several wrong tries in a row, on this phone or another one. Confirm that the card is yours, then choose a new PIN.',
            )}
          </p>
          {hasSession && (
            <Button onClick={Unblock}>
              {letterOnItsWay()
                ? say('Escrever o código do e-\u2060mail', 'Enter the code from the e-\u2060mail')
                : say('Receber um código por e-\u2060mail', 'Get a code by e-\u2060mail')}
            </Button>
          )}
          <Button look={hasSession ? 'soft' : 'main'} onClick={SignIn}>
            {say('Entrar com a palavra-passe', 'Sign in with your password')}
          </Button>
          <Button look="plain" onClick={CallToSupportWrapper}>
            {say('Ligar para o apoio ao cliente', 'Call customer support')}
          </Button>
        </div>
      </Sheet>
    </>
  )
})
