// The whole contract with the back end, also what this app doesn't read.

import { binary, boolean, dateTime, integer, list, long, record, text } from '../../../runtime/record'
import { asItCame } from '../asItCame'

// What the back office writes down, uploads and looks up.

const entry = { Id: long(), UserId: integer(), ScreenId: integer(), Action: text(), ActionDescription: text(),
  Reference: text(), CreatedAt: dateTime() }
/** Who of the staff has done what with whose data. */
export const GDPRLogRec = record(entry)
export const GDPRLog_UsernameRec = record({ ...entry, Username: text() })

export const ApplicationLogs_DetailsRec = asItCame
export const ApplicationLogs_DataRec = record({ ApplicationLogs_DetailsList: list(ApplicationLogs_DetailsRec) })

/** What a phone holds, for support: the tables of its database, as JSON. */
export const ApplicationInfo_DataRec = record({ GeneralJSON: text(), UserInfo_and_SettingsJSON: text(), CarouselJSON: text(),
  VouchersJSON: text(), TransactionsJSON: text() })

export const DiscountsToUploadRec = record({ Filename: text(), MineType: text(), Content: binary(), ImagePath: text(),
  Value: text(), DiscountTypeId: text() })
export const ComboFeedbackOptionsRec = record({ Id: long(), Value: text(), IsSelected: boolean() })
export const DescriptionRec = record({ Message: text(), Title: text() })

/** Where a product stands in the catalogue. */
export const ProductInfoRec = record({ SKU: text(), CategoryId: text(), SubCategoryId: text(), Baseunit: text(), CategoryIdLevel5: text() })

// Further data sets of the synchronisation. No phone asks for them.

export const Sync_DiscountDetailRec = asItCame
export const Sync_DiscountsRec = record({ Sync_DiscountDetail: list(Sync_DiscountDetailRec), LastSyncDiscountsGUID: text() })
export const Sync_DiscountDetail_DEPRECATEDRec = asItCame
export const Sync_Discounts_DEPRECATEDRec = record({ Sync_DiscountDetail: list(Sync_DiscountDetail_DEPRECATEDRec),
  LastSyncDiscountsGUID: text() })
export const Sync_CustomerCaseTypificationInformationDetailRec = asItCame
export const Sync_CustomerCaseTypificationInformationRec = record({
  Sync_CustomerCaseTypificationInformationDetail: list(Sync_CustomerCaseTypificationInformationDetailRec),
})

// The app knows these by name only.

export const InsigniaRec = asItCame
export const InsigniaImageRec = asItCame
export const InformationRec = asItCame
export const VoucherItemRec = asItCame
export const Sync_VouchersDetail_PortalRec = asItCame
export const GetNews_ForSyncRec = asItCame
