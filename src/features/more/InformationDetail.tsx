import { HeaderMenuIcon } from '../../app/frames/HeaderMenuIcon'
import { Layout } from '../../app/frames/layouts'
import { LocalInformation } from '../../localdb/entities'
import { NavigationLog } from '../../logging/NavigationLog'
import { integer, langOf, type Of, record, say, screen, Source, text } from '../../runtime'
import { saysSomething } from '../../services/plainText'
import { TextMissing } from '../../ui/TextMissing'
import { MoreScreen } from './flow'
import css from './InformationDetail.module.css'
import { GetLocalInformationByInformationTypeId } from './queries'
import { StoredPage } from './StoredPage'

const Page = 'InformationDetail'

const Inputs = record({ Title: text(), InformationTypeId: integer() })

/** A text of the programme, such as its terms. */
class InformationDetail extends MoreScreen<Of<typeof Inputs>> {
  GetLocalInformationByInformationTypeId = new Source(
    this,
    LocalInformation(),
    async () => (await GetLocalInformationByInformationTypeId.first(this.inputs.InformationTypeId)).LocalInformation,
  )
}

export default screen(
  Inputs,
  InformationDetail,
  ({
    inputs,
    GetLocalInformationByInformationTypeId: {
      answer: { Details, DetailsEN },
      isReady,
    },
  }) => (
    <Layout header={<HeaderMenuIcon title={inputs.Title} LogPage={Page} />}>
      <NavigationLog Page={Page} Value={inputs.Title} />
      {isReady &&
        (saysSomething(say(Details, DetailsEN)) ? (
          <div class={css.page} tabIndex={0}>
            <StoredPage text={say(Details, DetailsEN)} lang={langOf(DetailsEN)} />
          </div>
        ) : (
          <TextMissing />
        ))}
    </Layout>
  ),
)
