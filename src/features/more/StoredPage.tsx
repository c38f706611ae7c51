import { langOf, say } from '../../runtime'
import { SanitizeHtml } from '../../services/plainText'
import { SafeHtml } from '../../ui/SafeHtml'
import css from './StoredPage.module.css'

/** A page of the programme as the phone keeps it, with its markup encoded. Not all of them have their English. */
export const StoredPage = ({ pt, en = '' }: { pt: string; en?: string }) => (
  <article class={css.prose}>
    <SafeHtml HtmlText={SanitizeHtml(say(pt, en))} lang={langOf(en)} />
  </article>
)
