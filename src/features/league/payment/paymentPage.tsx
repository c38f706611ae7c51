import { CountdownCartao, until } from '../../../blocks/countdowns'
import { CardName } from '../../../blocks/PaymentCard'
import { ChooseCard, PayWithCard } from '../../../blocks/PayWithCard'
import { formatMoney, say, shortMoney } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { Facts } from '../../../ui/Facts'
import { Foot } from '../../../ui/Foot'
import { Group } from '../../../ui/Group'
import { WalletIcon } from '../../../ui/icons'
import { ListItem } from '../../../ui/ListItem'
import { Sheet } from '../../../ui/Sheet'
import { Crests, DateLine, MatchCard_NoBackground, partsOf, type Fixture } from '../match'
import { FootballLeague_EletronicInvoice } from './FootballLeague_EletronicInvoice'
import css from './payment.module.css'
import type { PayingScreen } from './PayingScreen'

/** The time that is left to pay for what is held. */
export const Clock = ({ end, OnEnd }: { end: number; OnEnd(): unknown }) => (
  <span class={css.clock}>
    <CountdownCartao {...until(end)} Compact CountdownFinished={OnEnd}>
      <span class="spoken">{say('Reservado por', 'Kept for')}</span>
    </CountdownCartao>
  </span>
)

/** On the pitch: what is paid for. */
export const Bill = ({ match, what, side, amount }: { match: Fixture; what: string; side: string; amount: number }) => (
  <div class={css.bill}>
    <Crests home={match.TeamHomeImage} away={match.TeamAwayImage} size={36} />
    <p>
      {match.TeamHomeLabel} – {match.TeamAwayLabel}
      <small>{what}</small>
      {side && (
        <small>
          {say('Lado:', 'Side:')} {side}
        </small>
      )}
    </p>
    <b>{shortMoney(amount)}</b>
  </div>
)

export const ways = (page: PayingScreen<any>, hasBalance = true) => (
  <div class={css.ways}>
    <Group title={say('Como quer pagar?', 'How would you like to pay?')}>
      <PayWithCard
        cards={page.GetPaymentMethods.answer}
        calls={page.PaymentCalls}
        OnChoose={() => {
          page.Open = 'selectCard'
        }}
        OnAddCard={page.AdicionarCartaoBancarioOnClick}
        OnActivated={page.FootballLeague_ActivatedBrevantaPay}
        OnRetry={() => page.GetPaymentMethods.refresh()}
      />
      {hasBalance && page.Balance.answer && (
        <ListItem
          start={<WalletIcon />}
          title={say('Saldo em cartão', 'Card balance')}
          detail={say('Não paga jogos: use um cartão bancário', 'Can’t pay for matches: use a bank card')}
          end={formatMoney(page.Balance.answer.Value)}
        />
      )}
    </Group>
    <FootballLeague_EletronicInvoice HasEletronicInvoice={page.FootballLeague_HasEletronicInvoice} />
  </div>
)

export const payFoot = (page: PayingScreen<any>) => (
  <Foot>
    <Button
      disabled={!page.CanPay}
      onClick={() => {
        page.Open = 'confirm'
      }}>
      {say('Pagar', 'Pay')} {shortMoney(page.Amount)}
    </Button>
  </Foot>
)

interface ConfirmProps {
  match: Fixture
  /** "Vouchers", "3 × 12 €" */
  items: ([name: string, value: string] | false)[]
  OnPay(): unknown
}

export const paymentSheets = (page: PayingScreen<any>, { match, items, OnPay }: ConfirmProps) => (
  <>
    <ChooseCard
      isOpen={page.Open === 'selectCard'}
      cards={page.GetPaymentMethods.answer.PaymentMethodsList}
      calls={page.PaymentCalls}
      OnClose={page.BottomSheet_Close}
      OnCardChanged={page.FootballLeague_SelectCardCardChanged}
      OnAddCard={page.AdicionarCartaoBancarioOnClick}
    />
    <Sheet
      isOpen={page.Open === 'confirm'}
      title={say('Confirmar compra', 'Confirm purchase')}
      OnClose={page.BottomSheet_Close}
      footer={
        <Button onClick={OnPay}>
          {say('Pagar', 'Pay')} {shortMoney(page.Amount)}
        </Button>
      }>
      <div class={css.facts}>
        <MatchCard_NoBackground match={match} size={56}>
          <b>{shortMoney(page.Amount)}</b>
        </MatchCard_NoBackground>
        <Facts
          facts={[
            ...items,
            page.Side !== '' && [say('Lado', 'Side'), page.Side],
            [say('Jogo', 'Match'), <DateLine parts={partsOf(match.MatchDate)} between=", " />],
            page.Card && [say('Paga com', 'Paid with'), <CardName card={page.Card} />],
            [say('Fatura', 'Invoice'), page.EletronicInvoiceEmail],
          ]}
        />
      </div>
    </Sheet>
  </>
)
