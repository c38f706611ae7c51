import { GetActiveGamingCampaigns, GetGamingHistoricalCampaigns } from '../../../contracts/endpoints/games'
import { Block, block, say, Source } from '../../../runtime'
import { ImageControl } from '../../../ui/ImageControl'
import { EmptyState } from '../../../ui/states'
import css from './NewGamingArea.module.css'

/** Nobody who wants to play is held up by what is over: when it doesn't come, it isn't there. */
class History extends Block {
  GetActiveGamingCampaigns = new Source(this, [], async () => (await GetActiveGamingCampaigns()).List, { evenIfFailed: true })
  GetGamingHistoricalCampaigns = new Source(this, [], async () => (await GetGamingHistoricalCampaigns()).List, { evenIfFailed: true })

  get IsEmpty() {
    return [this.GetActiveGamingCampaigns, this.GetGamingHistoricalCampaigns].every(
      ({ status, answer }) => status === 'fetched' && !answer.length,
    )
  }
}

export const NewGamingArea_History = block(History, ({ GetGamingHistoricalCampaigns: { answer: past }, IsEmpty }) => {
  if (IsEmpty)
    return (
      <EmptyState
        picture="/art/help/games.svg"
        title={say('Os jogos estão a descansar', 'The games are resting')}
        text={say('Volte em breve: há sempre um novo a caminho.', 'Come back soon: a new one is always on its way.')}
      />
    )
  return (
    past.length > 0 && (
      <section class={css.past}>
        <h2>{say('Já terminaram', 'Finished')}</h2>
        <ul>
          {past.map(({ GamingHistoricalCampaign: { ImagePath, Title, ...words } }) => (
            <li key={Title}>
              <ImageControl src={`${ImagePath}#svgView(viewBox(204,0,156,150))`} />
              <div>
                <h3>{Title}</h3>
                <small>{say(words.Subtitle, words.Subtitle_EN)}</small>
                <p>{say(words.Description, words.Description_EN)}</p>
              </div>
            </li>
          ))}
        </ul>
      </section>
    )
  )
})
