/*
 * Walks through the festival screens of the built app in two journeys, with expected texts and
 * codes taken from the back end's own content. The first moves the phone's position from far away
 * to a store, then solves the challenges one by one, with the network gone after the first. The
 * second reserves tickets while the first answer is lost, then opens them offline. Codes reach the
 * scanner through a global in the page, so they have to be set before the scan button is tapped.
 */
import type { Route } from 'playwright-core'
import { expect } from 'vitest'
import { challenges } from '../backend/festival/festival.content'
import { stores } from '../backend/programme/stores'
import { journey } from './journey'

/** The back end does it, and nobody hears of it. */
const lose = async (route: Route) => {
  // The request has to reach the back end before it is aborted. Aborting alone would leave nothing
  // reserved, and a repeated request would be the first one to count.
  await route.fetch()
  await route.abort()
}

journey('the treasure hunt opens at the festival, and goes on without a network to the last challenge', async app => {
  const { page } = app,
    phone = page.context()
  const go = (name: string) => page.evaluate(name => (globalThis as any).go(name), name)
  const readNext = (code: string) =>
    page.evaluate(code => {
      ;(globalThis as any).codeAhead = code
    }, code)
  // Init scripts run before the page's own, so this has to stand ahead of openHome. The scanner
  // reads codeAhead only when it is called, which lets readNext change the code between scans.
  await page.addInitScript(() => {
    Object.assign(globalThis, { velmoraShell: { scanCode: async () => ({ text: (globalThis as any).codeAhead, failure: '' }) } })
  })
  await app.openHome()
  await app.sees('Escolhidos para si')
  await go('FoodFest_PeddyPapper')
  await app.tap('Saltar')
  await app.sees('Já chegou ao festival?')
  await app.look('FoodFest_PeddyPapper-permission')
  await app.tap('Agora não')
  await app.sees('Falta a sua localização')
  await app.look('FoodFest_PeddyPapper-refused')

  await phone.grantPermissions(['geolocation'])
  await phone.setGeolocation({ latitude: 39.6, longitude: -9.9 })
  await app.tap('Permitir localização')
  await app.sees('Ainda não chegou')
  await app.look('FoodFest_PeddyPapper-far')
  const { Latitude: latitude, Longitude: longitude } = stores.find(({ RentalStoreID }) => RentalStoreID.startsWith('B'))!
  // A thousandth of a degree of latitude is about 111 metres, so the phone stands some 220 metres
  // north of the store: near it, not exactly on it.
  await phone.setGeolocation({ latitude: latitude + 0.002, longitude })
  await app.tap('Já cheguei')
  await app.sees('Faltam 6')
  await app.look('FoodFest_PeddyPapper-hunt')

  for (const [at, { Label, Code, Options }] of challenges.entries()) {
    const right = Options.find(({ Is_Correct }) => Is_Correct)!,
      wrong = Options.find(({ Is_Correct }) => !Is_Correct)!
    await app.tap(new RegExp(Label))
    // Only the first round takes the detours: a code that belongs to the second challenge, then a
    // wrong answer. After that answer the right one is tapped without another scan.
    if (!at) {
      await app.look('FoodFest_PeddyPapper-challenge')
      await readNext(challenges[1]!.Code)
      await app.tap('Ler código QR')
      await app.sees('Este código é de outro desafio.')
    }
    await readNext(Code)
    await app.tap('Ler código QR')
    if (!at) {
      await app.tap(wrong.Option_PT)
      await app.sees('Resposta errada')
      await app.look('FoodFest_PeddyPapper-question')
    }
    await app.tap(right.Option_PT)
    await app.sees('Cheira a tesouro!')
    if (!at) {
      await app.look('FoodFest_PeddyPapper-found')
      await app.goOffline()
    }
    // Positions count from 0, so 0 to 4 go on with the hunt and 5, the sixth challenge, ends it.
    await app.tap(at < 5 ? 'Continuar a caça' : 'Concluir')
  }
  await app.sees('Encontrou tudo!')
  await app.goOffline(false)
  await app.tap('Dizer o que achou')
  await page.getByRole('textbox').fill('Voltamos para o ano.')
  await app.look('FoodFest_PeddyPapper-feedback')
  await app.tap('Enviar')
  await app.sees('Obrigado pela sua opinião!')
  await app.look('FoodFest_PeddyPapper-complete')
  // count() doesn't wait, so it may only be asked once the thanks are on the screen.
  expect(await page.getByRole('button', { name: 'Dizer o que achou' }).count()).toBe(0)
  await app.tap(page.getByRole('tab', { name: 'Mapa' }))
  await app.look('FoodFest_PeddyPapper-map')
  await app.tap('Ampliar o mapa do festival')
  await app.look('FoodFest_PeddyPapper-zoom')
})

journey('tickets for the chefs’ dishes are reserved once, though the answer is lost, and are there without a network', async app => {
  const { page } = app
  await app.openHome()
  await app.sees('Escolhidos para si')
  await page.evaluate(() => (globalThis as any).go('FoodFest_HomePage'))
  await app.tap(/^Bilhetes dos chefs/)
  const more = page.getByRole('button', { name: 'Mais um' })
  await app.tap(more.first())
  await app.tap(more.first())
  await app.tap(more.nth(1))
  await app.look('FoodFest_Chefs-chosen')
  // Only the first request loses its answer; a repeated one gets through. Two of the first dish
  // and one of the second make the 3 on the button.
  await page.route('**/ActionFoodFest_ReserveTickets', lose, { times: 1 })
  await app.tapTwice(page.getByRole('button', { name: 'Reservar 3 bilhetes' }))
  await app.sees('2 bilhetes')
  await app.look('FoodFest_TicketsDetail-own')
  await app.goOffline()
  await app.pressBack()
  await app.sees('Não foi possível mostrar isto')
  await app.pressBack()
  await app.tap('Os meus bilhetes')
  await app.sees('Caldeirada da avó')
})
