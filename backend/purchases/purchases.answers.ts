/*
 * Answers the phone's calls about purchases: their details, invoices and returns, putting a
 * receipt onto the card afterwards, and ratings. Handlers look a movement up through the caller's
 * own account, and mostly answer with an empty or negative result when there is none. A receipt
 * without a card takes two steps: FindTransaction notes its number in Found, and only then do
 * AddTransaction, AssociateAudit and GetRecoveryVouchers accept it. Ratings are kept in the same
 * part of the account, by receipt for purchases and by campaign for the app.
 */
import * as purchases from '../../src/contracts/endpoints/purchases'
import { longestMessage } from '../../src/contracts/limits'
import { CampaignMoreFeedbackRec, TransactionsRec } from '../../src/contracts/records/Velmora_CS'
import type { RatingLogRec } from '../../src/contracts/records/Velmora_Logs_CS'
import { addDays, nullDate, today } from '../../src/runtime/dates'
import type { Of } from '../../src/runtime/record'
import { answer } from '../runtime/answer'
import { barcode } from '../runtime/barcode'
import type { Account } from '../runtime/cardholder'
import type { Caller } from '../runtime/sessions'
import { invoiceOf } from './invoice'
import { countForChallenges } from './challenges'
import { inWords } from '../coupons/coupons.content'
import { brands, insignias } from '../programme/brands'
import { asksWhy, purchaseCampaignOf, ratingCampaigns } from './ratings.content'
import {
  canRecover,
  codeOf,
  contentOf,
  couponsFor,
  couponsOf,
  detailOf,
  findMovement,
  invoiceAddress,
  isBought,
  isOwn,
  ownMovement,
  ownMovementsOf,
  purchasesPartOf,
  receiptOf,
  recover,
  recoveredBefore,
  storeName,
  wordsOf,
} from './purchases'

// It takes 100 movements on the card to get the failed one; with 99 the list is still empty.
answer(purchases.Get_BVT_LabsFailedTransactions, (_, { account }) => ({
  FailedTransactions:
    ownMovementsOf(account).length > 99
      ? [TransactionsRec({ Date: purchasesPartOf(account).FailedOn, Amount: 7.35, RetailStoreName: 'Brevanta Labs' })]
      : [],
}))

answer(purchases.GetTransactionDetail, ({ TransactionApiId }, caller) => {
  const { account, say } = caller
  const movement = ownMovement(account, TransactionApiId)
  return movement
    ? { Success: true, TransactionDetail: detailOf(caller, movement) }
    : { ErrorMessage: say('Esta compra já não está no seu cartão.', 'This purchase is no longer on your card.') }
})

// Looks only among the cardholder's own movements, so it neither counts as a search nor adds to
// Found.
answer(purchases.ValidateRecovery, (receipt, { account }) => {
  const movement = ownMovement(account, receipt.AuditTrailNumber)
  if (!movement) return {}
  const CanRecoveryTransaction = canRecover(account, movement)
  return {
    IsValidTransaction: true,
    CanRecoveryTransaction,
    CanRecoveryCupon: CanRecoveryTransaction && couponsFor(account, movement).length > 0,
  }
})

const missesADay = 5

/** Whoever has missed too often learns nothing more today, not even from a real receipt. */
answer(purchases.FindTransaction, (receipt, { account }) => {
  // The count belongs to one day, and the first search of another day starts it again at 0. Five
  // misses are answered with {}; from the sixth search on the answer comes before the lookup, so
  // it is the same for every receipt.
  const part = purchasesPartOf(account)
  if (part.Misses.Day !== today()) part.Misses = { Day: today(), Count: 0 }
  if (part.Misses.Count >= missesADay) return { IsValidTransaction: true }
  const movement = findMovement(account, receipt)
  // Comes before the miss is counted, so asking about a purchase that is already on the card costs
  // nothing.
  if (recoveredBefore(account, receipt) || (movement && isOwn(account, movement))) return { IsOnCard: true }
  if (!movement) {
    part.Misses.Count++
    return {}
  }
  // This is what lets recoverable accept the number later. Searching again for the same receipt
  // adds no second entry.
  if (!part.Found.includes(receipt.AuditTrailNumber)) part.Found.push(receipt.AuditTrailNumber)
  const CanRecoveryTransaction = canRecover(account, movement)
  return {
    IsValidTransaction: true,
    CanRecoveryTransaction,
    RetailStoreName: storeName(movement),
    CanRecoveryCupon: CanRecoveryTransaction && couponsFor(account, movement).length > 0,
  }
})

