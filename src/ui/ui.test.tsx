// @vitest-environment happy-dom
import { render } from 'preact'
import { act } from 'preact/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { SavingType } from '../contracts/records/couponCodes'
import { DatabaseError, send } from '../localdb/connection'
import { backStep, record, Screen, screen, Source, Velmora } from '../runtime'
import { OnBackKeyUp } from './AndroidBackButtonAddListener'
import { CountdownCartao } from '../blocks/countdowns'
import { couponOffer, couponSaving, couponTitle, exampleCoupon } from '../blocks/coupons'
import { InternalBrowser } from '../blocks/InternalBrowser'
import { applyMask, telephone } from '../services/forms'
import { notice, showNotice, SnackBar } from '../services/messages'
import { followDrag } from './drag'
import { Facts } from './Facts'
import { TextField } from './fields'
import { FormField } from './FormField'
import { ImageControl } from './ImageControl'
import { Notice } from './Notice'
import { PinKeyboard } from './PinKeyboard'
import { Sheet } from './Sheet'
import { whenRead } from './states'
import { SwipedCards } from './SwipedCards'
import { Waiting } from './Veil'

/**
 * Stands in the document because focus and events that bubble up to the body only work there. All
 * tests but one draw into it.
 */
const root = document.body.appendChild(document.createElement('div'))
// Months count from 0, so this is 22 December 2026 at 10:00. The clock stands still until a test
// moves it, which makes times exact.
beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 11, 22, 10) })
})
// Drawing nothing unmounts the last test's parts, so that their listeners and timers can be
// cleaned up before the next one starts.
afterEach(() => render(null, root))

/** Runs a step and draws what it changed. */
const during = (step: () => void) => void act(step)

/**
 * Shows a screen of the given class and returns its instance, which the view catches while it is
 * drawn. That works because during draws before it returns. Tests then set fields on the instance,
 * inside during, so that the change is drawn before they look.
 */
const draw = <T extends Screen>(Type: new (inputs: {}) => T, view: (page: T) => any) => {
  let page!: T
  const { View } = screen(record({}), Type, logic => view((page = logic)))
  during(() => render(<View inputs={{}} />, root))
  return page
}

/** Its first picture stands, and what waited for that has come. */
const stands = () =>
  act(async () => {
    // The asynchronous form also lets promises settle between the timers, so tests use it after a
    // rejection as well.
    await vi.advanceTimersByTimeAsync(400)
  })

// Uses one sheet for all roads, opened anew for each, so whatever one road left behind would
// disturb the next.
test('each road closes a sheet once and silences it, its content stays alive, and the back key is free again', async () => {
  const closed = vi.fn()
  const page = draw(
    class extends Screen {
      isOpen = false
    },
    page => (
      <Sheet
        isOpen={page.isOpen}
        title="Saldo"
        OnClose={() => {
          page.isOpen = false
          closed()
        }}>
        <b>42,85 €</b>
        <textarea />
      </Sheet>
    ),
  )
  await stands()
  const dialog = root.querySelector('dialog')!
  const content = root.querySelector('b')
  const roads: [string, () => unknown][] = [
    ['a tap outside', () => dialog.click()],
    ['its button', () => dialog.querySelector<HTMLElement>('[aria-label=Fechar]')!.click()],
    ['the back key', () => backStep()!()],
    ['Escape', () => dialog.close()],
    [
      'its screen',
      () => {
        page.isOpen = false
      },
    ],
  ]
  for (const [name, road] of roads) {
    during(() => {
      page.isOpen = true
    })
    expect([dialog.open, dialog.ariaHidden], name).toEqual([true, null])
    // The click bubbles up to the dialog, where it must not pass for a tap outside.
    content!.click()
    expect(dialog.open, name).toBe(true)
    during(() => void road())
    // An undefined backStep means that the sheet has given its step back; otherwise the next press
    // of the back key would go to a closed sheet.
    expect([dialog.open, dialog.ariaHidden, page.isOpen, backStep()], name).toEqual([false, 'true', false, undefined])
  }
  // Five roads, four calls: when the screen itself sets isOpen to false, it isn't told of it.
  expect(closed).toHaveBeenCalledTimes(4)
  // The very same element, not an equal one: closing hides the content and doesn't build it anew.
  expect(root.querySelector('b')).toBe(content)
  during(() => {
    page.isOpen = true
  })
  // It is still sliding up to where the finger is.
  vi.spyOn(dialog, 'getBoundingClientRect').mockReturnValueOnce({ top: 500 } as DOMRect)
  // The same click closed the sheet in the loop. The mocked position holds for one call only, so
  // the click after this one is measured as usual again.
  during(() => dialog.click())
  expect(dialog.open).toBe(true)
  // Text that was typed would be lost, so from here on a tap outside no longer closes the sheet.
  root.querySelector('textarea')!.value = 'Demorou'
  during(() => dialog.click())
  expect(dialog.open).toBe(true)
  during(() => render(null, root))
  // Removing an open sheet frees the back key but isn't a closing: OnClose still counts four
  // calls.
  expect([backStep(), closed.mock.calls.length]).toEqual([undefined, 4])
})

