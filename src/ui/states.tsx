import type { ComponentChildren } from 'preact'
import { DatabaseError } from '../localdb/connection'
import { Block, block, CommunicationError, Misfit, say, type Source } from '../runtime'
import { GetMessage, notice, SnackBar_Hide } from '../services/messages'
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

/** Somebody tries again: should it fail once more, the notice is the answer to their tap. */
let isTriedAgain = false

class Failure extends Block<{ failure?: unknown; onClick(): unknown }> {
  /** The page itself tells what happened. A notice that says it too would only cover something. */
  OnReady() {
    if (!isTriedAgain)
      this.after(0, () => {
        if ((['RemoteErrorText', 'InternetLostText', 'NoRoomText'] as const).some(key => notice.Message === GetMessage(key)))
          SnackBar_Hide()
      })
    isTriedAgain = false
  }

  Retry() {
    isTriedAgain = true
    return this.inputs.onClick()
  }
}

export const checkConnection = () => say('Verifique a ligação à Internet e tente novamente.', 'Check your connection and try again.')

function helpWith(failure: unknown) {
  if (failure instanceof DatabaseError) return GetMessage('NoRoomText')
  // The back end has answered, with something that this app can't read.
  if (failure instanceof Error && failure.cause instanceof Misfit) return GetMessage('RemoteErrorText')
  if (import.meta.env.DEV && failure instanceof Error && !(failure instanceof CommunicationError)) return failure.message
  return checkConnection()
}

/** Not "carregar": that is also what a cardholder does with money. */
export const LoadingFailed = block(Failure, ({ inputs, Retry }) => (
  <EmptyState
    picture={<RetryIcon />}
    title={say('Não foi possível mostrar isto', 'This couldn’t be loaded')}
    text={helpWith(inputs.failure)}>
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
  return source.status === 'failed' ? <LoadingFailed failure={source.failure} onClick={() => source.refresh()} /> : skeleton
}
