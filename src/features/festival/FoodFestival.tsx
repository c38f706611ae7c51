/*
 * Runs the treasure hunt, from the tutorial through the search for the position to the challenges.
 * The logic class holds the state and the draw functions below it read that state and call its
 * methods. Until a festival store is found at the cardholder's position, a notice with a way to
 * retry stands in for the hunt. After that, each challenge goes through one sheet: scan the
 * stall's code, answer the question, see the success. Finds are stored on the phone and read back,
 * and the count of what is missing is derived from them. When nothing is missing, the trail offers
 * to send feedback.
 */
import { Onboarding, OnboardingPageContent } from '../../app/frames/Onboarding'
import { Layout } from '../../app/frames/layouts'
import { Popup_3Sections } from '../../blocks/Popup'
import { FoodFest_CreateFinalFeedback, Get_FoodFestChallenges } from '../../contracts/endpoints/festival'
import { longestMessage } from '../../contracts/limits'
import type { FoodFest_Challenges_OptionsRec, FoodFest_ChallengesRec } from '../../contracts/records/VL_FoodFest'
import { LocalFoodFestChallenges_Played } from '../../localdb/entities'
import { logOf } from '../../logging/usageLog'
import { openSettings, permissionState } from '../../platform/permissions'
import { Block, block, countOf, type Of, pause, say, Source } from '../../runtime'
import { CheckLocationPermissions } from '../../services/device'
import { Introduction } from '../../services/introduction'
import { SnackBar, SnackBar_Hide } from '../../services/messages'
import { ReadQrCode } from '../../services/scanning'
import { AndroidBackButtonAddListener } from '../../ui/AndroidBackButtonAddListener'
import { Button, IconButton } from '../../ui/Button'
import { celebrate } from '../../ui/celebrate'
import { ConfirmSheet } from '../../ui/ConfirmSheet'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { readOn } from '../../ui/focus'
import { CloseIcon, InfoIcon } from '../../ui/icons'
import { ImageControl } from '../../ui/ImageControl'
import { LargerIcon } from '../../ui/moreIcons'
import { Sheet } from '../../ui/Sheet'
import { EmptyState, whenRead } from '../../ui/states'
import { Tabs } from '../../ui/Tabs'
import { TextArea } from '../../ui/TextArea'
import { CalculateStoresDistance } from '../stores'
import { Festival } from './flow'
import css from './FoodFestival.module.css'
import { FestivalPage, Rest } from './frame'
import { GetFestivalStoreHere, GetLocalFoodFestChallengesPlays } from './queries'
import { HTML_TCs_PT } from './terms'

const Log = logOf('PeddyPaper')

type Challenge = Of<typeof FoodFest_ChallengesRec>
type Option = Of<typeof FoodFest_Challenges_OptionsRec>

interface FoodFestivalProps {
  /** When and where it is. */
  GoToFestival(): unknown
  /** What is reserved there. */
  GoToTickets(): unknown
  GoToCouponList(): unknown
  TermsConditions(Html: string, PageName: string): unknown
  GoBack(): unknown
}

/** How long a right answer is seen before what it brings. Any later the veil would rise over it. */
const verdict = 300

/**
 * Holds three groups of state: where the cardholder is, the chosen challenge with its sheet, and
 * the final feedback. The draw functions pass its methods on detached, as in `onClick={close}`, so
 * they rely on the block binding them to `this`.
 */
class FoodFestivalLogic extends Block<FoodFestivalProps> {
  /** The tutorial comes first, and says why the position is asked for. */
  Tutorial = new Introduction(this, 'IsShowPeddyPaper', isOpen => {
    // When the introduction reports that it isn't open, the search for the position starts here.
    // While it is open, the search is left to the handler that closes it.
    if (!isOpen) this.run(this.ValidateGPS)
  })
  /**
   * The whole answer is merged into the shared `Festival`, which is what `Challenges` falls back
   * to; the source itself keeps just the list. Inside the arrow, the bare name is the imported
   * endpoint and not this field.
   */
  Get_FoodFestChallenges = new Source<Challenge[]>(
    this,
    [],
    async () => Object.assign(Festival, await Get_FoodFestChallenges()).FoodFestChallenges,
    {
      failsQuietly: true,
      // Between the stalls there may be no network: their pictures come with them.
      then: challenges => {
        // Setting `src` is enough to make the browser load the picture; the element itself isn't
        // added to the page.
        for (const { ImagePath } of challenges) new Image().src = ImagePath
      },
    },
  )
  GetLocalFoodFestChallengesPlays = new Source(this, [], () => GetLocalFoodFestChallengesPlays())

