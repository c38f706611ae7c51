/*
 * Shows the tree campaign: a tree drawn at a level worked out from completed habits and waterings,
 * with the habits listed below it. Until the back end answers, the level rests on local habits and
 * the remembered number of waterings; the answer then replaces both, starts the campaign if need
 * be and checks whether the tree is grown. A watering takes the same last check, so either way can
 * open the closing popup. The functions below the class draw from the page's state and hand taps
 * back to its methods.
 */
import { originOf } from '../../../app/destinations'
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout_Blank } from '../../../app/frames/blank'
import { Onboarding, OnboardingPageContent } from '../../../app/frames/Onboarding'
import { ChangeStatusBarByHex } from '../../../app/theme'
import { BottomSheet_InfoLayout } from '../../../blocks/infoSheets'
import { Popup_3Sections } from '../../../blocks/Popup'
import * as server from '../../../contracts/endpoints/tree'
import { EnvironmentalSustainability_Behaviour_Type as Type } from '../../../contracts/records/tables'
import { DataStructure_UserPreferencesRec, UserPreferences } from '../../../localdb/documents'
import { logOf } from '../../../logging/usageLog'
import { boolean, clientVariables, clock, integer, locale, type Of, record, say, Screen, screen, Source, today } from '../../../runtime'
import { Introduction } from '../../../services/introduction'
import { Button, IconButton } from '../../../ui/Button'
import { celebrate } from '../../../ui/celebrate'
import { ColourGround } from '../../../ui/ColourGround'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Group } from '../../../ui/Group'
import { Header } from '../../../ui/Header'
import { icon } from '../../../ui/icon'
import { CheckIcon, InfoIcon, NextIcon } from '../../../ui/icons'
import { ListItem } from '../../../ui/ListItem'
import { Panel } from '../../../ui/Panel'
import { RoundPicture } from '../../../ui/RoundPicture'
import { whenRead } from '../../../ui/states'
import { Words } from '../../../ui/Words'
import { isNight, stageOf } from './growth'
import { GetLocalSustainabilities } from './queries'
import css from './SaveThePlanet.module.css'
import { SaveThePlanet_Raining_cloud, SaveThePlanet_Tree } from './SaveThePlanet_Tree'

const Log = logOf('Sustainability Tree')

const TermsIcon = icon('M7 4h7l4 4v12H7ZM14 4v4h4M10 12h5M10 15.5h5')

/**
 * Used for the way back, and passed on to the settings screen so that it knows the origin too.
 */
const Inputs = record({ IsFromHomePage: boolean() })

/** As the tree was seen last, until the back end has answered. */
const Tree = clientVariables('Tree', record({ Waterings: integer() }))

