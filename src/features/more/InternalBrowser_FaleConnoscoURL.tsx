import { InternalBrowser, type Frame } from '../../blocks/InternalBrowser'
import type { GetEncryptedWriter } from '../../contracts/endpoints/more'
import { Block, block, type Of, say } from '../../runtime'

type Writer = Of<typeof GetEncryptedWriter.outputs>

/** The form listens from then on. */
const afterLoading = 5000

class ContactForm extends Block<Writer & { src: string }> {
  #isTold = false

  /** Tells the form once who writes. Only the contact service can read it. */
  FetchIframe({ Post }: Frame) {
    if (this.#isTold) return
    this.#isTold = true
    const { Encrypted_Name: nome, Encrypted_Email: email, Encrypted_Telemovel: telemovel, Encrypted_N_Cartao: infoDiag } = this.inputs
    this.after(afterLoading, () => Post(btoa(JSON.stringify({ nome, email, telemovel, infoDiag }))))
  }
}

export const InternalBrowser_FaleConnoscoURL = block(ContactForm, ({ inputs, FetchIframe }) => (
  <InternalBrowser src={inputs.src} title={say('Formulário de contacto', 'Contact form')} OnLoaded={FetchIframe}>
    {say('Escreva-nos. Respondemos por e-mail.', 'Write to us. We’ll reply by e-mail.')}
  </InternalBrowser>
))
