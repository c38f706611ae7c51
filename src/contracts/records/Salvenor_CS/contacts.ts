// The whole contract with the back end, also what this app doesn't read.

import { boolean, dateTime, integer, long, record, text } from '../../../runtime/record'
import { audit, staticRow } from './reference'

/** Who wrote to the plan and about what, and the pages of its front office. */

/** `IsNIF`: whoever writes about it gives the tax number. */
const subject = { Id: long(), Description: text(), IsNIF: boolean(), Email: text(), Order: integer(), CanAttachFiles: boolean() }
export const Subject_CreateOrUpdateRec = record(subject)
export const SubjectRec = record({ ...subject, ...audit })

const contact = { Id: long(), Name: text(), PhoneNumber: text(), Email: text(), NIF: integer(), SubjectId: long(), Message: text() }
export const Contact_CreateOrUpdateRec = record(contact)
export const ContactRec = record({ ...contact, CreatedDate: dateTime() })

const category = { Id: long(), Name: text(), Description: text(), IconNameId: text(), OverrideSubcategory: boolean(),
  SubCategoryText: text(), IsActive: boolean() }
export const CategoryRec = record(category)
export const Category_CreateOrUpdateRec = record(category)

const subCategory = { Id: long(), CategoryId: long(), IconNameId: text(), Name: text(), Description: text() }
export const SubCategoryRec = record(subCategory)
export const SubCategory_CreateOrUpdateRec = record(subCategory)

const entry = { HasTitle: boolean(), Title: text(), Value: text() }
export const CategoryValueRec = record({ Id: long(), CategoryId: long(), ...entry })
export const CategoryValue_CreateOrupdateRec = CategoryValueRec
export const SubCategoryValueRec = record({ Id: long(), SubCategoryId: long(), ...entry })
export const SubCategoryValue_CreateOrUpdateRec = SubCategoryValueRec

export const EmailPagesRec = record(staticRow)
export const Email_CreateOrUpdateRec = record({ Id: long(), EmailPageId: integer(), Email: text() })
export const EmailRec = record({ Id: long(), EmailPageId: integer(), Email: text(), ...audit })

export const OnlineContactRec = record({ Id: long(), Name: text(), PhoneNumber: text(), Email: text(), CreatedDate: dateTime() })
export const OnlineContactMembersRec = record({ Id: long(), OnlineContactId: long(), Name: text(), Age: text() })

export const CreateOrUpdate_FormSubmissionRec = record({ Id: long(), Form: text(), Content: text() })
export const FormSubmissionRec = record({ Id: long(), Form: text(), Content: text(), ...audit })