/** A tree that grows with what the cardholder does for less paper, and with a little water every day. */
class SaveThePlanet extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_SaveThePlanet'
  }

  Tutorial = new Introduction(this, 'IsShowSaveThePlanetTutorial')
  /**
   * Stands in for the server's habits in `Stage` until those are ready.
   */
  GetLocalSustainabilities = new Source(this, [], () => GetLocalSustainabilities())
  /**
   * The empty outputs are its first answer, so `Campaign` can be read before anything has arrived.
   * Code that must tell an empty campaign from an unanswered one has to look at `isReady`.
   */
  GetEnvSustainabilities = new Source(this, server.GetEnvSustainabilities.outputs(), () => server.GetEnvSustainabilities(), {
    then: () => this.GetEnvSustainabilities_GETOnAfterFetch(),
  })
  /**
   * Read on demand, because the preferences are needed only when a campaign has yet to be started.
   */
  GetLocalData_UserPreferences = new Source(this, DataStructure_UserPreferencesRec(), UserPreferences.read, { onDemand: true })

  /** It stays as it was when the screen opened. */
  IsNight = isNight(new Date(clock()).getHours())
  /** The can is away: watered today. */
  Var_PreventWatering = true
  /**
   * True from the tap until the watering has succeeded or failed, and for three seconds at least.
   */
  ShowWatering_cloud = false
  /** It had its water today, and the cloud is gone. */
  IsWatered = false
  /**
   * Also keeps `CheckIfGrown` from ending the campaign a second time while the popup is open.
   */
  IsPopupFinishedOpen = false
  IsGimmickOpen = false

  get Campaign() {
    return this.GetEnvSustainabilities.answer
  }
  /**
   * Worked out anew at each reading, so a change in habits or waterings shows without a stored
   * level to keep in step. With two habits, one of them completed, and five waterings, it asks for
   * `stageOf(1, 5)`.
   */
  get Stage() {
    const { isReady } = this.GetEnvSustainabilities,
      { Behaviours, HasEnded } = this.Campaign
    // An ended campaign is at the top level whatever the counts say.
    if (HasEnded) return server.grownTree
    // The two sources differ in shape: the local rows hold the habit one level deeper, and are
    // unwrapped here so that the same filter serves both.
    const habits = isReady ? Behaviours : this.GetLocalSustainabilities.answer.map(row => row.LocalSustainability)
    return stageOf(habits.filter(({ IsCompleted }) => IsCompleted).length, Tree.Waterings)
  }
  get IsGrown() {
    return this.Stage === server.grownTree
  }

  OnReady() {
    this.onBack(this.GoBack)
    Log({ ActionType: 'screenView' })
    ChangeStatusBarByHex(this.IsNight ? '#3a5a64' : '#C3E3ED', this.IsNight)
  }

  /**
   * Brings the page in line with the answer. The waterings are stored before the last check, since
   * `Stage` reads them from `Tree` and not from the answer.
   */
  async GetEnvSustainabilities_GETOnAfterFetch() {
    const { EnvironmentalSustainability, Waterings, CanWater, HasStarted } = this.Campaign
    // Without an Id there is no campaign: the can stays away, nothing is started, and `panel` says
    // that it isn't on.
    if (!EnvironmentalSustainability.Id) return
    Tree.Waterings = Waterings
    // Both flags begin unequal, true and false, so that neither the can nor the note "Watered"
    // shows before the answer. From here on they agree until the next tap.
    this.Var_PreventWatering = this.IsWatered = !CanWater
    if (!HasStarted) {
      // The refresh has to be awaited first: the source is on demand, and its answer would
      // otherwise still be the empty record.
      await this.GetLocalData_UserPreferences.refresh()
      const { IsElectronicInvoiceOn, IsVouchersByEmail } = this.GetLocalData_UserPreferences.answer
      await server.StartEnvSustainability({ IS_EletronicInvoice_ON: IsElectronicInvoiceOn, IS_CouponsEmail_ON: IsVouchersByEmail })
    }
    await this.CheckIfGrown()
  }

  /** It counts from the tap on, also for whoever leaves before the cloud has rained. */
  LinkOnClick_Watering() {
    // Stops a second tap while the first watering is under way, as well as a tap on a day that had
    // its water.
    if (this.Var_PreventWatering) return
    this.Var_PreventWatering = true
    const watering = server.LOG_Watering()
    // The promise isn't awaited until the cloud has rained for three seconds. A failure before
    // then would count as an unhandled rejection; this handler prevents that, and the await in
    // `AddPoint` still gets the error.
    watering.catch(() => {}) // it is heard below
    Log({ Functionality: 'Main Screen', Action: 'water' })
    this.ShowWatering_cloud = true
    this.after(3000, () => this.AddPoint(watering))
  }

  /**
   * Settles a watering once the cloud has had its time. A slow request keeps the cloud up for
   * longer; the tree grows only after success.
   */
  async AddPoint(watering: Promise<unknown>) {
    try {
      await watering
    } catch (error) {
      // The can comes back for another try, and the error goes on to whoever handles it.
      // `IsWatered` and the count are left as they were.
      this.Var_PreventWatering = false
      throw error
    } finally {
      this.ShowWatering_cloud = false
    }
    this.IsWatered = true
    // Counted here without asking the server again, so that `Stage` is right for the check below.
    // The next answer overwrites it with the server's own number.
    Tree.Waterings++
    await this.CheckIfGrown()
  }

  /** The last step may be a watering, or a habit that was taken up elsewhere. */
  async CheckIfGrown() {
    // `HasEnded` keeps a tree that was finished earlier from being celebrated at each visit; the
    // open popup does so while the end is still being sent.
    if (this.IsGrown && !this.Campaign.HasEnded && !this.IsPopupFinishedOpen) await this.FinishedPopUpOpenPopUp()
  }

  async FinishedPopUpOpenPopUp() {
    Log({ Functionality: 'Final Screen', ActionType: 'screenView' })
    // Set before the first await, so that a check made during the requests below finds the popup
    // open already.
    this.IsPopupFinishedOpen = true
    // Not awaited, so the end of the campaign is sent without waiting for the celebration.
    void celebrate()
    await server.EndEnvSustainability()
    // Now it is among those that will be planted.
    await this.GetEnvSustainabilities.refresh()
  }

  CloseFinished() {
    this.IsPopupFinishedOpen = false
  }

  BottomSheetGimmickOpen() {
    Log({ Functionality: 'Curiosity BottomSheet', ActionType: 'screenView' })
    this.IsGimmickOpen = true
  }

  CloseBottomSheetEnvSust() {
    this.IsGimmickOpen = false
  }

  OpentutorialbuttonOnClick() {
    Log({ Functionality: 'Tutorial', ActionType: 'screenView' })
    this.Tutorial.Open()
  }

  /**
   * Both habits lead to the same settings screen; `Action` only tells them apart in the log.
   */
  async OpenSettings(Action: string) {
    Log({ Functionality: 'Main Screen', Action })
    await this.go('AccountManagement', { IsFromSaveThePlanet: true, IsFromHome: this.inputs.IsFromHomePage })
  }

  Set_EletronicInvoice() {
    return this.OpenSettings('add eletronic invoice')
  }
  Set_CouponsEmail() {
    return this.OpenSettings('add mailing coupons')
  }

  async GoToTearmsAndConditions() {
    Log({ Functionality: 'Main Screen', Action: 'Terms & Conditions' })
    // They come with the campaign: where that couldn't be read, it is asked for once more.
    if (!this.GetEnvSustainabilities.isReady) await this.busy(() => this.GetEnvSustainabilities.refresh())
    await this.go('GamingTermsConditions', {
      PageName: 'Save the Planet',
      Html: this.Campaign.EnvironmentalSustainability.TermsAndConditions,
    })
  }

  /**
   * A sync can change the local habits. They count for the level only while the server's answer
   * isn't ready.
   */
  Layout_BlankOnSyncComplete() {
    return this.GetLocalSustainabilities.refresh()
  }

  GoBack() {
    return this.backTo(originOf(this.inputs))
  }
}

