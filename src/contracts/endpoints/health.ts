import { aggregate, dataAction, serverAction } from '../../runtime/endpoint'
import { boolean, decimal, integer, list, long, record, text } from '../../runtime/record'
import { MedicalActRec, SpecialityRec } from '../records/Salvenor_CS/catalogue'
import {
  DropdownItemWAddOnRec, MedicalActStatisticRecordList, PriceCardRec, PriceSearchRec, rowsOf,
  SpecialityMedicalActStatisticRecordList,
} from '../records/VelmoraSalvenor'

/** The address of the plan's page. */
export const Halvesta = serverAction('Velmora', 'Halvesta', {}, { HalvestaURL: text() })

/** What a few kinds of care cost without the plan and with it. */
export const GetSavingExamples = dataAction('Velmora/UI_Halvesta/Halvesta', 'GetSavingExamples', {},
  { Examples: list(record({ Name: text(), PriceWithout: decimal(), PriceWith: decimal() })) })

/** Whether somebody who writes to the plan about this has to give the tax number. */
export const CheckNIF = serverAction('SalvenorFO_BL', 'CheckNIF', { SubjectId: long() }, { IsMandatory: boolean() })

const search = 'VelmoraSalvenor/MainFlow/WB_PriceSearchResult_JustMobile'
const page = { MaxRecords: integer(), StartIndex: integer() }

/** The acts that most people look for, the first one most of all. */
export const GetMedicalActsMostSearched = aggregate(search, 'GetMedicalActsMostSearched', page, { List: MedicalActStatisticRecordList })
export const GetStatisticById = aggregate(search, 'GetStatisticById', { ...page, StatisticId: long() },
  { List: SpecialityMedicalActStatisticRecordList })
/** Without a chosen speciality, all of them. */
export const GetSpecialitiesBySpecialityCode = aggregate(search, 'GetSpecialitiesBySpecialityCode', { ...page, SpecialityCode: text() },
  { List: rowsOf({ Speciality: SpecialityRec }) })
/** The acts whose code or name holds what was typed. */
export const GetMedicalActsByMedicalCode = aggregate(search, 'GetMedicalActsByMedicalCode', { ...page, Search: text() },
  { List: rowsOf({ MedicalAct: MedicalActRec }) })

const options = list(DropdownItemWAddOnRec)
/** What can still be chosen: every place, and the services and acts that fit the rest of the search. */
export const GetSearchFilters = dataAction(search, 'GetSearchFilters', { PriceSearch: PriceSearchRec },
  { Districts: options, Councils: options, Services: options, MedicalActs: options })

/** The lowest prices first. `Count` says how many there are, also where not all of them come. */
export const GetPrices = dataAction(search, 'GetPrices', { PriceSearch: PriceSearchRec },
  { PriceCardList: list(PriceCardRec), Count: integer() })

/** One more search for this act: what was searched, and not who did. */
export const IncrementStatistic = serverAction(search, 'IncrementStatistic', { MedicalActCode: text(), SpecialityCode: text() }, {})