test('a sheet that is open from the beginning has the back key before its screen', async () => {
  const leave = vi.fn()
  const page = draw(
    class extends Screen {
      isOpen = true
      OnReady() {
        // Both the sheet and the screen want the back key from the start, so what counts is which
        // of them comes first.
        this.onBack(leave)
      }
    },
    page => (
      <Sheet
        isOpen={page.isOpen}
        title="Prémio"
        OnClose={() => {
          page.isOpen = false
        }}
      />
    ),
  )
  await stands()
  // The first press closes the sheet and leaves the screen's own step alone, the second reaches
  // that step: leave has 0 calls, then 1.
  for (const left of [0, 1]) {
    during(() => void backStep()!())
    expect([page.isOpen, leave.mock.calls.length]).toEqual([false, left])
  }
})

test('a screen reader hears the sum, the sentence and the facts that a sheet begins with, and goes on at the title of its next step', async () => {
  const page = draw(
    class extends Screen {
      title = 'Parabéns, ganhou!'
    },
    page => (
      <Sheet isOpen title={page.title} OnClose={() => {}}>
        <strong>24 €</strong>
        <p>para dois lugares</p>
        <Facts facts={[['Paga com', 'Dia a dia']]} />
        <p>Boa sorte</p>
      </Sheet>
    ),
  )
  await stands()
  const dialog = root.querySelector('dialog')!
  // The description ends with the facts, so "Boa sorte" after them is not part of it. "Paga com"
  // and "Dia a dia" run together because textContent puts nothing between elements.
  expect(dialog.ariaDescribedByElements?.map(({ textContent }) => textContent)).toEqual(['24 €', 'para dois lugares', 'Paga comDia a dia'])
  during(() => {
    page.title = 'Veja o cupão'
  })
  // The sheet stays open while its title changes, so nothing but the moved focus would tell a
  // screen reader of the new step.
  expect(document.activeElement!.textContent).toBe('Veja o cupão')
})

test('while its screen works, no road closes an open sheet, and what failed can be tried again in it', async () => {
  let fail!: (reason: Error) => void
  // Each call returns a promise that stays open until the test calls fail, which always belongs to
  // the latest call.
  const pay = vi.fn(
    () =>
      new Promise((_, no) => {
        fail = no
      }),
  )
  const page = draw(
    class extends Screen {
      isOpen = true
      Pay() {
        return this.busy(pay)
      }
      OnError() {}
    },
    page => (
      <Sheet
        isOpen={page.isOpen}
        title="Pagar"
        OnClose={() => {
          page.isOpen = false
        }}>
        <b onClick={page.Pay}>10 €</b>
      </Sheet>
    ),
  )
  await stands()
  const dialog = root.querySelector('dialog')!
  // Tries the four roads a person has, one after the other, and returns whether the sheet is still
  // open and whether it shows a progress bar inside.
  const useEveryRoad = () => {
    for (const road of [
      () => dialog.click(),
      () => dialog.querySelector<HTMLElement>('[aria-label=Fechar]')!.click(),
      () => backStep()!(),
      () => dialog.close(),
    ])
      during(() => void road())
    return [dialog.open, dialog.querySelector('[role=progressbar]') !== null]
  }
  during(() => root.querySelector('b')!.click())
  expect(useEveryRoad()).toEqual([true, true])
  fail(new Error('no network'))
  // The rejection arrives through promises, so the screen is still busy until these have settled.
  await stands()
  expect([dialog.open, page.isBusy, dialog.querySelector('[role=progressbar]')]).toEqual([true, false, null])
  during(() => root.querySelector('b')!.click())
  // The second click counts only because the failure has ended the busy state.
  expect(pay).toHaveBeenCalledTimes(2)
  // The second payment is still pending here. Being busy holds back the person's roads, not the
  // screen's own decision.
  during(() => {
    page.isOpen = false
  })
  expect(dialog.open).toBe(false)
  during(() => render(null, root))
  expect(backStep()).toBeUndefined()
})

