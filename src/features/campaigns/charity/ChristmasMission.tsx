/*
 * Lets the user find an organisation to give to, by name, district and municipality. The filters
 * live in Mission, which outlasts this screen, and the sources read them at the moment they fetch;
 * so a handler first writes to Mission and then refreshes. An introduction may come first, and
 * neither the search head nor the list is drawn until it is out of the way. After it a sheet of
 * instructions can follow, and a tap on an organisation opens its detail page.
 */
import { originOf } from '../../../app/destinations'
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout_Blank } from '../../../app/frames/blank'
import { Onboarding, OnboardingPageContent } from '../../../app/frames/Onboarding'
import { ChangeStatusBarByHex } from '../../../app/theme'
import { Tag, Tags } from '../../../blocks/Tag'
import * as server from '../../../contracts/endpoints/charity'
import type { Organization_CSRec } from '../../../contracts/records/VL_MissaoBrevanta_CS'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { boolean, cameFromHistory, countOf, type Of, record, say, screen, Source } from '../../../runtime'
import { Introduction } from '../../../services/introduction'
import { Button, IconButton } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { SearchBox } from '../../../ui/fields'
import { Header } from '../../../ui/Header'
import { DocumentIcon } from '../../../ui/moreIcons'
import { Sheet } from '../../../ui/Sheet'
import { EmptyState, whenRead } from '../../../ui/states'
import { Words } from '../../../ui/Words'
import { Ball } from './Ball'
import css from './ChristmasMission.module.css'
import { clearFilters, Mission, MissionScreen } from './flow'
import { isSearched, regionOf } from './rules'

const Page = 'Christmas Mission'
const Log = logOf(Page)

const Inputs = record({
  IsFromDeepLink: boolean(),
  IsFromHomepage: boolean(),
  /** The search stands as it was. */
  IsShowActiveFilters: boolean(),
})

class ChristmasMission extends MissionScreen<Of<typeof Inputs>> {
  /**
   * The screen's own copy starts as false, so the sheet stays shut until the first list has
   * arrived.
   */
  ShowInstructions = false

  /**
   * The filters are copied at each fetch, so a refresh sends what is chosen by then. The flag is
   * copied from Mission after an answer; once the user has closed the sheet it is false there too,
   * and later searches don't open it again.
   */
  GetOrganizations = new Source(this, server.GetOrganizations.outputs(), () => server.GetOrganizations({ ...Mission }), {
    then: () => {
      this.ShowInstructions = Mission.ChristmasMission_ShowInstructions
    },
  })
  GetDistricts = new Source(this, server.GetDistricts.outputs(), () => server.GetDistricts())
  /**
   * Without a district there is nothing to ask for, so the empty answer is given on the spot and
   * the server is spared. That also empties the list when a district is taken back.
   */
  Get_MunicipalityByDistrict = new Source(this, server.Get_MunicipalityByDistrict.outputs(), async () =>
    Mission.ChristmasMission_DistrictName
      ? server.Get_MunicipalityByDistrict({ ChristmasMission_DistrictName: Mission.ChristmasMission_DistrictName })
      : server.Get_MunicipalityByDistrict.outputs(),
  )
  /**
   * Logs the introduction as seen only if it does open, not each time its state is read.
   */
  Tutorial = new Introduction(this, 'IsShowTutorialChristmas', isOpen => {
    if (isOpen) Log({ Functionality: 'Tutorial', ActionType: 'screenView' })
  })

  /** Until the phone knows whether the introduction comes first, neither is announced. */
  get IsSearching() {
    // A failed read counts as an answer too; otherwise the page would stay empty for good when the
    // state of the introduction can't be had.
    return !this.Tutorial.isOpen && (this.Tutorial.isReady || this.Tutorial.status === 'failed')
  }
  get IsSearched() {
    // Decides both whether typing starts a search and whether the head shows the number of results
    // or the hint about four letters.
    return isSearched(Mission.ChristmasMission_OrganizationName)
  }

