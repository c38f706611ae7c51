import { setTimeout as pause } from 'node:timers/promises'
import { describe, expect, inject } from 'vitest'
import { journeyOn } from './journey'
import { misfits, stand } from './misfits'
import { openFirefox, openWebKit } from './otherBrowser'
import { OtherPhone } from './otherPhone'
import { begin, showCode, typePin } from './phone'
import { checkScreen, names, openScreen } from './screens'

/** Runs in the page: how many coupons stand swiped, with what can be done with them in view. */
const swiped = () => [...document.querySelectorAll('li, li > div')].filter(row => row.scrollLeft > 0).length

/** Runs in the page. */
const setText = (size: string) => void (document.documentElement.style.fontSize = size)

/** Runs in the page: an iPhone shows a picture of the entry that a swipe leads to, and it has to be the screen that comes then. */
const swipeBack = () =>
  new Promise<string>(done => {
    addEventListener('popstate', () => done(location.pathname), { capture: true, once: true })
    history.back()
  })

const journeys = inject('journeys')
const { WebKit, Firefox } = 'others' in journeys ? journeys.others : {}

describe.concurrent('the engines of other phones', () => {
  for (const [name, open] of [
    ['WebKit', WebKit && (() => openWebKit(WebKit))],
    ['Firefox', Firefox && (() => openFirefox(Firefox))],
  ] as const) {
    if (!open) continue
    const journey = journeyOn(({ build }) => OtherPhone.take(build, open()))

    journey(`${name}: from the first start to the code at the till, and in again to an invoice`, async phone => {
      await begin(phone)
      await phone.go('More')
      await phone.go('Subscriptions')
      await phone.sees('Serviços de parceiros')
      // Nobody touches the screen between the two.
      await phone.pressBack()
      await phone.sees('Conta e definições')
      await phone.pressBack()
      await phone.sees('Escolhidos para si')
      if (name === 'WebKit') {
        await phone.go('More')
        await phone.go('Subscriptions')
        await phone.sees('Serviços de parceiros')
        expect(await phone.run(swipeBack, undefined)).toBe('/Velmora/More')
        await phone.sees('Conta e definições')
        await phone.pressBack()
        await phone.sees('Escolhidos para si')
      }
      // No coupon swipes itself when the wallet is seen again.
      await phone.tap('Cupões')
      await phone.sees('Arquivar')
      await phone.tap(/^Compras$/)
      await phone.sees('Poupou em')
      await phone.tap('Cupões')
      await phone.sees('Arquivar')
      await pause(300)
      expect(await phone.run(swiped, undefined)).toBe(0)
      await phone.tap('Início')
      await phone.sees('Escolhidos para si')
      await showCode(phone)
      // A private window has lost its database, and the savings are there all the same.
      await phone.open()
      await typePin(phone)
      await phone.sees('Escolhidos para si')
      await phone.tap(/^Compras$/)
      await phone.sees('Poupou em')
      await openScreen(phone, 'TransactionDetail')
      await phone.tap('Ver a fatura')
      await phone.sees('Fatura simplificada')
    })

    journey(
      `${name}: every screen, also with large text`,
      async phone => {
        await begin(phone)
        const wrong: string[] = []
        // An iPhone takes a hundred addresses within half a minute, and each screen needs two.
        const pace = name === 'WebKit' ? 750 : 0
        for (const name of names) {
          const next = pause(pace)
          await openScreen(phone, name)
            .then(() => checkScreen(phone, name))
            .catch(({ message }) => wrong.push(`${name}: ${message}`))
          await phone.run(setText, '200%')
          await phone.run(stand, undefined)
          wrong.push(...(await phone.run(misfits, undefined)).map(text => `${name}, text at 200 %: ${text}`))
          await phone.run(setText, '')
          await next
        }
        if (wrong.length) throw new Error(wrong.join('\n'))
      },
      300,
    )
  }
})
