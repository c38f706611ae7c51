import { CommunicationError } from '../runtime/errors'
import { SanitizeHtml } from '../runtime/markup'

/** Whether the character stands in the text so many times, no more and no fewer. */
export const ContainsCharXTimes = (Text: string, Char: string, Times: number) => ({ Contains: Text.split(Char).length === Times + 1 })

/** Takes out emoji and symbols, also the euro sign, long dashes and curly quotes. The hyphen and the apostrophe that phones put into names stay. */
export const RemoveEmojis = (Text: string) =>
  Text.replace(/\u2764\uFE0F|[\u2012-\u2018\u201A-\u27BF\uE000-\uF8FF\u{1F000}-\u{1F7FF}\u{1F910}-\u{1F9FF}]/gu, '')

/** Whether markup, which may be encoded, says anything: a text that is empty hasn't come. */
export const saysSomething = (html: string) => SanitizeHtml(SanitizeHtml(html)).trim() !== ''

/** The same for a source, whose reading fails then. */
export function written(html: string) {
  if (!saysSomething(html)) throw new CommunicationError('The text is empty')
  return html
}

/** What stands for a person without a picture; a name may begin with an emoji. */
export const initialOf = (name: string) => /./u.exec(name)?.[0].toUpperCase() ?? ''
