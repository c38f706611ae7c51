/*
 * Shows a three-page introduction to the labs and logs how it is used. Moving between pages
 * reaches CarouselOnSwipe, and finishing hands over to TutorialLeave, whose way out depends on the
 * one input, IsFirstEntry. The class keeps no state of its own: which page is showing is left to
 * Onboarding.
 */
import { Layout } from '../../../app/frames/layouts'
import { Onboarding, OnboardingPageContent } from '../../../app/frames/Onboarding'
import { logOf } from '../../../logging/usageLog'
import { boolean, type Of, record, say, screen } from '../../../runtime'
import { LabsScreen } from './flow'

const Log = logOf('BrevantaLabsTutorial')

const Inputs = record({ IsFirstEntry: boolean() })

class BrevantaLabsTutorial extends LabsScreen<Of<typeof Inputs>> {
  OnReady() {
    Log({ ActionType: 'screenView' })
    Log({ Action: 'start' })
  }

  /**
   * The index is logged as it comes from Onboarding, with nothing added to it.
   */
  CarouselOnSwipe(Index: number) {
    Log({ Action: 'swipe', Value: `screen ${Index}` })
  }

  /**
   * On a first entry the labs home is the target, and is told that the visitor comes from the
   * tutorial. Otherwise the screen just goes back, and passes nothing on.
   */
  TutorialLeave() {
    return this.inputs.IsFirstEntry ? this.backTo('BrevantaLabsHome', { IsFromTutorial: true }) : this.back()
  }
}

export default screen(Inputs, BrevantaLabsTutorial, page => (
  <Layout>
    <Onboarding
      OnItemChange={page.CarouselOnSwipe}
      OnFinish={page.TutorialLeave}
      pages={[
        <OnboardingPageContent key="door" picture="/art/campaigns/labs-tour.svg" title={say('Entre com a app', 'Walk in with the app')}>
          {say(
            'Mostre o código QR à porta, uma vez por cada pessoa que entra.',
            'Show the QR code at the door, once for each person who comes in.',
          )}
        </OnboardingPageContent>,
        <OnboardingPageContent key="take" picture="/art/coupons/basket.svg" title={say('Leve o que quiser', 'Take what you like')}>
          {say(
            'Ponha tudo no saco. Mudou de ideias? Volte a pôr na prateleira.',
            'Put it all in your bag. Changed your mind? Put it back on the shelf.',
          )}
        </OnboardingPageContent>,
        <OnboardingPageContent key="leave" picture="/art/campaigns/labs-tour.svg" title={say('Saia, e já está', 'Leave, and that’s it')}>
          {say(
            'Sem filas nem caixas: pagamos com o seu cartão e a fatura chega à app.',
            'No queues, no tills: your card pays and the invoice comes to the app.',
          )}
        </OnboardingPageContent>,
      ]}
    />
  </Layout>
))
