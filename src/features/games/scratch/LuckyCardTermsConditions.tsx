/*
 * Reads the terms of one campaign and shows them as HTML inside the common layout. The screen's
 * source fetches the text by the id from the inputs, and whenRead swaps the placeholder for it
 * once it has come.
 */
import { HeaderMenuIcon } from '../../../app/frames/HeaderMenuIcon'
import { Layout } from '../../../app/frames/layouts'
import { GetCampaign } from '../../../contracts/endpoints/scratch'
import { NavigationLog } from '../../../logging/NavigationLog'
import { boolean, langOf, long, type Of, record, say, Screen, screen, Source } from '../../../runtime'
import { written } from '../../../services/plainText'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { SafeHtml } from '../../../ui/SafeHtml'
import { whenRead } from '../../../ui/states'
import css from '../GamingTermsConditions.module.css'

/**
 * GamingCampaignId alone is read here. The three origin flags are accepted because the campaign's
 * page passes on its whole inputs, whereas a card that is a game by itself sends just the id.
 */
const Inputs = record({ IsFromHomepage: boolean(), IsFromDeepLink: boolean(), IsFromMore: boolean(), GamingCampaignId: long() })

/** The terms of a scratch card; without an id those of the one that runs now. */
class LuckyCardTermsConditions extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_Gamification'
  }

  /**
   * Keeps the text alone, not the campaign, after passing it through written; the view gets a
   * plain value.
   */
  GetCampaign = new Source(this, '', async () =>
    written((await GetCampaign({ GamingCampaignId: this.inputs.GamingCampaignId })).Out_Campaign.TermsConditionsText),
  )
}

/**
 * Uses the same css.terms box as the real text, so both are laid out alike.
 */
const skeleton = (
  <EasyPlaceholder>
    <div class={css.terms}>
      <h2>Raspadinha</h2>
      <p>Pode jogar quem tem o cartão Velmora, uma vez por dia.</p>
      <p>O prémio é sorteado antes de cada jogada.</p>
    </div>
  </EasyPlaceholder>
)

export default screen(Inputs, LuckyCardTermsConditions, page => (
  <Layout header={<HeaderMenuIcon title={say('Termos e condições', 'Terms & Conditions')} />}>
    <NavigationLog Page="LuckyCardTermsConditions" />
    {whenRead(page.GetCampaign, skeleton, terms => (
      <div class={css.terms}>
        <SafeHtml HtmlText={terms} lang={langOf()} />
      </div>
    ))}
  </Layout>
))
