import { aggregate, dataAction, doneOnce, serverAction } from '../../runtime/endpoint'
import { boolean, date, integer, list, record, text, type Of } from '../../runtime/record'
import { BalanceItemsDetailRec, TopUpBadgeImagesRec } from '../records/Velmora_CS'
import { TopUP_CreateSubscriptionsRequestRec, TopUP_GetSubscriptionsRec } from '../records/Velmora_Loyalty_IS'

const screen = 'Velmora/UI_TopUp/TopUp'
const widgets = 'Velmora_Home_CW/TopUp'

/** What a top-up brings, from which amount on. */
const OfferRec = record({ Level: text(), Badges: list(TopUpBadgeImagesRec), Least: integer(), Most: integer() })
export type Offer = Of<typeof OfferRec>

export const GetTopUp = dataAction(screen, 'GetTopUp', {}, {
  IsTop5V2: boolean(),
  IsTop5_Euro: boolean(),
  /** The account has a top-up whose discount still holds, or that renews. */
  IsInResume_: boolean(),
  ActiveSubscription: TopUP_GetSubscriptionsRec,
  /** The renewal that ended the last top-up, since the card didn't pay it; its amount is 0 where there is none. */
  RefusedRenewal: record({ Amount: integer(), EndDate: date() }),
  Offer: OfferRec,
})

/** What an amount brings: the highest step that it reaches. */
export const badgeFor = ({ Badges }: Pick<Offer, 'Badges'>, amount: number) => Badges.findLast(({ Start }) => amount >= Start)

/** "5P" is a discount, which ends after 30 days. Everything else is money, and stays. */
export const isDiscount = (winnings: string) => winnings.endsWith('P')

export const GetBalanceDetails = dataAction(screen, 'GetBalanceDetails', {}, { BalanceDetails_List: BalanceItemsDetailRec })

/** Charges the active card. The request names what the cardholder was promised; where that has changed, nothing is paid. */
export const Create_Subscriptions = doneOnce(serverAction(screen, 'Create_Subscriptions',
  { TopUP_CreateSubscriptions: TopUP_CreateSubscriptionsRequestRec }, { Success: boolean(), ErrorMessage: text() }))

/** Changes a renewal, or begins one for a top-up without. Nothing is paid before the next one. */
export const Edit_Subscriptions = doneOnce(serverAction(screen, 'Edit_Subscriptions',
  { ValueSelected: integer(), IsInEdit: boolean(), IsRecurrent: boolean() }, { Success: boolean(), Message: text() }))

export const Cancel_Subscriptions = doneOnce(serverAction(screen, 'Cancel_Subscriptions', {}, { Success: boolean(), Message: text() }))

export const TopUp_ResumeContainer = {
  GetTopUpBadgeImageById: aggregate(`${widgets}/TopUp_ResumeContainer`, 'GetTopUpBadgeImageById', { BadgeId: integer() },
    { List: list(record({ TopUpBadgeImages: TopUpBadgeImagesRec })) }),
}
export const TopUp_ResumeContainer_T5V2 = {
  /** What the top-up brings now, and what it will bring from its next renewal on. */
  GetTopUpBadgeImageById: dataAction(`${widgets}/TopUp_ResumeContainer_T5V2`, 'GetTopUpBadgeImageById', {},
    { Winnings: text(), Winnings_Pending: text() }),
}
