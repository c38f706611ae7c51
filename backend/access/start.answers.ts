/*
 * Answers what the app asks when it starts, and ends its session. `GetUserInformation` brings a
 * session back from the app's token and decides whether a PIN is needed; the operation flags then
 * hand over what the back office has ordered, and carry out the part that falls to the server.
 * Both work on the visitor's account and session.
 */
import { GetStoresUrls } from '../../src/contracts/endpoints/common'
import { GetUserInformation, GetVersionControl_OperationFlags } from '../../src/contracts/endpoints/start'
import { EndSession } from '../../src/contracts/endpoints/app'
import { OperationsFlagsBackOfficeRec, Sync_AppVersionRec } from '../../src/contracts/records/Velmora_CS'
import { takeOff, unblock } from '../runtime/accounts'
import { answer } from '../runtime/answer'
import { switches } from '../development/switches'
import type { Visitor } from '../runtime/sessions'

/** Nothing while this version may be used. */
export const versionLock = (visitor: Visitor) =>
  switches.IsVersionLocked
    ? Sync_AppVersionRec({
        Locked: true,
        LockedTitle: visitor.say('Há uma versão nova da app', 'There is a new version of the app'),
        LokedMessage: visitor.say(
          'Esta versão deixou de funcionar. Atualize a app para continuar a usar o seu cartão.',
          'This version no longer works. Update the app to keep using your card.',
        ),
        GoToStore: true,
        IsShowButton: true,
      })
    : undefined

answer(GetUserInformation, ({ Token }, visitor) => {
  // A token is used only where there is no session yet. This comes before `account` and `session`
  // are read, because restoring is what may fill them.
  const RecoverSessionToken = Token && !visitor.session ? visitor.restore(Token) : ''
  const { account, session } = visitor
  // The PIN can be skipped only by someone signed in, not blocked and without an ordered reset,
  // whose session was set to open without it.
  const IsPinNeeded = !account || account.IsPinBlocked || account.Orders.ResetPin || !session?.OpensWithoutPin
  if (!IsPinNeeded) visitor.letIn()
  if (account) account.HasNewCredentials = false
  return {
    AppVersion: versionLock(visitor),
    IsSignedIn: Boolean(account?.PinHash),
    VirtualCardNumber: account?.VirtualCardNumber,
    LogId: account?.LogId,
    IsPinNeeded,
    IsPinBlocked: account?.IsPinBlocked,
    RecoverSessionToken,
  }
})

/**
 * Tells the app what the back office has ordered, and does the back end's
 * part. A removal stands for each phone until that has cleared its data.
 */
answer(GetVersionControl_OperationFlags, (_, visitor) => {
  const { account, session } = visitor
  // `Removal` holds the name of the flag to send. It is looked at before the account, so it is
  // answered even when there is none.
  if (session?.Removal) return { OperationsFlagsBackOffice: OperationsFlagsBackOfficeRec({ [session.Removal]: true }) }
  if (!account) return {}
  // Holds on to the orders as they came. The object put in their place below is a new one, so this
  // answer still says `UnblockNumber` while the next one doesn't.
  const orders = account.Orders
  if (orders.UnblockNumber) unblock(account)
  takeOff(account)
  // A new PIN stays ordered until it is chosen.
  account.Orders = { ...account.Orders, UnblockNumber: false }
  return { OperationsFlagsBackOffice: orders }
})

answer(GetStoresUrls, () => ({
  Url_GooglePlayStore: 'https://play.google.com/store/apps/details?id=pt.velmora.app',
  Url_AppleStore: 'https://apps.apple.com/pt/app/velmora/id0000000000',
}))

answer(EndSession, (_, visitor) => {
  visitor.signOut()
  return {}
})
