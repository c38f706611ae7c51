/*
 * Lays out the four pages of the introduction and hands its events on to the caller. It keeps no
 * state of its own: ShowCloseOnClick decides whether the close button is drawn and is passed to
 * Onboarding too, while the callbacks do the actual closing and logging.
 */
import { MenuIcon_X } from '../../app/frames/headerIcons'
import { Onboarding, OnboardingPageContent } from '../../app/frames/Onboarding'
import { say } from '../../runtime'
import css from './Halvesta.module.css'

interface TutorialProps {
  /** Who opened it by hand may close it at once. */
  ShowCloseOnClick: boolean
  /**
   * Given to Onboarding as OnFinish, so it ends the tutorial; a change of page is reported through
   * SwipeEvent instead.
   */
  NextTutorial(): unknown
  /**
   * Reached only through the close button, so it is never called when ShowCloseOnClick is false.
   */
  CloseTutorial(): unknown
  SwipeEvent(Index: number): unknown
}

/**
 * The close button stands beside Onboarding, not inside one of its pages, so it doesn't depend on
 * which page is showing.
 */
export const Halvesta_Tutorial = ({ ShowCloseOnClick, NextTutorial, CloseTutorial, SwipeEvent }: TutorialProps) => (
  <div class={css.tutorial}>
    <Onboarding
      isAsked={ShowCloseOnClick}
      OnFinish={NextTutorial}
      OnItemChange={SwipeEvent}
      pages={[
        <OnboardingPageContent picture="/art/health/bag.svg" title={say('Cuidar de si custa menos', 'Looking after yourself costs less')}>
          {say(
            'Com o plano de saúde Halvesta paga menos em consultas e exames.',
            'With the Halvesta plan you pay less for appointments and tests.',
          )}
        </OnboardingPageContent>,
        <OnboardingPageContent picture="/art/health/prices.svg" title={say('Saiba o preço antes de ir', 'Know the price before you go')}>
          {say('Procure a consulta ou o exame e compare clínicas.', 'Search for the appointment or test and compare clinics.')}
        </OnboardingPageContent>,
        <OnboardingPageContent picture="/art/health/card.svg" title={say('Mostre o cartão na clínica', 'Show your card at the clinic')}>
          {say('Paga logo o preço do plano.', 'You pay the plan’s price right away.')}
        </OnboardingPageContent>,
        <OnboardingPageContent picture="/art/health/talk.svg" title={say('Ficou com dúvidas?', 'Any questions?')}>
          {say('Em «Como poupar» encontra quem lhe responda.', 'Under “How to save” you’ll find someone to ask.')}
        </OnboardingPageContent>,
      ]}
    />
    {ShowCloseOnClick && (
      <div class={css.close}>
        <MenuIcon_X BackEvent={CloseTutorial} />
      </div>
    )}
  </div>
)
