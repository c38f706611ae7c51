/**
 * Draws two decorative scenes that share one plane, which points right around its own origin. Each
 * scene's transform acts on it from right to left: scaled first, then tilted 24 degrees nose up,
 * then moved into place. The hills, the discs and Horizon's clouds take their colours from custom
 * properties that the surrounding styles must set. The gradient ids near and far count for the
 * whole page, so another inline drawing must not reuse them.
 */
const Plane = ({ transform }: { transform: string }) => (
  <g transform={transform}>
    <path d="M-6-4 18-42h12L18-4Zm0 8 24 38h12L18 4Z" fill="#D5DEE8" />
    <path d="M-40-8h74c12 0 22 4 22 8s-10 8-22 8h-74Z" fill="#fff" />
    <path d="M-40-8-52-28h12L-26-8Z" fill="#4E9A35" />
    <path d="M-40-8h14v16h-14Z" fill="#4E9A35" />
    <path d="M6 0h2m10 0h2m10 0h2" stroke="#0099B4" stroke-width="5" stroke-linecap="round" />
  </g>
)

/** Behind the balance: where it could take you. */
export const Horizon = () => (
  <svg viewBox="0 0 390 220" aria-hidden="true">
    <defs>
      <linearGradient id="near" x2="0" y2="1">
        <stop stop-color="var(--hill)" />
        <stop offset="1" stop-color="var(--ground)" />
      </linearGradient>
      <linearGradient id="far" x2="0" y2="1">
        <stop stop-color="var(--hill-far)" />
        <stop offset="1" stop-color="var(--ground)" />
      </linearGradient>
    </defs>
    <circle cx="304" cy="110" r="74" fill="var(--hill-far)" />
    <path d="M150 220c30-60 90-74 140-58 40 12 70 0 100-16v74Z" fill="url(#far)" />
    <path d="M0 220v-48c60-24 120-20 170 4 60 28 140 20 220 4v40Z" fill="url(#near)" />
    <g fill="var(--cloud)">
      <path d="M206 146a14 14 0 0 1 25-9 13 13 0 0 1 23 9Z" />
      <path d="M348 56a12 12 0 0 1 21-7 11 11 0 0 1 19 7Z" />
    </g>
    <path d="M112 172c60 4 114-10 150-40" stroke="#74B442" stroke-width="4" stroke-linecap="round" stroke-dasharray="2 11" fill="none" />
    <Plane transform="translate(300 108) rotate(-24) scale(1.05)" />
  </svg>
)

/**
 * The plane comes last because later shapes paint over earlier ones: the dashed trail ends at
 * 120,96, and the plane's body covers that end.
 */
export const Sky = () => (
  <svg width="280" viewBox="0 0 280 200" aria-hidden="true">
    <circle cx="140" cy="100" r="94" fill="var(--disc)" />
    <path
      d="M30 150a18 18 0 0 1 32-11 17 17 0 0 1 30 11Zm150 24a16 16 0 0 1 28-9 15 15 0 0 1 26 9ZM68 52a12 12 0 0 1 21-7 11 11 0 0 1 19 7Z"
      fill="#fff"
    />
    <path d="M36 124c36-2 62-12 84-28" stroke="#fff" stroke-width="5" stroke-linecap="round" stroke-dasharray="8 10" fill="none" />
    <Plane transform="translate(162 84) rotate(-24) scale(1.35)" />
  </svg>
)
