import Panzoom from '@panzoom/panzoom'
import type { ComponentChildren } from 'preact'
import { Block, block } from '../../../runtime/screen'

class Moving extends Block<{ children: ComponentChildren }> {
  Attach(element: HTMLElement | null) {
    if (!element) return
    const map = Panzoom(element, { contain: 'outside', minScale: 1, maxScale: 5, startScale: 1.5 })
    element.parentElement!.addEventListener('wheel', map.zoomWithWheel, { passive: false })
    this.untilLeft(() => map.destroy())
  }
}

/** A picture that two fingers enlarge and one moves. */
export const PanZoom = block(Moving, ({ inputs, Attach }) => <div ref={Attach} style="width:100%;height:100%">{inputs.children}</div>)
