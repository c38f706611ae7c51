/*
 * Shows the health plan in two parts, savings and price search, with an introduction that takes
 * their place while it is open. IsInSavings chooses both the part and the marked tab, and Part
 * turns it into the name that the log gets. The parts are hidden, not removed, so their state
 * outlives a change of tab. The status bar takes its colour from Tutorial.isOpen, so opening or
 * closing the tutorial has to be followed by a repaint.
 */
import { originOf } from '../../app/destinations'
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout_Blank } from '../../app/frames/blank'
import { OpenUrlView } from '../../app/links'
import { ChangeStatusBarByHex } from '../../app/theme'
import { GetSavingExamples } from '../../contracts/endpoints/health'
import { healthPlanPage } from '../../contracts/origins'
import { GetLocalUserInfo } from '../../localdb/settings'
import { logOf } from '../../logging/usageLog'
import { boolean, type Long, type Of, record, say, Screen, screen, shortMoney, Source } from '../../runtime'
import { Introduction } from '../../services/introduction'
import { GetLocalAccountInfo } from '../../services/queries'
import { Button, IconButton } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Header } from '../../ui/Header'
import { BarcodeIcon } from '../../ui/icons'
import { HelpIcon } from '../../ui/moreIcons'
import { RedCard } from '../../ui/RedCard'
import { Sheet } from '../../ui/Sheet'
import { whenRead } from '../../ui/states'
import { Tabs } from '../../ui/Tabs'
import { accountNumber } from './choice'
import css from './Halvesta.module.css'
import { Halvesta_Tutorial } from './Halvesta_Tutorial'
import { WB_PriceSearchResult_JustMobile } from './WB_PriceSearchResult_JustMobile'

const Log = logOf('Halvesta')

const Inputs = record({ IsFromMore: boolean() })

class Halvesta extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_Halvesta'
  }

  Tutorial = new Introduction(this, 'IsShowTutorialHalvesta', () => this.PaintStatusBar())
  GetLocalUserInfo = new Source(this, [], GetLocalUserInfo)
  GetLocalAccountInfo = new Source(this, [], GetLocalAccountInfo)
  GetSavingExamples = new Source(this, GetSavingExamples.outputs(), () => GetSavingExamples(), { failsQuietly: true })

  IsInSavings = true
  /** The card stands on the screen, for whoever asks for it at the clinic. */
  IsClicked = false

  get Part() {
    return this.IsInSavings ? 'How to save' : 'Where to use'
  }
  /**
   * Takes the first row of each read, with 0 for one that isn't there. A card such as 2251234567
   * is returned itself; any other card, 0 included, gives way to the account number. While the
   * result is 0, the button that shows the card isn't drawn. The sheet puts a space after every
   * four digits that have more behind them, so this one reads 2251 2345 67.
   */
  get AccountNumber(): Long {
    const [user] = this.GetLocalUserInfo.answer,
      [account] = this.GetLocalAccountInfo.answer
    return accountNumber<Long>(user?.LocalUserInfo.CardNumber ?? 0, account?.LocalAccountInfo.AccountNumber ?? 0)
  }

  OnReady() {
    this.onBack(this.OnBack)
    // The name matches IsInSavings, which starts as true. Later views of a part are logged by
    // ChangeFilters.
    Log({ Functionality: 'How to save', ActionType: 'screenView' })
  }

  /**
   * Reads Tutorial.isOpen at the moment of the call, so it has to run after the tutorial has
   * changed, not before.
   */
  PaintStatusBar() {
    ChangeStatusBarByHex(this.Tutorial.isOpen ? '#038EAA' : '#0099B4', true)
  }

  ChangeFilters(toSavings: boolean) {
    // A tap on the tab that is already open logs nothing.
    if (toSavings === this.IsInSavings) return
    // Part is derived from IsInSavings, so the order counts: this line names the part being left,
    // the one after the assignment the part arrived at. From savings that gives 'How to save',
    // then 'Where to use'.
    Log({ Functionality: this.Part, Action: 'change filter' })
    this.IsInSavings = toSavings
    Log({ Functionality: this.Part, ActionType: 'screenView' })
  }

  OpenTutorial() {
    Log({ Functionality: 'Tutorial', ActionType: 'screenView' })
    this.Tutorial.Open()
    this.PaintStatusBar()
  }

  Halvesta_TutorialSwipeEvent(Index: number) {
    Log({ Functionality: 'Tutorial', Action: 'swipe', Value: `screen ${Index}` })
  }
  Halvesta_TutorialNext() {
    return this.EndTutorial('start')
  }
  Halvesta_TutorialClose() {
    return this.EndTutorial('close')
  }

  async EndTutorial(Action: string) {
    Log({ Functionality: 'Tutorial', Action })
    // The bar is painted only after the wait; earlier, isOpen could still be true and give the
    // tutorial's colour.
    await this.Tutorial.Close()
    this.PaintStatusBar()
  }

  /**
   * The floating button and the sheet's OnClose both come here, so one method opens and closes,
   * and the log gets the same entry for either.
   */
  FloatingActionsOnToggle() {
    Log({ Functionality: 'Use Card' })
    this.IsClicked = !this.IsClicked
  }

  Halvesta_TalkToUs() {
    // Resolving against the page's own origin turns a path into a full address and leaves one that
    // is already full on its own host.
    const { href } = new URL(healthPlanPage, location.origin)
    Log({ Functionality: 'Know more ', Value: href })
    OpenUrlView(href)
  }

  OnBack() {
    Log({ Functionality: this.Part, Action: 'go back' })
    // Without a known origin the way back leads to the home page.
    return this.backTo(originOf(this.inputs) ?? 'HomePage')
  }
}

