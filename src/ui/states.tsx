import type { ComponentChildren } from 'preact'
import type { Source } from '../runtime/source'
import { say } from '../runtime/texts'
import { GetMessage } from '../services/messages'
import { Art, type Picture } from './Art'
import { Button } from './Button'
import { RetryIcon } from './icons'
import css from './states.module.css'

interface StateProps {
  /** A drawing of public/art/, or a sign. */
  picture: Picture
  title: string
  /** What the cardholder can do now. */
  text: string
  /** The button that does it. */
  children?: ComponentChildren
}

export const EmptyState = ({ picture, title, text, children }: StateProps) =>
  <div class={css.state}>{typeof picture === 'string' ? <Art picture={picture} /> : picture}<h2>{title}</h2><p>{text}</p>{children}</div>

export const LoadingFailed = ({ onClick }: { onClick(): unknown }) => (
  <EmptyState picture={<RetryIcon />} title={say('Não foi possível carregar', 'This couldn’t be loaded')}
    text={say('Verifique a ligação à Internet e tente novamente.', 'Check your connection and try again.')}>
    <Button look="soft" onClick={onClick}>{GetMessage('TryAgainText')}</Button>
  </EmptyState>
)

/**
 * Draws what a source has read: its skeleton until the first answer, a way to try again when there is none.
 * `{whenRead(page.GetCoupons, <CouponsSkeleton />, coupons => ...)}`
 */
export function whenRead<T>(source: Source<T, any>, skeleton: ComponentChildren, draw: (answer: T) => ComponentChildren) {
  if (source.isReady) return draw(source.answer)
  return source.status === 'failed' ? <LoadingFailed onClick={() => source.refresh()} /> : skeleton
}