/**
 * The purchase of a receipt that may be recovered: an own one, or one that
 * a search has found. So nobody gets round the limit by guessing here.
 */
function recoverable(account: Account, receipt: Parameters<typeof findMovement>[1]) {
  const id = receipt.AuditTrailNumber
  // Found holds just the number, so findMovement compares day, amount and brand once more. A
  // number that was found, sent with another amount, gives nothing.
  const movement = ownMovement(account, id) ?? (purchasesPartOf(account).Found.includes(id) ? findMovement(account, receipt) : undefined)
  return movement && canRecover(account, movement) ? movement : undefined
}

function asRecovered(caller: Caller, NewTransactionId: string) {
  // Works only after recover has run, or with the Id of an earlier recovery: the movement is then
  // listed under that new number.
  const movement = ownMovement(caller.account, NewTransactionId)!
  const { TransactionTypeId } = movement.row
  const { TransactionTypeLabel } = wordsOf(movement.row, caller.say)
  return { IsSuccess: true, NewTransactionId, TransactionDetail: detailOf(caller, movement), TransactionTypeId, TransactionTypeLabel }
}

answer(purchases.AddTransaction, (receipt, caller) => {
  const { account } = caller
  // A request that is sent twice gets the first recovery again. Without this, the second would
  // find the purchase under its new number, canRecover would refuse it, and the phone would get
  // {}.
  const earlier = recoveredBefore(account, receipt)
  if (earlier) return asRecovered(caller, earlier.Id)
  const movement = recoverable(account, receipt)
  if (!movement) return {}
  return asRecovered(caller, countForChallenges(account, () => recover(account, movement)).Id)
})

answer(purchases.AssociateAudit, ({ Vouchers, ...receipt }, caller) => {
  const { account } = caller
  const movement = recoverable(account, receipt)
  if (!movement) return {}
  // Keeps those of the asked vouchers that save something on this purchase; what the phone sends
  // is never taken as it is.
  const coupons = couponsFor(account, movement).filter(({ VoucherId }) => Vouchers.includes(VoucherId))
  const isOneOnly = codeOf(movement) === 'ZOVO'
  // All or nothing, and before anything is stored. If three are asked for and two count, nothing
  // is recovered; an empty list is refused as well. ZOVO takes one coupon per purchase.
  if (!coupons.length || coupons.length < Vouchers.length || (isOneOnly && coupons.length > 1)) return { AreVouchersValid: false }
  const { Id, gain } = countForChallenges(account, () => recover(account, movement, coupons))
  // The gain is what the coupons save, plus what the purchase itself had saved if it wasn't on the
  // card before.
  return { ...asRecovered(caller, Id), IssuedBalance: gain, HasIssuedBalance: true }
})

answer(purchases.GetRecoveryVouchers, ({ Brand, ...receipt }, { account, say }) => {
  // Without a receipt number there is no purchase to measure against, so these are the brand's
  // coupons of that day, whether or not they would save anything.
  if (!receipt.AuditTrailNumber) return { ListVouchers: inWords(couponsOf(account, Brand, receipt.TransactionDate), say) }
  const brand = insignias.find(({ Code_Upper }) => Code_Upper === Brand)
  // Receipts are compared by the brand's id, while this call brings its code, so the id is filled
  // in first. An unknown code ends in an empty list.
  const movement = brand && recoverable(account, { ...receipt, InsigniaId: brand.Id })
  return { ListVouchers: movement ? inWords(couponsFor(account, movement), say) : [] }
})

answer(purchases.BinaryToBase64, ({ Binary }) => ({ Base64: Binary }))
answer(purchases.GetReturnReceipt, async ({ TransactionId }, { account }) => {
  const movement = ownMovement(account, TransactionId)
  // The null date stands for no return: the movement isn't on this card, its brand takes nothing
  // back, or it isn't a purchase.
  if (!movement || !brands[codeOf(movement)].canReturn || !isBought(movement)) return { DateLimitToReturn: nullDate }
  return { DateLimitToReturn: addDays(movement.row.Date, 30), Barcode: Buffer.from(await barcode(TransactionId)).toString('base64') }
})

answer(purchases.GetRequest_Submit, async ({ URL }, caller) => {
  const { account } = caller
  // The URL is never fetched. It is compared with the addresses of the cardholder's own movements,
  // and the one that matches is drawn anew; an address that matches none gets {}.
  const movement = URL && ownMovementsOf(account).find(own => invoiceAddress(own) === URL)
  return movement
    ? {
        BinaryContent: await invoiceOf(detailOf(caller, movement), contentOf(account, movement).lines, {
          NIF: movement.NIF,
          ATN: receiptOf(account, movement),
        }),
        BinaryContentType: 'application/pdf',
      }
    : {}
})

