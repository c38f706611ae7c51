import DOMPurify from 'dompurify'
import { useMemo } from 'preact/hooks'
import { openLink } from '../platform/browser'
import { markupOf } from '../runtime/markup'
import { sayItDidNotOpen } from '../services/messages'
import css from './SafeHtml.module.css'

const clean = (text: string) =>
  DOMPurify.sanitize(markupOf(text), {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['style', 'form', 'input', 'button', 'select', 'textarea', 'area', 'map'],
    // An `id` from outside would otherwise stand among the page's own global names.
    SANITIZE_NAMED_PROPS: true,
  })

/** A text with markup from outside: formatting, pictures and links stay, whatever could run goes. Links open in the phone's browser. */
export function SafeHtml({ HtmlText, lang }: { HtmlText: string; lang?: string }) {
  const __html = useMemo(() => clean(HtmlText), [HtmlText])
  return <div class={css.html} lang={lang} onClick={tap => openLink(tap) || sayItDidNotOpen()} dangerouslySetInnerHTML={{ __html }} />
}
