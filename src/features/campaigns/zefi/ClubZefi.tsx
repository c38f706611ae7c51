/*
 * Shows where a customer stands in the Zefi club: the tier, what is missing for the next one, and
 * the benefits of each. Three sources are read separately; the segment decides the hero, the strip
 * and which tiers look locked, while the tiers and prizes fill the lists and the popup. Segment
 * and Tier differ on purpose: the raw id is 0 for someone without a tier, and Tier puts the first
 * one in its place. The tutorial replaces all of this while it is open.
 */
import { originOf } from '../../../app/destinations'
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout_Blank } from '../../../app/frames/blank'
import { Onboarding, OnboardingPageContent } from '../../../app/frames/Onboarding'
import { ChangeStatusBarByHex } from '../../../app/theme'
import { Popup_3Sections } from '../../../blocks/Popup'
import { GetZefiSegment, GetZefiTierPrizes, GetZefiTiers } from '../../../contracts/endpoints/zefi'
import { ZefiTier } from '../../../contracts/records/tables'
import { logOf } from '../../../logging/usageLog'
import { boolean, formatDate, formatMoney, isNullDate, type Of, record, say, Screen, screen, Source } from '../../../runtime'
import { Introduction } from '../../../services/introduction'
import { Button } from '../../../ui/Button'
import { ColourGround } from '../../../ui/ColourGround'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Group } from '../../../ui/Group'
import { Header } from '../../../ui/Header'
import { CheckIcon, NextIcon } from '../../../ui/icons'
import { ListItem } from '../../../ui/ListItem'
import { LockIcon, MailIcon } from '../../../ui/moreIcons'
import { Panel } from '../../../ui/Panel'
import { whenRead } from '../../../ui/states'
import css from './ClubZefi.module.css'
import { HTML_TCs_PT } from './terms'
import { keepFamily, popupFor, progress, tierNames, type ClubPopup } from './tier'

const Log = logOf('Club ZEFI')

const Inputs = record({ IsFromMore: boolean() })

class ClubZefi extends Screen<Of<typeof Inputs>> {
  /**
   * Undefined means closed; otherwise it names which of the texts the sheet shows.
   */
  Popup: ClubPopup | undefined = undefined

  /**
   * The sources start from the endpoints' empty outputs, because the popup is rendered from the
   * first moment and reads the list and the segment before an answer is there.
   */
  GetZefiTierPrizes = new Source(this, GetZefiTierPrizes.outputs(), () => GetZefiTierPrizes())
  GetZefiTiers = new Source(this, GetZefiTiers.outputs(), () => GetZefiTiers())
  Tutorial = new Introduction(this, 'IsShowTutorialClubZEFI', isOpen => {
    if (isOpen) Log({ Page: 'Club Zefi', Functionality: 'Tutorial', ActionType: 'screenView' })
  })
  /**
   * The screen view is logged from here and not from OnReady, since the tier's label is known only
   * once the answer has come.
   */
  GetZefiSegment = new Source(this, GetZefiSegment.outputs(), () => GetZefiSegment(), {
    then: ({ ZefiSegment }) => this.LogTier(ZefiSegment.ZefiTier.Label),
  })

  override get flow() {
    return 'UI_ClubZefi'
  }
  get Segment() {
    return this.GetZefiSegment.answer.ZefiSegment.ZefiSegments
  }
  /** Who has no tier yet stands before the first. */
  get Tier() {
    // An id of 0 becomes the first tier, so that lookups such as the badge's name have an entry to
    // find. Code that must tell a newcomer from a friend uses Segment.ZefiTierId instead.
    return this.Segment.ZefiTierId || ZefiTier.friend
  }

  OnInitialize() {
    ChangeStatusBarByHex('#37393A', true)
  }
  OnReady() {
    this.onBack(this.OnBack)
  }

  LogTier(Value: string) {
    Log({ Page: 'Club Zefi', Functionality: 'Main Screen', Value, ActionType: 'screenView' })
  }

  ClubZefi_OnboardingTutorialSwipe(ItemIndex: number) {
    Log({ Functionality: 'Tutorial', Action: 'Swipe', Value: `screen ${ItemIndex}` })
  }

  /**
   * The log waits for the closing, so a start is recorded only if that succeeded.
   */
  async ClubZefi_OnboardingTutorialNext() {
    await this.Tutorial.Close()
    Log({ Functionality: 'Tutorial', Action: 'Start' })
  }

