/*
 * Draws the running games and opens the one that is tapped. The list starts from the campaigns
 * kept in known, and a fetch replaces both the answer on screen and what is kept for the next
 * visit. Two getters split that answer by one flag into large buttons and tiles, and Open logs the
 * choice before it leaves for the game. The steps in plays trigger a new fetch.
 */
import { placeOf } from '../../../app/destinations'
import { follow } from '../../../app/steps/once'
import { GamingAreaRec, GetGamingCampaigns2 } from '../../../contracts/endpoints/games'
import { logOf } from '../../../logging/usageLog'
import { block, Block, clientVariables, formatUntil, hasEnded, list, type Of, record, say, Source, today } from '../../../runtime'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { ImageControl } from '../../../ui/ImageControl'
import { whenRead } from '../../../ui/states'
import { Words } from '../../../ui/Words'
import { inkOn } from '../frame/look'
import { plays } from '../steps'
import css from './NewGamingArea.module.css'

const Log = logOf('NewGamingArea')

type Campaign = Of<typeof GamingAreaRec>

/** The games that ran when the phone last heard of them. */
const known = clientVariables('Games', record({ Running: list(GamingAreaRec) }))

class Active extends Block {
  /**
   * Only the kept list is filtered by EndDate, since a game may have ended after it was stored.
   * The fetched list is taken as it comes. The fetch returns the value of its assignment, so one
   * expression fills both known.Running and the answer.
   */
  GetGamingCampaigns2 = new Source(
    this,
    known.Running.filter(({ EndDate }) => !hasEnded(EndDate)),
    async () => (known.Running = (await GetGamingCampaigns2()).GamingArea),
  )

  /** They stand there at once, and without a network. */
  OnInitialize() {
    // With one kept game the list counts as ready and takes the skeleton's place. With none it
    // doesn't, because an empty list can also mean that nothing was ever fetched.
    this.GetGamingCampaigns2.isReady = this.GetGamingCampaigns2.answer.length > 0
    // Who has left a game while it turned is here before it counts as played.
    follow(this, plays, () => this.GetGamingCampaigns2.refresh())
  }

  get GamingCampaign_Highlighted() {
    return this.GetGamingCampaigns2.answer.filter(row => row.GamingCampaign_IsHighlighted)
  }
  /**
   * The exact opposite of the test above, so a campaign appears once, either large or as a tile.
   */
  get GamingCampaign_NOT_Highlighted() {
    return this.GetGamingCampaigns2.answer.filter(row => !row.GamingCampaign_IsHighlighted)
  }

  async Open({ ContextId, GamingCampaignId, Name }: Campaign) {
    Log({ Functionality: 'Open game', Value: Name })
    // placeOf gives the arguments for go as a list, chosen by ContextId, which is why they are
    // spread.
    await this.go(...placeOf(ContextId, { GamingCampaignId, IsFromGamingArea: true }))
  }
}

/**
 * Compares with today's date at each drawing, so a game played yesterday offers itself again
 * without any reset.
 */
const isPlayed = ({ PlayedOn }: Campaign) => PlayedOn === today()
const played = () => say('Já jogou hoje', 'Played today')

/**
 * onClick may be missing because the skeleton draws the same items with nothing to open.
 */
interface ItemProps {
  campaign: Campaign
  onClick?(): unknown
}

/** The game that matters most now. */
const NewGamingArea_ActiveItem = ({ campaign, onClick }: ItemProps) => (
  <button
    type="button"
    class={css.first}
    style={{ background: campaign.BackgroundColor, color: inkOn(campaign.BackgroundColor) }}
    onClick={onClick}>
    <ImageControl class={css.art} src={campaign.ImagePath} />
    <b>
      <Words pt={campaign.Name} en={campaign.Name_EN} />
    </b>
    <span>
      <Words pt={campaign.Description} en={campaign.Description_EN} />
    </span>
    <i class={isPlayed(campaign) ? css.played : undefined}>{isPlayed(campaign) ? played() : say('Jogar', 'Play')}</i>
  </button>
)

/** The right half of its banner has the drawing. */
const NewGamingArea_col_item = ({ campaign, onClick }: ItemProps) => (
  <button type="button" class={css.tile} onClick={onClick}>
    <span class={css.banner} style={{ background: campaign.BackgroundColor }}>
      <ImageControl src={`${campaign.ImagePath}#svgView(viewBox(170,-1,224,152))`} />
    </span>
    <b>
      <Words pt={campaign.Name} en={campaign.Name_EN} />
    </b>
    <small>{isPlayed(campaign) ? played() : formatUntil(campaign.EndDate)}</small>
  </button>
)

const example = GamingAreaRec({ Name: 'Roda da Sorte', Description: 'Rode uma vez por dia e ganhe cupões.' })
/**
 * Built from the real items, so the placeholder follows their layout when that changes: one large
 * game and four tiles.
 */
const skeleton = (
  <EasyPlaceholder>
    <NewGamingArea_ActiveItem campaign={example} />
    <ul class={css.tiles}>
      {[1, 2, 3, 4].map(at => (
        <li key={at}>
          <NewGamingArea_col_item campaign={example} />
        </li>
      ))}
    </ul>
  </EasyPlaceholder>
)

/** The games that can be played now: the highlighted ones large, the others as tiles. */
export const NewGamingArea_Active = block(Active, hub =>
  whenRead(hub.GetGamingCampaigns2, skeleton, () => (
    <>
      {hub.GamingCampaign_Highlighted.map(campaign => (
        <NewGamingArea_ActiveItem key={campaign.GamingCampaignId} campaign={campaign} onClick={() => hub.Open(campaign)} />
      ))}
      <ul class={css.tiles}>
        {hub.GamingCampaign_NOT_Highlighted.map(campaign => (
          <li key={campaign.GamingCampaignId}>
            <NewGamingArea_col_item campaign={campaign} onClick={() => hub.Open(campaign)} />
          </li>
        ))}
      </ul>
    </>
  )),
)
