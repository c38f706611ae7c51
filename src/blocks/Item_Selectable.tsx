import css from './Item_Selectable.module.css'

interface ItemSelectableProps {
  isChosen: boolean
  children: string
  onClick(): unknown
}

/** One of several answers that go together, such as the reasons of a rating. */
export const Item_Selectable = ({ isChosen, children, onClick }: ItemSelectableProps) => (
  <button type="button" class={css.item} aria-pressed={isChosen} onClick={onClick}>
    {children}
  </button>
)
