import { randomUUID } from 'node:crypto'
import { OperationsFlagsBackOfficeRec } from '../../src/contracts/records/Velmora_CS'
import { addDays, nullDate } from '../../src/runtime/dates'
import { firstDay } from '../programme/dates'
import { cardholders } from '../programme/cardholders'
import { newNotifications } from '../home/notifications.content'

const [marta] = cardholders
export const demo = { PhoneNumber: marta.PhoneNumber, Password: marta.Password, CardNumber: marta.CardNumber }

/** A cardholder as the programme begins. What a single area remembers of a cardholder stands there: see `accountPart`. */
export const newAccount = (person = marta) => ({
  CardNumber: person.CardNumber,
  /** Names the cardholder in logs and at the till. It is no secret. */
  VirtualCardNumber: person.VirtualCardNumber,
  /** Names the cardholder in the usage log, and is good for nothing else. */
  LogId: randomUUID() as string,
  PhoneCountryCode: '00351',
  PhoneNumber: person.PhoneNumber,
  Email: person.Email,
  Name: person.Name,
  /** The name that the app uses. It asks for one while this stands here. */
  UserName: 'Undefined',

  PasswordHash: person.PasswordHash,
  /** The password has changed since the app's last start. */
  HasNewCredentials: false,
  /** Empty until the cardholder has chosen a PIN. */
  PinHash: '',
  /** The PIN was wrong too often on one phone: until the cardholder proves who they are, it opens none. */
  IsPinBlocked: false,
  Orders: OperationsFlagsBackOfficeRec(),
  /** Name the cardholder towards partners, who never learn the numbers themselves. */
  MailingTokens: { MailingToken_AccountNumber: randomUUID() as string, MailingToken_VirtualCardNumber: randomUUID() as string },
  /** How the phone opens the app; empty without biometrics. */
  BiometricType: '',
  IsActiveBetaTester: false,
  /** Where pushes reach the phone. */
  SystemToken: '',
  LastPosition: { DeviceId: '', Latitude: 0, Longitude: 0 },

  Balance: structuredClone(person.Balance),
  Points: person.Points,
  /** The part of them that electronic invoices and coupons by e-mail earned. */
  PointsForLessPaper: 0,
  Notifications: newNotifications(),

  /** What each area remembers, by its name. */
  Parts: {} as Record<string, object>,
})
export type Account = ReturnType<typeof newAccount>

/** The parts of the balance, with the last day on which each can be spent; the null date where it keeps for ever. */
export const balanceOf = ({ Balance }: Account) =>
  Balance.map(({ Days, ...part }) => ({ ...part, Until: Days ? addDays(firstDay(), Days) : nullDate }))
