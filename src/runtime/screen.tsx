import { computed, configure, makeObservable, observable, observableRef, Reaction } from 'mobx'
import { Component, createContext, options, type ComponentChildren, type ComponentType, type VNode } from 'preact'
import { useContext, useLayoutEffect, useState } from 'preact/hooks'
import { onBack } from './back'
import { ScreenMissing, unhandled } from './errors'
import type { RecordType } from './record'
import { back, backTo, go, type InputsOf, type OpenScreen, type ScreenName, type Transition, visitInView, type WayBack } from './router'
import { readAll, Source } from './source'
import { locale } from './texts'

configure({ enforceActions: 'never' })

/**
 * What the steps of every screen and block stand on.
 * All that they start ends with them: timers, listeners, late navigation.
 *
 * It begins once it is on the page, and is left when another screen opens (`left`). Mostly it vanishes then. A screen that lasts only
 * rests, with all its blocks, until it is woken.
 */
export abstract class Logic<I = {}> {
  /** How many steps the cardholder waits for, on this screen with all its blocks. */
  waits = 0
  /** The block or screen that holds this one. */
  holder?: Logic<any>
  #left = false
  readonly #ends: (() => void)[] = []
  /** A screen's blocks and itself, in the order in which they began. */
  readonly #parts = new Set<Logic<any>>()

  constructor(public inputs: I) {}
  OnInitialize?(): unknown
  OnReady?(): unknown
  OnDestroy?(): unknown
  /** Gets what a step didn't handle; what it throws goes on to the holder. */
  OnError?(error: unknown): unknown

  get left() {
    return this.#left
  }

  /** Whether its screen works on something that the cardholder waits for. */
  get isBusy() {
    return this.screen.waits > 0
  }

  async go<N extends ScreenName>(name: N, inputs?: InputsOf<N>, transition?: Transition) {
    if (!this.left) await go(name, inputs, transition)
  }

  async back(steps?: number, transition?: Transition) {
    if (!this.left) await back(steps, transition)
  }

  /** To a screen by its name: returns there, or opens it in this one's place. */
  async backTo<N extends ScreenName>(name?: N, inputs?: InputsOf<N> | {}, transition?: WayBack) {
    if (!this.left) await backTo(name, inputs, transition)
  }

  on(target: EventTarget, event: string, step: (event: any) => unknown) {
    const listener = (event: Event) => this.run(() => step(event))
    target.addEventListener(event, listener)
    this.untilLeft(() => target.removeEventListener(event, listener))
  }

  after(milliseconds: number, step: () => unknown): () => void {
    const timer = setTimeout(() => this.run(step), milliseconds)
    return this.untilLeft(() => clearTimeout(timer))
  }

  /** A moment's wait. For whoever has left, nothing follows. */
  pause(milliseconds: number) {
    return new Promise<void>(done => this.after(milliseconds, done))
  }

  every(milliseconds: number, step: () => unknown): () => void {
    const timer = setInterval(() => this.run(step), milliseconds)
    return this.untilLeft(() => clearInterval(timer))
  }

  /** The back key runs this step, until the screen is left or the returned function is called. */
  onBack(step: () => unknown): () => void {
    return this.untilLeft(onBack(() => this.run(step)))
  }

  /** Ends something with the screen, or before; at once when a late step started it after the screen was left. */
  untilLeft(end: () => void): () => void {
    if (this.left) end()
    else this.#ends.push(end)
    return end
  }

  /**
   * Raises the veil until the work is over, however it ends: over the screen and its open sheet, which stays open. Meanwhile taps and the
   * back key do nothing there. Only `askToConfirm` and `askForPin` can ask something on the way. Work within work is part of it.
   */
  async busy(work: () => Promise<unknown>) {
    const { screen } = this
    const leaveBackKey = onBack(() => {})
    // The work begins before the veil is raised, so that a screen that needn't be fetched opens without one. In a promise, what throws at
    // once ends like what throws later.
    const working = (async () => work())()
    screen.waits++
    let isOver = false
    const end = this.untilLeft(() => {
      if (isOver) return
      isOver = true
      leaveBackKey()
      screen.waits--
    })
    try {
      await working
    } finally {
      end()
    }
  }

  /** The screen that this belongs to. */
  get screen(): Logic<any> {
    return this.holder?.screen ?? this
  }

  /** Reads what the sources declare, in their order: at the start, and when everything is to be tried again. */
  readSources() {
    for (const source of this.sources) source.status = 'idle'
    return readAll(this.sources.filter(({ plan }) => !plan.after))
  }

  /** Reads what couldn't be read before, also what a step had asked for. */
  readAgain(): Promise<unknown> {
    return Promise.all(this.sources.filter(({ status }) => status === 'failed').map(source => source.catchUp()))
  }