  OnInitialize() {
    // Filters left from an earlier visit are dropped on a fresh entry. They stay when the caller
    // asks for it or the user returns through the history, for example from an organisation's
    // page.
    if (!this.inputs.IsShowActiveFilters && !cameFromHistory()) clearFilters()
  }

  OnReady() {
    ChangeStatusBarByHex('#EB0203', true)
    this.onBack(this.BackClick_Android)
  }

  async CloseTutorialOnClick() {
    // Waits for the closing to finish, so it isn't logged as done before that.
    await this.Tutorial.Close()
    Log({ Functionality: 'Tutorial' })
  }

  Popup_InstructionsContinueOnClick() {
    // Both have to be set: the screen's copy shuts the sheet now, and the one in Mission keeps the
    // next answer from opening it again.
    this.ShowInstructions = Mission.ChristmasMission_ShowInstructions = false
    Log({ Functionality: 'Search Page', Action: 'Continue' })
  }

  async Filter_Organizations({ Text }: { Text: string }) {
    // Written before the check, because IsSearched reads the text from Mission and would otherwise
    // judge the previous one.
    Mission.ChristmasMission_OrganizationName = Text
    if (this.IsSearched) await this.GetOrganizations.refresh()
  }

  /** A second tap takes the choice back. Another district has other municipalities. */
  async Filter_LinkOnClick_District(District: string) {
    Mission.ChristmasMission_DistrictName = Mission.ChristmasMission_DistrictName === District ? '' : District
    // Must come before the refreshes, which both read Mission: with Guimarães left over from
    // Braga, a change to Porto would search for a town that isn't there.
    Mission.ChristmasMission_CityName = ''
    // Neither request needs the other's answer, so they run side by side.
    await Promise.all([this.Get_MunicipalityByDistrict.refresh(), this.GetOrganizations.refresh()])
  }

  async Filter_LinkOnClick_Municipality(Municipality: string) {
    // Works as for the district: tapping Braga twice chooses it and clears it again. The district
    // stays, so its municipalities needn't be fetched anew.
    Mission.ChristmasMission_CityName = Mission.ChristmasMission_CityName === Municipality ? '' : Municipality
    await this.GetOrganizations.refresh()
  }

  async GoTo_TermsAndContitions() {
    Log({ Functionality: 'Terms&Conditions', Action: 'open', ActionType: 'screenView' })
    await this.go('ChristmasMission_TermsConditions')
  }

  GoToOrganization(OrganizationId: Of<typeof Organization_CSRec>['Id']) {
    const { IsFromHomepage, IsFromDeepLink } = this.inputs
    // Passes on where the user came from, so that the origin isn't lost on the next page.
    return this.go('ChristmasMission_Detail', { OrganizationId, IsFromHomepage, IsFromDeepLink })
  }

  async BackClick_Android() {
    Log({ Functionality: 'Tutorial', Action: 'go back' })
    const { IsFromHomepage } = this.inputs
    // If originOf names no page for these inputs, the way back leads to the More menu.
    await this.backTo(originOf({ IsFromHomepage }) ?? 'More')
  }
}

/**
 * Both shapes are drawn around 0 0, so one transform can place and scale each copy without
 * shifting it. The snowflake is three crossing lines and needs a stroke; the star is a closed
 * shape to be filled.
 */
const snow = 'M0-10V10M-8.7-5 8.7 5M8.7-5-8.7 5',
  star = 'M0-10 3-3l7 3-7 3-3 7-3-7-7-3 7-3Z'