  /** Nothing while the phone finds out. */
  Whereabouts?: 'here' | 'far' | 'refused' | 'lost'
  /**
   * Keeps a second search from starting beside a running one, and makes the notice show its
   * waiting text.
   */
  IsLocating = false
  ShowPermissionPopup = false
  ActiveTab = 0
  IsMapOpen = false

  IsBottomSheetOpen = false
  /**
   * Stays set when the sheet closes, so the closing sheet still has its content. The next chosen
   * challenge replaces it.
   */
  Selected_FoodFestChallenge?: Challenge
  /**
   * Lets the sheet move on from the scan to the question. It is reset with each choice, so a
   * challenge that is reopened asks for its code again.
   */
  IsCodeRead = false
  /** The options that were tried. */
  Tried: number[] = []
  /**
   * Set after the find has been stored and read back, not at the tap on the right option.
   */
  IsSuccess = false

  IsCompletedOpen = false
  Message = ''
  #gallery?: HTMLElement

  get HasValideGPS() {
    return this.Whereabouts === 'here'
  }

  /** Those of the last visit stand until the new ones come, and where none come. */
  get Challenges() {
    // An empty answer that did arrive counts as ready, so it replaces the stored list too.
    return this.Get_FoodFestChallenges.isReady ? this.Get_FoodFestChallenges.answer : Festival.FoodFestChallenges
  }
  /**
   * The ids are turned into numbers because `includes` compares strictly: a stored "7" wouldn't
   * match the challenge with `Id` 7, which would then still count as missing.
   */
  get Played() {
    return this.GetLocalFoodFestChallengesPlays.answer.map(({ LocalFoodFestChallenges_Played }) =>
      Number(LocalFoodFestChallenges_Played.ChallengeId),
    )
  }
  /**
   * Counts over the current challenges, so a find whose challenge is no longer listed changes
   * nothing: with challenges 1, 2 and 3 and finds 1 and 9, two are missing.
   */
  get Missing() {
    return this.Challenges.filter(({ Id }) => !this.Played.includes(Id)).length
  }
  /**
   * An empty list has nothing missing either. Without the check on its length, the hunt would
   * count as completed before any challenge had come.
   */
  get AllChallengesCompleted() {
    return this.Challenges.length > 0 && this.Missing === 0
  }

  Attach(gallery: HTMLElement | null) {
    // A ref is called with null when its element leaves the page; that call is skipped, so the
    // last section stays stored.
    if (gallery) this.#gallery = gallery
  }

  OnReady() {
    Log({ ActionType: 'screenView' })
  }

  /** Who comes back from the phone's settings needn't tap again. Nothing is asked here: the answer would bring the next return. */
  async OnResume() {
    // An unset `Whereabouts` means that the first search hasn't ended, so nothing is started
    // beside it. The permission is looked up last, and just for someone who isn't known to be at
    // the festival.
    if (this.Whereabouts && !this.HasValideGPS && (await permissionState('geolocation')) === 'granted') await this.ValidateGPS()
  }

  OpenTutorialButtonOnClick() {
    this.Tutorial.Open()
    Log({ Functionality: 'Tutorial', ActionType: 'screenView' })
  }

  /**
   * Closing leads on to the position unless the tutorial was `isAsked`. The search is handed to
   * `run` and not awaited, so the close is logged without waiting for it.
   */
  async PeddyPaper_TutorialCloseTutorial() {
    await this.Tutorial.Close()
    if (!this.Tutorial.isAsked) this.run(this.ValidateGPS)
    Log({ Functionality: 'Tutorial', Action: 'close' })
  }

