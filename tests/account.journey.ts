/*
 * Walks a signed-in cardholder through the account screens, first to change an e-mail address,
 * then to flip settings. Both journeys begin at home and build on what earlier steps stored, so
 * the order of steps counts. Failures are staged on the way by going offline, by dropping an
 * answer or by naming a failing call at the back end, and the screen must then still show what was
 * typed or stored.
 */
import { expect } from 'vitest'
import { journey } from './journey'
import { typePin } from './phone'

journey('another e-mail address needs the PIN, and nothing that was typed is lost on the way', async app => {
  const { page } = app
  await app.openHome()
  await app.sees('42,85 €')
  await app.go('AccountManagement')
  await app.tap('Dados da conta')
  await app.sees('marta.almeida@velmora.example')
  await app.tap('Editar')
  const email = page.getByLabel('E-mail', { exact: true })
  await email.fill('marta@correio')
  await page.getByLabel('Código postal', { exact: true }).fill('4450212')
  await app.sees('Falta o fim do endereço')
  await app.look('AccountDetails-edit')
  await app.fits('AccountDetails-edit')
  await app.tap('Guardar')
  // Saving with a faulty address puts the focus back into its field. That may take a moment, hence
  // the poll.
  await expect.poll(() => email.evaluate(field => field === document.activeElement)).toBe(true)
  // A phone's keyboard composes the address, and writes it again with each letter.
  await email.fill('')
  const keyboard = await page.context().newCDPSession(page)
  // Each composition replaces the one before and none is committed, so the field must count text
  // that is still being composed.
  for (const text of ['marta', 'marta@', 'marta@correio', 'marta@correio.pt'])
    await keyboard.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })
  await app.pressBack()
  await app.tap('Ficar')

  await app.goOffline()
  await app.tap('Guardar')
  await app.sees('Parece que está sem Internet')
  await app.goOffline(false)
  await app.tap('Guardar')
  await app.sees('Confirme com o seu PIN')
  // Back closes only the PIN dialog. The form beneath must keep the address.
  await app.pressBack()
  await page.getByRole('dialog').waitFor({ state: 'hidden' })
  expect(await email.inputValue()).toBe('marta@correio.pt')
  // They are saved, and nobody hears of it.
  let isLost = false
  await page.route('**/ActionUpdate_AccountInfo_MDM', async route => {
    const response = await route.fetch()
    // A refused answer passes through and doesn't use up the loss: only the first successful save
    // is carried out and then dropped. Later calls get their answers.
    if (isLost || !response.ok()) return route.fulfill({ response })
    isLost = true
    await route.abort()
  })
  await app.tap('Guardar')
  await app.sees('Confirme com o seu PIN')
  await typePin(app)
  await app.sees('Os seus dados estão guardados')
  await app.sees('4450-212 Coimbra')

  await app.open()
  await typePin(app)
  await app.sees('42,85 €')
  await app.go('PersonalArea')
  await app.sees('marta@correio.pt')
})

journey('a switch shows what is stored, and the app opens as it says', async app => {
  const { page } = app
  await app.openHome()
  await app.sees('42,85 €')
  await app.go('AccountManagement')
  // Gives back a polling assertion, so callers must await it. The attribute is text: compare with
  // 'true' or 'false', not with booleans.
  const isOn = (name: string) => expect.poll(() => page.getByRole('switch', { name }).getAttribute('aria-checked'))
  await app.tap('Fatura eletrónica')
  await app.look('AccountManagement-invoice')
  await app.arrange('switches', { Failing: 'RefreshSettings' })
  await app.tap('Ativar')
  await app.sees('Não conseguimos contactar o nosso serviço')
  await app.tap('Agora não')
  await isOn('Fatura eletrónica').toBe('false')
  await app.arrange('switches', { Failing: '' })
  await app.tap('Fatura eletrónica')
  await app.tap('Ativar')
  await app.tap('Concluir')
  await isOn('Fatura eletrónica').toBe('true')

  await app.tap('Dados de acesso')
  await typePin(app)
  await app.sees('Alterar a palavra-passe')
  await app.look('BrevantaCredentialsEdit')
  await app.arrange('switches', { Failing: 'CheckCredencialDiferences' })
  await app.tap('Voltar')
  await isOn('Fatura eletrónica').toBe('true')
  await app.arrange('switches', { Failing: '' })

  // The PIN was given for the password, and for nothing else.
  await app.tap('Proteger acesso à App')
  await typePin(app)
  await isOn('Proteger acesso à App').toBe('false')
  // No PIN is typed after this start, because the protection was just switched off. The start
  // after switching it on again asks for one.
  await app.open()
  await app.sees('42,85 €')
  await app.go('AccountManagement')
  await isOn('Fatura eletrónica').toBe('true')
  await app.tap('Proteger acesso à App')
  await isOn('Proteger acesso à App').toBe('true')
  await app.open()
  await app.sees('Introduza o seu PIN')
})
