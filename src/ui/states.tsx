import type { ComponentChildren } from 'preact'
import { DatabaseError } from '../localdb/connection'
import { AppError, Block, block, forPage, say, type Source } from '../runtime'
import { failureText, GetMessage } from '../services/messages'
import { Art, type Picture } from './Art'
import { Button } from './Button'
import { RetryIcon } from './icons'
import css from './states.module.css'

interface StateProps {
  /** A drawing of public/art/, or a sign. */
  picture: Picture
  title: string
  /** What the cardholder can do now. */
  text: ComponentChildren
  /** The button that does it. */
  children?: ComponentChildren
}

export const EmptyState = ({ picture, title, text, children }: StateProps) => (
  <div class={css.state}>
    {typeof picture === 'string' ? <Art picture={picture} /> : picture}
    <h2>{title}</h2>
    <p>{text}</p>
    {children}
  </div>
)

interface FailureProps {
  /** What couldn't be read. */
  of?: Source<any, any>
  /** What to say where the service itself answers that it failed. */
  text?: string
  /** Tries again, where that is more than to read it again. */
  onClick?(): unknown
}

class Failure extends Block<FailureProps> {
  async Retry() {
    const { of, onClick = of?.again } = this.inputs
    await forPage(Promise.resolve(onClick?.()))
  }

  get Text() {
    const { of, text } = this.inputs
    const failure = of?.status === 'failed' ? of.failure : undefined
    if (!failure && text) return text
    // A fault of our own.
    if (import.meta.env.DEV && failure instanceof Error && !(failure instanceof AppError || failure instanceof DatabaseError))
      return failure.message
    return failureText(failure)
  }
}

/** Not "carregar": that is also what a cardholder does with money. */
export const LoadingFailed = block(Failure, ({ Text, Retry }) => (
  <EmptyState picture={<RetryIcon />} title={say('Não foi possível mostrar isto', 'This couldn’t be loaded')} text={Text}>
    <Button look="soft" onClick={Retry}>
      {GetMessage('TryAgainText')}
    </Button>
  </EmptyState>
))

/**
 * Draws what a source has read: its skeleton until the first answer, a way to try again when there is none.
 * `{whenRead(page.GetCoupons, <CouponsSkeleton />, coupons => ...)}`
 */
export function whenRead<T>(source: Source<T, any>, skeleton: ComponentChildren, draw: (answer: T) => ComponentChildren) {
  if (source.isReady) return draw(source.answer)
  return source.status === 'failed' ? <LoadingFailed of={source} /> : skeleton
}
