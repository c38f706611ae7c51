/*
 * Puts the device database through closed windows, full disks, damaged or missing files and lost
 * downloads. `openDatabase` starts the app's own database worker in a window without the app and
 * sets `ask` there; `read` and `write` are source text that such a window evaluates. Several
 * journeys first send the app's page to about:blank, because an open worker holds the database's
 * files for itself. Then either a bare window looks into the database or the app is opened again
 * and has to show its screens.
 */
import { expect } from 'vitest'
import { cardholders } from '../backend/programme/cardholders'
import type { App } from './app'
import { journey } from './journey'
import { typePin } from './phone'

const T = {
  name: 'T',
  columns: [
    ['Id', 'integer primary key'],
    ['Turn', 'integer'],
  ],
  indexes: [],
}

/** A window that has only the device database open, and asks it as the app does. */
async function openDatabase({ page }: App, tables = [T]) {
  // The manifest shares the app's origin, and so its storage, but runs no script that would open
  // the database too.
  const window = await page.context().newPage()
  await window.goto('/manifest.webmanifest')
  await window.evaluate(async tables => {
    // The worker's address is taken from the start page's HTML, so the worker tested is the one
    // that the app loads.
    const [, address] = /new Worker\('([^']+)'/.exec(await (await fetch('/')).text())!
    const worker = new Worker(address!, { type: 'module' })
    let id = 0
    Object.assign(globalThis, {
      worker,
      ask: (...statements: object[]) =>
        new Promise(done => {
          // Several requests may be under way on one worker, so each answer is matched by its
          // number. An error resolves the promise as well, and then turns up in the comparison
          // instead of the rows.
          const request = ++id
          worker.addEventListener('message', ({ data }) => {
            if (data.id === request) done(data.error ?? data.results)
          })
          worker.postMessage({ id: request, tables, statements })
        }),
    })
  }, tables)
  return window
}

/**
 * The answer holds one list of rows for each statement: 2000 rows of turn 5 read as `[[[5,
 * 2000]]]`. A mixture of two writes would show as two groups.
 */
const read = `ask({ sql: 'select Turn, count(*) from T group by Turn', bindings: [[]] })`
/**
 * The deletion and the 2000 insertions go in one request, which has to take effect as a whole.
 * `turn` is pasted into the source, so it may be a number or the name of a variable there.
 */
const write = (turn: string | number) =>
  `ask({ sql: 'delete from T', bindings: [[]] },
    { sql: 'insert into T values (?, ?)', bindings: Array.from({ length: 2000 }, (_, row) => [row, ${turn}]) })`

journey('a window closed while it writes leaves the old rows or the new ones', async app => {
  for (let round = 1; round <= 10; round++) {
    const window = await openDatabase(app)
    // The first round has no rows to look at yet. Later ones accept whichever turn was last
    // completed, but only with all of its 2000 rows.
    if (round > 1) expect(await window.evaluate(read)).toEqual([[[expect.any(Number), 2000]]])
    await window.evaluate(write(round * 1000))
    // `void` lets `evaluate` return while the loop goes on writing. In round 3 it writes 3000,
    // 3001 and so on, until the window closes after 21 ms.
    await window.evaluate(`void (async () => { for (let turn = ${round * 1000}; ; turn++) await ${write('turn')} })()`)
    await window.waitForTimeout(7 * round)
    await window.close()
  }
})

journey('the app closed in the middle of a synchronisation has each set as it was or as it is now', async app => {
  const calls = '**/ActionSync_Selective'
  // The route reads this at the time of each call, so the first start gets version 0 and the
  // rounds get 1 to 3. Rows and version carry the same text, which makes them comparable later.
  let turn = 0
  await app.page.context().route(calls, route => {
    const version = String(turn)
    const rows = Array.from({ length: 2000 }, (_, at) => ({ CouponId: String(at), CouponTitle: version, Id: at + 1, Name: version }))
    const sets = {
      Sync_Vouchers: { Sync_VouchersDetails: rows, LastSyncVouchersGUID: version },
      Sync_Stores: { Sync_Store: rows, SyncControlGUID: version },
    }
    return route.fulfill({ json: { Sync_Selective_CS: sets } })
  })
  await app.openHome()
  // Between one write and the next lies long enough to close it there.
  await app.slowDown(6)
  for (turn = 1; turn <= 3; turn++) {
    await app.open()
    // Waiting begins before the PIN is typed, or a quick answer could be missed.
    const answer = app.page.waitForResponse(calls)
    await typePin(app)
    await answer
    await app.page.waitForTimeout(100 * turn)
    // Leaving the page ends the app 100, 200 or 300 ms after the answer, at a different point of
    // its writing in each round.
    await app.page.goto('about:blank')
    // A new table would make the phone forget its versions.
    const window = await openDatabase(app, [])
    const [sets] = (await window.evaluate(`ask({ bindings: [[]], sql: \`
      select LastSyncVouchersGUID, (select group_concat(distinct CouponTitle) || ' in ' || count(*) from LocalVoucher)
      from LocalDataSyncControl union all
      select LastSyncStoresGUID, (select group_concat(distinct Name) || ' in ' || count(*) from LocalStore)
      from LocalDataSyncControl\` })`)) as [string[][]]
    // Version 2 has to come with `2 in 2000`; `1,2 in 4000` would be a mixture. With no version
    // the table has to be empty, for which `group_concat`, and so the whole text, is null.
    for (const [version, rows] of sets) expect(rows).toBe(version ? `${version} in 2000` : null)
    await window.close()
  }
})

