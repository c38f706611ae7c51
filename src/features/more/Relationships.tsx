/*
 * Shows the advantages and the partner brands on two tabs, each with its banners above its list.
 * RelationshipTypeId holds the open tab, and the banners, the rows and the layout of the list all
 * follow from it. A tap on a banner or a row ends in RelationshipOnClick, which logs it and hands
 * over to ContextRedirection. When a sync completes or Arrival reports in, the sources are read
 * again.
 */
import { originOf } from '../../app/destinations'
import { Arrival } from '../../app/frames/Arrival'
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { Banner } from '../../blocks/Banner'
import { ListItemWrapper2 } from '../../blocks/ListItemWrapper2'
import { MaisLink3 } from '../../blocks/MaisLink3'
import { PictureCard, PictureCards } from '../../blocks/PictureCard'
import { CarouselType, Context, RelationshipType } from '../../contracts/records/tables'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { boolean, integer, type Long, type Of, record, say, screen, Source, today } from '../../runtime'
import { Carousel } from '../../ui/Carousel'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Header } from '../../ui/Header'
import { RoundPicture } from '../../ui/RoundPicture'
import { Tabs } from '../../ui/Tabs'
import { MoreScreen } from './flow'
import { GetLocalBanners, GetLocalRelationships } from './queries'
import css from './Relationships.module.css'

/**
 * One name serves both the navigation log and the usage log, so the entries of this screen carry
 * the same page name in each.
 */
const Page = 'Relationships'
const Log = logOf(Page)

/**
 * RelationshipTypeId may be left out, as the menu does, or passed on as undefined by the detail
 * page. The class then falls back to advantages.
 */
const Inputs = record({ IsFromHome: boolean(), RelationshipTypeId: integer() })

const { advantages, partnerships } = RelationshipType

/** What the card gives, and the brands that take part. */
class Relationships extends MoreScreen<Of<typeof Inputs>> {
  /**
   * Each tab has its own Source for banners and for rows, so the rows of one tab can't stand under
   * the other while something is being read. today() is called inside the arrow, so a later
   * reading uses the day on which it runs.
   */
  GetLocalBannerAdvantages = new Source(this, [], () => GetLocalBanners(CarouselType.advantages, today()))
  GetLocalBannerPartnerships = new Source(this, [], () => GetLocalBanners(CarouselType.partnerships, today()))
  GetAdvantages = new Source(this, [], () => GetLocalRelationships(advantages))
  GetPartnerships = new Source(this, [], () => GetLocalRelationships(partnerships))

  /** The open tab. */
  RelationshipTypeId = this.inputs.RelationshipTypeId || advantages
  /**
   * Place of the banner last seen on the open tab, counted from 0. It keeps the many events of one
   * swipe from being logged again and again.
   */
  #banner = 0

  OnReady() {
    this.onBack(this.Back)
  }

  /**
   * Used both by the header's arrow and, through onBack, by the back action. When the inputs give
   * no origin, the way back leads to More.
   */
  Back() {
    return this.backTo(originOf(this.inputs) ?? 'More')
  }

  get IsAdvantages() {
    return this.RelationshipTypeId === advantages
  }
  get Banners() {
    return (this.IsAdvantages ? this.GetLocalBannerAdvantages : this.GetLocalBannerPartnerships).answer
  }

  /**
   * Place follows the order of the tabs array in the view: 0 is advantages, and anything else
   * counts as partnerships. Swapping the tabs there means changing this too. The log gets fixed
   * English words, not the translated labels.
   */
  TabsOnTabChange({ Place }: { Place: number }) {
    Log({ Action: 'change tab', Value: Place === 0 ? 'Advantages' : 'Associated Brands' })
    this.RelationshipTypeId = Place === 0 ? advantages : partnerships
    // The Carousel is keyed by the tab and so starts afresh at its first banner. If the old place
    // stayed, say 2, a swipe to the third banner of the new tab would pass for no change and go
    // unlogged.
    this.#banner = 0
  }

