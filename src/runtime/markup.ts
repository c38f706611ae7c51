/** The plain text of markup, read without running or loading anything. Escaped tags come out as tags: never put it back as markup. */
export const SanitizeHtml = (Text: string) => new DOMParser().parseFromString(Text, 'text/html').body.textContent ?? ''

const isMarkup = /&#?\w+;|<\/?[a-z]/i

/** What stands below or beside something else doesn't run into it without its tags. */
const inLines = (markup: string) => markup.replace(/<(br|\/(p|li|div|h\d|tr|td|th))\b[^>]*>/gi, '\n')

/** What people read of a line into which an editor has pasted markup: "Café &amp; bolos<br>" becomes "Café & bolos". */
export const wordsOf = (text: string) => (isMarkup.test(text) ? SanitizeHtml(inLines(text)) : text).trim()

/** Whether markup, encoded or not, is only tags and spaces: "<p><br></p>". */
export const saysNothing = (markup: string) => /^(\s|&(amp;)?nbsp;|<(?!img)[^>]*>|&lt;(?!img)[^&]*&gt;)*$/i.test(markup)

/**
 * The markup of a longer text. The programme keeps it encoded, and so does an editor who pastes it as text. Where there is none, its
 * lines stay lines. Only `SafeHtml` may show it.
 */
export function markupOf(text: string) {
  const inner = SanitizeHtml(text)
  const markup = isMarkup.test(inner) ? inner : text
  return /<(p|br|li|div|td|h\d)\b/i.test(markup) ? markup : markup.trim().replaceAll('\n', '<br>')
}
