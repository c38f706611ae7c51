import { langOf } from '../../runtime'
import { SanitizeHtml } from '../../services/plainText'
import { SafeHtml } from '../../ui/SafeHtml'
import css from './StoredPage.module.css'

/** A page of the programme as the phone keeps it, with its markup encoded. The pages are Portuguese. */
export const StoredPage = ({ text }: { text: string }) => (
  <article class={css.prose}>
    <SafeHtml HtmlText={SanitizeHtml(text)} lang={langOf()} />
  </article>
)