const bird = (
  <svg viewBox="0 0 44 40" aria-hidden="true">
    <path d="M10 20 0 12l2 13Z" fill="#B8301F" />
    <path d="M6 22c0-11 8-17 18-17 9 0 14 6 14 14 0 9-7 15-16 15S6 30 6 22Z" fill="#E5694D" />
    <path d="M15 34c-3-8 2-15 12-14 4 0 9 1 11 0 0 8-7 14-16 14Z" fill="#FFF3D3" />
    <path d="M9 18c8-3 16 0 17 8-8 3-15 0-17-8Z" fill="#B8301F" />
    <circle cx="29" cy="14" r="2.8" fill="#21354E" />
    <path d="m37 14 7 3-7 3Z" fill="#F6C445" />
    <path d="M19 34v5m6-5v5" stroke="#8A5731" stroke-width="2.5" stroke-linecap="round" />
  </svg>
)

/**
 * Draws the tree with what lies around it. The picture may show a remembered level at once, but
 * the level is spoken only when the answer is ready, so that a screen reader doesn't hear a
 * provisional one. On the campaign's last day the note "Watered" comes without "Back tomorrow".
 */
const scene = (page: SaveThePlanet) => {
  const { PlantedTrees } = page.Campaign.EnvironmentalSustainability
  return (
    <div class={css.scene}>
      <p class={css.logo} aria-hidden="true">
        {say('Salve o', 'Save the')} <b>{say('Planeta', 'Planet')}</b>
      </p>
      <SaveThePlanet_Tree stage={page.Stage} />
      <p class="spoken" role="status">
        {page.GetEnvSustainabilities.isReady &&
          say(`A árvore está no nível ${page.Stage} de ${server.grownTree}`, `The tree is at level ${page.Stage} of ${server.grownTree}`)}
      </p>
      {page.ShowWatering_cloud && <SaveThePlanet_Raining_cloud />}
      <div class={css.left}>
        {page.Campaign.Gimmicks.length > 0 && (
          <button type="button" class={css.fact} onClick={page.BottomSheetGimmickOpen}>
            {bird}
            <span>{say('Sabia que…?', 'Did you know…?')}</span>
          </button>
        )}
        {PlantedTrees > 0 && (
          <p class={css.sign}>
            {say('Vamos plantar', 'WE’LL PLANT')} <b>{PlantedTrees.toLocaleString(locale(), { useGrouping: true })}</b>{' '}
            {say('árvores', 'trees')}
          </p>
        )}
      </div>
      {!page.Var_PreventWatering && (
        <button type="button" class={css.water} onClick={page.LinkOnClick_Watering}>
          <img src="/art/games/watering-can.svg" alt="" />
          {say('Regar', 'Water')}
        </button>
      )}
      {page.IsWatered && !page.IsGrown && (
        <p class={css.watered}>
          <b>{say('Regada', 'Watered')}</b>{' '}
          {page.Campaign.EnvironmentalSustainability.EndDate !== today() && say('Volte amanhã', 'Back tomorrow')}
        </p>
      )}
    </div>
  )
}

