import { Block, block, say } from '../runtime'
import { Slow } from './Slow'
import css from './Veil.module.css'

/**
 * Lies over a screen that has nothing to show yet. Over one that is busy the layouts place it, by `Waiting`. Over a part alone it lets
 * taps through.
 */
export const Veil = ({ isPart }: { isPart?: boolean }) => (
  <div class={isPart ? `${css.veil} ${css.part}` : css.veil} role="progressbar" aria-label={say('Um momento', 'One moment')}>
    <Slow />
  </div>
)

class Wait extends Block<{ isBusy: boolean }> {
  IsLong = false
  #stop = () => {}

  OnParametersChanged() {
    this.#stop()
    this.IsLong = false
    if (this.inputs.isBusy)
      this.#stop = this.after(1500, () => {
        this.IsLong = true
      })
  }
}

/** The veil, and words for who doesn't see it: a screen reader speaks them only in a place that it knows, so that is always there. */
export const Waiting = block(Wait, ({ inputs, IsLong }) => (
  <>
    <p class="spoken" role="status">
      {IsLong && say('Um momento', 'One moment')}
    </p>
    {inputs.isBusy && <Veil />}
  </>
))
