import { arriving, Block, block, formatMoney, prefersCalm, Source } from '../../runtime'
import { settled } from '../../ui/Later'

class SumLogic extends Block<{ Value: number }> {
  /** What was seen last. */
  Seen = this.inputs.Value
  IsRolling = false
  /** They come when there is something to roll: home doesn't carry them. On a poor line the new sum doesn't wait for them. */
  Reels = new Source(
    this,
    undefined,
    async () => (await arriving(import('../../ui/SpinningReelsWithStartValue'), 500)).SpinningReelsWithStartValue,
    { onDemand: true, evenIfFailed: true },
  )

  OnReady() {
    if (this.inputs.Value !== this.Seen) this.OnParametersChanged()
  }

  /** The old sum is seen once more, when the screen stands. */
  OnParametersChanged() {
    this.after(settled, this.Roll)
  }

  async Roll() {
    if (!prefersCalm()) await this.Reels.refresh()
    this.IsRolling = this.Reels.answer !== undefined
    this.after(this.IsRolling ? 1000 : 0, this.Rest)
  }

  Rest() {
    this.IsRolling = false
    this.Seen = this.inputs.Value
  }
}

/** A sum of money. A new one rolls in from the one that was seen last: after a purchase, a top-up or a donation. */
export const Sum = block(SumLogic, ({ inputs: { Value }, Seen, IsRolling, Reels }) =>
  IsRolling && Reels.answer ? <Reels.answer StartValue={Seen} Value={Value} format={formatMoney} /> : formatMoney(Seen),
)
