/** The shop's awning, in the chain's red; the stalls of a market have colours of their own. */
export const Awning = ({ class: look, colour = '#EB0203' }: { class?: string; colour?: string }) => (
  <svg class={look} viewBox="0 0 390 58" preserveAspectRatio="none" aria-hidden="true">
    <path d="M0 0h390v8H0Z" fill={colour} />
    <path d="M0 0h390v8H0Z" opacity=".23" />
    {[0, 1, 2, 3, 4, 5, 6, 7].map(at => (
      <path key={at} d={`M${at * 48.75} 8h48.75v26a24.38 24.38 0 0 1-48.75 0Z`} fill={at % 2 ? '#FFFFFF' : colour} />
    ))}
  </svg>
)
