import { step } from '../../../app/steps/step'
import { Cancel_Subscriptions, Create_Subscriptions, Edit_Subscriptions } from '../../../contracts/endpoints/topUp'
import { go, integer, say, shortMoney } from '../../../runtime'

export const Load = step(Create_Subscriptions, {
  keeps: { Amount: integer() },
  name: ({ Amount }) => say(`Carregamento de ${shortMoney(Amount)}`, `Top-up of ${shortMoney(Amount)}`),
  done: ({ Amount }) =>
    say(`Os ${shortMoney(Amount)} que carregou estão no cartão.`, `The ${shortMoney(Amount)} you topped up are on your card.`),
  brings: ['Balance', 'AccountInfo'],
  see: () => go('TopUp'),
})

const untouched = () => say('Continua como estava.', 'It stays as it was.')

export const ChangeRenewal = step(Edit_Subscriptions, {
  keeps: {},
  name: () => say('Alteração da renovação', 'Change of the renewal'),
  done: () => say('A renovação do carregamento ficou como pediu.', 'The renewal of your top-up is as you asked.'),
  untouched,
  brings: ['AccountInfo'],
  see: () => go('TopUp'),
})

export const EndRenewal = step(Cancel_Subscriptions, {
  keeps: {},
  name: () => say('Cancelamento da renovação', 'Cancellation of the renewal'),
  done: () => say('A renovação do carregamento ficou cancelada.', 'The renewal of your top-up is cancelled.'),
  untouched,
  brings: ['AccountInfo'],
  see: () => go('TopUp'),
})
