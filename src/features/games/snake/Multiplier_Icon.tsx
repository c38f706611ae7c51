import css from './Arena.module.css'

/** How much each fruit counts. */
export const Multiplier_Icon = ({ factor }: { factor: number }) => <b class={css.multiplier}>x{factor}</b>