  get sources(): Source<any, any>[] {
    return Object.values(this).filter(field => field instanceof Source)
  }

  /** Runs a step that nobody waits for: its failure takes the road of errors. */
  run(step: () => unknown) {
    try {
      const result = step()
      return result instanceof Promise ? result.catch(error => this.fail(error)) : result
    } catch (error) {
      void this.fail(error)
    }
  }

  /** The road of errors: this block, those that hold it, the screen, then the app's last handler. What was left is passed over. */
  async fail(error: unknown): Promise<void> {
    try {
      if (this.left || !this.OnError || error instanceof ScreenMissing) throw error
      await this.OnError(error)
    } catch (error) {
      if (this.holder) await this.holder.fail(error)
      else if (!this.left) await unhandled(error, this.flow)
    }
  }

  /** The flow of screens this one belongs to, as the log names it. */
  get flow(): string {
    return this.holder?.flow ?? ''
  }

  /** The steps of its life: initialise, then its sources and, once it is drawn, its ready step. On a screen that rests they wait. */
  begin() {
    const { screen } = this
    screen.#parts.add(this)
    this.#left = screen.#left
    if (!this.left) void this.run(this.#start)
  }

  #start = async () => {
    const initializing = this.OnInitialize?.()
    if (initializing instanceof Promise) await initializing
    if (this.left) return
    this.run(() => this.readSources())
    if (this.sources.length) this.on(window, 'online', () => this.readAgain())
    await this.OnReady?.()
  }

  leave() {
    if (this.left) return
    this.run(() => this.OnDestroy?.())
    this.#left = true
    // Where one fails, the others end all the same.
    this.#ends.splice(0).forEach(end => this.run(end))
  }

  /** It is no longer on the page. */
  vanish() {
    this.leave()
    this.screen.#parts.delete(this)
  }

  /** Leaves a screen with all its blocks. What they know and show stays, for when it is opened again. */
  rest() {
    ;[...this.#parts].reverse().forEach(part => part.leave())
  }

  /** A screen that has rested is opened again: every step of its life runs once more, on what it had. */
  wake(inputs: I) {
    this.inputs = inputs
    this.#left = false
    this.#parts.forEach(part => part.begin())
  }
}

export abstract class Screen<I = {}> extends Logic<I> {
  /** It only leads on: whoever goes back passes it over. */
  declare readonly IsPassedOver?: boolean

  /** A screen that lasts is out of sight: what shouldn't be there again, such as an open sheet, goes now. */
  OnPutAway?(): unknown

