/*
 * Declares the two calls for product trials under one shared screen path. The first takes no input
 * and lists the trials; the second sends the read code together with one trial's id and reports
 * `AlreadyPlay` apart from `Success`.
 */
import { dataAction, doneOnce, serverAction } from '../../runtime/endpoint'
import { boolean, long, rows, text } from '../../runtime/record'
import { ProductExperimentationInsigniaRec } from '../records/Velmora_CS'

const trials = 'Velmora/UI_ProductExperimentation/ProductExperimentation'

export const GetProductsExperimentations = dataAction(trials, 'GetProductsExperimentations', {},
  { ProductExperimentations: rows(ProductExperimentationInsigniaRec) })

/** Wins the prize of the product whose code was read. */
export const ProductExperimentation_PlayChallenge = doneOnce(serverAction(trials, 'ProductExperimentation_PlayChallenge',
  { QRCode_Result: text(), ProductExperimentationID: long() }, { Success: boolean(), Message: text(), AlreadyPlay: boolean() }))
