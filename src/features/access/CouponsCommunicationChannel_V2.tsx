/*
 * Asks whether coupons should come by e-mail too, saves the answer and lets the cardholder in.
 * Accept gets to Enter once the yes is saved, Decline even where the no couldn't be, and the first
 * source skips the question when GetFT says that it is off. The address on the page comes from the
 * phone's own database and isn't sent with the answer.
 */
import { enter } from '../../app/gate'
import { Layout } from '../../app/frames/layouts'
import { ChangeStatusBarBlue } from '../../app/theme'
import { GetFT, SetCouponsByEmail } from '../../contracts/endpoints/firstSteps'
import { GetLocalUserInfo } from '../../localdb/settings'
import { trace } from '../../logging/messageLog'
import { NavigationLog } from '../../logging/NavigationLog'
import { endsVisit, record, say, screen, Source } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { Button } from '../../ui/Button'
import { Panel } from '../../ui/Panel'
import { Breakable } from '../../ui/Words'
import css from './CouponsCommunicationChannel_V2.module.css'
import { FirstStepsScreen } from './flows'

class CouponsCommunicationChannel_V2 extends FirstStepsScreen {
  /**
   * It starts as on and fails quietly, so the question stands while the answer is on its way, and
   * also where none comes.
   */
  GetFT = new Source(this, { IsOn: true }, () => GetFT(), {
    failsQuietly: true,
    then: ({ IsOn }) => {
      if (!IsOn) return this.Enter()
    },
  })
  GetLocalUserInfo = new Source(this, [], GetLocalUserInfo)

  /**
   * Undefined until the phone's row has been read, as the source starts with an empty list. The
   * page then leaves the paragraph empty.
   */
  get Email() {
    return this.GetLocalUserInfo.answer[0]?.LocalUserInfo.UserProfile_Email
  }

  OnReady() {
    ChangeStatusBarBlue()
  }

  Enter() {
    return enter()
  }

  Accept() {
    return this.busy(async () => {
      const { Success, ErrorMessage } = await SetCouponsByEmail({ IsLoyalty: true, IsCouponsByEmail: true })
      // A yes that wasn't saved keeps the cardholder here with the message, free to try again or
      // decline. Going on would look as if it had been saved.
      if (!Success) return SnackBar(ErrorMessage)
      await this.Enter()
    })
  }

  /** Nobody is kept out for want of an answer to a no. */
  Decline() {
    return this.busy(async () => {
      await SetCouponsByEmail({ IsLoyalty: true, IsCouponsByEmail: false }).catch(error => {
        // An error that ends the visit has to go on up: if it were only traced, Enter would follow
        // for a visit that is over.
        if (endsVisit(error)) throw error
        trace(this.flow, error)
      })
      await this.Enter()
    })
  }
}

export default screen(record({}), CouponsCommunicationChannel_V2, ({ Email, Accept, Decline }) => (
  <Layout>
    <NavigationLog Page="CouponsCommunicationChannel" />
    <section class={css.question}>
      <img src="/art/letter.svg" alt="" data-theme="light" />
      <Panel class={css.words}>
        <h1>{say('Quer os cupões também por e-mail?', 'Coupons by e-mail, too?')}</h1>
        <p>
          {say(
            'Uma vez por semana, os descontos que são para si. Pode mudar de ideias quando quiser.',
            'Once a week, savings picked for you. You can change your mind at any time.',
          )}
        </p>
        <p>{Email && <Breakable>{Email}</Breakable>}</p>
        <Button onClick={Accept}>{say('Sim, quero', 'Yes, please')}</Button>
        <Button look="plain" onClick={Decline}>
          {say('Agora não', 'Not now')}
        </Button>
      </Panel>
    </section>
  </Layout>
))
