import { Block, block, formatMoney } from '../../runtime'
import { settled } from '../../ui/Later'

/** The reels come when there is something to roll: home doesn't carry them. */
let reels: typeof import('../../ui/SpinningReelsWithStartValue') | undefined

class SumLogic extends Block<{ Value: number }> {
  /** What was seen last. */
  Seen = this.inputs.Value
  IsRolling = false

  OnReady() {
    if (this.inputs.Value !== this.Seen) this.OnParametersChanged()
  }

  /** The old sum is seen once more, when the screen stands. */
  OnParametersChanged() {
    this.after(settled, this.Roll)
  }

  async Roll() {
    if (!matchMedia('(prefers-reduced-motion: reduce)').matches)
      reels ??= await import('../../ui/SpinningReelsWithStartValue').catch(() => undefined)
    this.IsRolling = reels !== undefined
    this.after(this.IsRolling ? 1000 : 0, this.Rest)
  }

  Rest() {
    this.IsRolling = false
    this.Seen = this.inputs.Value
  }
}

/** A sum of money. A new one rolls in from the one that was seen last: after a purchase, a top-up or a donation. */
export const Sum = block(SumLogic, ({ inputs: { Value }, Seen, IsRolling }) =>
  IsRolling && reels ? <reels.SpinningReelsWithStartValue StartValue={Seen} Value={Value} format={formatMoney} /> : formatMoney(Seen),
)
