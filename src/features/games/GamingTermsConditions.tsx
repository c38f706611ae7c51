/*
 * Shows a game's terms from the HTML that the opening screen passes in, and a notice in their
 * place when that HTML says nothing. The visit is logged in both cases.
 */
import { HeaderMenuIcon } from '../../app/frames/HeaderMenuIcon'
import { Layout } from '../../app/frames/layouts'
import { NavigationLog } from '../../logging/NavigationLog'
import { langOf, type Of, record, say, Screen, screen, text } from '../../runtime'
import { saysSomething } from '../../services/plainText'
import { SafeHtml } from '../../ui/SafeHtml'
import { TextMissing } from '../../ui/TextMissing'
import css from './GamingTermsConditions.module.css'

/**
 * PageName and Functionality go to the log only; the header has a fixed title. Html is shown in an
 * element marked with the app's current language.
 */
const Inputs = record({ PageName: text(), Html: text(), Functionality: text() })

/** The terms of a game, the league or a club, which hand them over. */
class GamingTermsConditions extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_Gamification'
  }
}

export default screen(Inputs, GamingTermsConditions, ({ inputs: { PageName, Html, Functionality } }) => (
  <Layout header={<HeaderMenuIcon title={say('Termos e condições', 'Terms and conditions')} />}>
    <NavigationLog Page={PageName} Functionality={Functionality} />
    {saysSomething(Html) ? (
      <div class={css.terms}>
        <SafeHtml HtmlText={Html} lang={langOf()} />
      </div>
    ) : (
      <TextMissing />
    )}
  </Layout>
))