/** The head: red, with snow on its lower edge. The snow is the page's own ground. */
const head = (page: ChristmasMission) => (
  <section class={css.head} aria-label={say('Pesquisar', 'Search')}>
    <div class={css.top}>
      <svg viewBox="0 0 390 190" fill="none" aria-hidden="true">
        <g stroke="#fff" stroke-width="2.4" stroke-linecap="round" opacity=".45">
          <path transform="translate(232 34) scale(.8)" d={snow} />
          <path transform="translate(344 78) scale(1.4)" d={snow} />
          <path transform="translate(312 14) scale(.6)" d={snow} />
          <path transform="translate(24 168) scale(.7)" d={snow} />
        </g>
        <g fill="#F6C445">
          <path transform="translate(330 104) scale(.7)" d={star} />
          <path transform="translate(254 54) scale(.6)" d={star} />
        </g>
      </svg>
      <svg class={css.snow} viewBox="0 0 390 26" preserveAspectRatio="none" aria-hidden="true">
        <path
          d="M0 12c22-9 44-8 64 1 18 8 32 7 50-1 26-12 52-12 76-1 20 9 38 8 56 0 26-12 50-10 70 0 20 9 46 9 74-3V26H0Z"
          fill="currentColor"
        />
      </svg>
      <Header
        title={say('Missão de Natal', 'Christmas mission')}
        start={<MenuIconBack LogAction="" BackEvent={page.BackClick_Android} />}
        end={
          <IconButton label={say('Termos e condições', 'Terms and conditions')} onClick={page.GoTo_TermsAndContitions}>
            <DocumentIcon />
          </IconButton>
        }
      />
      <h2>{say('Escolha quem ajudar', 'Choose whom to help')}</h2>
      <div class={css.search}>
        <SearchBox
          label={say('Instituição', 'Organisation')}
          value={Mission.ChristmasMission_OrganizationName}
          OnSearch={page.Filter_Organizations}
        />
      </div>
    </div>
    <div class={css.filters}>
      <Tags isLine label={say('Distrito', 'District')}>
        {page.GetDistricts.answer.DistrictList.map(({ District }) => (
          <Tag
            key={District}
            IsSelected={District === Mission.ChristmasMission_DistrictName}
            onClick={() => page.Filter_LinkOnClick_District(District)}>
            {District}
          </Tag>
        ))}
      </Tags>
      {Mission.ChristmasMission_DistrictName && (
        <Tags isLine label={say('Concelho', 'Municipality')}>
          {page.Get_MunicipalityByDistrict.answer.Municipality_List.map(({ Municipality }) => (
            <Tag
              key={Municipality}
              TagClass={css.city}
              IsSelected={Municipality === Mission.ChristmasMission_CityName}
              onClick={() => page.Filter_LinkOnClick_Municipality(Municipality)}>
              {Municipality}
            </Tag>
          ))}
        </Tags>
      )}
      <p class={page.IsSearched ? 'spoken' : css.more} role="status">
        {page.IsSearched
          ? page.GetOrganizations.isReady &&
            countOf(
              page.GetOrganizations.answer.Organization_List.length,
              ['instituição', 'instituições'],
              ['organisation', 'organisations'],
            )
          : say('Escreva pelo menos quatro letras do nome ou do concelho.', 'Type at least four letters of the name or the municipality.')}
      </p>
    </div>
  </section>
)

/**
 * The bauble's colour hangs on the Id and not on the position in the list, so an organisation
 * keeps its colour while the filters change what stands around it.
 */
const ChristmasMission_Organization_item = ({
  organization: { Id, Name, District, Municipality, Description, Description_EN },
  onClick,
}: {
  organization: Of<typeof Organization_CSRec>
  /**
   * May be left out, as in the placeholder, where a tap has nowhere to go.
   */
  onClick?(): unknown
}) => (
  <button type="button" class={css.one} onClick={onClick}>
    <Ball class={css.ball} place={Number(Id)}>
      {Name.charAt(0)}
    </Ball>
    <span>
      <b>{Name}</b>
      <small>{regionOf({ Municipality, District })}</small>
      <i>
        <Words pt={Description} en={Description_EN} />
      </i>
    </span>
  </button>
)

/**
 * Stands in while the list loads, with a description of a usual length so that the rows have a
 * likely height.
 */
