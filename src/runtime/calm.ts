/** The cardholder wishes for less movement. */
export const prefersCalm = () => matchMedia('(prefers-reduced-motion: reduce)').matches