// How purchases and the app are rated.

const campaignFor = ({ account, say }: Caller, TransactionId: string) => {
  const movement = ownMovement(account, TransactionId)
  return movement && brands[codeOf(movement)].hasRating && isBought(movement) ? purchaseCampaignOf(codeOf(movement), say) : undefined
}

answer(purchases.GetRatingCampaignInfo, ({ TransactionId }, caller) => ({ ActiveCampaign: campaignFor(caller, TransactionId) }))

answer(purchases.GetRatingLogsByTransactionId, ({ TransactionId }, { account }) => {
  const movement = ownMovement(account, TransactionId)
  // Looked up by the till's number, so a rating outlasts a recovery. The answer carries the number
  // that was asked for, which may differ from the one that was stored.
  const log = movement && purchasesPartOf(account).Ratings[receiptOf(account, movement)]
  return { List: log ? [{ ...log, TransactionId }] : [] }
})

answer(purchases.GetFeedbackOptions, ({ TransactionId, CurrentSelectedRating }, caller) => {
  const ActiveCampaign = campaignFor(caller, TransactionId)
  return {
    ActiveCampaign,
    HasFeedbackForGivenRating:
      ActiveCampaign !== undefined && ActiveCampaign.Morefeedback && asksWhy(ActiveCampaign, CurrentSelectedRating),
  }
})

answer(purchases.GetCampaignFeedbackInfo, ({ CampaignId, GivenRating }, { say }) => {
  // Needs no purchase, only the campaign, so it serves those about the app too. With a scale of 5,
  // a rating of 3 brings the options and a 4 brings none.
  const campaign = ratingCampaigns(say).find(({ ID }) => ID === CampaignId)
  const HasMoreFeedback = campaign !== undefined && campaign.Morefeedback && asksWhy(campaign, GivenRating)
  return {
    OptionsList: HasMoreFeedback ? campaign.Campaign_MoreFeedback : [],
    MoreFeedback: CampaignMoreFeedbackRec({ CampaignId, HasMoreFeedback }),
  }
})

const isTooLong = (...texts: string[]) => texts.some(text => text.length > longestMessage)

/** However often it is sent, a purchase is rated once; the last word counts. */
function rate({ Source }: { Source: Of<typeof RatingLogRec> }, caller: Caller) {
  const { account, say } = caller
  const { Ratings } = purchasesPartOf(account)
  const campaign = campaignFor(caller, Source.TransactionId)
  if (!campaign || Source.Rating < 1 || Source.Rating > campaign.ScaleMaximumRating || isTooLong(Source.Reasons, Source.Feedback))
    return { ErrorMessage: say('Esta compra não pode ser avaliada.', 'This purchase can’t be rated.') }
  // campaignFor has found this movement already, so it can't be undefined here.
  const receipt = receiptOf(account, ownMovement(account, Source.TransactionId)!)
  // Rating again keeps the Id. A new receipt gets the next number: after two rated ones, 3.
  const Id = Ratings[receipt]?.Id ?? Object.keys(Ratings).length + 1
  Ratings[receipt] = { ...Source, Id, CampaignId: campaign.ID }
  return { RatingLogId: Id, Success: true }
}
answer(purchases.RatingLog_Create, rate)
answer(purchases.RatingLog_Create_Area, rate)

for (const endpoint of Object.values(purchases.CampaignUserRatings_Create))
  answer(endpoint, ({ CampaingUserRatings: { CampaignId, ...said } }, { account, say }) => {
    // Campaigns about purchases are left out, since rate needs a movement to go with them.
    const campaign = ratingCampaigns(say).find(({ ID, IsPostTransaction }) => ID === CampaignId && !IsPostTransaction)
    if (!campaign || said.Rating < 0 || said.Rating > campaign.ScaleMaximumRating || isTooLong(said.Reason, said.Feedback, said.Platform))
      return { ErrorMessage: say('Este pedido já terminou.', 'This request has ended.') }
    const { AppRatings } = purchasesPartOf(account)
    const before = AppRatings[String(CampaignId)]
    // Here 0 is allowed and means no new score: a 4 followed by a 0 stays 4, while reason,
    // feedback and platform are replaced. Even a first 0 makes an entry, and with it campaignsFor
    // stops offering the campaign.
    AppRatings[String(CampaignId)] = { ...said, Rating: said.Rating || before?.Rating || 0 }
    return { IsSuccess: true }
  })
