/** The piggy bank of the savings, with a coin on its way in. */
export const Pig = ({ class: look, width = 60 }: { class?: string; width?: number }) => (
  <svg class={look} width={width} viewBox="-58 -62 118 102" fill="none" aria-hidden="true">
    <path d="M-28 20h14v16a4 4 0 0 1-4 4h-6a4 4 0 0 1-4-4Zm36 0h14v16a4 4 0 0 1-4 4h-6a4 4 0 0 1-4-4Z" fill="#E07A93" />
    <path
      d="M-44 4c0-20 20-32 44-32 6 0 12 1 17 3 3-7 8-11 15-11-2 6-3 12-1 19 7 6 11 13 11 21 0 18-18 30-43 30s-43-12-43-30Z"
      fill="#F4A7B9"
    />
    <rect x="36" y="-6" width="17" height="20" rx="7" fill="#F7BDCA" />
    <path d="M42 2v4m6-4v4" stroke="#D9547A" stroke-width="3" stroke-linecap="round" />
    <circle cx="24" cy="-4" r="3.5" fill="#21354E" />
    <path d="M-16-18c9-4 19-4 28-1" stroke="#D9547A" stroke-width="5" stroke-linecap="round" />
    <path d="M-43 2c-9 0-11-8-6-12" stroke="#F4A7B9" stroke-width="5" stroke-linecap="round" />
    <g transform="translate(-1 -45)">
      <circle r="15" fill="#F6C445" />
      <circle r="11" fill="#FCD872" />
      <path d="M5-5a6.5 6.5 0 1 0 0 10M-8-2h8m-8 4h8" stroke="#C98A1B" stroke-width="2.5" stroke-linecap="round" />
    </g>
  </svg>
)
