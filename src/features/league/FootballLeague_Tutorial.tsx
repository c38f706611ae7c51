import { Layout_Blank } from '../../app/frames/blank'
import { Onboarding, OnboardingPageContent } from '../../app/frames/Onboarding'
import { say } from '../../runtime'

/** How one gets from the app into the stadium. */
export const FootballLeague_Tutorial = ({ OnFinish }: { OnFinish(): unknown }) => (
  <Layout_Blank IsInUse>
    <Onboarding
      OnFinish={OnFinish}
      pages={[
        <OnboardingPageContent picture="/art/league/crowd.svg" title={say('O estádio começa aqui', 'The stadium starts here')}>
          {say('Escolha a jornada e o jogo que quer ver ao vivo.', 'Choose the round and the match you want to see live.')}
        </OnboardingPageContent>,
        <OnboardingPageContent
          picture="/art/league/reserved.svg"
          title={say('Reserve e pague com calma', 'Reserve, then take your time to pay')}>
          {say(
            'Os seus lugares ficam guardados durante 10\u00A0minutos, até pagar.',
            'Your seats are kept for 10\u00A0minutes, until you pay.',
          )}
        </OnboardingPageContent>,
        <OnboardingPageContent picture="/art/league/seat.svg" title={say('Tudo no telemóvel', 'All on your phone')}>
          {say(
            'Os vouchers ficam na app. Guarde-os também fora dela antes do jogo: no estádio pode não haver rede.',
            'Your vouchers are in the app. Save a copy before the match, too: the stadium may have no network.',
          )}
        </OnboardingPageContent>,
      ]}
    />
  </Layout_Blank>
)
