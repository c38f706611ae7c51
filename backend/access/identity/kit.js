// The pages on which cardholders sign in and change their password. They take colours, type and language from the page that shows them.
{
  // A page whose language is empty or begins with "pt" gets Portuguese, any other English. The
  // language is read at each call, so texts that are needed later are kept as functions, and the
  // fields keep the language in which the widget was opened.
  const say = (portuguese, english) => (/^(pt|$)/.test(document.documentElement.lang) ? portuguese : english)

  // `container-type: size` lets the rule for low heights below measure the form, but it also means
  // that the contents don't give the form its height. That comes from `height: 100%`, so the
  // element that holds the form needs a height of its own.
  const style = `
    .identity { container-type: size; display: flex; flex-direction: column; height: 100% }
    .identity > div { flex: 1; min-height: 0; display: flex; flex-direction: column; gap: var(--space-4); padding: var(--space-3) var(--space-4) var(--space-5); overflow: hidden auto }
    .identity > div > * { flex: none }
    .identity img { width: 56px; height: 56px; margin-bottom: var(--space-2) }
    .identity footer { display: grid; gap: var(--space-2); padding: var(--space-3) var(--space-4) calc(var(--space-4) + var(--safe-bottom)); box-shadow: 0 -1px 0 var(--line) }
    /* The keyboard leaves little room: it is for the fields. */
    @container (max-height: 26rem) { .identity img { display: none } }
    .identity h1 { margin-bottom: calc(-1 * var(--space-2)); font-size: var(--text-xl); font-weight: 700 }
    .identity p { color: var(--ink-soft); text-wrap: pretty }
    .identity label { display: grid; grid-template-columns: minmax(0, 1fr); gap: 6px; font-size: var(--text-s); font-weight: 600 }
    .identity label > span { display: flex; align-items: center; gap: var(--space-2); height: 52px; padding: 0 var(--space-4); border: 2px solid transparent; border-radius: 14px; background: var(--Tertiary-BG-Color); font-size: 1.0625rem; font-weight: 400 }
    .identity label > span:focus-within { border-color: var(--Principal-Color); background: var(--Principal-BG-Color) }
    .identity input { flex: 1; min-width: 0; height: 100%; padding: 0; border: 0; outline: 0; background: none }
    .identity label:has([aria-invalid=true]) > span { border-color: var(--accent) }
    .identity small { display: block; margin-top: 6px; font-size: var(--text-s); font-weight: 500; color: var(--accent) }
    .identity small:empty { display: none }
    .identity [role=alert]:empty { display: none }
    .identity [role=alert] { font-size: var(--text-s); font-weight: 500; color: var(--accent) }
    .identity a { display: inline-block; padding: var(--space-2) 0; font-weight: 600; color: var(--Principal-Color); text-decoration: underline }
    .identity button { min-height: 52px; border-radius: 26px; font-size: 1.0625rem; font-weight: 650; text-align: center; color: var(--Color-White); background: var(--Red-Color) }
    .identity button:disabled { color: color-mix(in srgb, currentColor 60%, transparent); background: color-mix(in srgb, currentColor 24%, transparent) }`

  /** `fault` stands below the field when it isn't filled in as it should be. */
  const field = (name, label, fault, attributes, start = '') =>
    `<div><label>${label}<span>${start}<input name="${name}" required aria-invalid="false" aria-describedby="${name}-fault" data-fault="${fault}" ${attributes}></span></label><small id="${name}-fault"></small></div>`

  const password = (name, label, fault, attributes) => field(name, label, fault, `type="password" ${attributes}`)

  const missingPassword = () => say('Escreva a palavra-passe.', 'Type your password.')

  function showFault(input, isWrong) {
    // This attribute alone colours the border, through the `:has` rule in the style.
    input.ariaInvalid = String(isWrong)
    // Finds the line by the id that `field` made from the name, so a name may occur only once on
    // the page. Emptying the text also hides the line, by the `:empty` rule.
    document.getElementById(`${input.name}-fault`).textContent = isWrong ? input.dataset.fault : ''
  }

  // By the status of the reply. A 401 is dealt with in `show`, since its words differ from widget
  // to widget. Anything without an entry, such as a 400 or no reply at all, gets `other`.
  const refusals = {
    429: () =>
      say('Muitas tentativas seguidas. Espere um pouco e tente novamente.', 'Too many tries in a row. Wait a while and try again.'),
    other: () =>
      say(
        'Não conseguimos confirmar os dados. Verifique a ligação à Internet e tente novamente.',
        'We couldn’t check that. Check your connection and try again.',
      ),
  }

  // Base64 in the form that fits in addresses: + and / become - and _, and the filling = goes. 32
  // bytes give 43 characters. Each byte is passed as an argument of its own, so this is for short
  // values.
  const base64url = bytes =>
    btoa(String.fromCharCode(...new Uint8Array(bytes)))
      .replace(/\+/g, '-')
      .replace(/\//g, '_')
      .replace(/=/g, '')

  /** Whoever knows neither PIN nor password gets in with support alone, whose number the service fills in. */
  const forgotten = () =>
    `<p>${say('Esqueceu-se da palavra-passe?', 'Forgot your password?')} <a href="tel:{support}">${say('Ligue para o apoio', 'Call support')}</a></p>`

  // Brings the style along, because setting `innerHTML` removes what was there. The message after
  // a password change replaces the whole form and would otherwise stand without any style.
  const head = (title, text) => `<style>${style}</style><img src="/art/velmora.svg" alt=""><h1>${title}</h1><p>${text}</p>`

  /** `send` gets what was typed and gives the reply; `done` gets the answer when it was accepted. `wrong` says what wasn't right. */
  function show(container, { title, text, fields, action, wrong, send, done }) {
    const form = document.createElement('form')
    form.className = 'identity'
    // Keeps the browser from stopping the submit with messages of its own. `validity` is still
    // worked out from `required` and `minlength`, and the handler below goes by that.
    form.noValidate = true
    // The texts go in as markup, so they have to be the widgets' own and not something that was
    // typed. The service fills in the support number at the first placeholder in this script only,
    // so it mustn't be written out anywhere above `forgotten`, not even in a comment.
    form.innerHTML = `<div>${head(title, text)}${fields}${forgotten()}</div><footer><p role="alert"></p><button>${action}</button></footer>`
    const button = form.querySelector('button'),
      alert = form.querySelector('[role=alert]')
    // Typing takes the fault away without checking anew; the field is judged again at the next
    // submit.
    form.oninput = ({ target }) => showFault(target, false)
    form.onsubmit = async event => {
      event.preventDefault()
      const inputs = [...form.querySelectorAll('input')]
      // Marks all the fields before the first faulty one gets the focus, so that two mistakes show
      // at once.
      for (const input of inputs) showFault(input, !input.validity.valid)
      const faulty = inputs.find(({ validity }) => !validity.valid)
      if (faulty) return faulty.focus()
      // Until the reply is there, neither the button nor the Enter key can send the form a second
      // time.
      button.disabled = true
      alert.textContent = ''
      // A lost connection becomes `undefined` instead of an error, so the button is enabled again
      // and the alert can say what happened.
      const reply = await send(Object.fromEntries(new FormData(form))).catch(() => undefined)
      // A hotel's network answers with a page of its own.
      const answer = reply?.ok && (await reply.json().catch(() => undefined))
      button.disabled = false
      // Even the empty object with which the service answers a password change counts as accepted.
      // A page that isn't JSON leaves `answer` undefined although its status is 200, and so ends
      // in `refusals.other`.
      if (answer) done(answer, form)
      else alert.textContent = reply?.status === 401 ? wrong : (refusals[reply?.status] ?? refusals.other)()
    }
    // Takes the place of whatever the container held, so opening a widget again doesn't leave two
    // forms with the same ids. The focus has to come after this, as an element outside the page
    // can't take it.
    document.querySelector(container).replaceChildren(form)
    form.querySelector('input').focus()
  }

  const post = (address, body) =>
    fetch(address, { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) })

  window.BrevantaCredentials = {
    BrevantaCredentials: class {
      constructor(container, clientId, { baseUrl, onSuccess }) {
        Object.assign(this, { container, clientId, baseUrl, onSuccess })
      }

      open() {
        // Made anew at each opening and kept only in this closure. Signing in sends just its
        // SHA-256 as the challenge; the verifier itself goes to `onSuccess`, and `exchange` later
        // checks that the two belong together. Their encoding must therefore match what `digest`
        // makes on the server.
        const code_verifier = base64url(crypto.getRandomValues(new Uint8Array(32)))
        show(this.container, {
          title: say('Entre na sua conta', 'Sign in to your account'),
          text: say('Ainda não tem cartão? Peça um em qualquer loja: é grátis.', 'No card yet? Ask for one in any store: it’s free.'),
          fields:
            field(
              'phone',
              say('Telemóvel', 'Mobile number'),
              say('Escreva o número do seu telemóvel.', 'Type your mobile number.'),
              'type="tel" autocomplete="username" inputmode="tel"',
              '+351',
            ) + password('password', say('Palavra-passe', 'Password'), missingPassword(), 'autocomplete="current-password"'),
          action: say('Entrar', 'Sign in'),
          wrong: say('O número ou a palavra-passe não estão certos.', 'That number or password isn’t right.'),
          // Leaves the digits and takes the last nine, so that the country code doesn't matter:
          // "+351 912 345 678" is sent as 912345678. The service compares it with the account's
          // number as it stands.
          send: async ({ phone, password }) =>
            post(`${this.baseUrl}/sign-in`, {
              client_id: this.clientId,
              phone: phone.replace(/\D/g, '').slice(-9),
              password,
              code_challenge: base64url(await crypto.subtle.digest('SHA-256', new TextEncoder().encode(code_verifier))),
            }),
          // The code is of use only together with the verifier, once, and for a minute, so
          // `onSuccess` should pass both on straight away.
          done: ({ authorization_code }) => this.onSuccess({ authorization_code, code_verifier }),
        })
      }
    },

    SiteCredentials: class {
      constructor(container, clientId, token, { baseUrl }) {
        Object.assign(this, { container, clientId, token, baseUrl })
      }

      open() {
        show(this.container, {
          title: say('Alterar a palavra-passe', 'Change your password'),
          text: say(
            'Nos outros telemóveis tem de entrar outra vez, com a nova.',
            'On other phones you’ll have to sign in again, with the new one.',
          ),
          fields:
            password('password', say('Palavra-passe atual', 'Current password'), missingPassword(), 'autocomplete="current-password"') +
            password(
              'new_password',
              say('Palavra-passe nova, com 8 caracteres ou mais', 'New password, 8 characters or more'),
              say('Precisa de 8 caracteres ou mais.', 'It needs 8 characters or more.'),
              'autocomplete="new-password" minlength="8"',
            ),
          action: say('Guardar', 'Save'),
          wrong: say('A palavra-passe atual não está certa.', 'Your current password isn’t right.'),
          // Just the two passwords are typed; the token says whose they are. It lasts 15 minutes,
          // after which the service answers 400 and the general refusal is shown. The service
          // checks the length of the new password once more.
          send: typed => post(`${this.baseUrl}/password`, { ...typed, token: this.token }),
          // The answer holds nothing to show. The message replaces the fields and the button
          // together, so the change can't be sent again from here.
          done: (_, form) => {
            form.innerHTML = `<div>${head(
              say('A palavra-passe foi alterada', 'Your password has been changed'),
              say('Use a nova da próxima vez que entrar.', 'Use the new one next time you sign in.'),
            )}</div>`
          },
        })
      }
    },
  }
}
