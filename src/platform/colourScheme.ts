const dark = () => matchMedia('(prefers-color-scheme: dark)')

export const prefersDark = () => dark().matches

/** Tells each change of the phone's own colour scheme, until the returned function is called. */
export function followColourScheme(step: (isDark: boolean) => void): () => void {
  const scheme = dark()
  const follow = () => step(scheme.matches)
  scheme.addEventListener('change', follow)
  return () => scheme.removeEventListener('change', follow)
}
