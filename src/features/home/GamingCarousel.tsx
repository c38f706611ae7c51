/*
 * Draws one row with the football matches and the gaming campaigns that the local database holds,
 * matches first. Both lists are read at the start and again after a sync, and with both empty
 * nothing is drawn. A tap logs itself and leads to the match or to the campaign's game. The first
 * time the row is seen with more than one item, a short animation runs, and a flag kept in Velmora
 * sees to it that it isn't repeated.
 */
import { placeOf } from '../../app/destinations'
import { Context, GamingCampaignType } from '../../contracts/records/tables'
import type { LocalGamingCampaigns } from '../../localdb/entities'
import { logOf } from '../../logging/usageLog'
import { Block, block, type Of, say, Source, Velmora } from '../../runtime'
import { afterSync } from '../../sync/run'
import { Carousel } from '../../ui/Carousel'
import { SectionTitle } from '../../ui/Header'
import { ImageControl } from '../../ui/ImageControl'
import { onceSeen } from '../../ui/seen'
import { Banner } from '../../blocks/Banner'
import css from './GamingCarousel.module.css'
import { GetLocalGamingCampaignsBanners, GetLocalPurchaseGamesFanEngagement } from './queries'

const Log = logOf('HomePage')

/** What a game is called, in the log and on its banner. */
const games: Record<number, { log: string; name(): string }> = {
  [GamingCampaignType.rouletteEAN]: { log: 'Gaming Roulette', name: () => say('Gire a roda da sorte', 'Spin the lucky wheel') },
  [GamingCampaignType.spinDaBottle]: { log: 'Gaming SpinDaBottle', name: () => say('Gire a garrafa', 'Spin the bottle') },
  [GamingCampaignType.memoryGame]: { log: 'Gaming MemoryGame', name: () => say('Encontre os pares', 'Find the pairs') },
  [GamingCampaignType.scratchCard]: { log: 'Gaming ScratchCard', name: () => say('Raspe e descubra', 'Scratch and see') },
  [GamingCampaignType.slotMachine]: { log: 'Gaming SlotMachine', name: () => say('Faça três iguais', 'Match three') },
}

/** Scratch cards of which there is only one. */
const ownCards: Record<number, () => string> = {
  // These are keyed by ContextId, unlike the games above, which go by campaign type. The view asks
  // here first, so a campaign with the context luckyCard gets this text whatever its type's name
  // is.
  [Context.luckyCard]: () => say('Tente a carta da sorte', 'Try the lucky card'),
  [Context.hatTrick]: () => say('Marque três golos', 'Score three goals'),
}

class GamingCarouselLogic extends Block {
  GetLocalPurchaseGamesFanEngagement = new Source(this, [], () => GetLocalPurchaseGamesFanEngagement())
  GetLocalGamingCampaignsBanners = new Source(this, [], () => GetLocalGamingCampaignsBanners())
  /**
   * Puts the animation's class on the section. Nothing in this block turns it off again.
   */
  IsSliding = false

  OnReady() {
    afterSync(this, this.readSources)
  }

  /** The first time that somebody sees the row, it shows that it can be swiped. */
  Watch(row: HTMLElement | null) {
    // Preact calls a ref with null when the element goes, so that case ends here. Once the
    // animation has been shown, the row isn't watched any more.
    if (!row || !Velmora.ShowGamingCarouselSlidingAnimation) return
    // The items are counted when the row is seen and not when it is attached. A single item can't
    // be swiped, so nothing happens then and the flag is left for a later visit.
    const slide = () => {
      if (row.querySelectorAll('li').length > 1) this.after(500, this.AddSwipeAnimation)
    }
    // The watch is handed to untilLeft, so it doesn't outlive the block if the row is never
    // scrolled to.
    this.untilLeft(onceSeen(row, 1, slide))
  }

  /**
   * The flag goes off here, when the animation starts, and not when the watch begins. Whoever
   * leaves without having seen the row can still get it next time.
   */
  AddSwipeAnimation() {
    this.IsSliding = true
    Velmora.ShowGamingCarouselSlidingAnimation = false
  }

  /**
   * A campaign type that isn't in games is logged without a Functionality and still opens, because
   * the destination comes from ContextId and not from the type.
   */
  async OnClick_Banner({ GamingCampaignTypeId, GamingCampaignId, ContextId }: Of<typeof LocalGamingCampaigns>) {
    Log({ Functionality: games[GamingCampaignTypeId]?.log })
    // The memory game knows the way back home by this name only.
    await this.go(...placeOf(ContextId, { GamingCampaignId, IsFromHome: true, IsFromDeepLink: true }))
  }

  /**
   * All matches share one landing page, and GameId tells it which one to show.
   */
  async OnClick_Match(GameId: string) {
    Log()
    await this.go('FootballLeague_LandingPage', { GameId })
  }
}

/**
 * CanPlay changes only the words on a banner. One that was already played today can still be
 * tapped and opens its game.
 */
export const GamingCarousel = block(GamingCarouselLogic, logic => {
  const matches = logic.GetLocalPurchaseGamesFanEngagement.answer,
    campaigns = logic.GetLocalGamingCampaignsBanners.answer
  // One text serves both as the visible title and as the carousel's label.
  const title = say('Jogue e ganhe', 'Play and win')
  return (
    matches.length + campaigns.length > 0 && (
      <section ref={logic.Watch} class={logic.IsSliding ? css.itemSlidingAnimation : undefined}>
        <SectionTitle title={title} />
        <Carousel label={title} isWide>
          {matches.map(({ LocalSoccerLeaguePurchaseGames: match }) => (
            <button type="button" key={match.GameId} class={css.match} onClick={() => logic.OnClick_Match(match.GameId)}>
              <ImageControl src={match.SoccerHomeImage} alt={match.SoccerHomeName} />
              <span>
                {say('A festa do seu jogo já começou', 'The show at your match is on')}
                <b class={css.play}>{say('Viver o jogo', 'Join in')}</b>
              </span>
              <ImageControl src={match.SoccerVisitorImage} alt={match.SoccerVisitorName} />
            </button>
          ))}
          {campaigns.map(({ LocalGamingCampaigns: campaign }) => (
            <Banner key={campaign.Id} picture={campaign.BannerImagePath} isDark onClick={() => logic.OnClick_Banner(campaign)}>
              {(ownCards[campaign.ContextId] ?? games[campaign.GamingCampaignTypeId]?.name)?.()}
              <span class={css.play}>{campaign.CanPlay ? say('Jogar', 'Play now') : say('Já jogou hoje', 'Played today')}</span>
            </Banner>
          ))}
        </Carousel>
      </section>
    )
  )
})
