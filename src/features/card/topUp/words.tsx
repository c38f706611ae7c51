/*
 * Wording, in Portuguese or English through `say`, for what a top-up brings. The `winnings` string
 * decides the form: where `isDiscount` holds, the texts speak of a discount on purchases for 30
 * days, otherwise of something extra on the card. `Gain` takes its bold part from `gainTitle`,
 * while `Promised` has phrases of its own, so a change of wording touches both. An `amount` of 0
 * counts as none in `Gain`. Nothing here keeps state.
 */
import { winningsText } from '../../../blocks/Seal'
import { isDiscount } from '../../../contracts/endpoints/topUp'
import { say, shortMoney } from '../../../runtime'

/** What a top-up with these winnings brings, in the fewest words. */
export const gainTitle = (winnings: string) =>
  isDiscount(winnings)
    ? say(`${winningsText(winnings)} de desconto em cartão`, `${winningsText(winnings)} back on your card`)
    : say(`${winningsText(winnings)} de oferta em cartão`, `${winningsText(winnings)} extra on your card`)

/** The same as a sentence, about what is chosen now or about the amount that it takes. */
export const Gain = ({ winnings, amount }: { winnings: string; amount?: number }) => (
  <>
    <b>
      {amount ? say(`Com ${shortMoney(amount)} ganha `, `With ${shortMoney(amount)} you get `) : say('Ganha ', 'You get ')}
      {gainTitle(winnings)}
    </b>
    {isDiscount(winnings)
      ? say(' em todas as compras no Brevanta, durante 30\u00A0dias.', ' on every purchase at Brevanta, for 30\u00A0days.')
      : say(', além do que carregar.', ', on top of what you pay in.')}
  </>
)

/** What the cardholder is promised before paying. */
export const Promised = ({ winnings }: { winnings: string }) =>
  isDiscount(winnings) ? (
    <>
      {say('Terá ', 'You will have ')}
      <b>
        {winningsText(winnings)}
        {say(' de desconto em Cartão ', ' back on your card ')}
      </b>
      {say('em todas as compras no Brevanta, ', 'on every purchase at Brevanta, ')}
      <b>{say('durante 30\u00A0dias', 'for 30\u00A0days')}</b>
    </>
  ) : (
    <>
      {say('Recebe ', 'You get ')}
      <b>
        {winningsText(winnings)}
        {say(' de oferta em Cartão', ' extra on your card')}
      </b>
    </>
  )

/**
 * The blank at the end of 'O ' and 'The ' is needed: JSX drops the line break before `<b>`, and
 * the words would run together. The no-break space keeps the number beside its unit.
 */
export const Availability = () => (
  <>
    {say('O ', 'The ')}
    <b>{say('valor carregado fica disponível dentro de 1\u00a0hora', 'amount is ready to spend within 1\u00a0hour')}</b>
  </>
)

/**
 * Only the exact code 'TOP5V2' gets the first wording; another level, or an empty one, gets the
 * second. Both promise the same 30 days and differ in phrasing and in how much stands in bold.
 */
export const Renews = ({ Level }: { Level: string }) =>
  Level === 'TOP5V2' ? (
    <>
      {say('O seu carregamento ', 'Your top-up ')}
      <b>{say('é renovado ', 'renews ')}</b>
      {say('de forma automática a cada ', 'automatically every ')}
      <b>{say('30\u00A0dias', '30\u00A0days')}</b>
    </>
  ) : (
    <>
      {say('O seu carregamento ', 'Your top-up ')}
      <b>{say('será renovado automaticamente a cada 30\u00A0dias', 'renews automatically every 30\u00A0days')}</b>
    </>
  )

/** "A partir de 50 €" */
export const fromAmount = (amount: number) => say(`A partir de ${shortMoney(amount)}`, `From ${shortMoney(amount)}`)