const example = {
  Id: 0,
  Name: 'Casa do Sol',
  District: 'Coimbra',
  Municipality: 'Coimbra',
  Description: 'Um lar para 24 crianças, com os trabalhos de casa feitos à mesa da cozinha.',
  Description_EN: '',
}
/**
 * Built from the real row, so a change to its layout reaches the placeholder as well.
 */
const skeleton = (
  <EasyPlaceholder count={5}>
    <div class={css.list}>
      <ChristmasMission_Organization_item organization={example} />
    </div>
  </EasyPlaceholder>
)

/**
 * A function and not a constant, so the texts are chosen when the page is drawn and not once when
 * the module loads.
 */
const noResults = () => (
  <EmptyState
    picture="/art/campaigns/charity-nobody.svg"
    title={say('Nenhuma instituição encontrada', 'No organisation found')}
    text={say('Experimente outro nome ou outro concelho.', 'Try another name or another place.')}
  />
)

/**
 * Waits until the introduction is known and closed, so the two don't lie over each other. Closing
 * the sheet and tapping the button run the same handler, and either counts as having read it. In
 * the list, place only picks the colour of a bauble; its number is the text inside.
 */
const instructions = (page: ChristmasMission) => (
  <Sheet
    isOpen={page.Tutorial.isReady && page.ShowInstructions && !page.Tutorial.isOpen}
    title={say('Ajudar leva um minuto', 'Helping takes a minute')}
    OnClose={page.Popup_InstructionsContinueOnClick}
    footer={<Button onClick={page.Popup_InstructionsContinueOnClick}>{say('Continuar', 'Continue')}</Button>}>
    <ol class={css.how}>
      <li>
        <Ball place={1}>1</Ball>
        {say('Escolha a instituição que quer ajudar.', 'Choose the organisation you want to help.')}
      </li>
      <li>
        <Ball place={0}>2</Ball>
        {say('Junte vales de 1\u00A0€ e de 5\u00A0€, quantos quiser.', 'Add vouchers of €1 and €5, as many as you like.')}
      </li>
      <li>
        <Ball place={2}>3</Ball>
        {say('Pague com o saldo em cartão ou com o seu cartão bancário.', 'Pay with your card balance or with your bank card.')}
      </li>
    </ol>
  </Sheet>
)

/**
 * The single page ends in CloseTutorialOnClick, after which IsSearching turns true and the head
 * and the list appear.
 */
const tutorial = (page: ChristmasMission) => (
  <Onboarding
    OnFinish={page.CloseTutorialOnClick}
    pages={[
      <OnboardingPageContent
        key="door"
        picture="/art/campaigns/charity-house.svg"
        title={say('A ajuda mora ao lado', 'Help is next door')}
        points={[
          say('Ofereça vales a quem ajuda perto de si', 'Give vouchers to those who help near you'),
          say('Chegam inteiros à instituição que escolher', 'They go in full to the organisation you choose'),
          say('Ela usa-os nas nossas lojas', 'It spends them in our stores'),
        ]}
      />,
    ]}
  />
)

/**
 * The head and the list hang on the same condition, so they come together. An answer without
 * organisations gives the empty state instead of an empty list, and the placeholder is handed to
 * whenRead for the time before an answer. The sheet stands outside that condition because it has
 * its own.
 */
export default screen(Inputs, ChristmasMission, page => (
  <Layout_Blank IsInUse={page.Tutorial.isOpen} header={page.IsSearching && head(page)}>
    <NavigationLog Page={Page} />
    {page.Tutorial.isOpen && tutorial(page)}
    {page.IsSearching &&
      whenRead(page.GetOrganizations, skeleton, ({ Organization_List }) =>
        Organization_List.length ? (
          <ul class={css.list}>
            {Organization_List.map(organization => (
              <li key={organization.Id}>
                <ChristmasMission_Organization_item organization={organization} onClick={() => page.GoToOrganization(organization.Id)} />
              </li>
            ))}
          </ul>
        ) : (
          noResults()
        ),
      )}
    {instructions(page)}
  </Layout_Blank>
))