const Mark = () => (
  <svg viewBox="8 8 48 52" width="28" height="30" aria-hidden="true">
    <path d="M32 57C6 39 8 14 23 14c5 0 8 4 9 8 1-4 4-8 9-8 15 0 17 25-9 43Z" fill="#fff" />
    <path
      d="M32 49V33m0 7c-5 0-9-3-9-8 5 0 9 3 9 8Zm0-4c0-5 4-8 9-8 0 5-4 8-9 8Z"
      fill="#00738A"
      stroke="#00738A"
      stroke-width="2"
      stroke-linejoin="round"
    />
  </svg>
)

/**
 * Place 0 is savings and place 1 the search. The two labels must keep this order, as both the
 * marked tab and OnSelect count on it.
 */
const head = (page: Halvesta) => (
  <div class={css.head}>
    <div class={css.band}>
      <Header
        title="Halvesta"
        start={
          <>
            <MenuIconBack />
            <Mark />
          </>
        }
        end={
          <IconButton label={say('Como funciona', 'How it works')} onClick={page.OpenTutorial}>
            <HelpIcon />
          </IconButton>
        }
      />
    </div>
    <nav class={css.tabs} aria-label="Halvesta">
      <Tabs
        isPill
        label="Halvesta"
        tabs={[say('Como poupar', 'How to save'), say('Onde utilizar', 'Where to use')]}
        place={page.IsInSavings ? 0 : 1}
        OnSelect={({ Place }) => page.ChangeFilters(Place === 0)}
      />
    </nav>
  </div>
)

/**
 * Derived from the endpoint's outputs, so the table is type-checked against the contract.
 */
type Example = Of<typeof GetSavingExamples.outputs>['Examples'][number]

/**
 * Serves the real examples and the skeleton alike, which keeps both in the same shape. The name is
 * the row's key, so it should be unique among the examples.
 */