// Until is a moment, not a length of time. The test moves the clock, the end and the other inputs
// separately, to see which of them brings a call.
test('a countdown tells its end once, by the clock, also for an end already past', () => {
  const finished = vi.fn()
  const page = draw(
    class extends Screen {
      Minute = 5
      other = 0
    },
    page => (
      <CountdownCartao
        key="one"
        Until={new Date(2026, 11, 22, 10, page.Minute).getTime()}
        Format="ms"
        Compact={page.other === 0}
        CountdownFinished={() => finished(page.other)}
      />
    ),
  )
  const passes = (milliseconds: number) =>
    during(() => {
      vi.advanceTimersByTime(milliseconds)
    })
  // The end is at 10:05 and 78 seconds have gone, so 5:00 less 1:18 leaves 03:42.
  passes(78_000)
  expect(root.textContent).toContain('03:42')
  // Moves the clock without running a timer. A countdown that only counted its ticks would still
  // believe in more than three minutes.
  vi.setSystemTime(new Date(2026, 11, 22, 11)) // the phone slept
  passes(1000)
  // A further minute past the end must not bring a second call.
  passes(60_000)
  during(() => {
    page.other = 1
  }) // the host reads again and is given the same end
  passes(1000)
  expect(finished).toHaveBeenCalledTimes(1)
  during(() => {
    // 10:04 is past as well, but it is another end, so it is told once more.
    page.Minute = 4
  })
  passes(1000)
  expect(finished).toHaveBeenCalledTimes(2)
  during(() => {
    // Minute 90 rolls over to 11:30, which is still ahead, as the clock stands shortly after
    // 11:01.
    page.Minute = 90
  })
  during(() => render(null, root))
  // The hour passes 11:30, so a timer left running after the removal would show up as a third
  // call.
  vi.advanceTimersByTime(3_600_000)
  expect(finished).toHaveBeenCalledTimes(2)
})

test('a PIN key counts once, at the touch, from a finger, a keyboard or a screen reader, and not while disabled', () => {
  const typed: unknown[] = []
  const page = draw(
    class extends Screen {
      isDisabled = false
    },
    page => (
      <PinKeyboard isDisabled={page.isDisabled} DigitClick={({ Digit }) => typed.push(Digit)} EraseClick={() => typed.push('erase')} />
    ),
  )
  // Plays all ways of pressing in a fixed order. It runs twice, enabled and then disabled, and
  // only the first run may leave anything in typed.
  const press = () => {
    const five = root.querySelector<HTMLElement>('[value="5"]')!
    // The finger is broad, and trembles.
    five.dispatchEvent(new Event('touchstart'))
    // A second point of contact on the same key, before the first has left, is still the same
    // press.
    five.dispatchEvent(Object.assign(new Event('touchstart'), { targetTouches: [{}, {}] }))
    // The finger lifts and lands again with no time between, and then the browser's own click
    // follows. Together with the touches above, all this gives a single 5.
    for (const touch of ['touchend', 'touchstart', 'touchend']) five.dispatchEvent(new Event(touch))
    five.dispatchEvent(new MouseEvent('click', { detail: 1 }))
    // Screen readers differ in what they call their click.
    for (const detail of [0, 1]) root.querySelector('[value="7"]')!.dispatchEvent(new MouseEvent('click', { detail }))
    // Digits and Backspace count, F5 and letters don't, and a key held down counts once, as its
    // repeats are passed over.
    for (const key of ['0', 'Backspace', 'F5', 'a'])
      for (const repeat of [false, true]) document.body.dispatchEvent(new KeyboardEvent('keydown', { key, repeat, bubbles: true }))
  }
  press()
  during(() => {
    page.isDisabled = true
  })
  press()
  expect(typed).toEqual([5, 7, 7, 0, 'erase'])
})

