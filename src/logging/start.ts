import { onNetworkChange } from '../platform/network'
import { refreshFeatureToggles } from './featureToggles'
import { sendWaitingLogs } from './sender'

/** Nobody waits for any of this: what was logged before goes out, and the feature toggles come up to date. */
function catchUp() {
  void sendWaitingLogs()
  // Without an answer the last known set goes on.
  refreshFeatureToggles().catch(() => {})
}

/** The app calls this once its first screen stands. */
export function startLogging() {
  if ('requestIdleCallback' in globalThis) requestIdleCallback(catchUp)
  else setTimeout(catchUp, 1000)
  onNetworkChange(isOnline => { if (isOnline) catchUp() })
  setInterval(catchUp, 60 * 60_000)
}
