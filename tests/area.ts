import { newAccount, type Account } from '../backend/runtime/cardholder'
import { cardholders } from '../backend/programme/cardholders'
import { phoneOf } from '../backend/server'
import { state } from '../backend/runtime/state'
import { transport } from '../src/runtime/endpoint'

/**
 * The back end begins anew, in this process: `beforeEach(() => { [account, other] = letIn() })`.
 * The phone is the first cardholder's, who has given the PIN. The other one's things are none of theirs.
 */
export function letIn(): [Account, Account] {
  const accounts: [Account, Account] = [newAccount(cardholders[0]), newAccount(cardholders[1])]
  state.accounts = accounts
  state.sessions = {}
  transport.send = phoneOf(accounts[0])
  return accounts
}
