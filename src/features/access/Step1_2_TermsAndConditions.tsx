/*
 * Shows the terms on a phone's first start and leads on to the sign-in once they are accepted. The
 * terms come from the local database if the phone has synced before, otherwise from the back end.
 * While they are read, OnReady loads what the next screen needs. The button depends on the state
 * of Content, so nobody can accept terms that haven't arrived.
 */
import { Layout } from '../../app/frames/layouts'
import { GetTermsAndConditions } from '../../contracts/endpoints/validation'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { isNullDate, langOf, preload, record, say, screen, Source } from '../../runtime'
import { written } from '../../services/plainText'
import { GetLastSyncServerDateTime } from '../../services/variables'
import { AndroidBackButtonAddListener } from '../../ui/AndroidBackButtonAddListener'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Foot } from '../../ui/Foot'
import { Panel } from '../../ui/Panel'
import { SafeHtml } from '../../ui/SafeHtml'
import { whenRead } from '../../ui/states'
import { loadCredentialsKit } from './credentialsKit'
import { ValidationScreen } from './flows'
import { GetLocalTerms } from './queries'
import { Words } from '../../ui/Words'
import css from './Step1_2_TermsAndConditions.module.css'

const Page = 'Step1_2_TermsAndConditions'
const Log = logOf(Page)

/** It comes while the start still asks who is there. */
const picture = '/art/help/welcome.svg'
// Creating the image when the module loads starts the download, before the view renders its own
// img with the same address.
new Image().src = picture

/** The first screen of a fresh phone. */
class Step1_2_TermsAndConditions extends ValidationScreen {
  /** A phone that was never in step asks the back end. */
  Content = new Source(this, GetTermsAndConditions.outputs().Information, async () => {
    // A null date means no sync so far, so the local query is skipped and kept is undefined. A
    // query without rows ends the same way, and the next line then asks the back end.
    const [kept] = isNullDate(GetLastSyncServerDateTime().LastSyncServerDateTime) ? [] : await GetLocalTerms()
    // The request is made just when there are no kept terms: with a local row, the right side of
    // ?? is never run, and the screen needs no network for its text.
    const terms = kept?.LocalInformation ?? (await GetTermsAndConditions()).Information
    written(say(terms.Details, terms.DetailsEN))
    return terms
  })

  /** While the cardholder reads, the sign-in gets ready. */
  OnReady() {
    // Neither load is awaited, so a slow one doesn't hold up the terms. A failed kit is swallowed
    // here, as nobody has asked for the sign-in yet.
    void preload('BrevantaCredentialsLogin')
    loadCredentialsKit().catch(() => {}) // the sign-in tries again
  }

  AcceptedOnClick() {
    return this.busy(async () => {
      Log({ IsLoggedInArea: false, Action: 'accept' })
      await this.go('BrevantaCredentialsLogin')
    })
  }
}

/**
 * While Content loads, the button is there but disabled; once loading has failed, the whole foot
 * is gone.
 */
export default screen(record({}), Step1_2_TermsAndConditions, ({ Content, AcceptedOnClick }) => (
  <Layout
    footer={
      Content.status !== 'failed' && (
        <Foot>
          <Button disabled={!Content.isReady} onClick={AcceptedOnClick}>
            {say('Aceitar e continuar', 'Accept and continue')}
          </Button>
        </Foot>
      )
    }>
    <NavigationLog Page={Page} IsLoggedInArea={false} />
    <AndroidBackButtonAddListener CloseAppOnSingleTap CloseAppOnDoubleTap />
    <img class={css.picture} src={picture} alt="" />
    <Panel class={css.words}>
      <h1>{say('O seu telemóvel é o cartão', 'Your phone is the card')}</h1>
      <p>
        {say(
          'Saldo, cupões e selos, sempre consigo. Primeiro, os termos: leem-se em dois minutos.',
          'Balance, coupons and stamps, always with you. First the terms: they take two minutes.',
        )}
      </p>
      {whenRead(
        Content,
        <EasyPlaceholder>
          <p>{'Termos e Condições '.repeat(30)}</p>
        </EasyPlaceholder>,
        ({ Title, TitleEN, Details, DetailsEN }) => (
          <>
            <h2>
              <Words pt={Title} en={TitleEN} />
            </h2>
            <SafeHtml lang={langOf(DetailsEN)} HtmlText={say(Details, DetailsEN)} />
          </>
        ),
      )}
    </Panel>
  </Layout>
))
