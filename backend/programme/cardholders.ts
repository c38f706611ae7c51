import type { Day } from '../../src/runtime/dates'
import type { PaymentMethodDTS_ResponseRec } from '../../src/contracts/records/CreditCardPlugin_IS'
import type { Of } from '../../src/runtime/record'
import type { Habit } from '../purchases/purchases.content'

/** Somebody who can sign in. What the app changes about a person lives on in the programme's state; the rest is read here each time. */
export interface Cardholder {
  Name: string
  PhoneNumber: string
  Password: string
  /** The same as `hash` makes of it, which would take longer than all else when the programme begins. */
  PasswordHash: string
  Email: string
  CardNumber: number
  /** Names the cardholder in logs and at the till. It is no secret. */
  VirtualCardNumber: number
  AccountNumber: number
  AccountAddress: string
  PostalCode: string
  City: string
  DateOfBirth: Day
  Sex: 'Feminino' | 'Masculino'
  FamilySize: number
  /** Parts that are to be spent soon name the days that they had at first. What isn't spent by then ends. */
  Balance: { Code: string; Description: string; DescriptionEN: string; Value: number; Days?: number }[]
  Points: number
  /** Cards that are registered with the pay service. */
  PaymentMethods: Partial<Of<typeof PaymentMethodDTS_ResponseRec>>[]
  IsBetaTester: boolean
  habits: Habit[]
  /** How long the card has been used. */
  daysWithCard: number
  /** All coupons, or these. */
  coupons: 'all' | number[]
  /** Stamps by stamp book. */
  stamps: Record<number, number>
  /** How often the tree was watered before. */
  waterings: number
}

export const cardholders: [Cardholder, ...Cardholder[]] = [
  {
    Name: 'Marta Almeida', PhoneNumber: '912345678', Password: 'saldo-em-dia',
    PasswordHash: 'nUqYRxMY2SfhTqtONKXx1A.bIZknLaIxDQyhNWZZONWZ7h2NOPTLlFrIeoJeWNucTI',
    Email: 'marta.almeida@velmora.example',
    CardNumber: 2610004829107, VirtualCardNumber: 5200001734, AccountNumber: 2250000173402,
    AccountAddress: 'Rua das Flores 27, 2.º Esq.', PostalCode: '3030-175', City: 'Coimbra', DateOfBirth: '1988-05-14',
    Sex: 'Feminino', FamilySize: 4,
    Balance: [
      { Code: 'CARD', Description: 'Das suas compras', DescriptionEN: 'From your purchases', Value: 22.3 },
      { Code: 'FUEL', Description: 'Desconto de combustível', DescriptionEN: 'Fuel savings', Value: 6.2, Days: 8 },
      { Code: 'SEASON', Description: 'Oferta de época', DescriptionEN: 'Seasonal gift', Value: 14.35, Days: 39 },
    ],
    PaymentMethods: [
      { PaymentMethodId: 'card-1', Type: 'BANK', CardType: 'VISA', CardValidity: '09-2029', CardNumber: '4417',
        IsActive: true, Alias: 'Dia a dia' },
      { PaymentMethodId: 'card-2', Type: 'KU', CardType: 'FOOD', CardValidity: '03-2028', CardNumber: '8820', Alias: 'Refeição' },
      { PaymentMethodId: 'card-3', Type: 'BANK', CardType: 'MC', CardValidity: '11-2026', CardNumber: '8052', Alias: 'Antigo' },
    ],
    Points: 1240, IsBetaTester: true, daysWithCard: 548, coupons: 'all', stamps: { 1: 34, 2: 12, 3: 3 }, waterings: 3,
    habits: [
      { at: 'B3030', weekDays: 0.06, weekends: 0.2, spends: [48, 124], isWeekly: true },
      { at: 'R3000', weekDays: 0.24, weekends: 0.1, spends: [4, 23] },
      { at: 'Z3030', weekDays: 0.06, weekends: 0.1, spends: [32, 62] },
      { at: 'C3030', weekDays: 0.03, weekends: 0.06, spends: [1.2, 7] },
      { at: 'E3030', weekDays: 0.02, weekends: 0.1, spends: [17, 74] },
      { at: 'T3030', weekDays: 0.01, weekends: 0.06, spends: [9, 96] },
      { at: 'A3030', weekDays: 0.03, weekends: 0.03, spends: [12, 46] },
    ],
  },
  {
    Name: 'Rui Tavares', PhoneNumber: '918765432', Password: 'primeira-compra',
    PasswordHash: 'KAOPH2FtvKtJcYJ3vN0s8Q.nNYfiYnPJxHI4dOLZgdrxbnm7qLxD2ryxpOA43ZkQDk',
    Email: 'rui.tavares@velmora.example',
    CardNumber: 2610007315206, VirtualCardNumber: 5200002916, AccountNumber: 2250000291605,
    AccountAddress: 'Avenida 25 de Abril 112', PostalCode: '4710-382', City: 'Braga', DateOfBirth: '2001-11-02',
    Sex: 'Masculino', FamilySize: 1,
    Balance: [
      { Code: 'CARD', Description: 'Das suas compras', DescriptionEN: 'From your purchases', Value: 1.85 },
      { Code: 'TOPUP', Description: 'Carregamentos', DescriptionEN: 'Top-ups', Value: 100 },
    ],
    PaymentMethods: [],
    Points: 40, IsBetaTester: false, daysWithCard: 9, coupons: [101, 102, 124, 204, 601], stamps: {}, waterings: 0,
    habits: [{ at: 'B4710', weekDays: 0.3, weekends: 0.3, spends: [6, 28], isWeekly: true }],
  },
]

/** What stands here of the cardholder behind an account. */
export const personOf = ({ CardNumber }: { CardNumber: number }) =>
  cardholders.find(person => person.CardNumber === CardNumber) ?? cardholders.at(-1)!
