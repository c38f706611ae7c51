import { dateTime, long, record, text } from '../runtime/record'

/** Something that the programme has to tell the cardholder. */
export const ApplicationEventDetailsRec = record({ Id: long(), Title: text(), Description: text(), ImagePath: text(), Date: dateTime() })
