import type { ComponentChildren } from 'preact'
import { Block, block, isArriving } from '../runtime'

/** Long enough for a screen's first picture to stand and its movement to end. */
export const settled = 300

interface LaterProps {
  children: ComponentChildren
  /** Somebody wants it before its time. */
  isWanted?: boolean
}

/** What isn't seen at first: it is drawn once the screen's first picture stands, so that it doesn't hold that up. */
export const Later = block(
  class extends Block<LaterProps> {
    IsDue = this.inputs.isWanted || !isArriving()
    OnReady() {
      if (!this.IsDue)
        this.after(settled, () => {
          this.IsDue = true
        })
    }
    OnParametersChanged() {
      if (this.inputs.isWanted) this.IsDue = true
    }
  },
  ({ IsDue, inputs }) => (IsDue || inputs.isWanted) && inputs.children,
)