journey('another cardholder sees nothing of the former one, nor does whoever reads the phone’s files', async app => {
  const marks = async () => {
    await app.page.goto('about:blank')
    const window = await app.page.context().newPage()
    await window.goto('/manifest.webmanifest')
    const found = await window.evaluate(async () => {
      const root = await navigator.storage.getDirectory(),
        marks = ['marta.almeida', '1988-05-14']
      // The files are searched as raw text, so deleted rows whose bytes still lie in them are
      // found too.
      const folder = await (await root.getDirectoryHandle('.Velmora.database')).getDirectoryHandle('.opaque')
      let all = ''
      for await (const file of (folder as any).values()) all += await (await file.getFile()).text()
      return marks.filter(mark => all.includes(mark))
    })
    await window.close()
    return found
  }
  await app.openHome()
  await app.sees('42,85 €')
  // Shows that the search does find the marks while they are there; without this, the empty result
  // below would prove nothing.
  expect(await marks()).toEqual(['marta.almeida', '1988-05-14'])
  // With the synchronisation failing, the second cardholder's rows can't be what replaces the
  // first one's.
  await app.arrange('switches', { Failing: 'Sync_Selective' })
  await app.openHome(cardholders[1])
  await app.sees('A sua página ainda não chegou')
  expect(await marks()).toEqual([])
})

async function fillDisk({ page, backEnd }: App, quotaSize = 1) {
  // The page is left first, so the limit is in force before the app starts again. It is in bytes,
  // and one byte leaves no room for anything more.
  await page.goto('about:blank')
  const disk = await page.context().newCDPSession(page)
  await disk.send('Storage.overrideQuotaForOrigin', { origin: backEnd.address, quotaSize })
}

journey('on a full disk the card is there too, and the next cardholder’s', async app => {
  await app.openHome()
  await app.sees('42,85 €')
  await fillDisk(app)
  for (const [person, balance] of [
    [cardholders[0], '42,85 €'],
    [cardholders[1], '101,85 €'],
  ] as const) {
    await app.openHome(person)
    await app.sees(balance)
  }
  // Emptied in place, so that whoever holds the same array sees it empty too.
  app.faults.length = 0
})

journey('a fresh phone with room for the database’s files alone has the card too', async app => {
  await fillDisk(app, 20_000)
  await app.openHome()
  await app.sees('42,85 €')
  app.faults.length = 0
})

journey('after a first start that was cut short the database opens', async app => {
  await app.page.goto('/manifest.webmanifest')
  await app.page.evaluate(async () => {
    // Leaves what an interrupted start may leave: the folders, and one empty file without a
    // header.
    const folder = await (await navigator.storage.getDirectory()).getDirectoryHandle('.Velmora.database', { create: true })
    await (await folder.getDirectoryHandle('.opaque', { create: true })).getFileHandle('first', { create: true })
  })
  await app.open()
  await app.sees('leem-se em dois minutos')
})

