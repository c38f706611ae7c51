import type { ComponentChildren } from 'preact'
import css from './Vehicle.module.css'

/**
 * A number plate as it stands on the road, in both themes. It is as large
 * as the text around it; its child may be the field in which it is typed.
 */
export const NumberPlate = ({ children }: { children: ComponentChildren }) => (
  <span class={css.plate}>
    <b>{children}</b>
  </span>
)

interface VehicleProps {
  /** The plate. */
  children: ComponentChildren
  colour: string
}

/** A car from behind, with its plate. It fills the width that it is given. */
export const Vehicle = ({ children, colour }: VehicleProps) => (
  <div class={css.vehicle} style={{ '--car': colour }}>
    <svg viewBox="0 0 160 120" aria-hidden="true">
      <ellipse cx="80" cy="113" rx="66" ry="5" fill="#21354E" opacity=".14" />
      <path d="M26 92h22v16a6 6 0 0 1-6 6H32a6 6 0 0 1-6-6Zm86 0h22v16a6 6 0 0 1-6 6h-10a6 6 0 0 1-6-6Z" fill="#21354E" />
      <path d="m38 52 11-30c2-6 6-8 12-8h38c6 0 10 2 12 8l11 30Z" fill="color-mix(in oklab, var(--car) 84%, #000)" />
      <path d="m48 50 9-24c1-3 3-4 6-4h34c3 0 5 1 6 4l9 24Z" fill="#DDF1F5" />
      <path d="m64 50 12-28h10L74 50Z" fill="#fff" opacity=".6" />
      <path d="M34 46h92c10 0 16 7 16 17v27a6 6 0 0 1-6 6H24a6 6 0 0 1-6-6V63c0-10 6-17 16-17Z" fill="var(--car)" />
      <path d="M14 88h132v8a8 8 0 0 1-8 8H22a8 8 0 0 1-8-8Z" fill="color-mix(in oklab, var(--car) 84%, #000)" />
      <path d="M18 62h13a4 4 0 0 1 4 4v6a4 4 0 0 1-4 4H18Zm124 0h-13a4 4 0 0 0-4 4v6a4 4 0 0 0 4 4h13Z" fill="#FFD9A8" />
      <path d="M18 62h9v14h-9Zm124 0h-9v14h9Z" fill="#B5040A" />
    </svg>
    <NumberPlate>{children}</NumberPlate>
  </div>
)
