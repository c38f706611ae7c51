import { dataAction, serverAction } from '../../runtime/endpoint'
import { boolean, long, text } from '../../runtime/record'
import { CanUseBRVLabsRec } from '../records/Kairo_BL'

/** The code that opens the labs store's door, for a short time. */
export const GetQRCode = dataAction('Velmora/UI_BrevantaLabs/BrevantaLabsHome', 'GetQRCode', {}, {
  QRCode: text(),
  Success: boolean(),
  IsBlocked: boolean(),
  QRCodeExpiresIn_Ms: long(),
  StoreMessage: text(),
})

export const CanUseBRVLabs = serverAction('Velmora/UI_BrevantaLabs/BrevantaLabsSettings', 'CanUseBRVLabs', {},
  { CanUseBRVLabs: CanUseBRVLabsRec })
