/*
 * Builds the pieces the trial screens have in common, as plain functions that take the page or a
 * callback. They keep no state: ShowTutorialInfo on the page decides what is seen, and the page's
 * own methods answer the taps.
 */
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Onboarding, OnboardingPageContent } from '../../../app/frames/Onboarding'
import { say } from '../../../runtime'
import { Group } from '../../../ui/Group'
import { Header } from '../../../ui/Header'
import { NextIcon } from '../../../ui/icons'
import { ListItem } from '../../../ui/ListItem'
import { HelpIcon } from '../../../ui/moreIcons'
import type { TrialScreen } from './flow'
import { EmptyState } from '../../../ui/states'
import css from './ProductExperimentation.module.css'

/**
 * Gives false while the tutorial is open, so no title or back arrow is drawn above it. The arrow
 * calls the same method as Android's back button.
 */
export const header = (page: TrialScreen) =>
  !page.ShowTutorialInfo && (
    <Header title={say('Experimente e ganhe', 'Try and win')} start={<MenuIconBack BackEvent={page.OnBackClickAndroid} />} />
  )

/**
 * Finishing calls the page's own Tutorial_Close, so the trials screen can store that it was seen
 * while the empty one merely closes it. The empty screen relies on the default for isAsked, as its
 * tutorial opens only on request.
 */
export const tutorial = (page: TrialScreen, isAsked = true) => (
  <Onboarding
    isAsked={isAsked}
    OnItemChange={page.CarouselOnSwipe}
    OnFinish={page.Tutorial_Close}
    pages={[
      <OnboardingPageContent
        key="try"
        picture="/art/campaigns/trial-yogurt.svg"
        title={say('Prove antes de comprar', 'Taste before you buy')}>
        {say('Há produtos novos à sua espera nas nossas lojas.', 'New products are waiting for you in our stores.')}
      </OnboardingPageContent>,
      <OnboardingPageContent key="scan" picture="/art/menu/qr.svg" title={say('Leia o código', 'Scan the code')}>
        {say('Está junto ao produto, ou na embalagem da amostra.', 'It’s beside the product, or on the sample’s pack.')}
      </OnboardingPageContent>,
      <OnboardingPageContent key="win" picture="/art/coupons/yogurt.svg" title={say('E ganhe um cupão', 'And win a coupon')}>
        {say('Fica logo nos seus cupões.', 'It’s in your coupons at once.')}
      </OnboardingPageContent>,
    ]}
  />
)

/**
 * Takes the opener as an argument because Tutorial_Open belongs to each screen and not to
 * TrialScreen.
 */
export const howItWorks = (open: () => unknown) => (
  <div class={css.how}>
    <Group>
      <ListItem
        start={<HelpIcon />}
        title={say('Como funciona', 'How it works')}
        detail={say('Prove, leia o código e ganhe', 'Taste, scan the code and win')}
        end={<NextIcon size={20} />}
        onClick={open}
      />
    </Group>
  </div>
)

/**
 * Also used by the trials screen when its list comes back empty, so both say the same.
 */
export const noTrials = () => (
  <EmptyState
    picture="/art/advantages/news.svg"
    title={say('Esteja atento às novidades que estamos a preparar para si!', 'We’re preparing something new for you!')}
    text={say('Os produtos para provar ficam aqui.', 'Products to taste will be here.')}
  />
)
