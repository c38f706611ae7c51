/*
 * Wraps the exchange of card balance for miles as a step: what it is called, what it says
 * afterwards and where it leads.
 */
import { step } from '../../../app/steps/step'
import { CreditMiles } from '../../../contracts/endpoints/miles'
import { countOf, decimal, go, integer, say, shortMoney } from '../../../runtime'

export const milesOf = (Miles: number) => countOf(Miles, ['milha', 'milhas'], ['mile', 'miles'])

/**
 * Miles and Prices are declared here because both name and done build their sentences from them.
 */
export const BuyMiles = step(CreditMiles, {
  keeps: { Miles: integer(), Prices: decimal() },
  name: ({ Miles, Prices }) =>
    say(`Troca de ${shortMoney(Prices)} por ${milesOf(Miles)}`, `Exchange of ${shortMoney(Prices)} for ${milesOf(Miles)}`),
  done: ({ Miles, Prices }) =>
    say(
      `Trocou ${shortMoney(Prices)} do saldo por ${milesOf(Miles)}: já estão na conta Miles&Rota.`,
      `You exchanged ${shortMoney(Prices)} of your balance for ${milesOf(Miles)}: they’re in the Miles&Rota account.`,
    ),
  untouched: () => say('O saldo continua no cartão.', 'Your balance is untouched.'),
  brings: ['Balance'],
  see: () => go('MilesStore'),
})
