import type { Route } from 'playwright-core'
import { expect } from 'vitest'
import { journey } from './journey'
import { typePin } from './phone'

/** The back end does what was asked, and nobody hears of it. */
const lose = async (route: Route) => {
  await route.fetch().catch(() => {})
  await route.abort()
}

journey(
  'a top-up is paid once, though it is tapped twice, its answer is lost and the app closed; balance buys miles, and home follows',
  async app => {
    const { page } = app
    await app.openHome()
    await app.sees('42,85')
    await app.go('TopUp')
    await app.tap('Saltar')
    await app.tap('Escolher valor')
    await app.scroll(200, page.getByRole('slider'))
    await app.tap(/^Carregar 50/)
    // An impatient finger taps on where the button was. The question has come up there, and nobody has read it.
    const confirm = page.locator('dialog[open]').getByRole('button', { name: /^Carregar 50/ })
    await page.waitForTimeout(450)
    const { x, y } = (await confirm.boundingBox())!
    await page.touchscreen.tap(x + 20, y + 20)
    await page.route('**/ActionCreate_Subscriptions', lose)
    await app.tapTwice(confirm)
    await app.sees('Ainda não sabemos se ficou feito')
    await page.unroute('**/ActionCreate_Subscriptions', lose)

    await app.open()
    await typePin(app)
    await app.sees(/Mais 50\s€ a partir das/)
    await app.sees('O carregamento de 50 € ficou feito')
    await app.tap(/^Ver$/)
    await app.sees('5% de desconto em cartão')
    await app.look('TopUp-summary')
    // The notice has a button of this name too, for as long as it stands.
    await app.tap(page.locator('main header').getByRole('button', { name: 'Fechar' }))

    // What was loaded just now has to wait for an hour; the rest buys miles.
    await app.go('MilesStore')
    await app.sees('42,85')
    await app.tap(/2000/)
    await app.tap('Continuar')
    const member = page.getByRole('textbox', { name: 'NIF do membro' })
    await member.fill('501964843')
    await app.tap('Avançar')
    await app.sees('não é de um membro')
    await member.fill('234567899')
    await app.tap('Avançar')
    // The invoice begins with the cardholder's billing details.
    const billed = page.getByRole('textbox', { name: 'NIF (opcional)' })
    expect(await billed.inputValue()).toBe('234567899')
    await billed.clear()
    await app.tapTwice(page.getByRole('button', { name: 'Trocar 20' }))
    await app.sees('Boa viagem!')
    await app.sees('22,85 €')
    await app.look('MilesStore-done')
    await app.tap('Concluir')
    await app.tap('Voltar')
    await app.sees('Escolhidos para si')
    await app.sees('22,85 €')
  },
)
