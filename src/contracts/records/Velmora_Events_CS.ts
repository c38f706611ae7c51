// The whole contract with the back end, also what this app doesn't read.

import { boolean, dateTime, integer, long, markup, record, text, words } from '../../runtime/record'
import { asItCame } from './asItCame'

/** Something that the programme has to tell the cardholder. */
export const ApplicationEventDetailsRec = record({ Id: long(), Title: words(), Description: markup(), ImagePath: text(), Date: dateTime() })

export const EventTypeRec = record({ Id: integer(), Label: text(), Is_Active: boolean() })

// The app knows these by name only.

export const ApplicationEventRec = asItCame
export const ApplicationEventHistRec = asItCame
