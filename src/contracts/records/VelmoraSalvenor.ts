// The whole contract with the back end, also what this app doesn't read.

import { list, long, record, text, type RecordType } from '../../runtime/record'
import { MedicalActRec, MedicalActToSpecialityRec, ServiceToSpecialityRec, SpecialityRec, StatisticRec } from './Salvenor_CS/catalogue'

/** A search for prices: the codes of what was chosen, or the words for them. */
export const PriceSearchRec = record({ District: text(), Council: text(), MedicalAct: text(), Specialities: text(),
  Service: text(), Search: text() })

/** What an act costs in one clinic. All of it is shown as it comes. */
export const PriceCardRec = record({ HospitalName: text(), MedicalCodeName: text(), Phone: text(), Address: text(), Price: text() })

/**
 * One value of a filter. `ParentId` is the value that it belongs under: a council's district, an act's speciality. `Words` find it too,
 * though nobody sees them.
 */
export const DropdownItemWAddOnRec = record({ Value: text(), Text: text(), ParentId: text(), Words: text() })

export const MedicalActMostSearchedRec = record({ StatistictId: long(), Name: text() })
export const MedicalActButtonGroupRec = record({ Value: text(), Label: text() })

/** Rows in which each record stands under its name, also where there is only one: `rowsOf({ Speciality: SpecialityRec })`. */
export const rowsOf = <S extends Record<string, RecordType<any>>>(records: S) => list(record(records))

export const MedicalActStatisticRecordList = rowsOf({ MedicalAct: MedicalActRec, Statistic: StatisticRec })
export const SpecialityMedicalActStatisticRecordList = rowsOf({ Speciality: SpecialityRec,
  MedicalAct: MedicalActRec, Statistic: StatisticRec })
export const MedicalActMedicalActToSpecialityRecordList = rowsOf({ MedicalAct: MedicalActRec,
  MedicalActToSpeciality: MedicalActToSpecialityRec })
export const SpecialityServiceToSpecialityRecordList = rowsOf({ Speciality: SpecialityRec, ServiceToSpeciality: ServiceToSpecialityRec })
