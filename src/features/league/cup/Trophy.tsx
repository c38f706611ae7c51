/** The cup itself. */
export const Trophy = ({ size = 28, class: look }: { size?: number; class?: string }) => (
  <svg class={look} width={size} height={(size * 34) / 30} viewBox="0 0 30 34" aria-hidden="true">
    <path d="M6 6H1.5c0 7 2.5 10 7 10.5M24 6h4.5c0 7-2.5 10-7 10.5" stroke="#D99A1E" stroke-width="2.5" fill="none" />
    <path d="M6 2h18v11a9 9 0 0 1-18 0Z" fill="#F6C445" />
    <path d="M13 21h4v6h-4Z" fill="#D99A1E" />
    <path d="M7 27h16v5H7Z" fill="#F6C445" />
    <path d="m15 6 1.5 3 3.5.5-2.5 2.5.5 3.5-3-1.5-3 1.5.5-3.5L10 9.5l3.5-.5Z" fill="#fff" />
  </svg>
)
