/** A drawn sign: one stroke, round ends, on a field of 24. It takes the colour of the text around it. */
export const icon = /* @__NO_SIDE_EFFECTS__ */ (d: string) => (props: { size?: number }) => (
  <svg
    width={props.size ?? 24}
    height={props.size ?? 24}
    viewBox="0 0 24 24"
    fill="none"
    stroke="currentColor"
    stroke-width="1.75"
    stroke-linecap="round"
    stroke-linejoin="round"
    aria-hidden="true"
    style="flex:none">
    <path d={d} />
  </svg>
)
