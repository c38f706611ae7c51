import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { expect } from 'vitest'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import type { App } from './app'
import { journey } from './journey'

const wasmBinary = readFileSync(createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm')).buffer as ArrayBuffer
prepareZXingModule({ overrides: { wasmBinary } })

/** What a scanner reads off the screen. */
const scan = async ({ page }: App) => (await readBarcodes(await page.screenshot())).map(({ text }) => text).join()

journey('the till scans the code in both themes, and home is back when it has run out', async app => {
  const asked: unknown[] = []
  app.page.on('request', request => { if (request.url().endsWith('GenerateCheckout_')) asked.push(JSON.parse(request.postDataJSON().inputs.VouchersToUseListJSON)) })
  await app.page.clock.install()
  await app.openHome()
  await app.sees('Escolhidos para si')
  await app.page.getByRole('button', { name: 'Usar cartão' }).dblclick()
  await app.tap(/em toda a fruta fresca/)
  await app.tap(/em compras de padaria/)
  await app.sees('2 cupões escolhidos')
  await app.look('coupons')
  await app.page.locator('dialog[open]').getByRole('button', { name: 'Usar cartão' }).dblclick()

  await app.sees('Mostre este código na caixa')
  const issued = await app.page.locator('main [role=img]').getAttribute('aria-label')
  for (const colorScheme of ['light', 'dark'] as const) {
    await app.page.emulateMedia({ colorScheme })
    expect(await scan(app)).toBe(issued!.replaceAll(' ', ''))
  }
  expect(asked).toEqual([[expect.objectContaining({ CouponId: '101' }), expect.objectContaining({ CouponId: '102' })]])
  await app.page.clock.fastForward('05:00')
  await app.sees('O código já não é válido')
  await app.sees('Escolhidos para si')
})
