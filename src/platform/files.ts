import { shell } from './shell'

export const fromBase64 = (text: string) => Uint8Array.from(atob(text), letter => letter.charCodeAt(0))

let saved = { name: '', at: -Infinity }

/** Offers a file to the phone's share sheet, or saves it where there is none. False when the cardholder changed their mind. */
export async function shareFile(file: File): Promise<boolean> {
  if (shell.shareFile) return shell.shareFile(file)
  if (navigator.canShare?.({ files: [file] }))
    try {
      await navigator.share({ files: [file] })
      return true
    } catch (failure) {
      if ((failure as Error).name === 'AbortError') return false
    }
  saveFile(file)
  return true
}

export function saveFile(file: File) {
  // Nothing covers the button: a double tap would save it twice.
  const at = performance.now()
  if (file.name === saved.name && at - saved.at < 1000) return
  saved = { name: file.name, at }
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = file.name
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}
