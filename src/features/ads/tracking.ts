import { LogMessage } from '../../logging/messageLog'

/** An address out of an ad, as long as it leads into the web; else nothing. Others could run a script or read the phone. */
export function webAddress(given: string): string {
  const address = given.trim()
  const url = address && URL.canParse(address, location.href) ? new URL(address, location.href) : undefined
  return url && /^https?:$/.test(url.protocol) ? url.href : ''
}

/** Tells one of an ad's addresses that something has happened. Nobody waits for it, and it learns nothing of who tells. */
export function Send_Url(Url: string) {
  const address = webAddress(Url)
  if (!address) return
  const hasFailed = () => LogMessage('RetailMedia - Send Impressions - CallBackError', 'RetailMedia')
  // The app may not read what others answer, and needn't.
  fetch(address, {
    mode: 'no-cors',
    credentials: 'omit',
    referrerPolicy: 'no-referrer',
    keepalive: true,
    signal: AbortSignal.timeout(10_000),
  }).then(({ ok, type }) => (ok || type === 'opaque' ? undefined : hasFailed()), hasFailed)
}
