import { expect } from 'vitest'
import type { App } from './app'
import { journey } from './journey'
import { choosePin, signIn, typePin } from './phone'

/** The back end does it, and the phone learns at once that the answer is lost. */
const loseAnswer = (app: App, name: string) =>
  app.page.route(
    `**/Action${name}`,
    async call => {
      call.fetch().catch(() => {})
      await call.abort()
    },
    { times: 1 },
  )

/** What is wrong with a PIN has to be read first: keys that come sooner still belong to it. */
const readFault = async (app: App, words: string) => {
  await app.sees(words)
  await app.page.waitForTimeout(500)
}

journey('on a fresh phone a cardholder signs in, chooses a PIN and is at home', async app => {
  // A hotel's network wants to be greeted first.
  const portal = { contentType: 'text/html', body: '<h1>Wi-Fi</h1>' }
  await app.page.route('**/identity/sign-in', route => route.fulfill(portal), { times: 1 })
  await signIn(app)
  await app.sees('Não conseguimos confirmar os dados')
  await app.tap('Entrar')

  await app.page.getByLabel('Nome').fill('Ana/Marta')
  await app.tap('Continuar')
  await app.sees('Um nome não pode ter «/».')
  await app.page.getByLabel('Nome').fill('Marta')
  await app.goOffline()
  await app.tap('Continuar')
  await app.sees('Parece que está sem Internet')
  await app.goOffline(false)
  await app.tap('Continuar')

  await app.sees('Escolha um PIN')
  await typePin(app)
  await app.sees('Repita o PIN')
  await typePin(app, '2588')
  await readFault(app, 'Os dois PIN não são iguais')
  await typePin(app)
  await app.sees('Repita o PIN')
  await app.tap('Voltar')
  await app.sees('Escolha um PIN')
  await loseAnswer(app, 'UpdatePin_')
  await choosePin(app)
  await app.sees('marta.almeida@velmora.example')
  await app.tap('Sim, quero')
  await app.sees('Olá, Marta')
  await app.sees('42,85 €')

  // The phone has lost its session, and the till notices, unless home did so before: the PIN brings it back.
  await app.page.context().clearCookies()
  await app.go('UseCardCode').catch(() => {})
  await app.sees('Introduza o seu PIN')
  await typePin(app, '258')
  // Home stands before the finger has left the last digit.
  const finger = await app.page.context().newCDPSession(app.page)
  const { x, y, width } = (await app.page.getByRole('button', { name: '0', exact: true }).boundingBox())!
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + width / 2, y: y + width / 2 }] })
  await app.sees('42,85 €')
  await app.page.waitForTimeout(300)
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await app.page.waitForTimeout(300)
  expect(app.page.url()).toContain('HomePage')
  // And once more, with what that start has left on the phone.
  await app.page.context().clearCookies()
  await app.open()
  await typePin(app)
  await app.sees('42,85 €')

  // Nothing of the open app hears of it.
  await app.page.goto('about:blank')
  await app.arrange('end-sessions')
  await app.open()
  await app.sees('A sua sessão terminou')
  await app.look('session-over')
  // Closed there, it is no new phone.
  await app.open()
  await app.sees('A sua sessão terminou')
  await app.tap('Entrar')
  await app.sees('Entre na sua conta')
})

journey('signing in goes on while nothing can be synchronised, and the wallet waits for its coupons', async app => {
  await app.arrange('switches', { Failing: 'Sync_Selective' })
  await signIn(app)
  await app.page.getByLabel('Nome').fill('Marta')
  await app.tap('Continuar')
  await choosePin(app, '2580')
  await app.tap('Agora não')
  await app.sees('A sua página ainda não chegou')
  await app.go('Coupons_List')
  await app.sees('Os seus cupões ainda não chegaram')
  // Whoever saved an empty form would lose their address.
  await app.go('AccountDetails')
  await app.sees('Os seus dados ainda não chegaram')
  expect(await app.page.getByRole('button', { name: 'Editar' }).count()).toBe(0)
  // Nor has the book of an e-mail's link ended, or the balance gone.
  await app.go('StampBookDetail', { StampBookId: 1 })
  await app.sees('Os seus selos ainda não chegaram')
  // A payment that failed isn't all that was bought.
  await app.go('Transactions')
  await app.sees('O pagamento falhou')
  await app.sees('As suas compras ainda não chegaram')
  await app.go('MilesStore')
  await app.sees('Saldo por atualizar')
  expect(await app.page.getByText('0,00 €').filter({ visible: true }).count()).toBe(0)
  await app.go('Coupons_List')
  await app.sees('Os seus cupões ainda não chegaram')
  // Those whose brands are still to come lie under the programme's name. The app tries by itself too: the button may be gone by now.
  await app.arrange('switches', { Failing: 'Insignias' })
  await app.page.evaluate(() => dispatchEvent(new Event('online')))
  await app.sees(/\d\d cupões/)
})

