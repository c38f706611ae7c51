/*
 * Introduces paying with the app in three pages: showing the code, how the card's details are
 * kept, and where one can pay. It holds no state: whether it is asked, and what follows when it
 * ends or the page changes, comes from the caller and goes straight to Onboarding.
 */
import { Onboarding, OnboardingPageContent } from '../../app/frames/Onboarding'
import { say } from '../../runtime'
import { Button } from '../../ui/Button'

interface PaymentTutorialProps {
  isAsked: boolean
  OnFinish(): unknown
  OnItemChange(place: number): unknown
  /**
   * Called by the button on the last page, beside the text about the stores. It doesn't call
   * OnFinish, so a caller that wants the tutorial to count as seen has to see to that itself.
   */
  GoToStores(): unknown
}

/** How the app pays, and where. */
export const PaymentTutorial = ({ isAsked, OnFinish, OnItemChange, GoToStores }: PaymentTutorialProps) => (
  <Onboarding
    isAsked={isAsked}
    OnFinish={OnFinish}
    OnItemChange={OnItemChange}
    pages={[
      <OnboardingPageContent picture="/art/help/pay.svg" title={say('Pague ao mostrar o código', 'Pay by showing your code')}>
        {say(
          'Adicione um cartão uma vez. Na caixa, o código do seu cartão Velmora também paga.',
          'Add a card once. At the till, the code of your Velmora card pays too.',
        )}
      </OnboardingPageContent>,
      <OnboardingPageContent picture="/art/help/lock.svg" title={say('O seu cartão fica seguro', 'Your card stays safe')}>
        {say(
          'Os dados vão diretamente para o serviço de pagamentos. A app só conhece os últimos quatro algarismos.',
          'The details go straight to the payment service. The app only knows the last four digits.',
        )}
      </OnboardingPageContent>,
      <OnboardingPageContent picture="/art/help/stores.svg" title={say('Onde pode pagar', 'Where you can pay')}>
        {say('Em todas as lojas com este serviço.', 'In every store that has this service.')}
        <br />
        <Button look="plain" onClick={GoToStores}>
          {say('Ver as lojas', 'See the stores')}
        </Button>
      </OnboardingPageContent>,
    ]}
  />
)
