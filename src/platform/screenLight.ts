import { onResume, shell } from './shell'

/** The screen stays on, and as bright as the shell can make it, until the returned function is called. */
export function keepScreenOn(): () => void {
  if (shell.keepScreenOn) {
    shell.keepScreenOn(true)
    return () => shell.keepScreenOn!(false)
  }
  let lock: WakeLockSentinel | undefined,
    isOver = false
  // The browser takes the lock back when the app leaves the foreground, and gives none on a low battery.
  async function ask() {
    lock = await navigator.wakeLock?.request('screen').catch(() => undefined)
    if (isOver) await lock?.release()
  }
  void ask()
  const stopAsking = onResume(ask)
  return () => {
    isOver = true
    stopAsking()
    void lock?.release()
  }
}