journey('a phone whose database is broken gets a new one', async app => {
  const before = await openDatabase(app)
  await before.evaluate(write(1))
  // While this worker has the files open, they can't be opened for writing below.
  await before.close()
  const window = await app.page.context().newPage()
  await window.goto('/manifest.webmanifest')
  await window.evaluate(async () => {
    const folder = await (
      await (await navigator.storage.getDirectory()).getDirectoryHandle('.Velmora.database')
    ).getDirectoryHandle('.opaque')
    for await (const file of (folder as any).values()) {
      // Each file begins with its name.
      const { size } = await file.getFile(),
        header = 4096
      // Without `keepExistingData` the stream would start from an empty file, and the name at its
      // beginning would be lost. A file of 12288 bytes keeps its first 4096 and gets 8192 bytes of
      // 7.
      const stream = await file.createWritable({ keepExistingData: true })
      if (size > header) await stream.write({ type: 'write', position: header, data: new Uint8Array(size - header).fill(7) })
      await stream.close()
    }
  })
  await window.close()
  await app.open()
  // Where the start leads on later, it would take the place of what is opened here.
  await app.sees('leem-se em dois minutos')
  // The app may have found out by itself already, and be starting again.
  await app.go('PinValidationEntryApp').catch(() => {})
  // A navigation of type `reload` shows that the page has started itself again; the journey
  // doesn't reload it.
  await app.page.waitForFunction(() => (performance.getEntriesByType('navigation') as PerformanceNavigationTiming[])[0]?.type === 'reload')
  await app.page.goto('about:blank')
  // One statement answered with no rows: the table can be read again, and the 2000 rows written
  // before are gone.
  expect(await (await openDatabase(app)).evaluate(read)).toEqual([[]])
  // The worker's own report of the broken file.
  app.faults.length = 0
})

journey('a private window that the browser has taken the database from gets a new one', async app => {
  await app.openHome()
  await app.sees('42,85 €')
  const browser = await app.page.context().newCDPSession(app.page)
  // The files go while the app is running with them, unlike in the journeys that leave the page
  // first.
  await browser.send('Storage.clearDataForOrigin', { origin: app.backEnd.address, storageTypes: 'file_systems' })
  // After ten minutes idle the folders still stand.
  await app.page.evaluate(async () => {
    const folder = await (await navigator.storage.getDirectory()).getDirectoryHandle('.Velmora.database', { create: true })
    await folder.getDirectoryHandle('.opaque', { create: true })
  })
  await app.go('Coupons_List')
  await app.page
    .getByRole('button', { name: 'Arquivar' })
    .first()
    .evaluate((button: HTMLElement) => button.click())
  // The PIN is given again before the balance and the coupons are expected back.
  await app.givePin()
  await app.sees('42,85 €')
  await app.go('Coupons_List')
  await app.sees(/\d\d cupões/)
  // The worker's own report of the lost files.
  app.faults.length = 0
})

journey('where the phone has closed the database’s files, they are opened again', async app => {
  const window = await openDatabase(app)
  await window.evaluate(write(1))
  await window.workers()[0]!.evaluate(() => {
    const opened = new WeakSet<object>(),
      file: any = FileSystemFileHandle.prototype,
      handle = (globalThis as any).FileSystemSyncAccessHandle.prototype
    // The original is kept, since the replacement below has to call it.
    const { createSyncAccessHandle: open } = file
    file.createSyncAccessHandle = async function () {
      const next = await open.call(this)
      opened.add(next)
      return next
    }
    for (const name of ['read', 'write', 'flush', 'truncate', 'getSize']) {
      const work = handle[name]
      handle[name] = function (...inputs: unknown[]) {
        // Handles from before this change are closed at their next use, so that the call fails as
        // on a closed file. Those opened afterwards are in `opened` and work as usual.
        if (!opened.has(this)) this.close()
        return work.apply(this, inputs)
      }
    }
  })
  await window.evaluate(write(2))
  // Turn 2 in all 2000 rows shows that the write got through after the reopening, and that nothing
  // of turn 1 stayed.
  expect(await window.evaluate(read)).toEqual([[[2, 2000]]])
})

journey('what a poor network loses of the database is fetched again', async app => {
  const lost = { js: 0, wasm: 0 }
  // The library itself tries three times.
  for (const [kind, times] of [
    ['js', 1],
    ['wasm', 3],
  ] as const)
    await app.page
      .context()
      .route(`**/assets/*.${kind}`, route =>
        /database|wasm/.test(route.request().url()) && lost[kind]++ < times ? route.abort() : route.continue(),
      )
  await app.open()
  await app.sees('leem-se em dois minutos')
  await app.go('PinValidationEntryApp')
  // It greets once the phone has told the name.
  await app.sees('Olá')
  // One lost script and its second fetch make 2; three lost attempts for the wasm file and the
  // fourth make 4. Higher numbers would mean that something was fetched again without need.
  expect(lost).toEqual({ js: 2, wasm: 4 })
  app.faults.length = 0
})
