/*
 * Walks through adding bank, meal and wallet cards and paying with them, driving the app through
 * its own screens. Requests are intercepted where an answer has to get lost, so that the app must
 * find out by itself what the back end did. Two walks end by searching what was kept for card
 * digits and codes typed on the way. The card number passed to `typeCard` decides whether a card
 * is refused, added or first asks for a code.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Route } from 'playwright-core'
import { expect } from 'vitest'
import { cardholders } from '../backend/programme/cardholders'
import type { App } from './app'
import { journey } from './journey'
import { typePin } from './phone'

/** All that the app keeps on the phone: its variables, and the files of its database. */
const keptOnPhone = (app: App) =>
  app.page.evaluate(async () => {
    // Declared inside, because `evaluate` sends only this function's text to the page, where
    // nothing from the test's own scope exists. It calls itself for each folder, so files at any
    // depth end up in one long text that can be searched.
    const read = async (folder: FileSystemDirectoryHandle): Promise<string> => {
      let texts = ''
      for await (const entry of (folder as any).values())
        texts += entry.kind === 'file' ? await (await entry.getFile()).text() : await read(entry)
      return texts
    }
    return JSON.stringify(localStorage) + location.href + (await read(await navigator.storage.getDirectory()))
  })

/**
 * Ends on the list of cards with no PIN given yet. Callers that then add a card must expect the
 * PIN question.
 */
async function openCards(app: App) {
  await app.openHome()
  await app.sees('Escolhidos para si')
  await app.tap('Pagar')
  await app.tap('Saltar')
  await app.sees('Cartão Preferencial')
}

/**
 * A frame locator is looked up anew at every use, so one `form` stays good although the frame
 * comes and goes with each card.
 */
const cardForm = ({ page }: App) => page.frameLocator('iframe')

/**
 * The form must be open already. Expiry and security code are the same for each card, which is why
 * a later search for 739 covers them all.
 */
async function typeCard(app: App, number: string) {
  const form = cardForm(app)
  await form.getByLabel('Número do cartão').fill(number)
  await form.getByLabel('Validade').fill('0431')
  await form.getByLabel('Código de segurança').fill('739')
  await app.tap(form.getByRole('button', { name: 'Guardar cartão' }))
}

journey('cards are added, refused and confirmed, and nothing that was typed stays anywhere', async app => {
  const { page } = app
  // Listening starts before the app opens, so that no early request is missed. Each entry is the
  // address, a space and the body, and the part before the first space is therefore the address
  // alone.
  const calls: string[] = []
  page.on('request', request => {
    if (request.url().startsWith(app.backEnd.address)) calls.push(`${request.url()} ${request.postData() ?? ''}`)
  })
  await openCards(app)
  const form = cardForm(app)
  const openForm = async () => {
    await app.tap('Adicionar Cartão')
    await app.tap(/Cartão bancário/)
  }
  const type = (number: string) => typeCard(app, number)
  // Only this first opening is followed by the PIN. The later ones go straight to typing, and
  // would get stuck if the app asked again.
  await openForm()
  await app.sees('Confirme com o seu PIN')
  await typePin(app)
  await form.getByLabel('Número do cartão').waitFor()
  await app.look('NewPaymentMethod_Adyen')
  // Somebody else who is sent the form's address doesn't add a card to this account.
  const elsewhere = await page.context().newPage()
  const address = await page.locator('iframe').getAttribute('src')
  // The second page belongs to the same browser context and so shares its cookies, and it is still
  // turned away.
  expect((await elsewhere.goto(address!))!.status()).toBe(403)
  await elsewhere.close()
  await type('4700000000001003')
  await app.sees('Não foi possível adicionar o cartão')
  await openForm()
  // The card is added, and the form doesn't hear of it.
  await page.route(
    '**/card',
    async route => {
      // The request really goes out, and only its answer is replaced by an empty one. With `times:
      // 1` the next card gets its true answer again.
      await route.fetch()
      await route.fulfill({ body: '' })
    },
    { times: 1 },
  )
  await type('4017338055624412')
  await app.sees('Cartão adicionado')
  await openForm()
  await type('4700000000002001')
  // Without `exact` the label "Código de segurança" would match as well.
  await form.getByLabel('Código', { exact: true }).fill('4821')
  await app.tap(form.getByRole('button', { name: 'Confirmar' }))
  await app.sees('Cartão adicionado')
  await app.tap(/2 0 0 1/)
  await app.sees('Passa a pagar com este cartão')
  await app.tap('Editar')
  await page.getByRole('textbox', { name: 'Nome do cartão 4 4 1 2' }).pressSequentially('Férias')
  await app.tap('Guardar')
  await app.sees(/^Férias/)

  await app.tap('Adicionar Cartão')
  await app.tap(/Kú Refeição/)
  await page.getByLabel('Número do cartão').fill('0047221083651190')
  await page.getByLabel('PIN do cartão').fill('6174')
  await app.tap('Trocar cartão')
  await app.sees('1190')

  // The meal card's number and PIN have to leave the phone once, to be exchanged. The list must
  // hold exactly that one call, and it is left out of the search below.
  const meal = calls.filter(call => /0047221083651190|6174/.test(call))
  expect(meal.map(call => call.split(' ')[0])).toEqual([expect.stringContaining('Delete_Add_CardKu')])
  const kept = [
    await keptOnPhone(app),
    calls.filter(call => !meal.includes(call)).join(),
    readFileSync(join(app.backEnd.folder, 'state.json'), 'utf8'),
    app.backEnd.printed,
  ].join()
  // Shows that the search has something to look through: on an empty text the next check would
  // pass without proving anything.
  expect(kept).toContain('VirtualCardNumber')
  // Looks for the leading digits, with and without spaces, since the last four may be shown. The
  // `\b` keeps short codes from matching inside longer numbers: 17390 is no hit for 739. Taking
  // `[0]` makes a failure print what was found.
  expect(/470000000000|4700 0000|0047221083651190|0047 2210|\b739\b|\b6174\b/.exec(kept)?.[0]).toBeUndefined()
})

