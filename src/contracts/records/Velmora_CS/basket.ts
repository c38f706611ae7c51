// The whole contract with the back end, also what this app doesn't read.

import { boolean, decimal, integer, long, named, record, text } from '../../../runtime/record'
import { asItCame } from '../asItCame'

// A basket as the tills' own service takes it, in pieces. It wants each
// piece under the name of its type, and each row of a list in a `value` too.

export const PextraIS_Vexo_BasketConfigurationTypeRec = record({
  BasketId: named('basketid', text()),
  Discardcrmdata: named('discardcrmdata', boolean()),
  Enablecustomerloyalty: named('enablecustomerloyalty', boolean()),
  Legaldocumenttype: named('legaldocumenttype', long()),
  Enableexternaldiscountsonly: named('enableexternaldiscountsonly', boolean()),
})
export const PextraIS_Vexo_BasketConfigurationRec = record({ Dtsbasketconfigurationtype: named('dtsbasketconfigurationtype',
  PextraIS_Vexo_BasketConfigurationTypeRec) })

export const PextraIS_Vexo_DTSBasketCustomerTypeRec = asItCame
export const PextraIS_Vexo_CustomerRec = record({ Dtsbasketcustomertype: named('dtsbasketcustomertype',
  PextraIS_Vexo_DTSBasketCustomerTypeRec) })

export const PextraIS_Vexo_DTSExternalPriceInputTypeRec = asItCame
export const PextraIS_Vexo_ExternalPriceRec = record({ Dtsexternalpriceinputtype: PextraIS_Vexo_DTSExternalPriceInputTypeRec })
export const PextraIS_Vexo_QuantityRec = record({ Quantity: named('quantity', long()), Unit: named('unit', long()) })
export const PextraIS_Vexo_DTSBasketItemTypeRec = record({
  Ean: named('ean', text()),
  Externalprice: named('externalprice', PextraIS_Vexo_ExternalPriceRec),
  Quantity: named('quantity', PextraIS_Vexo_QuantityRec),
  Sequencenumber: named('sequencenumber', integer()),
})
export const PextraIS_Vexo_Value2Rec = record({ Dtsbasketitemtype: named('dtsbasketitemtype', PextraIS_Vexo_DTSBasketItemTypeRec) })
export const PextraIS_Vexo_ItemsRec = record({ Value: named('value', PextraIS_Vexo_Value2Rec) })

export const PextraIS_Vexo_TotalPriceRec = record({ Amount: named('amount', decimal()), Currency: named('currency', long()) })
/** What pays for the basket, or for a part of it. */
export const PextraIS_Vexo_DTSBasketTenderTypeRec = record({
  Amount: named('amount', PextraIS_Vexo_TotalPriceRec),
  Sequencenumber: named('sequencenumber', long()),
  Tenderdescriptor: named('tenderdescriptor', long()),
  Comment: named('comment', text()),
})
export const PextraIS_Vexo_Value3Rec = record({ Dtsbaskettendertype: named('dtsbaskettendertype', PextraIS_Vexo_DTSBasketTenderTypeRec) })
export const PextraIS_Vexo_TendersRec = record({ Value: named('value', PextraIS_Vexo_Value3Rec) })

export const PextraIS_Vexo_DTSOrderTypeRec = record({ Externalinvoiceid: named('externalinvoiceid', text()),
  Shippingnumber: named('shippingnumber', text()) })
export const PextraIS_Vexo_OrderTypeRec = record({ Dtsordertype: named('dtsordertype', PextraIS_Vexo_DTSOrderTypeRec) })

export const PextraIS_Vexo_DTSFiscalNumberTypeRec = record({ Assertvalidation: boolean(), Countrycode: long(), Fiscalnumber: text() })
export const PextraIS_Vexo_FiscalNumberRec = record({ Dtsfiscalnumbertype: PextraIS_Vexo_DTSFiscalNumberTypeRec })

export const PextraIS_Vexo_DTSAddressTypeRec = asItCame
export const PextraIS_Vexo_ValueRec = record({ Dtsaddresstype: named('dtsaddresstype', PextraIS_Vexo_DTSAddressTypeRec) })
export const PextraIS_Vexo_AddressesRec = record({ Value: named('value', PextraIS_Vexo_ValueRec) })
export const PextraIS_Vexo_AddresslinesRec = record({ Value: named('value', text()) })

export const PextraIS_Vexo_ErrorRec = record({ IsValid: boolean(), ErrorMessage: text(), ErrorCode: long() })
