/** The plain text of markup, read without running or loading anything. Escaped tags come out as tags: never put it back as markup. */
export const SanitizeHtml = (Text: string) => new DOMParser().parseFromString(Text, 'text/html').body.textContent ?? ''

const isMarkup = /&#?\w+;|<\/?[a-z]/i

/**
 * What people read of a line into which an editor has pasted markup: "Café &amp; bolos<br>" becomes "Café & bolos". A sum keeps its sign
 * on the same line.
 */
export const wordsOf = (text: string) =>
  (isMarkup.test(text) ? SanitizeHtml(text.replace(/<br\s*\/?>|<\/(?:p|li|div)>/gi, '\n')) : text)
    .trim()
    .replace(/(\d) (?=[€%])/g, '$1\u00A0')
