import css from './Figure.module.css'

/** The one figure that matters most on a screen: a balance, a price, what was won. However long it is, it keeps its line. */
export const Figure = ({ children }: { children: string }) => (
  <strong class={css.figure} style={{ '--length': children.length }}>
    {children}
  </strong>
)