  /**
   * Scroll events don't bubble, so the wrapper listens in the capture phase. The element that
   * scrolled is therefore target, not the wrapper itself.
   */
  CarouselOnItemChange({ target }: Event) {
    const { scrollLeft, scrollWidth, clientWidth } = target as Element
    // The share of the possible scroll, spread over the gaps between banners. With 4 banners,
    // scrollWidth 1200 and clientWidth 300, a scrollLeft of 300 gives 300 / 900 * 3 = 1, the
    // second banner. Math.max keeps the divisor above zero when everything fits without scrolling.
    const place = Math.round((scrollLeft / Math.max(1, scrollWidth - clientWidth)) * (this.Banners.length - 1))
    if (place === this.#banner) return
    this.#banner = place
    Log({ Action: 'swipe', Value: this.Banners[place]?.LocalRelationship.Title })
  }

  /**
   * Serves banners and rows alike. A banner brings the context and the stamp id of its own end
   * point; a row uses Context.relationships and leaves StampBookId at 0.
   */
  RelationshipOnClick(ContextId: number, RelationshipId: Long, Title: string, StampBookId: Long = 0) {
    return this.busy(async () => {
      Log({ Action: 'select relationship', Value: Title })
      await this.go('ContextRedirection', { ContextId, RelationshipId, StampBookId, IsFromHomePage: this.inputs.IsFromHome })
    })
  }
}

const highlights = ({ Banners, RelationshipTypeId, CarouselOnItemChange, RelationshipOnClick }: Relationships) =>
  Banners.length > 0 && (
    <div class={css.banners} onScrollCapture={CarouselOnItemChange}>
      <Carousel key={RelationshipTypeId} label={say('Destaques', 'Highlights')} isWide>
        {Banners.map(({ LocalCarouselBanner: banner, LocalEndPoint, LocalRelationship }) => (
          <Banner
            key={banner.Id}
            picture={banner.ImagePath}
            onClick={() =>
              RelationshipOnClick(LocalEndPoint.ContextId, banner.RelationshipId, LocalRelationship.Title, LocalEndPoint.StampId)
            }>
            {banner.Description}
          </Banner>
        ))}
      </Carousel>
    </div>
  )

/**
 * Sample rows for Arrival's skeleton. Nothing here depends on the page, so they are built once for
 * the module, and their tap does nothing.
 */
const example = (
  <EasyPlaceholder count={4}>
    <MaisLink3 start={<RoundPicture src="" />} text="Cupões só na app" detail="Escolhidos para si" onClick={() => {}} />
  </EasyPlaceholder>
)

export default screen(Inputs, Relationships, page => {
  // Used for the empty test alone. The lists below read their own Source, since advantages are
  // drawn as rows and brands as picture cards.
  const rows = page.IsAdvantages ? page.GetAdvantages : page.GetPartnerships
  const open = ({ Id, Title }: { Id: Long; Title: string }) => page.RelationshipOnClick(Context.relationships, Id, Title)
  return (
    <Layout
      OnSyncComplete={() => page.readSources()}
      header={<Header title={say('Vantagens e marcas', 'Benefits and brands')} start={<MenuIconBack BackEvent={page.Back} />} />}>
      <NavigationLog Page={Page} />
      <div class={css.tabs}>
        <Tabs
          label={say('Vantagens e marcas', 'Benefits and brands')}
          tabs={[say('Vantagens', 'Benefits'), say('Marcas Associadas', 'Partner brands')]}
          place={page.IsAdvantages ? 0 : 1}
          OnSelect={page.TabsOnTabChange}
        />
      </div>
      {highlights(page)}
      {rows.isReady && !rows.answer.length && (
        <Arrival
          tags={['Carousels', 'CarouselBanners']}
          versions={['LastSyncRelationshipsGUID']}
          picture="/art/help/leaflets.svg"
          title={say('Esta página ainda não chegou', 'This page hasn’t arrived yet')}
          skeleton={example}
          OnArrival={page.readSources}
        />
      )}
      <div class={css.list}>
        {page.IsAdvantages ? (
          <ListItemWrapper2>
            {page.GetAdvantages.answer.map(({ LocalRelationship: row }) => (
              <MaisLink3
                key={row.Id}
                start={<RoundPicture src={row.ImagePath} />}
                text={row.Title}
                detail={row.Subtitle}
                onClick={() => open(row)}
              />
            ))}
          </ListItemWrapper2>
        ) : (
          <PictureCards>
            {page.GetPartnerships.answer.map(({ LocalRelationship: row }) => (
              <PictureCard key={row.Id} picture={row.ImagePath} title={row.Title} detail={row.Subtitle} onClick={() => open(row)} />
            ))}
          </PictureCards>
        )}
      </div>
    </Layout>
  )
})