// Only a gap above 0 and below 2000 ms makes a pair. A last press at this very moment or in the
// future, as after the clock was set back, doesn't.
test.each([
  [1, true],
  [1999, true],
  [2000, false],
  [0, false],
  [-60_000, false],
])('a back press %i ms after the last one: second of a pair %s', (since, isSecondTap) => {
  expect(OnBackKeyUp(Date.now() - since, false, false)).toEqual({ isSecondTap, mylatesttap_Updated: Date.now() })
})

// Amounts per litre are given in euros and shown in cents: 0.065 becomes 6,5. An amount of 0 or an
// unknown type has no figure to show, so the coupon's title stands in for it.
test.each([
  [25, SavingType.Percentage, false, '25%', '25%'],
  [7.5, SavingType.Percentage, false, '7,5%', '7.5%'],
  [0.5, SavingType.Euros, false, '0,50 €', '€0.50'],
  [1000, SavingType.Euros, false, '1000 €', '€1,000'],
  [15, SavingType.Euros, true, 'até 15 €', 'up to €15'],
  [0.08, SavingType.EurosALitre, false, '8 cênt./l', '8 cents/l'],
  [0.065, SavingType.EurosALitre, false, '6,5 cênt./l', '6.5 cents/l'],
  [0, SavingType.Euros, true, 'Fruta', 'Fruta'],
  [25, 'Points', false, 'Fruta', 'Fruta'],
])('a coupon of %d, %s, variable %s: %s', (Amount, Type, IsVariableValue, portuguese, english) => {
  const savings = ['pt', 'en'].map(Locale => {
    Velmora.Locale = Locale
    // Formatted amounts may hold no-break spaces, which would look the same as the expected text
    // and yet differ.
    return couponSaving({ Amount, Type, IsVariableValue, CouponTitle: 'Fruta' }).replace(/\s/g, ' ')
  })
  // The locale is shared by all tests in this module, so it is cleared before the expectation,
  // which may throw.
  Velmora.Locale = ''
  expect(savings).toEqual([portuguese, english])
})

// A title that only repeats the saving, such as "20%", gives way to the description. So does "Leve
// 3 pague 2" with an amount of 0, where the title already is the saving. The offer is the
// description, or the title where that is empty, as with "Peixe".
test.each([
  ['Percentage', 20, 'Talho', 'em carne de bovino', 'Talho', 'em carne de bovino'],
  ['Euros', 3, 'Peixe', '', 'Peixe', 'Peixe'],
  ['Percentage', 20, '20%', 'em vinhos', 'em vinhos', 'em vinhos'],
  ['Euros', 0, 'Leve 3 pague 2', 'em iogurtes', 'em iogurtes', 'em iogurtes'],
  ['Euros', 0, 'Leve 3 pague 2', '', '', ''],
])('a coupon of %s %d, “%s”, “%s” says what it is for', (Type, Amount, CouponTitle, Description, title, offer) => {
  const coupon = { ...exampleCoupon, Type, Amount, CouponTitle, Description }
  expect([couponTitle(coupon), couponOffer(coupon)]).toEqual([title, offer])
})

// The second failure is a real one: the query runs while the table is built, before any test
// starts, and catch turns the error into a value.
test.each([
  ['the phone has no room', new DatabaseError('disk I/O error'), 'espaço livre'],
  ['its query is wrong', await send([{ sql: 'select Nonsense', bindings: [[]] }]).catch((error: unknown) => error), 'Nonsense'],
])('a list that can’t be read because %s says so', async (_, failure, words) => {
  draw(
    class extends Screen {
      /**
       * Rejects at once, so whenRead goes from the empty skeleton to LoadingFailed, which chooses
       * its words by the failure it is given.
       */
      Rows = new Source(this, '', () => Promise.reject(failure), { failsQuietly: true })
    },
    page => whenRead(page.Rows, null, rows => rows),
  )
  await stands()
  expect(root.textContent).toContain(words)
})

