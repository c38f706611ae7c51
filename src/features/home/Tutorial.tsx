/*
 * Shows a newcomer four pages of pictures and short texts, then leaves again. The screen takes no
 * inputs and keeps no state of its own: the pages are built in the view and handed to Onboarding
 * together with Finish, which goes back once Onboarding reports the end. Each text is given in
 * Portuguese and English, and say gets both.
 */
import { Layout_Headerless } from '../../app/frames/layouts'
import { Onboarding, OnboardingPageContent } from '../../app/frames/Onboarding'
import { NavigationLog } from '../../logging/NavigationLog'
import { record, say, Screen, screen } from '../../runtime'

/** What the app is good for, in four pages. */
class Tutorial extends Screen {
  override get flow() {
    return 'UI_Tutorial'
  }

  /** Back to where it was opened. */
  Finish() {
    // No screen is named and no inputs are handed over, so the tutorial can be opened from more
    // than one place without knowing which.
    return this.backTo(undefined, {}, 'Fade')
  }
}

export default screen(record({}), Tutorial, ({ Finish }) => (
  <Layout_Headerless>
    <NavigationLog Page="Tutorial" />
    <Onboarding
      OnFinish={Finish}
      pages={[
        <OnboardingPageContent picture="/art/help/welcome.svg" title={say('Agora está tudo na aplicação!', 'Now it’s all in the app!')}>
          {say(
            'Tenha todas as vantagens e ofertas do seu Vel\u00a0Mora sempre à mão e nunca perca uma novidade!',
            'Keep all your Velmora benefits and offers at hand, and never miss anything new!',
          )}
        </OnboardingPageContent>,
        <OnboardingPageContent picture="/art/help/coupons.svg" title={say('Cupões e campanhas', 'Coupons and campaigns')}>
          {say(
            'Os seus cupões agora estão sempre consigo e tem ainda acesso a campanhas e cupões exclusivos na App.',
            'Your coupons are always with you now, and some campaigns and coupons exist only in the app.',
          )}
        </OnboardingPageContent>,
        <OnboardingPageContent picture="/art/help/leaflets.svg" title={say('Folhetos', 'Leaflets')}>
          {say(
            'Explore os folhetos de todas as marcas para nunca perder uma oferta e descubra o seu folheto personalizado do Brevanta.',
            'Browse the leaflets of every brand so that you never miss an offer, and find the Brevanta leaflet made for you.',
          )}
        </OnboardingPageContent>,
        <OnboardingPageContent picture="/art/help/pay.svg" title="Brevanta Pay">
          {say(
            'Esqueça a carteira! Pagar nunca foi tão fácil e seguro, basta adicionar os seus cartões de débito ou crédito na aplicação.',
            'Forget your wallet! Paying has never been so easy and safe: just add your debit or credit cards to the app.',
          )}
        </OnboardingPageContent>,
      ]}
    />
  </Layout_Headerless>
))