  /** From now on the screen has these inputs, with what was chosen on it, also for whoever comes back here. */
  keepInputs(inputs: Partial<I>) {
    if (this.left) return
    this.inputs = { ...this.inputs, ...inputs }
    const visit = visitInView()
    if (visit) visit.inputs = { ...visit.inputs, ...inputs }
  }
}

export abstract class Block<P = {}> extends Logic<P> {
  /** The holder gave other inputs; not called for the first ones. */
  OnParametersChanged?(): unknown
}

/** Fields become observable, getters computed, methods bound: a step assigns, and the view follows. */
function observed<T extends Logic<any>>(logic: T): T {
  const kinds: Record<string, unknown> = { inputs: observableRef }
  for (const [name, value] of Object.entries(logic))
    if (!['inputs', 'holder'].includes(name) && !(value instanceof Source)) kinds[name] = observable
  // From its own class up to `Logic`: what a class overrides is there already.
  for (let type = Object.getPrototypeOf(logic); type !== Object.prototype; type = Object.getPrototypeOf(type))
    for (const [name, { value: method }] of Object.entries(Object.getOwnPropertyDescriptors(type))) {
      if (method && name !== 'constructor' && !Object.hasOwn(logic, name)) (logic as any)[name] = method.bind(logic)
      if (!method && type !== Logic.prototype) kinds[name] ??= computed
    }
  return makeObservable(logic, kinds as any)
}

const Holder = createContext<Logic<any> | undefined>(undefined)

const isText = (part: unknown) => typeof part === 'string' || typeof part === 'number'

/** "Taken on {day}, at {hour}" is one text: an iPhone's screen reader would stop at each piece. The others keep their places. */
const inOnePiece = (parts: unknown[]) =>
  parts.map((part, at) => {
    if (!isText(part)) return part
    if (isText(parts[at - 1])) return null
    let text = `${part}`
    while (isText(parts[++at])) text += parts[at]
    return text
  })

/**
 * The logic whose part of the page is being drawn. A plain component, such as a `<Row>` that a screen places, draws later than the screen
 * itself: what its elements do belongs to the screen all the same.
 */
let drawing: Logic<any> | undefined
const drawnFor = new WeakMap<object, Logic<any>>()

/** A finger, a keyboard and a form's last field send these. */
const taps = ['click', 'submit']

/**
 * What an element of the page does (`onClick`, `onInput` ...) belongs to the logic that draws it: a failure takes its road, and while the
 * screen is busy a tap does nothing. What a component or a block is given goes as it is: it ends at some element, or in a block's step.
 */
const handler = (owner: Logic<any>, step: (event: Event) => unknown) => (event: Event) => {
  if (owner.left) return
  if (owner.isBusy && taps.includes(event.type)) return event.preventDefault()
  return owner.run(() => step(event))
}

/** Preact's own additions hear by `__r` that a component begins to draw. */
const hooks: typeof options & { __r?(vnode: VNode<any>): void } = options
const before = { ...hooks }
hooks.vnode = (vnode: VNode<any>) => {
  const { type, props } = vnode
  if (typeof type === 'string') {
    if (Array.isArray(props.children)) props.children = inOnePiece(props.children)
    if (drawing)
      for (const name in props) if (name.startsWith('on') && typeof props[name] === 'function') props[name] = handler(drawing, props[name])
  } else if (drawing && type) drawnFor.set(props, drawing)
  before.vnode?.(vnode)
}
hooks.__r = vnode => {
  drawing = drawnFor.get(vnode.props)
  before.__r?.(vnode)
}
hooks.diffed = vnode => {
  drawing = undefined
  before.diffed?.(vnode)
}

/** The block that gets new inputs while it is being drawn: they needn't draw it once more. */
let receiving: Logic<any> | undefined

/** Draws, and draws again when a variable that the drawing read has changed. */
function useObserved<T>(logic: Logic<any>, draw: () => T): T {
  const [, redraw] = useState(0)
  const [reaction] = useState(
    () =>
      new Reaction('view', () => {
        if (receiving !== logic) redraw(n => n + 1)
      }),
  )
  useLayoutEffect(() => () => reaction.dispose(), [reaction])
  let drawn!: T, failure: unknown
  reaction.track(() => {
    drawing = logic
    // The plain components in it say their words in the language of now.
    locale()
    try {
      drawn = draw()
    } catch (error) {
      failure = error
    }
  })
  if (failure) throw failure
  return drawn
}

function useLogic<L extends Logic<any>>(make: () => L): L {
  const holder = useContext(Holder)
  const [logic] = useState(() => {
    const logic = observed(make())
    logic.holder = holder
    return logic
  })
  useLayoutEffect(() => {
    logic.begin()
    return () => logic.vanish()
  }, [logic])
  return logic
}

interface ViewProps<I> {
  inputs: I
  /** Learns the screen's logic. */
  openScreen?: OpenScreen
}

export interface ScreenType<I> {
  readonly inputs: RecordType<I>
  readonly View: ComponentType<ViewProps<I>>
}

/** A screen: its typed inputs, its logic (a fresh one each visit, unless the screen lasts) and its view. */
export function screen<I, L extends Screen<I>>(
  inputs: RecordType<I>,
  Type: new (inputs: I) => L,
  view: (logic: L) => ComponentChildren,
): ScreenType<I> {
  function View({ inputs, openScreen }: ViewProps<I>) {
    const logic = useLogic(() => new Type(inputs))
    if (openScreen) openScreen.logic = logic
    return <Holder.Provider value={logic}>{useObserved(logic, () => view(logic))}</Holder.Provider>
  }
  return { inputs, View }
}

const isOther = (before: any, after: any, names = Object.keys({ ...before, ...after })) =>
  names.some(name => !Object.is(before[name], after[name]))

/** Events and content come anew with each drawing of the holder; the other inputs are what a block's steps follow. */
const isNews = (before: any, after: any) =>
  isOther(
    before,
    after,
    Object.keys({ ...before, ...after }).filter(name => name !== 'children' && typeof after[name] !== 'function'),
  )

/** A block: the same, with its inputs and events as properties. Its steps may wait for what an event's handler returns. */
export function block<P extends object, L extends Block<P>>(
  Type: new (inputs: P) => L,
  view: (logic: L) => ComponentChildren,
): ComponentType<P> {
  function View(inputs: P) {
    const logic = useLogic(() => new Type(inputs))
    const hasNews = isNews(logic.inputs, inputs)
    receiving = logic
    logic.inputs = inputs
    receiving = undefined
    useLayoutEffect(() => {
      if (hasNews && logic.OnParametersChanged) logic.run(() => logic.OnParametersChanged!())
    })
    return <Holder.Provider value={logic}>{useObserved(logic, () => view(logic))}</Holder.Provider>
  }
  /** A holder that draws again with the same inputs leaves the block as it stands. */
  return class extends Component<P> {
    override shouldComponentUpdate(inputs: P) {
      return isOther(this.props, inputs)
    }
    render() {
      return <View {...this.props} />
    }
  }
}
