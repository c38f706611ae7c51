/*
 * Draws the head of the top-up screen: two icon buttons, the balance, and a line about the part
 * that can't be spent yet. The figures come from GetBalanceDetails once it is ready and from
 * LocalBalance before that, brought into one shape so that the markup needn't know the source.
 * CardSkeleton takes no page, so it can stand in before there is an answer.
 */
import { formatMoney, roundTo, say } from '../../../runtime'
import { moreLater } from '../../../services/balance'
import { IconButton } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Figure } from '../../../ui/Figure'
import { Header } from '../../../ui/Header'
import { ClockIcon, CloseIcon, InfoIcon } from '../../../ui/icons'
import css from './TopUp.module.css'
import type { TopUp } from './TopUp'

/** The balance, and what of it has to wait. */
export function head(page: TopUp) {
  // The nested list is unpacked before isReady is looked at, so the answer needs a
  // BalanceDetails_List even while it isn't ready.
  const {
    isReady,
    answer: {
      BalanceDetails_List: { Amount, AmountUseable, Date: From },
    },
  } = page.GetBalanceDetails
  // What has to wait is the total less the usable part: 117.85 and 42.85 leave 75. Rounding
  // removes the binary remainder of such a subtraction, as in 0.3 - 0.1, which gives
  // 0.19999999999999998.
  const balance = isReady ? { Value: AmountUseable, Later: { Amount: roundTo(2, Amount - AmountUseable), From } } : page.LocalBalance.answer
  const later = balance && moreLater(balance.Later)
  return (
    <div class={css.head}>
      <Header
        title={say('Carregar cartão', 'Top up your card')}
        end={
          <>
            <IconButton label={say('Como funciona', 'How it works')} onClick={page.TopUp_OpenTutorial}>
              <InfoIcon />
            </IconButton>
            <IconButton label={say('Fechar', 'Close')} onClick={page.Close}>
              <CloseIcon />
            </IconButton>
          </>
        }
      />
      <p>{say('Saldo em cartão', 'Card balance')}</p>
      <Figure>{balance ? formatMoney(balance.Value) : '…'}</Figure>
      {later && (
        <p class={css.waiting}>
          <ClockIcon size={18} />
          {later}
        </p>
      )}
    </div>
  )
}

export const CardSkeleton = () => (
  <section class={css.card}>
    <EasyPlaceholder>
      <p>Quanto quer carregar?</p>
      <Figure>50 €</Figure>
      <p>em todas as compras, durante 30 dias</p>
    </EasyPlaceholder>
  </section>
)
