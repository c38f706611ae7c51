import { langOf, say } from '../runtime'

interface WordsProps {
  pt: string
  /** Few records of the programme have it. */
  en?: string
}

/** A text that the programme sends. What has no English stays Portuguese, and a screen reader pronounces it so. */
export function Words({ pt, en = '' }: WordsProps) {
  const lang = langOf(en),
    text = say(pt, en)
  return lang ? <span lang={lang}>{text}</span> : <>{text}</>
}