journey('who has the open phone needs the PIN to change it', async app => {
  await app.openHome()
  await app.sees('42,85 €')
  await app.go('SetPin')
  await app.sees('Confirme com o seu PIN')
  await app.look('proof')
  await app.page.keyboard.type('1111')
  await readFault(app, 'PIN errado. Tem mais 2 tentativas.')
  // Who is asked to try theirs still reads what it would do.
  await app.sees('Mudar a segurança da conta')
  // A child that plays with the keys blocks nothing in one go.
  await app.page.keyboard.type('22223333', { delay: 20 })
  await readFault(app, 'PIN errado. Tem mais uma tentativa.')
  await app.tap('Alterar PIN')
  await app.sees('Só tem mais uma tentativa para o PIN.')
  await app.page.locator('dialog[open]').getByRole('button', { name: '2', exact: true, disabled: false }).waitFor()
  await app.page.keyboard.type('2580')
  await app.page.getByRole('dialog').waitFor({ state: 'hidden' })
  await app.page.keyboard.type('7410')
  await app.sees('Repita o PIN')
  await app.tap('Voltar')
  await app.tap('Alterar PIN')
  await app.sees('Escolha outro PIN')
  await app.page.keyboard.type('74107410', { delay: 20 })
  await app.sees('O seu PIN foi alterado')
})

journey('who has forgotten the PIN that a change asks for is outside until they give it', async app => {
  await app.openHome()
  await app.sees('42,85 €')
  await app.go('SetPin')
  await app.tap('Esqueceu-se do PIN?')
  await app.sees('Qual é o número do seu cartão?')
  await app.page.getByRole('dialog').waitFor({ state: 'detached' })
  // Nor does a line typed into the browser open what the phone has.
  for (const name of ['AccountDetails', 'CouponsCommunicationChannel_V2'])
    expect(await app.go(name).catch((error: Error) => error.message)).toContain('Authenticated role required')
  await app.pressBack()
  await app.givePin()
  await app.sees('42,85 €')
})

journey('wrong PINs block the account; a code by e-mail leads to another PIN', async app => {
  await signIn(app)
  await app.page.getByLabel('Nome').fill('Marta')
  await app.tap('Continuar')
  await choosePin(app)
  await app.sees('marta.almeida@velmora.example')
  await app.open()
  await app.sees('Olá, Marta')
  await typePin(app, '1470')
  await readFault(app, 'PIN errado. Tem mais 2 tentativas.')
  await typePin(app, '1470')
  await readFault(app, 'PIN errado. Tem mais uma tentativa.')
  await typePin(app, '1470')
  await app.sees(/^Receber um código/)
  await app.look('pin-blocked')
  await app.tap('Entrar com a palavra-passe')
  await app.sees('Entre na sua conta')
  await app.pressBack()
  await app.tap(/^Receber um código/)

  await app.sees('Veja o seu e-mail')
  await app.tap('Enviar outro código')
  await app.sees('Enviámos-lhe outro código')
  await app.tap('Tentar com o número do cartão')
  await app.page.getByLabel('Número do cartão').fill('2610004829108')
  await app.tap('Continuar')
  await app.sees('Não é o número do cartão')
  await app.look('card-number')
  await app.page.getByLabel('Número do cartão').fill('2610 0048 29107')
  await app.tap('Continuar')
  await app.sees('Com ele escolhe outro PIN')
  await app.look('card-number-right')
  await app.page.keyboard.press('Escape')
  await app.tap('Voltar')
  await app.sees('É válido durante 10 minutos')

  // While they read the e-mail, the phone needs its memory for something else.
  await app.open()
  await app.tap(/^Escrever o código/)
  await app.sees('É válido durante 10 minutos')
  const [code = ''] = app.backEnd.printed.match(/\d{6}$/gm)?.slice(-1) ?? []
  // One wrong digit, and then the right code.
  await app.page.getByRole('textbox', { name: 'Código' }).fill(` ${code.replace(/\d$/, last => String((Number(last) + 1) % 10))}`)
  await app.sees('O código não está certo')
  await app.page.keyboard.type(code, { delay: 50 })

  await app.sees('Escolha outro PIN')
  await loseAnswer(app, 'ResetPin')
  await choosePin(app, '7410')
  await app.sees('42,85 €')
})