// In the first case the failed request is enough, without any time passing. In the second the
// request succeeds but the frame never loads, so only the 20 seconds of waiting can tell.
test.each([
  ['there is no network', () => Promise.reject(new TypeError('Failed to fetch')), 0],
  ['it never comes', async () => new Response(), 20_000],
])('a page in a frame is offered again where %s', async (_, answer, time) => {
  // Outside the document no frame loads.
  const root = document.createElement('div')
  // The test's document doesn't know all that a frame may be allowed, and would say so.
  vi.spyOn(HTMLIFrameElement.prototype, 'sandbox', 'get').mockReturnValue([] as never)
  // The frame keeps reporting a blank document, as one does that has not loaded its page.
  vi.spyOn(HTMLIFrameElement.prototype, 'contentDocument', 'get').mockReturnValue({ URL: 'about:blank' } as Document)
  const ask = vi.spyOn(globalThis, 'fetch').mockImplementation(answer)
  during(() => render(<InternalBrowser src="about:blank" title="Página" />, root))
  // Kept before the wait, to prove that a frame was there at first and has gone since, rather than
  // never drawn.
  const frame = root.querySelector('iframe')
  await act(async () => {
    await vi.advanceTimersByTimeAsync(time)
  })
  // From now on requests succeed, so that the button has something to bring the frame back with.
  ask.mockImplementation(async () => new Response())
  expect([frame, root.querySelector('iframe')]).toEqual([expect.anything(), null])
  during(() => root.querySelector('button')!.click())
  await stands()
  expect(root.querySelector('iframe')).not.toBe(null)
  // The spies sit on shared prototypes and on the global fetch, where later tests would meet them.
  vi.restoreAllMocks()
})

test('a picture that a poor line has lost comes later, and its place has another one until then', async () => {
  during(() => render(<ImageControl src="/art/banners/charity.svg">V</ImageControl>, root))
  const picture = root.querySelector('img')!
  // New attempts go through decode, so this mock decides whether the picture can be had.
  const ask = (picture.decode = vi.fn(() => Promise.reject(new Error('lost'))))
  // Lets the seconds pass, then tells whether the picture is still marked as missing.
  const missing = async (seconds: number) => {
    await vi.advanceTimersByTimeAsync(seconds * 1000)
    return picture.dataset.missing !== undefined
  }
  picture.dispatchEvent(new Event('error'))
  const before = await missing(10)
  // The first ten seconds only saw failures. An attempt within the next ten succeeds and must take
  // the mark away.
  ask.mockResolvedValue(undefined as never)
  expect([before, await missing(10)]).toEqual([true, false])
})

test.each([['finger'], ['screen reader']])('the next tap of a %s takes a notice away, unless it has just brought it', async hand => {
  during(() =>
    render(
      <main>
        <button onClick={() => SnackBar('Copiado')}>Copiar</button>
        <button>Seguinte</button>
        <Notice />
      </main>,
      root,
    ),
  )
  await stands()
  const [copy, next] = root.querySelectorAll('button')
  // The first tap brings the notice, the second, elsewhere, removes it, the third brings it again.
  // The fourth would remove it too, but its own click has just brought it anew, so it stays.
  const shown = [copy!, next!, copy!, copy!].map(button => {
    during(() => {
      // A finger sends pointerdown before its click, a screen reader sends the click alone; both
      // must give the same result.
      if (hand === 'finger') button.dispatchEvent(new Event('pointerdown', { bubbles: true }))
      button.click()
    })
    return notice.IsVisible
  })
  expect(shown).toEqual([true, false, true, true])
})

