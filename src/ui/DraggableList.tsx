import Sortable from 'sortablejs'
import type { ComponentChildren } from 'preact'
import { Block, block, tapSlop } from '../runtime'
import css from './DraggableList.module.css'

interface DraggableListProps {
  class?: string
  /** `<li>` elements with keys; those of the class `draggable-item` can be picked up. */
  children: ComponentChildren
  /** An item was dropped at another place. The host moves its row, and the view follows. */
  OnEnd(move: { FromIndex: number; ToIndex: number }): unknown
}

class Dragging extends Block<DraggableListProps> {
  #list!: HTMLElement

  Attach(list: HTMLElement | null) {
    if (list) this.#list = list
  }

  OnReady() {
    const sorting = Sortable.create(this.#list, {
      group: 'sorting',
      direction: 'horizontal',
      animation: 150,
      draggable: '.draggable-item',
      delay: 150,
      delayOnTouchOnly: true, // a shorter touch taps
      touchStartThreshold: Infinity, // and one that scrolls is taken away
      forceFallback: true,
      fallbackTolerance: tapSlop,
      ghostClass: css.gap,
      fallbackClass: css.held,
      onEnd: ({ item, oldIndex: FromIndex = 0, newIndex: ToIndex = 0 }) => {
        if (FromIndex === ToIndex) return
        // Back to where the view believes it to be.
        item.remove()
        this.#list.insertBefore(item, this.#list.children[FromIndex] ?? null)
        this.run(() => this.inputs.OnEnd({ FromIndex, ToIndex }))
      },
    })
    this.untilLeft(() => sorting.destroy())
  }
}

/** Items that are put in order by dragging. Its host offers another way to those who can't drag. */
export const DraggableList = block(Dragging, ({ inputs, Attach }) => (
  <ul ref={Attach} class={`${css.list} ${inputs.class ?? ''}`}>
    {inputs.children}
  </ul>
))
