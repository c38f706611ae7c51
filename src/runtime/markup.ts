/** The plain text of markup, read without running or loading anything. Escaped tags come out as tags: never put it back as markup. */
export const SanitizeHtml = (Text: string) => new DOMParser().parseFromString(Text, 'text/html').body.textContent ?? ''

const isMarkup = /&#?\w+;|<\/?[a-z]/i

/** Lines that a PDF or a mail has broken in the middle of a sentence go on. Short ones may be a list. */
const joined = (text: string) => text.trim().replace(/\n(?<=[^\n]{40}\n)(?=\p{Ll})/gu, ' ')

/** Some pages hold all their words together with hard spaces: those would break anywhere. Only a sum needs to keep its sign on its line. */
const spaced = (text: string) =>
  (/\u00A0(?<=\p{L}\u00A0)(?=\p{L})/u.test(text) ? text.replaceAll('\u00A0', ' ') : text).replace(/(\d) (?=[€%])/g, '$1\u00A0')

/** What an editor types into a field that must be filled in. */
const isFiller = /^[\s.–—_-]*$/

/** What stands below or beside something else doesn't run into it without its tags. */
const inLines = (markup: string) => markup.replace(/<br\s*\/?>|<\/(?:p|li|div|h\d|tr)>/gi, '\n').replace(/<\/t[dh]>/gi, ' ')

/** What people read of a line into which an editor has pasted markup: "Café &amp; bolos<br>" becomes "Café & bolos". */
export function wordsOf(text: string) {
  // A synchronisation brings thousands, and most have nothing of it.
  if (!text || /^[^\s.–—_-][^&<\n\u00A0€%]*$/.test(text)) return text.trim()
  if (isFiller.test(text)) return ''
  return spaced(joined(isMarkup.test(text) ? SanitizeHtml(inLines(text)) : text))
}

/** Whether markup, encoded or not, is only tags, spaces and filler: "<p><br></p>". */
export const saysNothing = (markup: string) => /^([\s.–—_-]|&(amp;)?nbsp;|<(?!img)[^>]*>|&lt;(?!img)[^&]*&gt;)*$/i.test(markup)

/**
 * The markup of a longer text. The programme keeps it encoded, and so does an editor who pastes it as text. Where there is none, its
 * lines stay lines. Only `SafeHtml` may show it.
 */
export function markupOf(text: string) {
  const inner = SanitizeHtml(text)
  const markup = spaced((isMarkup.test(inner) ? inner : text).replaceAll('&nbsp;', '\u00A0'))
  return /<(p|br|li|div|td|h\d)\b/i.test(markup)
    ? markup
    : joined(markup)
        .replace(/\n\s*\n/g, '\n\n')
        .replaceAll('\n', '<br>')
}
