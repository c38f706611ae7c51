/*
 * Lists the help topics, the legal texts and the other ways to get help, and leads to the screen
 * for each. Every tap ends in Open, which logs it and then navigates. Topics and legal texts share
 * one detail screen and differ only in the type and title they hand over.
 */
import { HeaderMenuIcon } from '../../app/frames/HeaderMenuIcon'
import { Layout } from '../../app/frames/layouts'
import { Banner } from '../../blocks/Banner'
import { MaisLink3 } from '../../blocks/MaisLink3'
import { PictureCard, PictureCards } from '../../blocks/PictureCard'
import { InformationType } from '../../contracts/records/tables'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { record, say, screen, Velmora } from '../../runtime'
import { Group } from '../../ui/Group'
import { InfoIcon } from '../../ui/icons'
import { DocumentIcon, EyeIcon, OpenIcon, ShieldIcon } from '../../ui/moreIcons'
import { MoreScreen } from './flow'
import css from './Help.module.css'

/**
 * One name for both the usage log and the navigation log, so that their entries can be matched.
 */
const Page = 'Help'
const Log = logOf(Page)

/**
 * Titles are functions so that the language is chosen at each render; a plain text would be fixed
 * when the module loads. The type is the list key as well as what the detail screen looks up, so
 * it must be unique within the list.
 */
const topics = [
  { type: InformationType.balance, title: () => say('Saldo em cartão', 'Card balance'), picture: 'advantages/balance' },
  { type: InformationType.coupons, title: () => say('Cupões', 'Coupons'), picture: 'help/coupons' },
  { type: InformationType.payments, title: () => say('Pagar com a app', 'Paying with the app'), picture: 'help/pay' },
  { type: InformationType.stamps, title: () => say('Selos', 'Stamps'), picture: 'help/stamps' },
]

const rules = [
  { type: InformationType.termsAndConditions, title: () => say('Termos e Condições', 'Terms and conditions'), Icon: DocumentIcon },
  { type: InformationType.privacyPolicy, title: () => say('Privacidade', 'Privacy'), Icon: ShieldIcon },
]

class Help extends MoreScreen {
  /**
   * Logs first, then navigates, all inside busy. The navigation is awaited, so the work handed to
   * busy ends only when the move has settled.
   */
  Open(Functionality: string, open: () => Promise<unknown>) {
    return this.busy(async () => {
      Log({ Functionality })
      await open()
    })
  }

  /**
   * The title does double duty, as the logged name and the heading of the next screen. The log
   * therefore holds it in the language shown.
   */
  GoToInformationDetail(InformationTypeId: number, Title: string) {
    return this.Open(Title, () => this.go('InformationDetail', { Title, InformationTypeId }))
  }

  GoToContacts() {
    // Contacts takes four flags for where the cardholder came from; just the one for Help is set.
    return this.Open('Contacts', () =>
      this.go('Contacts', { IsFromHelp: true, IsRecoveredTransaction: false, FromTransactionsList: false, IsFromRatingArea: false }),
    )
  }

  GoToAccessibility() {
    // The path itself depends on the language, so it goes through say as well. The theme travels
    // in the query for the page to match the app.
    return this.Open('Accessibility', () =>
      this.go('PublicIframe', {
        Title: say('Acessibilidade', 'Accessibility'),
        Source: `${say('/publico/acessibilidade', '/publico/accessibility')}?theme=${Velmora.Theme}`,
      }),
    )
  }

  GoToComplaintsBook() {
    // An outside site goes to PublicITab with a Url, while the app's own accessibility page goes
    // to PublicIframe with a Source. The two screens take different inputs.
    return this.Open('ComplaintsBook', () =>
      this.go('PublicITab', { Title: say('Livro de Reclamações', 'Complaints Book'), Url: 'https://www.livroreclamacoes.pt' }),
    )
  }

  GoToTutorial() {
    return this.Open('Tutorial', () => this.go('Tutorial'))
  }
}

/**
 * The handlers are taken off the page and called on their own although they use “this”, so they
 * rely on the page handing them out bound.
 */
export default screen(record({}), Help, ({ GoToInformationDetail, GoToContacts, GoToAccessibility, GoToComplaintsBook, GoToTutorial }) => (
  <Layout header={<HeaderMenuIcon title={say('Ajuda', 'Help')} />}>
    <NavigationLog Page={Page} />
    <div class={css.page}>
      <h2>{say('Em que podemos ajudar?', 'How can we help?')}</h2>
      <PictureCards>
        {topics.map(({ type, title, picture }) => (
          <PictureCard key={type} picture={`/art/${picture}.svg`} title={title()} onClick={() => GoToInformationDetail(type, title())} />
        ))}
      </PictureCards>
      <Banner picture="/art/help/contact.svg" action={say('Contactar', 'Contact us')} onClick={GoToContacts}>
        {say('Não encontrou a resposta?', 'Didn’t find the answer?')}
      </Banner>
      <Group>
        {rules.map(({ type, title, Icon }) => (
          <MaisLink3 key={type} start={<Icon />} text={title()} onClick={() => GoToInformationDetail(type, title())} />
        ))}
        <MaisLink3 start={<EyeIcon />} text={say('Acessibilidade', 'Accessibility')} onClick={GoToAccessibility} />
        <MaisLink3 start={<OpenIcon />} text={say('Livro de Reclamações', 'Complaints Book')} onClick={GoToComplaintsBook} />
        <MaisLink3 start={<InfoIcon />} text={say('Conhecer a app', 'Get to know the app')} onClick={GoToTutorial} />
      </Group>
    </div>
  </Layout>
))