journey('a card that was taken off leaves nothing on the phone, though the first answer gets lost', async app => {
  await app.openHome()
  await app.sees('42,85 €')
  await app.arrange('orders/UnassociateCard')
  const orders = '**/DataActionGetVersionControl_OperationFlags'
  await app.page.route(orders, async call => {
    await call.fetch()
    await call.abort()
  })
  await app.open()
  await app.sees('Algo correu mal')
  await app.page.unroute(orders)
  await app.tap('Tentar novamente')
  await app.sees('Aceitar e continuar')
  await app.arrange('switches', { Failing: 'Sync_Selective' })
  await app.openHome()
  await app.sees('A sua página ainda não chegou')
})

journey('a page that has opened the app can’t put another one in its place, which would ask for the PIN', async app => {
  const phone = app.page.context()
  await phone.route('http://evil.example/', route => route.fulfill({ contentType: 'text/html', body: '' }))
  const page = await phone.newPage()
  await page.goto('http://evil.example/')
  await page.evaluate(app => void Object.assign(globalThis, { app: open(app) }), app.backEnd.address)
  // To the page it is as though its window were gone.
  await expect.poll(() => page.evaluate(() => (globalThis as any).app.closed)).toBe(true)
})

journey('markup from outside brings no map of links, and no name that the page itself uses', async app => {
  await app.page.route('**/DataActionGetTermsAndConditions', async call => {
    const json = await (await call.fetch()).json()
    json.Information.Details = '&lt;b id="velmoraShell"&gt;De fora&lt;/b&gt;&lt;map&gt;&lt;area href="https://a.example"&gt;&lt;/map&gt;'
    await call.fulfill({ json })
  })
  await app.open()
  await app.sees('De fora')
  if (await app.page.locator('#velmoraShell, map, area').count()) throw new Error('It stands on the page.')
})

journey('a phone that recognises its owner opens without the PIN, and for nobody else', async app => {
  const tools = await app.page.context().newCDPSession(app.page)
  await tools.send('WebAuthn.enable')
  const { authenticatorId } = await tools.send('WebAuthn.addVirtualAuthenticator', {
    options: {
      protocol: 'ctap2',
      transport: 'internal',
      hasResidentKey: true,
      hasUserVerification: true,
      isUserVerified: true,
      automaticPresenceSimulation: true,
    },
  })
  await signIn(app)
  await app.page.getByLabel('Nome').fill('Marta')
  await app.tap('Continuar')
  await choosePin(app)
  await app.tap('Usar biometria')
  await app.sees('marta.almeida@velmora.example')
  // On a poor line answers get lost.
  for (const call of ['GetOwnerChallenge', 'CheckOwner'])
    await app.page.route(`**/Action${call}`, lost => lost.fetch().then(() => lost.abort()), { times: 1 })
  await app.open()
  await app.sees('42,85 €')

  await tools.send('WebAuthn.setUserVerified', { authenticatorId, isUserVerified: false })
  await app.open()
  await app.sees('Introduza o seu PIN')
  await typePin(app)
  await app.sees('42,85 €')

  // The phone has lost its key: the PIN switches it off.
  await tools.send('WebAuthn.clearCredentials', { authenticatorId })
  await app.go('AccountManagement')
  await app.tap('Entrar com biometria')
  await typePin(app)
  await app.sees('A app volta a pedir o PIN')
})