  /**
   * Passes the raw id, not Tier, so popupFor can still see that someone has no tier. Only the fan
   * popup is logged as tier information.
   */
  OpenPopup() {
    this.Popup = popupFor(this.Segment.ZefiTierId)
    if (this.Popup !== 'fan') return
    Log({ Functionality: 'Main Screen', Action: 'Tier Information' })
    Log({ Functionality: 'Tier Information', ActionType: 'screenView' })
  }

  /**
   * Serves both the button and the sheet's own closing, so either way out is logged alike.
   */
  OnClick_Continuar() {
    this.Popup = undefined
    Log({ Functionality: 'Tier Information', Action: 'close', ActionType: 'screenView' })
  }

  async GoToTermsAndConditions() {
    Log({ Functionality: 'Terms&Conditions' })
    await this.go('GamingTermsConditions', { Html: HTML_TCs_PT, Functionality: 'Terms&Conditions', PageName: 'Club Zefi' })
  }

  /**
   * Serves the header's arrow and Android's back button; where no origin is known it leads to the
   * home page.
   */
  async OnBack() {
    Log({ Functionality: 'Main Screen', Action: 'go back' })
    await this.backTo(originOf(this.inputs) ?? 'HomePage')
  }
}

/**
 * The class names in the style sheet are the tiers' names in lower case, so 'Fan' gives css.fan.
 * The tier needs an entry in tierNames: for an id without one, toLowerCase would throw.
 */
const lookOf = (tier: number) => css[tierNames[tier]!.toLowerCase()]

/** The check badge in its tier's circles; without colour and check while the tier is still locked. */
const TierBadge = ({ tier, isLocked }: { tier: number; isLocked?: boolean }) => (
  <svg class={`${css.badge} ${isLocked ? css.closed : lookOf(tier)}`} viewBox="0 0 120 120" aria-hidden="true">
    <circle cx="60" cy="60" r="60" fill="#fff" />
    <circle cx="60" cy="60" r="52" fill="var(--middle)" />
    <circle cx="60" cy="60" r="41" fill="var(--inner)" />
    <path
      d="M60 33l8 6 10-1 3 9 8 6-3 9 3 9-8 6-3 9-10-1-8 6-8-6-10 1-3-9-8-6 3-9-3-9 8-6 3-9 10 1Z"
      fill="var(--icon)"
      stroke="var(--icon)"
      stroke-width="4"
      stroke-linejoin="round"
    />
    {isLocked ? (
      <path d="M52 58v-6a8 8 0 0 1 16 0v6M48 58h24v17H48Z" fill="none" stroke="var(--mark)" stroke-width="5" stroke-linejoin="round" />
    ) : (
      <path d="m49 62 8 8 15-17" fill="none" stroke="var(--mark)" stroke-width="6" stroke-linecap="round" stroke-linejoin="round" />
    )}
  </svg>
)

/**
 * The club's name is drawn as a path, so the label on the picture is what lets a screen reader say
 * it.
 */
const HeaderZefi = ({ page }: { page: ClubZefi }) => (
  <div class={css.header}>
    <Header start={<MenuIconBack BackEvent={page.OnBack} />} />
    <h1>
      Club{' '}
      <svg viewBox="0 0 214 60" role="img" aria-label="Zefi">
        <path
          transform="translate(0 60)"
          fill="currentColor"
          d="M4 0V-8L40.5 -52.5H4V-60H51V-52.5L14.5 -8H51V0ZM76.5 0V-60H113V-52.5H85V-34.5H110V-27H85V-7.5H113V0ZM141.5 0V-60H178V-52.5H150V-33.5H174V-26H150V0ZM202.5 0V-60H211V0Z"
        />
      </svg>
    </h1>
  </div>
)

/** The strip across the three tiers. */
const ProgressBar = ({ page }: { page: ClubZefi }) => (
  <ol class={css.strip} style={{ '--value': progress(page.Segment) }}>
    {Object.values(ZefiTier).map(tier => {
      // Compares with the raw id, so without a tier all steps stay locked and none is marked as
      // current. A fan has the friend and fan steps checked, with only fan as the current one.
      const isReached = tier <= page.Segment.ZefiTierId
      return (
        <li
          key={tier}
          class={isReached ? lookOf(tier) : `${lookOf(tier)} ${css.locked}`}
          aria-current={tier === page.Segment.ZefiTierId ? 'step' : undefined}>
          <i aria-hidden="true">{isReached ? <CheckIcon size={20} /> : <LockIcon size={20} />}</i>
          {tierNames[tier]}
        </li>
      )
    })}
  </ol>
)