  /**
   * The one way to a new position, used by the tutorial, the return to the app and both buttons.
   * It settles the permission first, then the stores nearby, and a call during a running search
   * returns at once.
   */
  async ValidateGPS() {
    if (this.IsLocating) return
    this.IsLocating = true
    this.ShowPermissionPopup = false
    try {
      // The `await` matters: with a bare `return`, the `finally` block would run straight away and
      // clear `IsLocating` while the position is still being sought.
      if (await CheckLocationPermissions()) return await this.CheckPeddyPaperStoresNearby()
      this.Whereabouts = 'refused'
      this.ShowPermissionPopup = true
    } finally {
      this.IsLocating = false
      // Still unset here when the first search threw or the screen was left meanwhile. 'lost' then
      // gives the notice a state with a retry, while an earlier result such as 'far' is kept.
      this.Whereabouts ??= 'lost'
    }
  }

  /** Whoever wasn't there a moment ago may have arrived since: only a new position tells. */
  async CheckPeddyPaperStoresNearby() {
    // The first search passes `undefined` and leaves the choice to `CalculateStoresDistance`; once
    // there has been a result, 0 is passed instead.
    const { IsSuccess } = await CalculateStoresDistance(this.Whereabouts ? 0 : undefined)
    // The screen may have been left during the wait; then no stores are read and no state is set.
    if (this.left) return
    const stores = IsSuccess ? await GetFestivalStoreHere() : []
    // 'lost' is tested first, because without a position the empty list says nothing about the
    // distance. With a position, no store gives 'far' and a single one is enough for 'here'.
    this.Whereabouts = !IsSuccess ? 'lost' : stores.length ? 'here' : 'far'
    if (!this.HasValideGPS) return Log({ Functionality: 'NotOnLocationScreen', ActionType: 'screenView' })
    // The hunt's heading isn't drawn until `Whereabouts` has changed the page, and `Attach` gets
    // the section with that draw. Looking for the `h2` straight away could miss it, hence the
    // `after`.
    this.after(0, () => readOn(this.#gallery?.querySelector('h2') ?? null))
  }

  /** What was refused once is only given again in the settings. */
  async GPSPermission_Allow() {
    this.ShowPermissionPopup = false
    // Any state but 'denied' can go through the normal search, which asks where needed.
    if ((await permissionState('geolocation')) !== 'denied') return this.ValidateGPS()
    // If the settings do open, nothing more is done here: `OnResume` notices the permission on the
    // way back. The message is for when they can't be opened.
    if (!(await openSettings('app')))
      SnackBar(
        say(
          'Autorize a localização para esta página nas definições do navegador.',
          'Allow this page to use your location in your browser’s settings.',
        ),
        6000,
      )
  }

  /**
   * `Whereabouts` stays 'refused', so the notice behind the popup still offers to allow the
   * location.
   */
  GPSPermission_ClosePopup() {
    this.ShowPermissionPopup = false
  }

  OnClick_GPSDontAllow() {
    this.ShowPermissionPopup = false
    Log({ Functionality: 'LocationPopUp', Action: 'cancel' })
    Log({ Functionality: 'NotOnLocationScreen', ActionType: 'screenView' })
  }

  TabsOnTabChange(ActiveTab: number) {
    this.ActiveTab = ActiveTab
    Log({ Action: 'change tab', Value: ActiveTab ? 'Mapa' : 'Desafios' })
  }

  OpenChallengeQuestions(challenge: Challenge) {
    // Clears what the last challenge left behind in the same step that opens the sheet. A leftover
    // `IsSuccess` would show the new challenge as solved, a leftover `IsCodeRead` would skip its
    // scan.
    Object.assign(this, { Selected_FoodFestChallenge: challenge, IsCodeRead: false, Tried: [], IsSuccess: false, IsBottomSheetOpen: true })
  }

  OpenCameraOnClick() {
    return this.busy(async () => {
      Log({ Functionality: `ChallengeBottomSheet ${this.Selected_FoodFestChallenge?.Label}`, Action: 'open camera' })
      const { IsSuccess, ScanResult } = await ReadQrCode(say('Ler QR Code Festival da Comida Brevanta', 'Scan the festival’s QR code'))
      // Trimmed because `PlayChallenge` compares the text exactly, so a trailing space or line
      // break would make a right code fail. A scan without success leaves the sheet as it was.
      if (IsSuccess) this.PlayChallenge(ScanResult.trim())
    })
  }

  PlayChallenge(code: string) {
    this.IsCodeRead = code === this.Selected_FoodFestChallenge?.Code
    // Takes away the message that an earlier wrong scan may have left.
    if (this.IsCodeRead) return SnackBar_Hide()
    // Chooses between the two messages and nothing else: the code of another challenge doesn't
    // open that challenge.
    const isOther = this.Challenges.some(({ Code }) => Code === code)
    SnackBar(
      isOther
        ? say('Este código é de outro desafio.', 'This code belongs to another challenge.')
        : say('QR Code inválido', 'Invalid QR code'),
    )
  }

  /** One answer at a time: while it shows that it was right, no other is taken. */
  Answer({ Id, Is_Correct }: Option) {
    return this.busy(async () => {
      // Stored before the option is marked, so leaving during the pause doesn't lose the find. If
      // storing fails, the option isn't marked as tried and can be tapped again.
      if (Is_Correct) await LocalFoodFestChallenges_Played.createOrUpdate({ Id: 0, ChallengeId: this.Selected_FoodFestChallenge!.Id })
      this.Tried = [...this.Tried, Id]
      if (!Is_Correct) return
      await pause(verdict)
      // Has to come before `IsSuccess`, because the success sheet and the test below both read
      // `Missing`. On the last challenge the old finds would still give 1, so the sheet would say
      // "Only 1 to go." and nothing would be celebrated.
      await this.GetLocalFoodFestChallengesPlays.refresh()
      this.IsSuccess = true
      if (this.AllChallengesCompleted) void celebrate()
    })
  }

  BottomSheetStartChallenge_Close() {
    // A second close of the same sheet neither scrolls nor logs again.
    if (!this.IsBottomSheetOpen) return
    this.IsBottomSheetOpen = false
    // What was found, and what comes now, stands at its top.
    if (this.IsSuccess && this.AllChallengesCompleted) this.#gallery?.scrollIntoView()
    Log({ Functionality: 'ChallengeBottomSheet', Action: 'close' })
  }

  BottomSheet_CompletedChallenge_Open() {
    this.IsCompletedOpen = true
    Log({ Action: 'complete challenge' })
  }

  BottomSheet_CompletedChallenge_Close() {
    this.IsCompletedOpen = false
  }

  SendFinalFeedback() {
    return this.busy(async () => {
      const { IsSuccess } = await FoodFest_CreateFinalFeedback({ Message: this.Message })
      // On a refusal the sheet stays open with the text in it, ready to be corrected.
      if (!IsSuccess)
        return SnackBar(
          say('A mensagem não foi aceite. Reveja-a e tente novamente.', 'Your message wasn’t accepted. Check it and try again.'),
        )
      // Kept in the shared `Festival` and not in this block, so the trail's feedback button stays
      // away when the hunt is opened again with that state.
      Festival.FinalFeedbackSubmited = true
      this.IsCompletedOpen = false
      SnackBar(say('Obrigado pela sua opinião!', 'Thank you for your feedback!'))
    })
  }

  FoodFestMapOpenZoom() {
    this.IsMapOpen = true
  }
  FoodFestMapCloseZoom() {
    this.IsMapOpen = false
  }

  async GoToTermsAndConditions() {
    Log({ Functionality: 'terms&conditions', Action: 'open', ActionType: 'screenView' })
    await this.inputs.TermsConditions(HTML_TCs_PT, 'PeddyPaper')
  }

  OnFestival() {
    return this.inputs.GoToFestival()
  }

  OnTickets() {
    return this.inputs.GoToTickets()
  }

  OnCouponList() {
    return this.inputs.GoToCouponList()
  }

  /**
   * With the cardholder at the festival the log gets an empty `Functionality`; anywhere else it
   * names the notice that was showing.
   */
  async OnBack() {
    Log({ Functionality: this.HasValideGPS ? '' : 'NotOnLocationScreen', Action: 'go back' })
    await this.inputs.GoBack()
  }
}

/**
 * A function, so `say` runs at each draw and not once when the module loads. The screen around
 * this block uses it as well.
 */
export const title = () => say('Caça ao tesouro', 'Treasure hunt')

/**
 * Drawn in place of the festival page, so it brings its own listener for the back button. Both a
 * single and a double press leave the hunt and don't just close the tutorial.
 */
const tutorial = (hunt: FoodFestivalLogic) => (
  <Layout>
    <AndroidBackButtonAddListener OnSingleBackKeyUp={hunt.OnBack} OnDoubleBackKeyUp={hunt.OnBack} />
    <Onboarding
      isAsked={hunt.Tutorial.isAsked}
      OnFinish={hunt.PeddyPaper_TutorialCloseTutorial}
      pages={[
        <OnboardingPageContent
          key="come"
          picture="/art/festival/pot.svg"
          title={say('Venha ao Festival da Comida', 'Come to the food festival')}>
          {say(
            'A caça abre quando lá chegar. Para saber isso, a app pede a sua localização.',
            'The hunt opens once you’re there, so the app asks for your location.',
          )}
        </OnboardingPageContent>,
        <OnboardingPageContent key="scan" picture="/art/menu/qr.svg" title={say('Encontre as bancas', 'Find the stalls')}>
          {say(
            'O mapa mostra onde estão. Em cada uma há um código QR para ler.',
            'The map shows where they are. Each one has a QR code to scan.',
          )}
        </OnboardingPageContent>,
        <OnboardingPageContent key="answer" picture="/art/menu/hunt.svg" title={say('Responda e siga caminho', 'Answer and move on')}>
          {say('Uma resposta certa, e o desafio é seu.', 'One right answer, and the challenge is yours.')}
        </OnboardingPageContent>,
      ]}
    />
  </Layout>
)

/**
 * Hidden from screen readers, so the meaning has to be in words nearby: the trail adds a spoken
 * "Found", the success sheet has its title.
 */
const Mark = () => (
  <svg class={css.mark} viewBox="0 0 48 48" aria-hidden="true">
    <circle cx="24" cy="24" r="23" fill="#EB0203" />
    <circle cx="24" cy="24" r="19" fill="none" stroke="#fff" stroke-width="1.5" stroke-dasharray="2.5 2.5" opacity=".7" />
    <path d="m15 17 9 15 9-15" fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" stroke-linejoin="round" />
  </svg>
)

/**
 * Shared by the links under the notice and those under the hunt, so reserved tickets can be
 * reached with or without a position.
 */
const tickets = ({ OnTickets }: FoodFestivalLogic) => (
  <button type="button" onClick={OnTickets}>
    {say('Os meus bilhetes', 'My tickets')}
  </button>
)

/** Where the cardholder isn't yet, or can't be found, and what helps. */
function notOnLocation(hunt: FoodFestivalLogic) {
  const { Whereabouts, IsLocating, ValidateGPS, GPSPermission_Allow, OnFestival } = hunt
  const picture = 'menu/hunt'
  const links = (
    <p class={css.links}>
      <button type="button" onClick={OnFestival}>
        {say('Quando e onde é', 'When and where it is')}
      </button>
      {tickets(hunt)}
    </p>
  )
  if (IsLocating || !Whereabouts)
    return (
      <Rest
        picture={picture}
        title={say('Já chegou?', 'Are you there yet?')}
        text={say('Estamos a ver onde está.', 'We’re finding out where you are.')}>
        {links}
      </Rest>
    )
  if (Whereabouts === 'refused')
    return (
      <Rest
        picture={picture}
        title={say('Falta a sua localização', 'We need your location')}
        text={say('Sem ela não sabemos se já chegou ao festival.', 'Without it we can’t tell whether you’re at the festival.')}>
        <Button look="white" onClick={GPSPermission_Allow}>
          {say('Permitir localização', 'Allow location')}
        </Button>
        {links}
      </Rest>
    )
  // Both results left at this point, 'lost' and 'far', offer the same retry; they differ in their
  // words.
  const again = (
    <>
      <Button look="white" onClick={ValidateGPS}>
        {say('Já cheguei', 'I’m here')}
      </Button>
      {links}
    </>
  )
  return Whereabouts === 'lost' ? (
    <Rest
      picture={picture}
      title={say('Não sabemos onde está', 'We can’t find you')}
      text={say('O telemóvel não conseguiu dizer onde está. Tente ao ar livre.', 'Your phone couldn’t tell where you are. Try outdoors.')}>
      {again}
    </Rest>
  ) : (
    <Rest
      picture={picture}
      title={say('Ainda não chegou', 'You’re not there yet')}
      text={say(
        'A caça ao tesouro abre quando estiver no festival, numa loja Brevanta.',
        'The treasure hunt opens once you’re at the festival, in a Brevanta store.',
      )}>
      {again}
    </Rest>
  )
}

/**
 * Stops are numbered by their place in the list, so the one at index 2 shows 3, the number its
 * sheet gives as the stall. A found stop is a plain `div`, so it can't be opened and answered
 * again.
 */
const trail = (hunt: FoodFestivalLogic, challenges: Challenge[]) => (
  <>
    <h2 class={css.left}>
      {hunt.AllChallengesCompleted
        ? say('Encontrou tudo!', 'You’ve found them all!')
        : say(hunt.Missing === 1 ? 'Falta 1' : `Faltam ${hunt.Missing}`, `${hunt.Missing} to go`)}
    </h2>
    {!hunt.AllChallengesCompleted ? (
      <p>{say('Escolha um, vá até lá e leia o código QR.', 'Choose one, go there and scan the QR code.')}</p>
    ) : (
      !Festival.FinalFeedbackSubmited && (
        <Button onClick={hunt.BottomSheet_CompletedChallenge_Open}>{say('Dizer o que achou', 'Tell us what you think')}</Button>
      )
    )}
    <ol class={css.trail}>
      {challenges.map((challenge, at) => (
        <li key={challenge.Id}>
          {hunt.Played.includes(challenge.Id) ? (
            <div class={css.stop}>
              <span class={css.found}>
                <ImageControl src={challenge.ImagePath}>
                  <span class={css.spot}>{at + 1}</span>
                </ImageControl>
                <Mark />
              </span>
              <b>{say(challenge.Label, challenge.Label_EN)}</b>
              <span class="spoken">{say('Encontrado', 'Found')}</span>
            </div>
          ) : (
            <button type="button" class={css.stop} onClick={() => hunt.OpenChallengeQuestions(challenge)}>
              <span class={css.spot}>{at + 1}</span>
              <b>{say(challenge.Label, challenge.Label_EN)}</b>
            </button>
          )}
        </li>
      ))}
    </ol>
  </>
)

/**
 * Uses the trail's own classes, so the placeholder takes up the same kind of space. It depends on
 * no state and is built once.
 */
const skeleton = (
  <EasyPlaceholder>
    <h2 class={css.left}>Faltam 6</h2>
    <ol class={css.trail}>
      {[1, 2, 3, 4, 5, 6].map(at => (
        <li key={at}>
          <div class={css.stop}>
            <span class={css.spot} />
            <b>Forno a lenha</b>
          </div>
        </li>
      ))}
    </ol>
  </EasyPlaceholder>
)

/** An old map: paper in both themes. */
const challenges = (hunt: FoodFestivalLogic) => (
  <section ref={hunt.Attach} class={css.map} data-theme="light">
    {hunt.Challenges.length
      ? trail(hunt, hunt.Challenges)
      : whenRead(hunt.Get_FoodFestChallenges, skeleton, () => (
          <EmptyState
            picture="/art/menu/hunt.svg"
            title={say('Ainda não começou', 'It hasn’t begun yet')}
            text={say('Os desafios aparecem aqui no primeiro dia do festival.', 'The challenges appear here on the festival’s first day.')}
          />
        ))}
  </section>
)

/**
 * The picture is itself the button; the full map opens in a sheet that `sheets` draws.
 */
const map = (hunt: FoodFestivalLogic) => (
  <button type="button" class={css.plan} onClick={hunt.FoodFestMapOpenZoom}>
    <img src="/art/festival/map.svg" alt={say('Ampliar o mapa do festival', 'Enlarge the festival map')} />
    <span>
      <LargerIcon />
    </span>
  </button>
)

function challengeSheet(hunt: FoodFestivalLogic) {
  const {
    Selected_FoodFestChallenge: challenge,
    IsBottomSheetOpen: isOpen,
    IsCodeRead,
    IsSuccess,
    Missing,
    Tried,
    BottomSheetStartChallenge_Close: close,
  } = hunt
  // Nothing is drawn until a first challenge has been chosen. From then on the sheet stays in the
  // tree and `isOpen` alone shows or hides it.
  if (!challenge) return
  const name = say(challenge.Label, challenge.Label_EN)
  const picture = (
    <span class={css.scene}>
      <ImageControl src={challenge.ImagePath} />
      {IsSuccess && <Mark />}
    </span>
  )
  // Looked up by `Id`, because a newer answer may hold other objects for the same challenges.
  // Index 2 becomes stall 3, as on the trail.
  const place = hunt.Challenges.findIndex(({ Id }) => Id === challenge.Id) + 1
  // Tested before `IsCodeRead`, which is still true after a right answer: the other way round, the
  // question would stay and the success wouldn't show.
  if (IsSuccess)
    return (
      <Popup_3Sections
        isSheet
        isOpen={isOpen}
        picture={picture}
        title={say('Cheira a tesouro!', 'Smells like treasure!')}
        OnClose={close}
        footer={<Button onClick={close}>{Missing ? say('Continuar a caça', 'Keep hunting') : say('Concluir', 'Done')}</Button>}>
        <small class={css.sign}>{name}</small>
        <p>
          {Missing
            ? say(`Já só ${Missing === 1 ? 'falta' : 'faltam'} ${Missing}.`, `Only ${Missing} to go.`)
            : say('Era o último: encontrou tudo.', 'That was the last one: you’ve found them all.')}
        </p>
      </Popup_3Sections>
    )
  if (!IsCodeRead)
    return (
      <Popup_3Sections
        isSheet
        isOpen={isOpen}
        picture={picture}
        title={name}
        OnClose={close}
        footer={<Button onClick={hunt.OpenCameraOnClick}>{say('Ler código QR', 'Scan QR code')}</Button>}>
        <small class={css.sign}>
          {say('Desafio', 'Challenge')} {place}
        </small>
        <p>{say(`O código QR está na banca ${place} do mapa.`, `The QR code is at stall ${place} on the map.`)}</p>
      </Popup_3Sections>
    )
  // There is no button to confirm, as a tap on an option is the answer. The options are copied
  // before sorting because `sort` works in place and would reorder the challenge's own list.
  return (
    <Popup_3Sections
      isSheet
      isOpen={isOpen}
      picture={picture}
      title={say(challenge.Question_PT, challenge.Question_EN)}
      OnClose={close}
      footer={undefined}>
      <small class={css.sign}>{name}</small>
      <ul class={css.options} aria-live="polite">
        {[...challenge.Options]
          .sort((a, b) => a.Order - b.Order)
          .map(option => {
            // A tried option is disabled, so it can't be answered twice. A wrong one keeps its
            // cross; the right one shows its colour for the 300 ms before the success sheet takes
            // over.
            const isTried = Tried.includes(option.Id)
            return (
              <li key={option.Id}>
                <button
                  type="button"
                  disabled={isTried}
                  class={isTried ? css[option.Is_Correct ? 'correct' : 'wrong'] : undefined}
                  onClick={() => hunt.Answer(option)}>
                  {say(option.Option_PT, option.Option_EN)}
                  {isTried && !option.Is_Correct && (
                    <>
                      <CloseIcon size={22} />
                      <span class="spoken">{say('Resposta errada', 'Wrong answer')}</span>
                    </>
                  )}
                </button>
              </li>
            )
          })}
      </ul>
    </Popup_3Sections>
  )
}

/**
 * The sheets are handed to the page together, each with its own open flag, so closing one leaves
 * the state of the others alone.
 */
const sheets = (hunt: FoodFestivalLogic) => (
  <>
    {challengeSheet(hunt)}
    <Sheet isOpen={hunt.IsMapOpen} title={say('Mapa do festival', 'Festival map')} OnClose={hunt.FoodFestMapCloseZoom}>
      <div class={css.zoom} tabIndex={0}>
        <img
          src="/art/festival/map.svg"
          alt={say(
            `${countOf(hunt.Challenges.length, ['banca', 'bancas'], ['stall', 'stalls'])} ao longo do caminho`,
            'The stalls along the way',
          )}
        />
      </div>
    </Sheet>
    <ConfirmSheet
      isOpen={hunt.IsCompletedOpen}
      picture="/art/festival/chefs.svg"
      title={say('O que achou do festival?', 'What did you think of the festival?')}
      OnClose={hunt.BottomSheet_CompletedChallenge_Close}
      footer={
        <Button disabled={!hunt.Message.trim()} onClick={hunt.SendFinalFeedback}>
          {say('Enviar', 'Send')}
        </Button>
      }>
      <TextArea
        name="FinalFeedback"
        label={say('A sua mensagem', 'Your message')}
        maxLength={longestMessage}
        value={hunt.Message}
        OnTextChange={({ Text }) => {
          // The Send button reads this same field, trimmed, so it stays disabled for an empty
          // message or one made of spaces.
          hunt.Message = Text
        }}
      />
    </ConfirmSheet>
    <ConfirmSheet
      isOpen={hunt.ShowPermissionPopup}
      picture="/art/help/stores.svg"
      title={say('Já chegou ao festival?', 'Are you at the festival?')}
      OnClose={hunt.GPSPermission_ClosePopup}
      text={say(
        'A caça só abre lá. Com a sua localização, a app sabe que chegou.',
        'The hunt only opens there. Your location tells the app that you’ve arrived.',
      )}
      footer={
        <>
          <Button onClick={hunt.GPSPermission_Allow}>{say('Permitir localização', 'Allow location')}</Button>
          <Button look="plain" onClick={hunt.OnClick_GPSDontAllow}>
            {say('Agora não', 'Not now')}
          </Button>
        </>
      }
    />
  </>
)

/** The festival's treasure hunt: it opens at a festival store, and each challenge at its stall's code. */
export const FoodFestival = block(FoodFestivalLogic, hunt => {
  // Returned alone, without the page and its sheets, so the permission popup can't rise over the
  // tutorial.
  if (hunt.Tutorial.isOpen) return tutorial(hunt)
  // The sheets belong to the page and not to the hunt inside it, because the permission popup is
  // needed before the cardholder counts as being there. Tabs, coupons and terms are drawn just for
  // `HasValideGPS`.
  return (
    <FestivalPage
      title={title()}
      OnBack={hunt.OnBack}
      OnResume={hunt.OnResume}
      sheets={sheets(hunt)}
      end={
        <IconButton label={say('Como se joga', 'How to play')} onClick={hunt.OpenTutorialButtonOnClick}>
          <InfoIcon />
        </IconButton>
      }>
      {!hunt.HasValideGPS ? (
        notOnLocation(hunt)
      ) : (
        <>
          <div class={css.tabs}>
            <Tabs
              label={title()}
              tabs={[say('Desafios', 'Challenges'), say('Mapa', 'Map')]}
              place={hunt.ActiveTab}
              OnSelect={({ Place }) => hunt.TabsOnTabChange(Place)}
            />
          </div>
          {hunt.ActiveTab ? map(hunt) : challenges(hunt)}
          <p class={css.links}>
            {tickets(hunt)}
            <button type="button" onClick={hunt.OnCouponList}>
              {say('Os meus cupões', 'My coupons')}
            </button>
            <button type="button" onClick={hunt.GoToTermsAndConditions}>
              {say('Termos e condições', 'Terms and conditions')}
            </button>
          </p>
        </>
      )}
    </FestivalPage>
  )
})