test('“Ver” leads to what the notice tells of, and the one that waited comes', () => {
  const seen: string[] = []
  during(() => {
    render(<Notice />, root)
    // Both are asked for in one go, so the second has to wait instead of replacing the first.
    for (const Message of ['Carregamento feito', 'Doação feita'])
      showNotice({ Message, TimeElapsed: 8000, isKept: true, OnSee: () => seen.push(Message) })
  })
  during(() => root.querySelector('button')!.click())
  expect([seen, notice.Message]).toEqual([['Carregamento feito'], 'Doação feita'])
  // The last button closes the notice. With none left waiting, nothing takes its place.
  during(() => [...root.querySelectorAll('button')].at(-1)!.click())
  expect(notice.IsVisible).toBe(false)
})

test('a notice stays while a keyboard is at its button', () => {
  during(() => render(<Notice />, root))
  during(() => SnackBar('Guardado'))
  const close = root.querySelector('button')!
  const isThereAfter = (step: () => void) => {
    during(step)
    during(() => vi.advanceTimersByTime(4000))
    return notice.IsVisible
  }
  // The entries run in order on the same notice: four seconds with the focus on its button leave
  // it there, four more after the focus has gone take it away.
  expect([isThereAfter(() => close.focus()), isThereAfter(() => close.blur())]).toEqual([true, false])
})

test('a wait that gets long is spoken in a place that was there before', async () => {
  const page = draw(
    class extends Screen {
      Pay() {
        return this.busy(() => this.pause(3000))
      }
    },
    ({ isBusy }) => <Waiting isBusy={isBusy} />,
  )
  // Found before any waiting starts. Screen readers announce changes in a status region they
  // already know, so the text must come into this same element.
  const place = root.querySelector('[role=status]')!
  // The first entry starts the payment, the others let time pass: nothing is said after one
  // second, the words stand after two. At 3.5 seconds they still do, because the pause is over but
  // its promise settles only in stands.
  const said = [0, 1000, 1000, 1500].map((time, at) => {
    during(() => (at ? vi.advanceTimersByTime(time) : void page.Pay()))
    return place.textContent
  })
  await stands()
  expect([...said, place.textContent]).toEqual(['', '', 'Um momento', 'Um momento', ''])
})

test('whoever puts a digit right in the middle of a number goes on typing there', () => {
  const field = document.createElement('input')
  /** Deletes so many signs before the cursor, and types these. */
  const type = (typed: string, deleted = 0) => {
    // Value and cursor are read first, because assigning the value moves the cursor.
    const { value, selectionStart } = field,
      place = selectionStart! - deleted
    field.value = value.slice(0, place) + typed + value.slice(selectionStart!)
    field.setSelectionRange(place + typed.length, place + typed.length)
    applyMask(field, telephone)
  }
  field.value = '912 845 678'
  // The cursor stands behind the wrong 8. Deleting it leaves 91245678, which the mask groups anew;
  // the 3 must then land between 2 and 4, with the cursor right behind it at 5.
  field.setSelectionRange(5, 5)
  type('', 1)
  type('3')
  expect([field.value, field.selectionStart]).toEqual(['912 345 678', 5])
})

test('a tap that leaves a field with a mistake in it still finds what it was for: only then the mistake takes its place', async () => {
  const OnChange = vi.fn()
  during(() => render(<FormField name="Name" label="Nome" value="Rui " fault="Escreva o nome completo." OnChange={OnChange} />, root))
  during(() => void root.querySelector('input')!.dispatchEvent(new FocusEvent('blur')))
  // Showing the message at once could move the button under the finger before the tap counts, so
  // leaving the field only prepares it.
  expect(root.textContent).not.toContain('Escreva')
  // The blank that the keyboard has added is no mistake.
  expect(OnChange).toHaveBeenCalledWith({ Value: 'Rui' })
  await stands()
  expect(root.textContent).toContain('Escreva')
})

test('a mistake that was just typed is told when somebody wants to save, though they never left the field', () => {
  // Draws into the same root each time, so the field lives on and remembers between the steps that
  // it was typed in.
  const draw = (fault: string, isChecked: boolean) =>
    during(() => render(<FormField isChecked={isChecked} name="Name" label="Nome" value="" fault={fault} OnChange={() => {}} />, root))
  draw('', false)
  during(() => void root.querySelector('input')!.dispatchEvent(new InputEvent('input', { bubbles: true })))
  // The fault is there, but the field still has the cursor and nobody has asked to save, so it
  // stays unsaid.
  draw('Escreva o nome.', false)
  expect(root.textContent).not.toContain('Escreva')
  draw('Escreva o nome.', true)
  expect(root.textContent).toContain('Escreva')
})