/**
 * Above the strip it tells the tier and the way to the next. The badge is drawn from Tier but
 * locked by the raw id, so a newcomer sees the first tier's badge still closed.
 */
function hero(page: ClubZefi) {
  const { NextAmount, FutureUpdateDate, ZefiTierId } = page.Segment
  // Past the last tier there is no name, and the missing name is what selects the text for the
  // highest tier. Otherwise the amount decides: 20 € left asks for that much more, while 0 means
  // the move comes with the next update.
  const next = tierNames[ZefiTierId + 1],
    amount = formatMoney(NextAmount)
  // In the button, family is tested first because no tier follows it and its name would be
  // undefined. The other two texts count from Tier, so a newcomer reads about the tier after
  // friend. The update line is left out while its date is the null date.
  return (
    <section class={css.hero}>
      <TierBadge tier={page.Tier} isLocked={!ZefiTierId} />
      <h2>{ZefiTierId ? tierNames[ZefiTierId] : say('Boas-vindas', 'Welcome')}</h2>
      <p>
        {!next
          ? say('O patamar mais alto', 'The highest tier')
          : NextAmount > 0
            ? say(`Faltam ${amount} para ser ${next}`, `${amount} more to reach ${next}`)
            : say(`Passa a ${next} na próxima atualização`, `You’ll be ${next} from the next update`)}
      </p>
      {!isNullDate(FutureUpdateDate) && (
        <small>
          {say('Próxima atualização a', 'Next update on')} {formatDate(FutureUpdateDate)}
        </small>
      )}
      <button type="button" class={css.more} onClick={page.OpenPopup}>
        {ZefiTierId === ZefiTier.family
          ? say('O que falta', 'What you need')
          : ZefiTierId
            ? say(`O que muda em ${tierNames[page.Tier + 1]}`, `What changes with ${tierNames[page.Tier + 1]}`)
            : say(`O que há mais em ${tierNames[page.Tier + 1]}`, `What ${tierNames[page.Tier + 1]} adds`)}
        <NextIcon size={18} />
      </button>
      <ProgressBar page={page} />
    </section>
  )
}

/** Each tier has its own prizes and those before it. */
function Zefi_Tiers_Text({ page }: { page: ClubZefi }) {
  // Unwraps the prizes once, before the tiers are gone through, as each section filters the same
  // list.
  const prizes = page.GetZefiTierPrizes.answer.List.map(({ ZefiTierPrizes }) => ZefiTierPrizes)
  return (
    <>
      {page.GetZefiTiers.answer.List.map(({ ZefiTier: { Id, Label } }) => {
        // The pattern above binds only Id and Label, so ZefiTier.friend below is still the
        // imported table. The first tier never says 'also', having none before it. Each section
        // lists just its own prizes, and the word 'also' in the later headings carries the earlier
        // ones along.
        const isReached = Id <= page.Segment.ZefiTierId
        return (
          <section key={Id} class={isReached ? `${css.tier} ${lookOf(Id)}` : `${css.tier} ${css.later} ${lookOf(Id)}`}>
            <h3>
              {Id !== ZefiTier.friend
                ? say(`Em ${Label}, também`, `${Label} also gives you`)
                : isReached
                  ? say('As suas vantagens', 'Your benefits')
                  : say(`Em ${Label}`, `${Label} gives you`)}
            </h3>
            <ul>
              {prizes
                .filter(({ ZefiTierId }) => ZefiTierId === Id)
                .map(prize => (
                  <li key={prize.Id}>
                    <i aria-hidden="true">{isReached ? <CheckIcon size={16} /> : <LockIcon size={16} />}</i>
                    {say(prize.Label_PT, prize.Label_EN)}
                  </li>
                ))}
            </ul>
          </section>
        )
      })}
    </>
  )
}

/**
 * Rendered even when closed, so it needs content without a Popup value too.
 */
