/*
 * Lists the games that are over, or says that the games are resting when there are neither running
 * nor past ones. Two quiet sources feed two getters: GamingHistory prepares the rows, and IsEmpty
 * decides between the message and the list.
 */
import { GetActiveGamingCampaigns, GetGamingHistoricalCampaigns } from '../../../contracts/endpoints/games'
import { GamingHistoryRec } from '../../../contracts/records/games'
import { Block, block, say, Source } from '../../../runtime'
import { ImageControl } from '../../../ui/ImageControl'
import { EmptyState } from '../../../ui/states'
import css from './NewGamingArea.module.css'

/** Nobody who wants to play is held up by what is over: when it doesn't come, it isn't there. */
class History extends Block<{ DeviceIsPT: boolean }> {
  /**
   * Its rows are never drawn here. Only whether there are any matters, for IsEmpty.
   */
  GetActiveGamingCampaigns = new Source(this, [], async () => (await GetActiveGamingCampaigns()).List, { failsQuietly: true })
  GetGamingHistoricalCampaigns = new Source(this, [], async () => (await GetGamingHistoricalCampaigns()).List, { failsQuietly: true })

  /**
   * A Portuguese device gets the base texts. Another one gets the English text, or the base text
   * where the English one is missing, separately for subtitle and description.
   */
  get GamingHistory() {
    const { DeviceIsPT } = this.inputs
    return this.GetGamingHistoricalCampaigns.answer.map(({ GamingHistoricalCampaign: past }) =>
      GamingHistoryRec({
        ImagePath: past.ImagePath,
        Title: past.Title,
        SubTitle: (!DeviceIsPT && past.Subtitle_EN) || past.Subtitle,
        Description: (!DeviceIsPT && past.Description_EN) || past.Description,
      }),
    )
  }

  /**
   * Both lists must have been fetched and be empty. While one is still loading or has failed this
   * stays false, so the message doesn't claim more than is known.
   */
  get IsEmpty() {
    return [this.GetActiveGamingCampaigns, this.GetGamingHistoricalCampaigns].every(
      ({ status, answer }) => status === 'fetched' && !answer.length,
    )
  }
}

export const NewGamingArea_History = block(History, ({ GamingHistory, IsEmpty }) => {
  if (IsEmpty)
    return (
      <EmptyState
        picture="/art/help/games.svg"
        title={say('Os jogos estão a descansar', 'The games are resting')}
        text={say('Volte em breve: há sempre um novo a caminho.', 'Come back soon: a new one is always on its way.')}
      />
    )
  // With running games but no past ones this gives false, and the section and its heading stay
  // away.
  return (
    GamingHistory.length > 0 && (
      <section class={css.past}>
        <h2>{say('Já terminaram', 'Finished')}</h2>
        <ul>
          {GamingHistory.map(({ Title, SubTitle, Description, ImagePath }) => (
            <li key={Title}>
              <ImageControl src={`${ImagePath}#svgView(viewBox(204,0,156,150))`} />
              <div>
                <h3>{Title}</h3>
                <small>{SubTitle}</small>
                <p>{Description}</p>
              </div>
            </li>
          ))}
        </ul>
      </section>
    )
  )
})
