import { type ComponentChildren, Fragment } from 'preact'
import { CallToSupportWrapper } from '../../app/links'
import { Block, block, type Moment, prefersCalm, say } from '../../runtime'
import { CheckConnection } from '../../services/device'
import { failureText, GetMessage } from '../../services/messages'
import { Button } from '../../ui/Button'
import { CountdownCartao } from '../../blocks/countdowns'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { CardIcon, OfflineIcon, RetryIcon } from '../../ui/icons'
import { SpinningReels } from '../../ui/SpinningReels'
import { EmptyState } from '../../ui/states'
import { Sentence } from '../../ui/Words'
import css from './Pass.module.css'

interface PassProps {
  /** A title, or what went wrong: a screen reader speaks it when it changes. The time left stands below, which would never let it rest. */
  news: ComponentChildren
  children: ComponentChildren
}

class PassLogic extends Block<PassProps> {
  /** The screen's title cuts off what a screen reader was saying. News from before it comes into its place once more, and is spoken again. */
  IsTitleRead = false

  OnReady() {
    this.after(600, () => {
      this.IsTitleRead = true
    })
  }
}

/** What the till reads. It is white paper in the dark theme too: scanners need dark bars on a light ground. */
export const Pass = block(PassLogic, ({ inputs: { news, children }, IsTitleRead }) => (
  <section class={css.pass} data-paper data-theme="light">
    <div aria-live="polite">
      <Fragment key={`${IsTitleRead}`}>{typeof news === 'string' ? <h2 class={css.title}>{news}</h2> : news}</Fragment>
    </div>
    {children}
  </section>
))

/** The sheet on which the coupons were chosen is the same paper: it draws back to the size of the code. */
export function takeSheet() {
  const [sheet, paper] = ['dialog[open]', '[data-paper]'].map(name => document.querySelector(name)?.getBoundingClientRect())
  if (!sheet || !paper || prefersCalm()) return
  const [top, right, bottom, left] = [
    sheet.top - paper.top,
    paper.right - sheet.right,
    paper.bottom - sheet.bottom,
    sheet.left - paper.left,
  ].map(edge => `${edge}px`)
  document
    .querySelector('[data-paper]')!
    .animate([{ top, right, bottom, left }, {}], { pseudoElement: '::before', duration: 320, easing: 'cubic-bezier(.2, .8, .2, 1)' })
}

interface CodeProps {
  CheckoutCode: string
  RandomCode: string
  /** The picture of the bars. */
  Barcode: string
  ExpirationDateTime: Moment
  OnExpiration(): unknown
}

export const Code = ({ CheckoutCode, RandomCode, Barcode, ExpirationDateTime, OnExpiration }: CodeProps) => (
  <>
    <div class={css.facts}>
      <CountdownCartao Until={ExpirationDateTime} Compact CountdownFinished={OnExpiration}>
        {say('Válido por', 'Valid for')}
      </CountdownCartao>
      {RandomCode && (
        <Sentence>
          {say('Confirmação', 'Confirmation')} <b>{RandomCode}</b>
        </Sentence>
      )}
    </div>
    <p class={css.digits}>
      <SpinningReels value={CheckoutCode} />
    </p>
    <img class={css.bars} src={`data:image/svg+xml;base64,${Barcode}`} alt={say('Código de barras', 'Barcode')} />
  </>
)

export const CodeSkeleton = () => (
  <EasyPlaceholder>
    <div class={css.facts}>
      <span>Válido por 05:00</span>
      <span>Confirmação 0000</span>
    </div>
    <div class={css.digits}>
      <span>0000 0000 0000 0000</span>
    </div>
    <div class={css.bars}>
      <div>|</div>
    </div>
  </EasyPlaceholder>
)

interface NoCodeProps {
  IsBlockedAccount?: boolean
  /** What the back end says. */
  ErrorMessage?: string
  /** Why it gave no answer. */
  failure?: unknown
  /** Tries again. */
  onClick(): unknown
}

export function NoCode({ IsBlockedAccount, ErrorMessage, failure, onClick }: NoCodeProps) {
  if (IsBlockedAccount)
    return (
      <EmptyState
        picture={<CardIcon />}
        title={say('O seu cartão está bloqueado', 'Your card is blocked')}
        text={say('Ligue-nos: ajudamos a desbloqueá-lo.', 'Call us and we will help you unblock it.')}>
        <Button onClick={CallToSupportWrapper}>{say('Ligar para o apoio', 'Call support')}</Button>
      </EmptyState>
    )
  const isOffline = !ErrorMessage && !CheckConnection()
  return (
    <EmptyState
      picture={isOffline ? <OfflineIcon /> : <RetryIcon />}
      title={GetMessage(isOffline ? 'NoConnectionText' : 'RemoteErrorTitle')}
      text={ErrorMessage || failureText(failure)}>
      <Button onClick={onClick}>{GetMessage('TryAgainText')}</Button>
    </EmptyState>
  )
}
