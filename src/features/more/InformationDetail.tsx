import { HeaderMenuIcon } from '../../app/frames/HeaderMenuIcon'
import { Layout } from '../../app/frames/layouts'
import { NavigationLog } from '../../logging/NavigationLog'
import { integer, langOf, type Of, record, say, screen, Source, text } from '../../runtime'
import { EmptyState } from '../../ui/states'
import { MoreScreen } from './flow'
import css from './InformationDetail.module.css'
import { GetLocalInformationByInformationTypeId } from './queries'
import { StoredPage } from './StoredPage'

const Page = 'InformationDetail'

const Inputs = record({ Title: text(), InformationTypeId: integer() })

/** A text of the programme, such as its terms. */
class InformationDetail extends MoreScreen<Of<typeof Inputs>> {
  GetLocalInformationByInformationTypeId = new Source(this, [], () => GetLocalInformationByInformationTypeId(this.inputs.InformationTypeId))
}

export default screen(Inputs, InformationDetail, ({ inputs, GetLocalInformationByInformationTypeId: { answer, isReady } }) => (
  <Layout header={<HeaderMenuIcon title={inputs.Title} LogPage={Page} />}>
    <NavigationLog Page={Page} Value={inputs.Title} />
    {answer[0] && (
      <div class={css.page} tabIndex={0}>
        <StoredPage
          text={say(answer[0].LocalInformation.Details, answer[0].LocalInformation.DetailsEN)}
          lang={langOf(answer[0].LocalInformation.DetailsEN)}
        />
      </div>
    )}
    {isReady && !answer.length && (
      <EmptyState
        picture="/art/help/leaflets.svg"
        title={say('Este texto ainda não chegou', 'This text hasn’t arrived yet')}
        text={say('Volte a abrir esta página daqui a pouco.', 'Open this page again in a moment.')}
      />
    )}
  </Layout>
))
