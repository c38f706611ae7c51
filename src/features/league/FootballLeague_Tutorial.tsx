import { Layout_Blank } from '../../app/frames/layouts'
import { Onboarding, OnboardingPageContent } from '../../app/frames/Onboarding'
import { say } from '../../runtime/texts'
import { ImageControl } from '../../ui/ImageControl'
import css from './FootballLeague_Tutorial.module.css'

/** The drawing whole, its ground to every edge. */
const scene = (picture: string) => <ImageControl class={css.scene} src={`/art/league/${picture}.svg`} />

/** How one gets from the app into the stadium. */
export const FootballLeague_Tutorial = ({ OnFinish }: { OnFinish(): unknown }) => (
  <Layout_Blank>
    <Onboarding OnFinish={OnFinish} pages={[
      <OnboardingPageContent picture="/art/league/crowd.svg" title={say('O estádio começa aqui', 'The stadium starts here')}>{say('Escolha a jornada e o jogo que quer ver ao vivo.', 'Choose the matchday and the match you want to see live.')}</OnboardingPageContent>,
      <OnboardingPageContent picture={scene('reserved')} title={say('Reserve e pague com calma', 'Reserve, then pay in peace')}>{say('Os seus lugares ficam guardados 10 minutos, até ao pagamento.', 'Your places are kept for 10 minutes, until you pay.')}</OnboardingPageContent>,
      <OnboardingPageContent picture={scene('seat')} title={say('Tudo no telemóvel', 'All on your phone')}>{say('Os vouchers ficam na app, também sem rede.', 'Your vouchers stay in the app, also without a network.')}</OnboardingPageContent>,
    ]} />
  </Layout_Blank>
)
