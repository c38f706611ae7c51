/*
 * Answers the app's questions about product trials and takes the codes that people scan. The only
 * thing kept for an account is the day on which each trial was won, by trial id. A right code
 * writes one entry there, and the list of trials, their played marks and the prize coupons are all
 * derived from it when asked for.
 */
import { ProductExperimentation_CheckIfHasActives } from '../../src/contracts/endpoints/common'
import { GetProductsExperimentations, ProductExperimentation_PlayChallenge } from '../../src/contracts/endpoints/trials'
import { Sync_VouchersRec } from '../../src/contracts/records/Velmora_CS'
import { today, type Day } from '../../src/runtime/dates'
import { accountPart } from '../runtime/accountPart'
import { answer } from '../runtime/answer'
import { addTo } from '../runtime/dataSets'
import { allows, tooOften } from '../runtime/limits'
import { trialCoupons, trialOf, trialsFor } from './trials.content'

/** When each product's prize was won. */
const trialsOf = accountPart('trials', () => ({ Won: {} as Record<string, Day> }))

// The coupons are worked out from the wins, so there is no second list to keep in step.
addTo(Sync_VouchersRec, 'trials', account => ({ Sync_VouchersDetails: trialCoupons(trialsOf(account).Won) }))

for (const endpoint of Object.values(ProductExperimentation_CheckIfHasActives))
  answer(endpoint, (_, { account, say }) => ({ HasActives: trialsFor(trialsOf(account).Won, say).length > 0 }))

answer(GetProductsExperimentations, (_, { account, say }) => ({ ProductExperimentations: trialsFor(trialsOf(account).Won, say) }))

answer(ProductExperimentation_PlayChallenge, ({ QRCode_Result, ProductExperimentationID }, { account, say }) => {
  // An id that isn't a number becomes NaN, which matches no trial and ends at the next check.
  const { Won } = trialsOf(account),
    id = Number(ProductExperimentationID),
    trial = trialOf(id)
  if (!trial) return { Message: say('Este produto já não está em prova.', 'This product is no longer on trial.') }
  if (id in Won)
    return {
      AlreadyPlay: true,
      Message: say(
        'Já ganhou com este produto: recebeu o cupão na app.',
        'You’ve already won with this product: you got the coupon in the app.',
      ),
    }
  // Stands after the two checks above, so asking about an ended or won trial doesn't count as a
  // try, and before the comparison, so wrong codes do.
  if (!allows(`trial codes of ${account.CardNumber}`, 10, 60)) return { Message: tooOften(say) }
  if (QRCode_Result.trim() !== trial.code)
    return { Message: say('Este código é de outro produto.', 'This code belongs to another product.') }
  // Kept under the id of this run of the trial, so a later run can be won again.
  Won[id] = today()
  return { Success: true }
})
