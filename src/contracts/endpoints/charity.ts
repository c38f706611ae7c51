import { dataAction, doneOnce, serverAction, withFreshPin } from '../../runtime/endpoint'
import { boolean, decimal, integer, list, long, record, rows, text } from '../../runtime/record'
import { District_CSRec, Municipality_CSRec, Organization_CSRec, OrganizationRec } from '../records/VL_MissaoBrevanta_CS'

const search = 'Velmora/UI_ChristmasMission/ChristmasMission'
const detail = 'Velmora/UI_ChristmasMission/ChristmasMission_Detail'

/** An empty filter lets everything through. */
export const GetOrganizations = dataAction(search, 'GetOrganizations',
  { ChristmasMission_OrganizationName: text(), ChristmasMission_DistrictName: text(), ChristmasMission_CityName: text() },
  { Organization_List: rows(Organization_CSRec) })
export const GetDistricts = dataAction(search, 'GetDistricts', {}, { DistrictList: list(District_CSRec) })
export const Get_MunicipalityByDistrict = dataAction(search, 'Get_MunicipalityByDistrict', { ChristmasMission_DistrictName: text() },
  { Municipality_List: list(Municipality_CSRec) })

export const Get_OrganizationById = dataAction(detail, 'Get_OrganizationById', { OrganizationId: long() },
  { Organization: OrganizationRec })

/** In euros, and how many of each somebody can give at once. */
export const voucherValues = [1, 5] as const
export const mostVouchers = 99

/** Vouchers of one face value. */
export const ChristmasMissonLogRec = record({ NoVouchersBought: integer(), VoucherValue: decimal() })

/** Gives the vouchers, from the balance or the active bank card. */
export const CreatePayVouchers = withFreshPin('donation', doneOnce(serverAction(detail, 'CreatePayVouchers',
  { ChristmasMissonHistory: list(ChristmasMissonLogRec), IsToUseAccountBalance: boolean(), DeviceId: text(), OrganizationId: long() },
  { IsSuccess: boolean(), ErrorMessage: text() })))
