import { InternalBrowser, type Frame } from '../../blocks/InternalBrowser'
import type { GetEncryptedWriter } from '../../contracts/endpoints/more'
import { Block, block, type Of, say } from '../../runtime'

type Writer = Of<typeof GetEncryptedWriter.outputs>

/** The form listens from then on. */
const afterLoading = 5000

class ContactForm extends Block<Writer & { src: string }> {
  #stopTelling?: () => void

  /** Tells the form once who writes. Only the contact service can read it. */
  FetchIframe({ Post }: Frame) {
    if (this.#stopTelling) return
    const { Encrypted_Name: nome, Encrypted_Email: email, Encrypted_Telemovel: telemovel, Encrypted_N_Cartao: infoDiag } = this.inputs
    this.#stopTelling = this.after(afterLoading, () => Post(btoa(JSON.stringify({ nome, email, telemovel, infoDiag }))))
  }

  /** Another try brings another form, which has heard nothing. */
  Failed() {
    this.#stopTelling?.()
    this.#stopTelling = undefined
  }
}

export const InternalBrowser_FaleConnoscoURL = block(ContactForm, ({ inputs, FetchIframe, Failed }) => (
  <InternalBrowser src={inputs.src} title={say('Formulário de contacto', 'Contact form')} OnLoaded={FetchIframe} OnFailed={Failed}>
    {say('Escreva-nos. Respondemos por e-\u2060mail.', 'Write to us. We’ll reply by e-\u2060mail.')}
  </InternalBrowser>
))
