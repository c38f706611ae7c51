import { LocalCampaignRating } from '../../../localdb/entities'
import { type Of, say } from '../../../runtime'

/** Asks how a purchase went where the programme has no campaign. */
const GetDefaultCampaign = () => ({
  DefaultCampaign: {
    ID: 0,
    CampaignName: '',
    Description: say('A sua opinião ajuda-nos a melhorar.', 'Your opinion helps us improve.'),
    ScaleMaximumRating: 5,
    Morefeedback: false,
  },
})

type Row = Of<typeof LocalCampaignRating>

/** The campaign that asks about a brand's purchases: its own, else the one for all. */
export function campaignOf(campaigns: { LocalCampaignRating: Row }[], Code_Upper = '') {
  const rows = campaigns.map(row => row.LocalCampaignRating)
  const found = rows.find(({ Screen }) => Screen === Code_Upper) ?? rows.find(({ Screen }) => !Screen)
  return found ? { ...found, ID: found.Id } : GetDefaultCampaign().DefaultCampaign
}
