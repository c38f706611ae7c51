/*
 * Turns the three calls that create, change and cancel a top-up into steps, with the words for
 * their name and success, the data they bring and the screen to return to. Only a load moves
 * money, so it alone brings Balance.
 */
import { step } from '../../../app/steps/step'
import { Cancel_Subscriptions, Create_Subscriptions, Edit_Subscriptions } from '../../../contracts/endpoints/topUp'
import { go, integer, say, shortMoney } from '../../../runtime'

/**
 * Amount is kept because both texts below are built from it; the other two steps keep nothing, as
 * their words are fixed.
 */
export const Load = step(Create_Subscriptions, {
  keeps: { Amount: integer() },
  name: ({ Amount }) => say(`Carregamento de ${shortMoney(Amount)}`, `Top-up of ${shortMoney(Amount)}`),
  done: ({ Amount }) =>
    // Not that it can be spent now: larger amounts can only an hour later.
    say(`O carregamento de ${shortMoney(Amount)} ficou feito.`, `Your top-up of ${shortMoney(Amount)} went through.`),
  brings: ['Balance', 'AccountInfo'],
  see: () => go('TopUp'),
})

/**
 * Shared by the two steps that alter a renewal which already exists.
 */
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
