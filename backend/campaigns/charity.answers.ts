/*
 * Lets a cardholder find an organization of the Christmas mission and give it vouchers. The app
 * narrows the list by district, municipality and name, and then sends the chosen vouchers to
 * CreatePayVouchers. That reply checks the season, the organization, the vouchers and the balance,
 * takes the money, and only then records the donation in the account's charity part.
 */
import * as mission from '../../src/contracts/endpoints/charity'
import { Organization_CSRec, OrganizationRec } from '../../src/contracts/records/VL_MissaoBrevanta_CS'
import { Context } from '../../src/contracts/records/tables'
import { search } from '../../src/contracts/search'
import { now, today, type Moment } from '../../src/runtime/dates'
import { sum } from '../../src/runtime/numbers'
import { accountPart } from '../runtime/accountPart'
import { answer } from '../runtime/answer'
import { spend, useableBalance } from '../card/balance'
import { quickActions } from '../home/home.content'
import { charge } from '../payments/payments'
import { organizations } from './charity.content'

/**
 * Organization holds the Id and not the record itself. Ids come from the place in the list of
 * organizations, so reordering that list would tie old donations to others.
 */
export const charityOf = accountPart('charity', () => ({ Donations: [] as { Organization: number; Amount: number; At: Moment }[] }))

/** The mission is on for as long as the back office offers its quick action. */
export const missionNow = () =>
  quickActions().find(
    ({ ContextId, StartDate, EndDate }) => ContextId === Context.charityMission && StartDate <= today() && EndDate >= today(),
  )

/**
 * A Set keeps the order of first appearance, so districts and municipalities come out in the order
 * of the content.
 */
const unique = (names: string[]) => [...new Set(names)]

answer(mission.GetDistricts, () => ({
  DistrictList: unique(organizations.map(({ District }) => District)).map(District => ({ District })),
}))

answer(mission.Get_MunicipalityByDistrict, ({ ChristmasMission_DistrictName }) => ({
  Municipality_List: unique(
    organizations.filter(({ District }) => District === ChristmasMission_DistrictName).map(({ Municipality }) => Municipality),
  ).map(Municipality => ({ Municipality })),
}))

// An empty district or city narrows nothing. `filter` makes a new array, so the sort leaves the
// shared list, and with it the order of the districts, untouched. Sorting by Portuguese rules puts
// accented names where readers expect them.
answer(
  mission.GetOrganizations,
  ({ ChristmasMission_OrganizationName: name, ChristmasMission_DistrictName: district, ChristmasMission_CityName: city }) => ({
    Organization_List: search(
      name,
      organizations
        .filter(({ District, Municipality }) => (!district || District === district) && (!city || Municipality === city))
        .sort((one, other) => one.Name.localeCompare(other.Name, 'pt')),
      ({ Name, Municipality }) => [Name, Municipality],
    ).map(organization => Organization_CSRec(organization)),
  }),
)

/**
 * Ids are compared as numbers, whatever form they arrive in. One that matches nothing gives
 * undefined, and the callers decide what that means.
 */
const organizationOf = (id: unknown) => organizations.find(({ Id }) => Id === Number(id))

answer(mission.Get_OrganizationById, ({ OrganizationId }) => ({ Organization: organizationOf(OrganizationId) ?? OrganizationRec() }))

const isVoucher = ({ NoVouchersBought, VoucherValue }: { NoVouchersBought: number; VoucherValue: number }) =>
  mission.voucherValues.some(value => value === VoucherValue) && NoVouchersBought >= 0 && NoVouchersBought <= mission.mostVouchers

answer(mission.CreatePayVouchers, ({ ChristmasMissonHistory, IsToUseAccountBalance, OrganizationId }, caller) => {
  const { account, session, say } = caller
  // The first and the last day of the quick action both count as part of the season.
  if (!missionNow())
    return {
      ErrorMessage: say('As doações voltam no Natal. Não foi cobrado nada.', 'Donations are back at Christmas. Nothing was charged.'),
    }
  const organization = organizationOf(OrganizationId)
  // The amount is worked out here from counts and values and isn't taken from the app: two
  // vouchers of 5 and one of 10 would make 20.
  const Amount = sum(ChristmasMissonHistory.map(({ NoVouchersBought, VoucherValue }) => NoVouchersBought * VoucherValue))
  // A count of zero is a valid line, so a form with some values left at none passes. An empty list
  // passes `every` as well, and it is the amount of 0 that stops it. Negative counts would lower
  // the sum, and isVoucher refuses them.
  if (!organization || !ChristmasMissonHistory.every(isVoucher) || Amount <= 0)
    return { ErrorMessage: say('Escolha pelo menos um vale.', 'Choose at least one voucher.') }
  // A balance that is too short gets its own message here, ahead of the one about the card.
  if (IsToUseAccountBalance && useableBalance(account) < Amount)
    return { ErrorMessage: say('O saldo já não chega para esta doação.', 'Your balance no longer covers this donation.') }
  // Money moves only here, after all the checks, and from one source: the balance or the shown
  // card, never a bit of each.
  if (!(IsToUseAccountBalance ? spend(account, Amount) : charge(account, Amount, session.ShownCard)))
    return { ErrorMessage: say('O cartão não foi aceite. Não foi cobrado nada.', 'The card wasn’t accepted. Nothing was charged.') }
  // Recorded only once the payment went through, so a refused one leaves no donation behind.
  charityOf(account).Donations.push({ Organization: Number(organization.Id), Amount, At: now() })
  return { IsSuccess: true }
})
