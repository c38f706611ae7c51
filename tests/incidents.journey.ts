/*
 * Puts the app into trouble and checks the way out: a failed start, a locked version, a blocked
 * card, a refused call and files that are gone. Trouble comes either from switches arranged in the
 * back end or from routes that answer in its place. In each walk it has to be set up before the
 * step that meets it, and mostly lifted before the app tries again.
 */
import { expect } from 'vitest'
import { demo } from '../backend/runtime/cardholder'
import { journey } from './journey'
import { typePin } from './phone'
import { examples } from './screens'

journey('a failed start can be tried again, and a locked version leads to the store', async app => {
  await app.arrange('switches', { Failing: 'GetUserInformation' })
  await app.open()
  await app.sees('Algo correu mal')
  await app.look('start-failed')
  await app.arrange('switches', { Failing: '', IsVersionLocked: true })
  // On a slow machine the app has gone on by itself before the finger is there.
  const again = app.page.getByRole('button', { name: 'Tentar novamente' })
  // A tap that fails within 5 seconds is accepted only if the button has gone by then; if it is
  // still there, the walk fails.
  await again.tap({ timeout: 5000 }).catch(async () => expect(await again.count()).toBe(0))
  await app.sees('Há uma versão nova da app')
  await app.pressBack()
  // Listening starts before the tap, otherwise the store's page could open unnoticed.
  const store = app.page.context().waitForEvent('page')
  await app.tap('Atualizar')
  await store
})

journey('a card that the programme has blocked closes the app, until that is lifted', async app => {
  await app.openHome()
  await app.sees('42,85 €')
  await app.arrange('switches', { IsAccountBlocked: true })
  await app.go('AccountManagement')
  await app.sees('O acesso não está disponível')
  // Home's red doesn't stay above it.
  expect(await app.page.locator('meta[name=theme-color]').getAttribute('content')).toBe('#FFFFFF')
  await app.look('AccessUnavailable')
  await app.tap('Tentar novamente')
  await app.sees('Introduza o seu PIN')
  // The block is lifted while the PIN is being asked for, so the sign-in that follows finds the
  // card free again.
  await app.arrange('switches', { IsAccountBlocked: false })
  await typePin(app)
  await app.sees('42,85 €')
})

journey('one call that is refused each time asks for one more PIN, and keeps nobody from the till', async app => {
  await app.page.route('**/DataActionGetUserAppEvents', call =>
    call.fulfill({ status: 403, json: { kind: 'Velmora_CS.NotAuthenticated' } }),
  )
  await app.openHome()
  await app.givePin()
  await app.tap(/^Usar cartão/)
  await app.tap(app.page.locator('dialog[open]').getByRole('button', { name: 'Usar cartão' }))
  await app.tillCode()
  // Once the PIN no longer holds, the till would refuse this one.
  await app.signIn(demo)
  await app.givePin()
})

journey('an app that the back end no longer understands updates itself', async app => {
  const call = '**/DataActionGetUserInformation'
  await app.page.context().route(call, route => route.fulfill({ status: 409, json: { kind: 'OutdatedApp' } }))
  await app.open()
  await app.sees('Há uma versão nova')
  // Without this the updated app would get the same 409 at its next start and ask for an update
  // again.
  await app.page.context().unroute(call)
  await app.tap('Atualizar')
  await app.sees('leem-se em dois minutos')
})

journey('a screen whose file has left with its version brings the new one', async app => {
  await app.openHome()
  await app.sees('42,85 €')
  // Until the page navigates, each script under assets is answered with 404. The tap on Selos
  // therefore finds its file missing, and the navigation that follows turns the flag, so the
  // reloaded app gets its files.
  let isPublished = true
  app.page.on('request', request => {
    if (request.isNavigationRequest()) isPublished = false
  })
  await app.page.route('**/assets/*.js', file => (isPublished ? file.fulfill({ status: 404 }) : file.continue()))
  await app.tap(/^Selos$/)
  await typePin(app)
  await app.sees('42,85 €')
  // The reader of invoices is the one part that a phone's own copy lacks.
  await app.page.route('**/assets/pdf*', file => file.fulfill({ status: 404 }))
  await app.go('TransactionShowInvoice', examples.TransactionShowInvoice!)
  await app.sees('Há uma versão nova')
  // The browser itself reports each file that was gone.
  app.faults.length = 0
})
