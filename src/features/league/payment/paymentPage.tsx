/*
 * Draws the parts of a payment that the league's purchases share, each as a plain function of the
 * page, a PayingScreen that holds all the state. The ways to pay and the foot set page.Open, and
 * paymentSheets shows the sheet that it names; page.Popup does the same for lossPopups. From the
 * confirm sheet, Pay leads to the paid view, to an expired reservation or back to the cards. Many
 * of the page's methods are handed over as bare callbacks, and timeLeft even destructures one, so
 * they must stay bound to their page.
 */
import type { ComponentChildren } from 'preact'
import { CountdownCartao } from '../../../blocks/countdowns'
import { CardName } from '../../../blocks/PaymentCard'
import { ChooseCard, PayWithCard } from '../../../blocks/PayWithCard'
import { Popup_3Sections } from '../../../blocks/Popup'
import { formatMoney, say, shortMoney } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { Facts } from '../../../ui/Facts'
import { Foot } from '../../../ui/Foot'
import { Group } from '../../../ui/Group'
import { WalletIcon } from '../../../ui/icons'
import { ListItem } from '../../../ui/ListItem'
import { Ticket } from '../../../ui/Paper'
import { Sheet } from '../../../ui/Sheet'
import { LeagueNight } from '../frame'
import { Crests, DateLine, MatchCard_NoBackground, partsOf } from '../match'
import { FootballLeague_EletronicInvoice } from './FootballLeague_EletronicInvoice'
import css from './payment.module.css'
import type { PayingScreen } from './PayingScreen'

/**
 * The views use just what PayingScreen itself declares, so one type serves each kind of purchase,
 * whatever its inputs and outcome are.
 */
type Paying = PayingScreen<any, any>

/** For what is held. */
export const timeLeft = ({ HeldUntil, CountdownFinished }: Paying) => (
  <span class={css.clock}>
    <CountdownCartao Until={HeldUntil} Compact CountdownFinished={CountdownFinished}>
      <span class="spoken">{say('Reservado por mais', 'Kept for another')}</span>
    </CountdownCartao>
  </span>
)

/** On the pitch: what is paid for, as the paper that it becomes. */
export const bill = ({ Match, MatchName, Side, Amount }: Paying, what: string) => (
  <Ticket isRow class={css.coupon}>
    <Crests home={Match.TeamHomeImage} away={Match.TeamAwayImage} size={36} />
    <div class={css.bill}>
      <p>
        {MatchName}
        <small>{what}</small>
        {Side && (
          <small>
            {say('Lado:', 'Side:')} {Side}
          </small>
        )}
      </p>
      <b>{shortMoney(Amount)}</b>
    </div>
  </Ticket>
)

/**
 * The card group, and below it the invoice block, whose reports set IsElectronicInvoiceOn on the
 * page. That flag starts as false and CanPay needs it, so a page that draws payFoot without this
 * part would keep its button disabled. The balance row is for information and can't be chosen. It
 * is left out when hasBalance is false or no balance has been read, but a balance of 0 still
 * shows, because the check is on the answer and not on its Value.
 */
export const ways = (page: Paying, hasBalance = true) => (
  <div class={css.ways}>
    <Group title={say('Como quer pagar?', 'How would you like to pay?')}>
      <PayWithCard
        cards={page.GetPaymentMethods.answer}
        calls={page.PaymentCalls}
        OnChoose={() => {
          // This opens ChooseCard, which is drawn by paymentSheets, so a page needs both. After a
          // change of card the page reads the cards again before it closes the sheet, so the new
          // card is in place by the time the sheet is gone.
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

/**
 * The button works once there is a card that can be charged and the electronic invoice is on; with
 * either missing, CanPay is false. A press charges nothing yet, and the same amount is shown again
 * on the confirm sheet.
 */
export const payFoot = (page: Paying) => (
  <Foot>
    <Button
      disabled={!page.CanPay}
      onClick={() => {
        // Paying takes a second press, on the confirm sheet, whose button calls Pay. Open holds
        // one value, so this sheet and the choice of card can't be open together. Pay clears it
        // both when the purchase succeeds and when it is refused or has expired, so the message or
        // popup that follows isn't covered by the sheet. Closing the sheet by hand goes through
        // BottomSheet_Close, which also logs which of the two was closed.
        page.Open = 'confirm'
      }}>
      {say('Pagar', 'Pay')} {shortMoney(page.Amount)}
    </Button>
  </Foot>
)

/** `items` say what is bought: "Vouchers", "3 × 12 €". */
export const paymentSheets = (page: Paying, items: ([name: string, value: string] | false)[]) => (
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
        <Button onClick={page.Pay}>
          {say('Pagar', 'Pay')} {shortMoney(page.Amount)}
        </Button>
      }>
      <div class={css.facts}>
        <MatchCard_NoBackground match={page.Match} size={56}>
          <b>{shortMoney(page.Amount)}</b>
        </MatchCard_NoBackground>
        <Facts
          facts={[
            ...items,
            page.Side !== '' && [say('Lado', 'Side'), page.Side],
            [say('Jogo', 'Match'), <DateLine parts={partsOf(page.Match.MatchDate)} />],
            page.Card && [say('Paga com', 'You pay with'), <CardName card={page.Card} />],
            [say('Fatura', 'Invoice'), page.EletronicInvoiceEmail],
          ]}
        />
      </div>
    </Sheet>
  </>
)

/** How the places that are held can be lost. */
export const lossPopups = (page: Paying) => (
  <>
    <Popup_3Sections
      isOpen={page.Popup === 'LoseAllVouchers'}
      picture="/art/league/reserved.svg"
      title={say('Vai perder os lugares guardados', 'You’ll lose the seats kept for you')}
      OnClose={page.CancelarLoseAllVouchers}
      footer={
        <>
          <Button onClick={page.CancelarLoseAllVouchers}>{say('Continuar com a compra', 'Continue your purchase')}</Button>
          <Button look="plain" onClick={page.LoseAllVouchers}>
            {say('Voltar e libertar', 'Go back and let them go')}
          </Button>
        </>
      }>
      <p>{say('Se voltar atrás, outra pessoa pode ficar com eles.', 'If you go back, somebody else may take them.')}</p>
    </Popup_3Sections>
    <Popup_3Sections
      isOpen={page.Popup === 'VouchersExpired'}
      picture="/art/league/reserved.svg"
      title={say('O tempo acabou', 'Time is up')}
      OnClose={page.CloseVouchersExpired}
      footer={<Button onClick={page.CloseVouchersExpired}>{say('Escolher de novo', 'Choose again')}</Button>}>
      <p>
        {say(
          'A reserva terminou e não foi cobrado nada. Pode escolher outra vez.',
          'The reservation has ended and nothing was charged. You can choose again.',
        )}
      </p>
    </Popup_3Sections>
  </>
)

/** The end of a purchase: what was bought, ready to be read. */
export const paid = (page: Paying, words: string, tickets: ComponentChildren) => (
  <LeagueNight title="">
    <div class={css.done} role="status">
      <h1>{say('Bom jogo!', 'Enjoy the match!')}</h1>
      <p>
        {words}
        <br />
        {say('Encontra tudo em Mais › Liga de futebol.', 'You’ll find it all in More › Football league.')}
      </p>
    </div>
    {tickets}
    <div class={css.last} data-unread>
      <Button onClick={page.ConcluirOnClick}>{say('Concluir', 'Done')}</Button>
    </div>
  </LeagueNight>
)