/**
 * Lists the habits in the order they were sent, each with a tick when completed or an arrow when
 * it can be opened.
 */
const habits = (page: SaveThePlanet) => {
  // Keyed by kind. A kind that isn't here still gets a row, with the general picture and with
  // neither arrow nor tap.
  const known: Record<number, { picture: string; open(): unknown }> = {
    [Type.electronicInvoice]: { picture: 'habit-invoice', open: page.Set_EletronicInvoice },
    [Type.couponsByEmail]: { picture: 'habit-mail', open: page.Set_CouponsEmail },
  }
  return (
    <Group>
      {page.Campaign.Behaviours.map(
        ({ EnvironmentalSustainability_BehaviourList: { Id, TypeId, InstructionsPT, InstructionsEN }, IsCompleted }, at) => {
          // Where no kind is sent, they come in the order of the table.
          const habit = known[TypeId || at + 1]
          // The tick takes the place of the arrow but not of the tap: a completed habit still
          // opens the settings.
          return (
            <ListItem
              key={Id}
              start={<RoundPicture src={`/art/games/${habit?.picture ?? 'habit'}.svg`} size={44} />}
              title={<Words pt={InstructionsPT} en={InstructionsEN} />}
              end={
                IsCompleted ? (
                  <i class={css.done} role="img" aria-label={say('Feito', 'Done')}>
                    <CheckIcon size={18} />
                  </i>
                ) : (
                  habit && <NextIcon size={20} />
                )
              }
              onClick={habit?.open}
            />
          )
        },
      )}
    </Group>
  )
}

/**
 * Built from the same rows and picture size as `habits`, so that the panel keeps roughly its shape
 * when the real ones arrive.
 */
const skeleton = (
  <EasyPlaceholder>
    <Group>
      {[1, 2].map(at => (
        <ListItem key={at} start={<RoundPicture src="" size={44} />} title="Peça a fatura eletrónica" />
      ))}
    </Group>
  </EasyPlaceholder>
)

