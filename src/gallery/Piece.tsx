import type { ComponentChildren } from 'preact'

/** A piece, and when to take it. */
export const Piece = ({ name, use, children }: { name: string; use: string; children: ComponentChildren }) => (
  <section id={name.split(/\W/)[0]} style="padding:20px 0;border-top:4px double var(--line)">
    <h2>{name}</h2>
    <p style="margin-bottom:12px;font-size:var(--text-s);color:var(--ink-soft)">{use}</p>
    {children}
  </section>
)
