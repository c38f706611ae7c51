import { onNetworkChange } from '../platform/network'
import { refreshFeatureToggles } from './featureToggles'
import { sendWaitingLogs } from './sender'

/** Nobody waits for any of this: what was logged before goes out, and the feature toggles come up to date. */
function catchUp() {
  void sendWaitingLogs()
  // Without an answer the last known set goes on.
  refreshFeatureToggles().catch(() => {})
}

/** Begins a little later, so that no start shares its time with old records. */
export function startLogging() {
  setTimeout(catchUp, 3000)
  onNetworkChange(isOnline => {
    if (isOnline) catchUp()
  })
  setInterval(catchUp, 60 * 60_000)
}