const table = (examples: Example[]) => (
  <table class={css.examples}>
    <thead>
      <tr>
        <th scope="col">{say('Exemplos', 'Examples')}</th>
        <th scope="col">{say('Sem plano', 'Without')}</th>
        <th scope="col">{say('Com plano', 'With plan')}</th>
      </tr>
    </thead>
    <tbody>
      {examples.map(({ Name, PriceWithout, PriceWith }) => (
        <tr key={Name}>
          <th scope="row">{Name}</th>
          <td>
            <s>{shortMoney(PriceWithout)}</s>
          </td>
          <td>
            <b>{shortMoney(PriceWith)}</b>
          </td>
        </tr>
      ))}
    </tbody>
  </table>
)
/**
 * The names and the prices 60 and 18 are filler for the placeholder, not an answer of the back
 * end.
 */
const skeleton = (
  <EasyPlaceholder>
    {table(['Medicina dentária', 'Dermatologia', 'Fisioterapia', 'Nutrição'].map(Name => ({ Name, PriceWithout: 60, PriceWith: 18 })))}
  </EasyPlaceholder>
)

/**
 * The price section goes only when the read came back without examples. While loading it holds the
 * skeleton, and after a failure the note about clinics is left out.
 */
const savings = (page: Halvesta) => (
  <div class={css.savings}>
    <section class={css.lead}>
      <div>
        <h2>{say('Menos em cada consulta', 'Pay less for every appointment')}</h2>
        <p>{say('Mostre o cartão na clínica e pague o preço do plano.', 'Show your card at the clinic, and pay the plan’s price.')}</p>
      </div>
      <img src="/art/health/bag.svg" alt="" />
    </section>
    {!(page.GetSavingExamples.isReady && !page.GetSavingExamples.answer.Examples.length) && (
      <section class={css.prices}>
        {whenRead(page.GetSavingExamples, skeleton, ({ Examples }) => table(Examples))}
        {page.GetSavingExamples.status !== 'failed' && (
          <p class={css.note}>{say('O preço muda de clínica para clínica.', 'Prices differ from clinic to clinic.')}</p>
        )}
      </section>
    )}
    <section class={css.talk}>
      <p>
        <b>{say('Fale connosco', 'Talk to us')}</b>
        <small>{say('Tiramos as dúvidas sobre o plano.', 'We’ll answer your questions about the plan.')}</small>
      </p>
      <Button look="plain" onClick={page.Halvesta_TalkToUs}>
        {say('Saber mais', 'Find out more')}
      </Button>
    </section>
  </div>
)

/** What was searched for stays while the other part or the tutorial is open. */
export default screen(Inputs, Halvesta, page => (
  <Layout_Blank IsInUse={page.Tutorial.isOpen || !page.IsInSavings} header={!page.Tutorial.isOpen && head(page)}>
    {page.Tutorial.isOpen && (
      <Halvesta_Tutorial
        ShowCloseOnClick={page.Tutorial.isAsked}
        NextTutorial={page.Halvesta_TutorialNext}
        CloseTutorial={page.Halvesta_TutorialClose}
        SwipeEvent={page.Halvesta_TutorialSwipeEvent}
      />
    )}
    <div hidden={page.Tutorial.isOpen}>
      <div hidden={!page.IsInSavings}>
        {savings(page)}
        {Boolean(page.AccountNumber) && (
          <button
            type="button"
            class={css.float}
            aria-label={say('Mostrar o cartão', 'Show my card')}
            onClick={page.FloatingActionsOnToggle}>
            <BarcodeIcon size={28} />
          </button>
        )}
      </div>
      <div hidden={page.IsInSavings}>
        <WB_PriceSearchResult_JustMobile isInView={!page.IsInSavings} />
      </div>
    </div>
    <Sheet
      isOpen={page.IsClicked}
      title={say('Mostre o cartão na clínica', 'Show your card at the clinic')}
      OnClose={page.FloatingActionsOnToggle}>
      <RedCard class={css.card}>
        <span>{say('Conta do cartão', 'Card account')}</span>
        <strong>{String(page.AccountNumber).replace(/\d{4}(?=\d)/g, '$& ')}</strong>
      </RedCard>
    </Sheet>
  </Layout_Blank>
))
