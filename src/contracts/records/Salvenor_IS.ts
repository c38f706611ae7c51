// The whole contract with the back end, also what this app doesn't read.

import { decimal, integer, list, record, text } from '../../runtime/record'

/** The service that finds clinics and says what a single act costs there. */

export const MedicalProviderSearch_InputRec = record({ DistrictCode: text(), CouncilCode: text(), SpecialityCode: text(),
  MedicalActCode: text(), Name: text() })
const page = { SearchPage: integer(), PageSize: integer() }, sort = { Sort: text(), Order: text() }
export const FindProviders_InputRec = record({ ...page, SearchRequest: MedicalProviderSearch_InputRec, ...sort })

export const MedicalProviderRec = record({ Code: text(), Name: text(), Phone: text(), Address: text() })
export const MedicalProviderSimulationRec = record({ Provider: MedicalProviderRec, Price: decimal() })
export const MedicalProviderSimulation2Rec = record({ Provider: MedicalProviderRec, MedicalActCode: text(), Price: decimal() })
export const MedicalProviderSearchRec = record({ Total: integer(), Providers: list(MedicalProviderRec) })
export const FindProviders_OutputRec = record({ Total: integer(), Providers: list(MedicalProviderRec) })
export const SimulateSingleAct_InputRec = record({ ProviderCode: text(), MedicalActCode: text() })

/** Which of the two an entry is about. */
export const Type_MedicalProvider = { medicalProvider: 1, medicalProviderSimulation: 2 }
export const Type_MedicalProviderRec = record({ Value: integer(), OriginalType: text() })
export const MedicalProviderTypeRec = record({ Type: integer(), MedicalProvider: MedicalProviderRec,
  MedicalProviderSimulation: MedicalProviderSimulationRec })

/** The front office asks in the same words. */
export const MedicalProviderSearch_Input2Rec = MedicalProviderSearch_InputRec
export const FindProviders_Input2Rec = record({ ...page, SearchRequest: MedicalProviderSearch_Input2Rec, ...sort })
export const FindProvidersOutRec = FindProviders_OutputRec
