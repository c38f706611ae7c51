import { onNetworkChange } from '../platform/network'
import { firstFeatureToggles, refreshFeatureToggles } from './featureToggles'
import { sendWaitingLogs } from './sender'

/** Nobody waits for any of this: what was logged before goes out, and the feature toggles come up to date. */
function catchUp() {
  void sendWaitingLogs()
  // Without an answer the last known set goes on.
  refreshFeatureToggles().catch(() => {})
}

/** Begins later: most open the app for its code, and nothing old shares a poor line with that. */
export function startLogging() {
  // They say what home shows.
  void firstFeatureToggles()
  setTimeout(catchUp, 10_000)
  onNetworkChange(isOnline => {
    if (isOnline) catchUp()
  })
  setInterval(catchUp, 60 * 60_000)
}
