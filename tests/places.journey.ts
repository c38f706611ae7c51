/*
 * Walks through the places around a shop: the queue ticket, the number plates, the car park and
 * the list of stores with its map. Ticket and plate are each requested once with the answer thrown
 * away, and the app must still show what the back end has done. The walk is one long chain on a
 * single phone, so later steps build on the state that earlier ones left.
 */
import { expect } from 'vitest'
import type { Route } from 'playwright-core'
import { journey } from './journey'
import { typePin } from './phone'
import { scan } from './scanner'

/** The back end does it, and nobody hears of it. */
const lose = async (route: Route) => {
  await route.fetch()
  await route.abort()
}

journey(
  'a queue gives one ticket for two taps, though its answer is lost, and the ticket outlives the run; a plate comes once and goes',
  async app => {
    const { page } = app
    await app.openHome()
    await app.sees('Escolhidos para si')
    await app.go('TurnTicket_List')
    await app.tap('Escolher a loja')
    await app.tap(/^Brevanta Abrantes/)
    await app.look('TurnTicket_List-picker')
    await app.tap('Ver as senhas')
    await app.tap(/^Peixaria/)
    await app.look('TurnTicket_List-take')
    await page.route('**/ActionIssueTicket', lose, { times: 1 })
    // Only the first request loses its answer, so a repeated one gets through. Two taps and a lost
    // answer together are what could produce a second ticket.
    await app.tapTwice(page.locator('dialog[open]').getByRole('button', { name: 'Tirar senha' }))
    await app.sees(/senhas até à sua vez/)
    await app.look('TurnTicket_Ticket-taken')
    const number = await page.getByRole('article').locator('strong').innerText()
    await app.pressBack()
    await app.sees('Clique em atualizar')
    await app.look('TurnTicket_List-own')
    // The list is compared as a whole: a second ticket would make it longer and fail, even with
    // the right number in it.
    expect(await page.getByRole('list', { name: 'As suas senhas' }).getByRole('listitem').allInnerTexts()).toEqual([
      expect.stringContaining(number),
    ])
    await app.open()
    await typePin(app)
    await app.sees('Escolhidos para si')
    await app.go('TurnTicket_Ticket')
    await app.sees(number)

    await app.go('LicensePlateList')
    await app.tap('Nova matrícula')
    await page.getByRole('textbox', { name: 'Escreva a matrícula' }).fill('zz99xx')
    await page.route('**/ActionParkingLotPlate_Add', lose, { times: 1 })
    await app.tap('Guardar matrícula')
    await app.sees('ZZ-99-XX')
    await app.tap('Editar')
    await app.look('LicensePlateList-edit')
    // The first round cancels and the second deletes. That the second finds the plate's button
    // again shows that cancelling kept it.
    for (const answer of ['Cancelar', 'Apagar']) {
      await app.tap('Apagar ZZ-99-XX')
      await app.tap(page.locator('dialog[open]').getByRole('button', { name: answer }))
    }
    await page.getByText('ZZ-99-XX', { exact: true }).waitFor({ state: 'detached' })
    expect(await page.getByText(/^..-..-..$/).count()).toBe(2)

    // At the barrier the phone stands in its holder, on its side.
    await page.setViewportSize({ width: 844, height: 390 })
    await app.go('ParkingLotHomePage')
    await app.tap('Saltar')
    await app.tap('Aumentar o código')
    // One picture might catch the code before it is fully drawn, so new ones are taken until one
    // can be read.
    await expect.poll(async () => scan(await page.screenshot())).not.toBe('')
    await app.pressBack()
    await page.setViewportSize({ width: 390, height: 844 })

    // Other stores begin with the first, however far the list was scrolled.
    await app.go('Stores')
    // Moves the list down first, since otherwise the check for position 0 would hold without the
    // app doing anything.
    await page.getByRole('button', { name: /^Brevanta Amora/ }).evaluate(row => row.scrollIntoView())
    await app.tap('Escolher marcas')
    await app.tap('Zefi')
    await app.tap(/^Aplicar/)
    await app.sees('Só Zefi')
    expect(await page.locator('main', { hasText: 'Só Zefi' }).evaluate(list => list.scrollTop)).toBe(0)
    await app.tap('Escolher marcas')
    await app.tap('Ver todas')

    // There is such a store, and nobody can pay there with the app.
    await app.go('Stores', { OnlyShowStoresWithPayments: true })
    await page.getByLabel('Pesquisar lojas').fill('Bebé')
    await app.sees('Não encontrámos essa loja')
    await app.sees('Lojas onde pode pagar com a app')
    await app.tap('Ver todas as lojas')

    // Who made the map has a page beside the app, not in its place.
    const credit = page.waitForEvent('popup')
    await app.tap('Mapa')
    await app.tap('Leaflet')
    await (await credit).close()
    await app.enlarge()
    await app.go('Stores')
    await app.tap('Map')
    // Waits for a name on the map, so that `fits` doesn't judge a screen that is still empty.
    await app.sees('Faro')
    await app.fits('Stores-map')
  },
)
