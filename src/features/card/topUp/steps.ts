import { step } from '../../../app/steps/step'
import { Cancel_Subscriptions, Create_Subscriptions, Edit_Subscriptions } from '../../../contracts/endpoints/topUp'
import { go, integer, say, shortMoney } from '../../../runtime'

export const Load = step(Create_Subscriptions, {
  keeps: { Amount: integer() },
  name: ({ Amount }) => say(`Carregamento de ${shortMoney(Amount)}`, `Top-up of ${shortMoney(Amount)}`),
  done: ({ Amount }) =>
    say(`Os ${shortMoney(Amount)} que carregou estão no cartão.`, `The ${shortMoney(Amount)} you topped up is on your card.`),
  brings: ['Balance', 'AccountInfo'],
  see: () => go('TopUp'),
})

const untouched = () => say('Continua como estava.', 'It stays as it was.')

export const ChangeRenewal = step(Edit_Subscriptions, {
  keeps: {},
  name: () => say('Alteração da renovação', 'Change to your renewal'),
  done: () => say('A renovação do carregamento ficou como pediu.', 'The renewal of your top-up is now as you asked.'),
  untouched,
  brings: ['AccountInfo'],
  see: () => go('TopUp'),
})

export const EndRenewal = step(Cancel_Subscriptions, {
  keeps: {},
  name: () => say('Desativação da renovação', 'Turning your renewal off'),
  done: () => say('A renovação do carregamento está desativada.', 'The renewal of your top-up is off.'),
  untouched,
  brings: ['AccountInfo'],
  see: () => go('TopUp'),
})