journey('a first card, added on the way to a match, pays for it at once', async app => {
  await app.openHome(cardholders[1])
  await app.sees('Escolhidos para si')
  await app.tap('Pagar')
  await app.tap('Saltar')
  await app.go('FootballLeague')
  await app.tap('Saltar')
  await app.tap(app.page.getByRole('article').filter({ hasText: 'Foz Clara' }).getByRole('button'))
  await app.tap('Percebi')
  await app.tap('Continuar')
  await app.tap('Ativar fatura eletrónica')
  await app.tap(/^Ativar$/)
  await app.tap('Continuar')
  await app.tap(/Adicionar/)
  await app.givePin('Confirme com o seu PIN')
  // The refusal comes first on purpose: the purchase has to survive it, and the second card is
  // then added without another PIN.
  await typeCard(app, '4700000000001003')
  await app.sees('Não foi possível adicionar o cartão')
  await app.tap('Voltar')
  await app.tap(/^Continuar com/)
  await app.tap(/Adicionar/)
  await typeCard(app, '4017338055624412')
  await app.sees('Pagar com a app?')
  await app.look('NewPaymentMethod_Adyen-first')
  await app.tap('Ligar')
  await app.sees('já pode concluir a sua compra')
  await app.tap(/^Pagar 12/)
  // The button on the screen and the one in the sheet both begin with "Pagar 12", so the second
  // tap is limited to the sheet.
  await app.tap(app.page.getByRole('dialog', { name: 'Confirmar compra' }).getByRole('button', { name: /^Pagar 12/ }))
  await app.sees('Bom jogo!')
})

journey('a merchant is paid once, though the answer is lost and the app closed', async app => {
  const { page } = app
  await openCards(app)
  const newSale = async (amount: string) =>
    (await (await page.request.post('/development/sale', { data: { amount } })).json()).QRCodeIdentifier as string
  const paying = '**/ActionPayments'

  await app.go('Payment', { QRCodeContent: await newSale('23.40') })
  // The sale is paid, and nobody hears of it.
  const lose = async (route: Route) => {
    // A request that fails by itself is aborted all the same, so the page sees one kind of
    // failure.
    await route.fetch().catch(() => {})
    await route.abort()
  }
  // This stays in force for repeated attempts too, until `unroute` is given the same pattern and
  // the same function.
  await page.route(paying, lose)
  await app.tapTwice(page.getByRole('button', { name: 'Pagar 23,40' }))
  await app.sees('Ainda não sabemos se ficou feito')
  await app.look('Payment-unknown')
  await page.unroute(paying, lose)
  await app.tap('Saber agora')
  await app.sees('Está pago')

  await app.tap('Voltar ao início')
  await app.sees('Escolhidos para si')
  await app.go('Payment', { QRCodeContent: await newSale('5.00') })
  await page.route(paying, lose)
  await app.tap(/^Pagar 5/)
  await app.sees('Ainda não sabemos')
  await page.unroute(paying, lose)
  // The app starts again while the outcome is still unknown to it. After the PIN it has to report
  // the payment unasked. The `\s` also accepts a no-break space before the euro sign.
  await app.open()
  await typePin(app)
  await app.sees(/^Pagou 5,00\s€ a Mercearia e Garrafeira da Ponte Nova com o cartão •••• \d{4}/)
  await app.tap(/^Ver$/)
  await app.sees('Está pago')

  // Comes last, as the switch stays on for every later payment in this walk.
  await app.arrange('switches', { IsPaymentRefused: true })
  await app.go('Payment', { QRCodeContent: await newSale('7.00') })
  await app.tap(/^Pagar 7/)
  await app.sees('Não foi cobrado nada')
})

journey('a phone with a wallet takes a card in, and pays with it', async app => {
  const { page } = app
  await app.arrange('switches', { HasWallet: true })
  await openCards(app)
  await app.tap('Adicionar Cartão')
  await app.tap(/Cartão NFC/)
  await app.tap('Ligar')
  await app.givePin('Confirme com o seu PIN')
  // The fields are filled only once the PIN question has gone.
  await page.getByText('Confirme com o seu PIN').waitFor({ state: 'hidden' })
  await page.getByLabel('Número do cartão').fill('5200819041709262')
  await page.getByLabel('Nome no cartão').fill('Marta Gonçalves')
  await page.getByLabel('Validade').fill('0431')
  await page.getByLabel('Código no verso').fill('739')
  await app.tap('Adicionar cartão')
  await app.tap('Li e aceito')
  await page.getByLabel('Código', { exact: true }).fill('4821')
  await app.tap('Ativar cartão')
  await app.tap(/9 2 6 2/)
  await app.tap('Pagar agora')
  await app.sees('Está pago')
  await app.tap('Concluir')
  await app.go('PaymentSettings')
  await app.tap(/Pagar por aproximação/)
  await app.go('NFC_Payment')
  await app.sees('Os pagamentos por aproximação estão desligados')
  // Nothing else is tapped after this: switching contactless payments on has to carry the waiting
  // payment through.
  await app.tap('Ligar')
  await app.sees('Está pago')
  expect(/520081904170|5200 8190|\b739\b/.exec(await keptOnPhone(app))?.[0]).toBeUndefined()
})
