import { boolean, clientVariables, record, Screen, text } from '../../../runtime'

/** The search, for whoever comes back to it, and whether its instructions are still to be shown. */
export const Mission = clientVariables(
  'ChristmasMission',
  record({
    ChristmasMission_OrganizationName: text(),
    ChristmasMission_DistrictName: text(),
    ChristmasMission_CityName: text(),
    ChristmasMission_ShowInstructions: boolean(true),
  }),
)

export const clearFilters = () =>
  Object.assign(Mission, { ChristmasMission_OrganizationName: '', ChristmasMission_DistrictName: '', ChristmasMission_CityName: '' })

export abstract class MissionScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_ChristmasMission'
  }
}
