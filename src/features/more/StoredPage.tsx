import { SafeHtml } from '../../ui/SafeHtml'
import css from './StoredPage.module.css'

/** A page of the programme as the phone keeps it. */
export const StoredPage = ({ text, lang }: { text: string; lang?: string }) => (
  <article class={css.prose}>
    <SafeHtml HtmlText={text} lang={lang} />
  </article>
)
