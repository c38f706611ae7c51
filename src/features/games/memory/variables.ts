import { clientVariables, date, integer, record } from '../../../runtime'

/** The turns made for the prize of this day: they count on with other cards, and for whoever leaves and comes back. */
export const ForThePrize = clientVariables('MemoryGame', record({ Day: date(), Flips: integer(), Seconds: integer() }))