const panel = (page: SaveThePlanet) => {
  const { isReady } = page.GetEnvSustainabilities
  // `isReady` has to be asked as well: before the answer the record is empty too, and the page
  // would say that the campaign isn't on while it is still loading.
  if (isReady && !page.Campaign.EnvironmentalSustainability.Id) {
    return (
      <>
        <h2>{say('Esta campanha não está a decorrer', 'This campaign isn’t on right now')}</h2>
        <Button look="soft" onClick={() => page.backTo('NewGamingArea')}>
          {say('Ver os outros jogos', 'See the other games')}
        </Button>
      </>
    )
  }
  return (
    <>
      <h2>
        {page.IsGrown ? say('Já cresceu tudo', 'Fully grown') : say('Ajude-\u2060a a crescer', 'Help it grow')}
        {isReady && <small>{say(`Nível ${page.Stage} de ${server.grownTree}`, `Level ${page.Stage} of ${server.grownTree}`)}</small>}
      </h2>
      {whenRead(page.GetEnvSustainabilities, skeleton, () => habits(page))}
    </>
  )
}

/**
 * A function and not a constant, so that `say` is called when the pages are shown and not when the
 * module loads.
 */
const tutorial = () => [
  <OnboardingPageContent
    picture="/art/games/tree-tour-1.svg"
    title={say('Regue a sua árvore uma vez por dia', 'Water your tree once a day')}
  />,
  <OnboardingPageContent
    picture="/art/games/tree-tour-2.svg"
    title={say('Troque o papel pelo ecrã, e ela cresce mais depressa', 'Swap paper for the screen, and it grows faster')}
  />,
]

/**
 * The tutorial takes the place of the whole page, while the state stays in the screen object and
 * is there again after closing. The sheet and the popup are part of the normal page and open by
 * their flags. Once the tree is watered the layout is no longer told that it is in use.
 */
export default screen(Inputs, SaveThePlanet, page =>
  page.Tutorial.isOpen ? (
    <Layout_Blank IsInUse>
      <Onboarding pages={tutorial()} isAsked={page.Tutorial.isAsked} OnFinish={page.Tutorial.Close} />
    </Layout_Blank>
  ) : (
    <Layout_Blank IsInUse={!page.IsWatered} OnSyncComplete={page.Layout_BlankOnSyncComplete}>
      <ColourGround class={page.IsNight ? `${css.page} ${css.night}` : css.page}>
        <div class={css.head}>
          <Header
            title={say('Salve o Planeta', 'Save the Planet')}
            start={<MenuIconBack BackEvent={page.GoBack} />}
            end={
              <>
                <IconButton label={say('Como se joga', 'How to play')} onClick={page.OpentutorialbuttonOnClick}>
                  <InfoIcon />
                </IconButton>
                <IconButton label={say('Termos e condições', 'Terms and conditions')} onClick={page.GoToTearmsAndConditions}>
                  <TermsIcon />
                </IconButton>
              </>
            }
          />
        </div>
        {scene(page)}
        <Panel class={css.panel}>{panel(page)}</Panel>
      </ColourGround>
      <BottomSheet_InfoLayout
        isOpen={page.IsGimmickOpen}
        title={say('Sabia que…?', 'Did you know…?')}
        OnClose={page.CloseBottomSheetEnvSust}>
        {page.Campaign.Gimmicks.map(({ TextPT, TextEN }) => (
          <p key={TextPT}>{say(TextPT, TextEN)}</p>
        ))}
      </BottomSheet_InfoLayout>
      <Popup_3Sections
        isOpen={page.IsPopupFinishedOpen}
        title={say('A sua árvore cresceu!', 'Your tree has grown!')}
        picture="/art/games/tree-finish.svg"
        OnClose={page.CloseFinished}
        footer={<Button onClick={page.CloseFinished}>{say('Fechar', 'Close')}</Button>}>
        <p>{say('Obrigado. Por ela, plantamos uma árvore a sério.', 'Thank you. We’ll plant a real one for it.')}</p>
      </Popup_3Sections>
    </Layout_Blank>
  ),
)
