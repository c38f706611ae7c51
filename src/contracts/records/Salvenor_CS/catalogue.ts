// The whole contract with the back end, also what this app doesn't read.

import { decimal, integer, long, record, text } from '../../../runtime/record'
import { audit } from './reference'

/** The medical catalogue. Its rows name each other by their codes, never by their ids. */

export const DistrictRec = record({ Id: long(), DistrictCode: text(), Name: text(), ...audit })
export const District_CreateOrUpdateRec = record({ Id: long(), DistrictCode: text(), Name: text() })

export const CouncilRec = record({ Id: long(), CouncilCode: text(), Name: text(), DistrictCode: text(), ...audit })
export const Council_CreateOrUpdateRec = record({ Id: long(), CouncilCode: text(), Name: text(), DistrictCode: text() })

/** `SpecialityCode` names the speciality in which the act is usually done. */
export const MedicalActRec = record({ Id: long(), MedicalCode: text(), Name: text(), SpecialityCode: text(), ...audit })
export const MedicalAct_CreateOrUpdateRec = record({ Id: long(), MedicalCode: text(), Name: text() })

export const SpecialityRec = record({ Id: long(), SpecialityCode: text(), Description: text(), ...audit })
export const Speciality_CreateOrUpdateRec = record({ Id: long(), SpecialtyNumber: text(), Description: text() })

export const ServiceRec = record({ Id: long(), Code: text(), Name: text(), ...audit })
export const Service_CreateOrUpdateRec = record({ Id: long(), Code: text(), Name: text() })

export const MedicalActToSpecialityRec = record({ Id: long(), MedicalActCode: text(), SpecialityCode: text(), ...audit })
export const MedicalActToSpeciality_CreateOrUpdateRec = record({ Id: long(), MedicalCode: text(), SpecialityCode: text() })
export const MedicalActToServiceRec = record({ Id: long(), MedicalActCode: text(), ServiceCode: text(), ...audit })
export const MedicalActToService_CreateOrUpdateRec = record({ Id: long(), MedicalCode: text(), ServiceCode: text() })
export const ServiceToSpecialityRec = record({ Id: long(), ServiceCode: text(), SpecialityCode: text(), ...audit })
export const ServiceToSpeciality_CreateOrUpdateRec = record({ Id: long(), SpecialityCode: text(), ServiceCode: text() })

/** How often an act was searched within a speciality. */
export const StatisticRec = record({ Id: long(), MedicalActCode: text(), SearchNumber: integer(), SpecialityCode: text() })
export const Statistic_CreateOrUpdateRec = record({ Id: long(), MedicalActCode: text(), SpecialityCode: text(), SearchNumber: integer() })

export const PricesRec = record({ Id: integer(), Name: text(), Doctor: text(), Number: integer(), SpecialityCode: integer(),
  MedicalActCode: integer(), Price: decimal() })
export const RedeRec = record({ Id: integer(), Name: text(), Doctor: text(), Number: integer(),
  ServiceCode: integer(), MedicalActCode: integer() })
