import { type ComponentChildren, Fragment } from 'preact'
import { langOf, say } from '../runtime'

/** Where a line ends before a marked word, an iPhone's screen reader would say it as one with the word before. */
const withItsSpaces = 'white-space-collapse: preserve'

/**
 * A sentence with marked words in it: an iPhone's screen reader says it in one go, and doesn't stop at each of its parts. Nothing in it
 * can be tapped.
 */
export const Sentence = ({ style = withItsSpaces, children }: { style?: string; children: ComponentChildren }) => (
  // An iPhone's own role, which the standard lacks.
  <span role={'text' as 'none'} style={style}>
    {children}
  </span>
)

/**
 * An address or a document's number: it goes into a line of its own first, and only then on behind one of its signs, not in a word
 * or a price. A full stop after it is part of it.
 */
export const Breakable = ({ children }: { children: string }) => (
  <Sentence style="display: inline-block">
    {children.split(/(?<=[@/])|(?<=\.)(?!\d)/).map((part, at) => (
      <Fragment key={at}>
        {at > 0 && <wbr />}
        {part}
      </Fragment>
    ))}
  </Sentence>
)

/** A card's digits in a name: a screen reader says them one by one, and makes no thousands or billions of them. */
export const spelt = (digits: string) => digits.split('').join(' ')

/** The same where they are seen. */
export const Digits = ({ children }: { children: string }) => (
  <span role="img" aria-label={spelt(children)}>
    {children}
  </span>
)

interface WordsProps {
  pt: string
  en?: string
}

/** A text that the programme sends. What has no English stays Portuguese, and a screen reader pronounces it so. */
export function Words({ pt, en = '' }: WordsProps) {
  const lang = langOf(en),
    text = say(pt, en)
  return lang ? <span lang={lang}>{text}</span> : <>{text}</>
}
