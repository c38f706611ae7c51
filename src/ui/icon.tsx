/** The app's drawn signs: one stroke, round ends, on a field of 24. They take the colour of the text around them. */
export const icon = (d: string) => (props: { size?: number }) => (
  <svg width={props.size ?? 24} height={props.size ?? 24} viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="1.75"
    stroke-linecap="round" stroke-linejoin="round" aria-hidden="true" style="flex:none"><path d={d} /></svg>
)

export const ArchiveIcon = /* @__PURE__ */ icon('M4 5h16v4H4ZM5.5 9v10h13V9M10 13h4')
