const environments: Record<string, 'PRD' | 'PP' | 'TST' | 'DEV'> = {
  brevanta: 'PRD',
  velmora: 'PRD',
  'brevanta-pp': 'PP',
  pp: 'PP',
  'brevanta-tst': 'TST',
  'brevanta-dev': 'DEV',
}

/** Which back end the app talks to, by the first part of its host name. One that isn't known counts as production. */
export function CheckEnvironment(host = location.hostname) {
  const Environment = environments[host.toLowerCase().split('.')[0]!] ?? ''
  return { Environment, isProduction: Environment !== 'TST' && Environment !== 'DEV' }
}

/** Whether the new version is newer. A part that is missing or no number counts as 0. */
export function CompareAppVersions(OldVersion: string, NewVersion: string): boolean {
  const old = OldVersion.split('.')
  for (const [at, part] of NewVersion.split('.').entries()) {
    const difference = (Number(part) | 0) - (Number(old[at]) | 0)
    if (difference) return difference > 0
  }
  return false
}