test('Enter puts the keyboard away, but in a form, which it sends', () => {
  // Draws the field within the given element, presses Enter in it and tells whether it has lost
  // the focus.
  const isLeft = (Around: 'div' | 'form') => {
    const form = (
      <Around>
        <TextField name="Name" label="Nome" />
      </Around>
    )
    during(() => render(form, root))
    const field = root.querySelector('input')!
    field.focus()
    field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }))
    return document.activeElement !== field
  }
  expect([isLeft('div'), isLeft('form')]).toEqual([true, false])
})

test('the sign that empties a field leaves it the focus, and so is still there when the tap counts', () => {
  const OnChange = vi.fn()
  during(() => render(<FormField name="Name" label="Nome" value="Rui" OnChange={OnChange} />, root))
  const sign = root.querySelector('button')!
  // dispatchEvent returns false when a listener has prevented the default. Here that default would
  // move the focus away from the field.
  expect(sign.dispatchEvent(new MouseEvent('mousedown', { bubbles: true, cancelable: true }))).toBe(false)
  sign.click()
  expect(OnChange).toHaveBeenCalledWith({ Value: '' })
})

// The first 16 pixels decide and are then taken off: 40 gives 24, and 80 gives 64. Whoever starts
// downwards, as with (4, 30), scrolls and stays unheard even at x = 60. Going back to 3 gives 0,
// not a step to the other side, and a cancelled drag ends at 0 wherever it was.
test.each([
  ['taps, not quite still', 'across', [[12, 5]], 'pointerup', []],
  [
    'scrolls',
    'across',
    [
      [4, 30],
      [60, 90],
    ],
    'pointerup',
    [],
  ],
  [
    'drags',
    'across',
    [
      [40, 6],
      [80, 30],
    ],
    'pointerup',
    [24, 64, 'end 64'],
  ],
  [
    'drags back',
    'across',
    [
      [40, 6],
      [3, 6],
    ],
    'pointerup',
    [24, 0, 'end 0'],
  ],
  ['drags, and the browser takes it', 'across', [[-40, 6]], 'pointercancel', [-24, 'end 0']],
] as const)('a finger that %s', (_, way, moves, last, heard) => {
  const part = document.createElement('div')
  // There is no real pointer behind these events that could be captured, so capturing does nothing
  // here.
  part.setPointerCapture = () => {}
  const seen: unknown[] = []
  const touch = (type: string, [clientX, clientY]: readonly [number, number]) =>
    part.dispatchEvent(new PointerEvent(type, { pointerId: 1, clientX, clientY }))
  part.onpointerdown = down =>
    followDrag(
      down,
      way,
      ({ x }) => seen.push(x),
      ({ x }) => seen.push(`end ${x}`),
    )
  touch('pointerdown', [0, 0])
  for (const move of moves) touch('pointermove', move)
  // The finger leaves where its last move was, so the end brings no new position of its own.
  touch(last, moves.at(-1)!)
  expect(seen).toEqual(heard)
})

test('a tap on the card that peeks in shows it and chooses nothing there; a keyboard chooses', () => {
  const chosen: string[] = []
  const cards = ['first', 'next'].map(name => <button onClick={() => chosen.push(name)}>{name}</button>)
  during(() => render(<SwipedCards label="" cards={cards} />, root))
  const [first, next] = root.querySelectorAll('button')
  const shown = vi.spyOn(next!.closest('li')!, 'scrollIntoView')
  // The detail tells the two apart: a tap counts its clicks from 1, a keyboard's click has 0.
  const click = (on: Element, detail: number) => on.dispatchEvent(new MouseEvent('click', { detail, bubbles: true }))
  click(first!, 1)
  click(next!, 1)
  expect(shown).toHaveBeenCalledOnce()
  click(next!, 0)
  // The tap on the second card only scrolled it into view. Its name is here once, from the
  // keyboard's click.
  expect(chosen).toEqual(['first', 'next'])
})
