import { Block, block, say } from '../runtime'
import { IconButton } from './Button'
import css from './fields.module.css'
import { MinusIcon, PlusIcon } from './icons'

interface QuantityInputProps {
  InitialValue: number
  MinValue: number
  MaxValue: number
  /** Only then does a change of the inputs reach what is shown. */
  IsReset?: boolean
  /** How many is what the screen asks. */
  isBig?: boolean
  /** What is counted, for a screen reader. */
  label?: string
  ValueChangedEvent(change: { Value: number }): unknown
}

class Quantity extends Block<QuantityInputProps> {
  Value = 0
  bounds: [least: number, most: number] = [0, 0]

  OnInitialize() {
    const { InitialValue, MinValue, MaxValue } = this.inputs
    this.bounds = [MinValue, MaxValue]
    this.Value = InitialValue < MinValue ? MinValue : Math.min(InitialValue, MaxValue)
  }

  OnParametersChanged() {
    if (this.inputs.IsReset) this.OnInitialize()
  }

  /** No step leads on from here. Where nothing can be chosen, the highest may lie below the lowest, and both ends are reached. */
  isAtEnd(by: 1 | -1) {
    const [least, most] = this.bounds
    return by > 0 ? this.Value >= most : this.Value <= least
  }

  Step(by: 1 | -1) {
    if (this.isAtEnd(by)) return
    this.Value += by
    return this.inputs.ValueChangedEvent({ Value: this.Value })
  }
}

export const QuantityInput = block(Quantity, ({ Value, isAtEnd, Step, inputs: { isBig, label = say('Quantidade', 'Quantity') } }) => (
  <div class={css.quantity} data-big={isBig} role="group" aria-label={label}>
    {/* At its end a button keeps the focus, which a disabled one would lose. */}
    <IconButton label={say('Menos um', 'One less')} aria-disabled={isAtEnd(-1)} onClick={() => Step(-1)}>
      <MinusIcon size={20} />
    </IconButton>
    <output>{Value}</output>
    <IconButton label={say('Mais um', 'One more')} aria-disabled={isAtEnd(1)} onClick={() => Step(1)}>
      <PlusIcon size={20} />
    </IconButton>
  </div>
))
