import Panzoom from '@panzoom/panzoom'
import type { ComponentChildren } from 'preact'
import { Block, block } from '../../../runtime'

interface MovingProps {
  /** What stands in the middle at first: how far from the picture's own middle, in its widths. */
  from?: { x: number; y: number }
  children: ComponentChildren
}

class Moving extends Block<MovingProps> {
  Attach(element: HTMLElement | null) {
    if (!element) return
    const { x, y } = this.inputs.from ?? { x: 0, y: 0 },
      width = element.clientWidth
    const map = Panzoom(element, { contain: 'outside', minScale: 1, maxScale: 5, startScale: 1.5, startX: -x * width, startY: -y * width })
    element.parentElement!.addEventListener('wheel', map.zoomWithWheel, { passive: false })
    this.untilLeft(() => map.destroy())
  }
}

/** A picture that two fingers enlarge and one moves. */
export const PanZoom = block(Moving, ({ inputs, Attach }) => (
  <div ref={Attach} style="width:100%;height:100%">
    {inputs.children}
  </div>
))
