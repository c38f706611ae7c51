/*
 * Shows one stored text, found by its type in the phone's own data. If the stored text says
 * nothing, the view waits for a sync to bring it and then reads again. The heading comes from the
 * caller, not from the stored record.
 */
import { Arrival } from '../../app/frames/Arrival'
import { HeaderMenuIcon } from '../../app/frames/HeaderMenuIcon'
import { Layout } from '../../app/frames/layouts'
import { LocalInformation } from '../../localdb/entities'
import { NavigationLog } from '../../logging/NavigationLog'
import { integer, langOf, type Of, record, say, screen, Source, text } from '../../runtime'
import { saysSomething } from '../../services/plainText'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { TextMissing } from '../../ui/TextMissing'
import { MoreScreen } from './flow'
import css from './InformationDetail.module.css'
import { GetLocalInformationByInformationTypeId } from './queries'
import { StoredPage } from './StoredPage'

/**
 * Title serves the heading and the log only; InformationTypeId alone decides which text is read.
 */
const Inputs = record({ Title: text(), InformationTypeId: integer() })

/** A text of the programme, such as its terms. */
class InformationDetail extends MoreScreen<Of<typeof Inputs>> {
  /**
   * The bare name in the arrow is the imported query, not this field. Its row wraps the record, so
   * that is unwrapped here.
   */
  GetLocalInformationByInformationTypeId = new Source(
    this,
    LocalInformation(),
    async () => (await GetLocalInformationByInformationTypeId.first(this.inputs.InformationTypeId)).LocalInformation,
  )
}

/**
 * Thirty repeats fill about a page, standing in for a long text.
 */
const skeleton = (
  <EasyPlaceholder>
    <p class={css.page}>{'Termos e Condições '.repeat(30)}</p>
  </EasyPlaceholder>
)

export default screen(Inputs, InformationDetail, ({ inputs, GetLocalInformationByInformationTypeId: { answer, isReady, again } }) => {
  const text = say(answer.Details, answer.DetailsEN)
  // Nothing is drawn below the header until the read is done, so that a text already on the phone
  // doesn't flash the waiting view first. The language mark is worked out from the English text,
  // as the one shown may be in either language.
  return (
    <Layout header={<HeaderMenuIcon title={inputs.Title} />}>
      <NavigationLog Page="InformationDetail" Value={inputs.Title} />
      {isReady &&
        (saysSomething(text) ? (
          <div class={css.page} tabIndex={0}>
            <StoredPage text={text} lang={langOf(answer.DetailsEN)} />
          </div>
        ) : (
          <Arrival
            tags={['Carousels']}
            versions={['LastSyncInformationsGUID']}
            picture="/art/help/leaflets.svg"
            title={say('Este texto ainda não chegou', 'This text hasn’t arrived yet')}
            skeleton={skeleton}
            OnArrival={again}>
            <TextMissing />
          </Arrival>
        ))}
    </Layout>
  )
})