function popup(page: ClubZefi) {
  // While the sheet closes, Popup is already undefined. For a friend or a newcomer the second
  // condition then still gives fan, so badge and prizes don't jump to family on the way out.
  const tier = page.Popup === 'fan' || (!page.Popup && page.Tier === ZefiTier.friend) ? ZefiTier.fan : ZefiTier.family
  const title = {
    fan: say('Chegue a Fan', 'Become a Fan'),
    family: say('Chegue a Family', 'Join the Family'),
    keep: say('Continue em Family', 'Stay in Family'),
  }
  // Staying in Family has a text made from the customer's own segment. The other two list the
  // prizes of the tier ahead as sentences: labels A and B become 'A. B.'.
  const text =
    page.Popup === 'keep'
      ? keepFamily(page.Segment)
      : page.GetZefiTierPrizes.answer.List.filter(({ ZefiTierPrizes }) => ZefiTierPrizes.ZefiTierId === tier)
          .map(({ ZefiTierPrizes }) => `${say(ZefiTierPrizes.Label_PT, ZefiTierPrizes.Label_EN)}.`)
          .join(' ')
  // Once Popup is cleared, popupFor works out the title again from the raw id, so the closing
  // sheet keeps a heading.
  return (
    <Popup_3Sections
      isSheet
      isOpen={page.Popup !== undefined}
      title={title[page.Popup ?? popupFor(page.Segment.ZefiTierId)]}
      picture={
        <span class={css.band}>
          <TierBadge tier={tier} />
        </span>
      }
      OnClose={page.OnClick_Continuar}
      footer={<Button onClick={page.OnClick_Continuar}>{say('Continuar', 'Continue')}</Button>}>
      <p>{text}</p>
    </Popup_3Sections>
  )
}

/**
 * Finishing goes through Tutorial.Close, and the club appears once isOpen turns false.
 */
const tutorial = (page: ClubZefi) => (
  <Onboarding
    OnItemChange={page.ClubZefi_OnboardingTutorialSwipe}
    OnFinish={page.ClubZefi_OnboardingTutorialNext}
    pages={[
      <OnboardingPageContent
        key="club"
        picture="/art/coupons/shirt.svg"
        title={say('Um clube para quem veste Zefi', 'A club for those who wear Zefi')}>
        {say('Três patamares, cada um com mais vantagens.', 'Three tiers, each with more benefits.')}
      </OnboardingPageContent>,
      <OnboardingPageContent key="rise" picture="/art/coupons/shoes.svg" title={say('Suba a cada compra', 'Move up with every purchase')}>
        {say(
          'Mostre o cartão nas lojas Zefi: a app diz-lhe quanto falta.',
          'Show your card at Zefi: the app tells you how far you have to go.',
        )}
      </OnboardingPageContent>,
    ]}
  />
)

/**
 * Until the segment is ready a plain block holds the hero's place; after a failure it goes too,
 * leaving whenRead to answer for the panel. The panel waits for the segment alone, so tiers and
 * prizes that arrive later fill in from empty lists. Contact and terms stand outside whenRead and
 * can be reached in any state. The popup is a sibling of both views, which keeps it mounted when
 * they change.
 */
export default screen(Inputs, ClubZefi, page => (
  <Layout_Blank IsInUse={page.Tutorial.isOpen}>
    {page.Tutorial.isOpen ? (
      tutorial(page)
    ) : (
      <ColourGround class={css.club}>
        <HeaderZefi page={page} />
        {page.GetZefiSegment.isReady ? hero(page) : page.GetZefiSegment.status !== 'failed' && <div class={css.coming} />}
        <Panel class={css.panel}>
          {whenRead(
            page.GetZefiSegment,
            <EasyPlaceholder count={3}>
              <Group>
                <ListItem title="Coleções novas" />
              </Group>
            </EasyPlaceholder>,
            () => (
              <Zefi_Tiers_Text page={page} />
            ),
          )}
          <Group>
            <ListItem
              start={<MailIcon />}
              title={say('Fale connosco', 'Talk to us')}
              detail={say('Dúvidas e ideias para o clube', 'Questions and ideas for the club')}
              end={<NextIcon size={20} />}
              onClick={() => page.go('Contacts')}
            />
          </Group>
          <Button look="plain" onClick={page.GoToTermsAndConditions}>
            {say('Termos e condições', 'Terms and conditions')}
          </Button>
        </Panel>
      </ColourGround>
    )}
    {popup(page)}
  </Layout_Blank>
))
