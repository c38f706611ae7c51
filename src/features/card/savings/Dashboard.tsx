/*
 * Shows what the card has saved, by brand, for a chosen period. Stored savings are drawn at once,
 * while a fetch runs beside them and has the stored ones read again when it ends. The list, the
 * total and the suggested earlier period are all worked out from those savings and the current
 * Filter, so changing Filter is enough to change the page. The sheet edits a separate choice that
 * counts only once applied. A tutorial takes the place of the whole page while it is open.
 */
import { HeaderMenuIcon } from '../../../app/frames/HeaderMenuIcon'
import { Layout_Blank } from '../../../app/frames/blank'
import { Onboarding, OnboardingPageContent } from '../../../app/frames/Onboarding'
import { ChangeStatusBarColor } from '../../../app/theme'
import { BrandSign } from '../../../blocks/BrandSign'
import { BrevantaPayTag } from '../../../blocks/labels'
import { Tag, Tags } from '../../../blocks/Tag'
import { logOf } from '../../../logging/usageLog'
import { boolean, formatDate, formatMoney, type Of, record, say, Screen, screen, Source, sum, today } from '../../../runtime'
import { Get_Savings_MS } from '../../../services/account'
import { Introduction } from '../../../services/introduction'
import { Get_LastSyncSavings } from '../../../services/variables'
import { Button, IconButton } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { goOnAt } from '../../../ui/focus'
import { FilterIcon, InfoIcon } from '../../../ui/icons'
import { ListItem } from '../../../ui/ListItem'
import { Sheet } from '../../../ui/Sheet'
import { smooth } from '../../../ui/smooth'
import { EmptyState, LoadingFailed } from '../../../ui/states'
import css from './Dashboard.module.css'
import { DashboardSaving_Chart } from './DashboardSaving_Chart'
import { Pig } from './Pig'
import { GetLocalSavings, periods, savingsIn, SavingsDataRec, type SavingsData } from './savings'

const Log = logOf('Dashboard')

/** Who opened it; the way back leads there by itself. */
const Inputs = record({ IsFromTransactions: boolean(), IsFromDeepLink: boolean(), IsFromHomepage: boolean(), IsFromMore: boolean() })

class Dashboard extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_Dashboard'
  }

  /**
   * Logs a screen view either way: with the action 'tutorial' when it is open, with an empty one
   * when the dashboard itself shows.
   */
  Tutorial = new Introduction(this, 'IsInTutorialDashboard', isOpen =>
    Log({ Functionality: 'Main Screen', Action: isOpen ? 'tutorial' : '', ActionType: 'screenView' }),
  )
  /** What the phone has stands at once, and what is new takes its place. */
  GetLocalSavings = new Source(this, [], GetLocalSavings)
  /**
   * The fetched answer isn't drawn directly. The page reads only GetLocalSavings, so without this
   * refresh new savings would stay unseen.
   */
  Get_Savings = new Source<void>(this, undefined, Get_Savings_MS, { then: () => this.GetLocalSavings.refresh() })

  IsBsOpen = false
  /**
   * Must match the Filter of one of the periods, since SavingsOf looks it up without a fallback.
   */
  Filter = 'month'
  /** The choice in the sheet, until it is applied. */
  Chosen = 'month'
  /**
   * The line of period tags. It is null while the tags aren't drawn, as in the empty state or the
   * tutorial, hence the optional calls on it.
   */
  #rail: HTMLElement | null = null

  get Periods() {
    return periods(today())
  }
  SavingsOf(period: string) {
    return savingsIn(
      this.Periods.find(({ Filter }) => Filter === period)!,
      this.GetLocalSavings.answer,
    )
  }
  get SavingsDataList() {
    return this.SavingsOf(this.Filter)
  }
  get TotalAmount() {
    return sum(this.SavingsDataList.map(({ Value }) => Value))
  }
  /** While new months have saved nothing, the purchase list still shows the last one that did, and leads here: the next period that has it. */
  get Earlier() {
    // Only periods listed after the chosen one count. With the third chosen, findIndex gives 2 and
    // the slice starts at 3.
    const rest = this.Periods.slice(this.Periods.findIndex(({ Filter }) => Filter === this.Filter) + 1)
    // The total is kept on the period because the button shows it beside the label. Where no later
    // period saved anything the result is undefined, and no button appears.
    return rest
      .map(period => ({ ...period, Total: sum(this.SavingsOf(period.Filter).map(({ Value }) => Value)) }))
      .find(({ Total }) => Total > 0)
  }
  /**
   * Looks at everything stored, not at the chosen period: a period without savings gets a note
   * instead. It is also true before the first local read, as the source starts with an empty list.
   */
  get IsInEmptyState() {
    return !this.GetLocalSavings.answer.length
  }

  OnReady() {
    ChangeStatusBarColor(false)
  }

  AttachRail(rail: HTMLElement | null) {
    this.#rail = rail
  }

  OnClick_OpenTutorial() {
    this.Tutorial.Open()
    Log({ Functionality: 'Main Screen', Action: 'tutorial' })
  }

  /**
   * The inner braces are part of the logged text: index 1 gives "screen {1}".
   */
  OnboardingTutorialSwipe(ItemIndex: number) {
    Log({ Functionality: 'Main Screen', Action: 'tutorial', Value: `screen {${ItemIndex}}` })
  }

  SeeEarlier() {
    // The button that calls this is drawn only when Earlier exists. Filter is taken out first,
    // because Earlier is worked out anew once this.Filter changes.
    const { Filter } = this.Earlier!
    // The tag is found by its place among the periods, so nothing else on the line may carry
    // aria-pressed. It is passed on before the filter changes, since the pressed button goes away
    // with the note.
    goOnAt(this.#rail?.querySelectorAll<HTMLElement>('[aria-pressed]')[this.Periods.findIndex(period => period.Filter === Filter)])
    this.Filter = Filter
  }

  Filter_OpenBS() {
    // Starting from the applied filter drops a choice left over from a sheet closed without
    // applying.
    this.Chosen = this.Filter
    this.IsBsOpen = true
  }

  Filter_CloseBS() {
    this.IsBsOpen = false
  }

  /** The chosen period comes into view on its line. */
  FiltrarOnClick() {
    // Set before the delayed scroll, so that by then the pressed tag is the newly chosen one.
    this.Filter = this.Chosen
    this.IsBsOpen = false
    this.after(100, () =>
      this.#rail?.querySelector('[aria-pressed=true]')?.scrollIntoView({ inline: 'center', block: 'nearest', behavior: smooth() }),
    )
  }
}

const DashboardSavings_Item = ({ Name, Image, Value }: SavingsData) => (
  <tr>
    <th scope="row">
      <BrandSign brand={{ ThumbnailPath: Image }} size={36} />
      {Name}
    </th>
    <td>{formatMoney(Value)}</td>
  </tr>
)

/**
 * Earlier and SeeEarlier are optional because the placeholder draws the same markup without a page
 * behind it.
 */
const saved = ({
  SavingsDataList,
  TotalAmount,
  Earlier,
  SeeEarlier,
}: Pick<Dashboard, 'SavingsDataList' | 'TotalAmount'> & Partial<Pick<Dashboard, 'Earlier' | 'SeeEarlier'>>) => {
  // There is none before they first come.
  const updated = formatDate(Get_LastSyncSavings().LastSync)
  // Without a date the subtitle is a no-break space, which keeps its line from collapsing.
  return (
    <>
      <DashboardSaving_Chart
        Title={say('Já poupou com o cartão', 'Saved with your card')}
        TotalAmount={formatMoney(TotalAmount)}
        Subtitle={updated ? say('Atualizado a ', 'Updated on ') : '\u00A0'}
        LastUpdate={updated}
        savings={SavingsDataList}
      />
      {SavingsDataList.length ? (
        <table class={css.brands}>
          <caption class="spoken">{say('Poupança por marca', 'Savings by brand')}</caption>
          <thead class="spoken">
            <tr>
              <th scope="col">{say('Marca', 'Brand')}</th>
              <th scope="col">{say('Poupança', 'Saved')}</th>
            </tr>
          </thead>
          <tbody>
            {SavingsDataList.map(row => (
              <DashboardSavings_Item key={row.Name} {...row} />
            ))}
          </tbody>
        </table>
      ) : (
        <div class={css.note}>
          <p>{say('Ainda não há poupança neste período.', 'Nothing saved in this period yet.')}</p>
          {Earlier && (
            <Button look="plain" onClick={SeeEarlier}>
              {Earlier.Label}: {formatMoney(Earlier.Total)}
            </Button>
          )}
        </div>
      )}
      <p class={css.note}>
        {say('Um só código mostra o cartão e paga: ', 'One code shows your card and pays: ')}
        <BrevantaPayTag />
      </p>
    </>
  )
}

/**
 * The values add up to the 67.05 passed below. Each name includes its value because names serve as
 * row keys and must differ.
 */
const example = [38.4, 12.75, 9.9, 6].map(Value => SavingsDataRec({ Value, Name: `Brevanta ${Value}` }))
/**
 * Built once when the module loads, so saved has to be defined above it.
 */
const skeleton = <EasyPlaceholder>{saved({ SavingsDataList: example, TotalAmount: 67.05 })}</EasyPlaceholder>

/**
 * The order matters: stored savings win even over a failed fetch, and the invitation to begin
 * appears only once a fetch has finished with nothing to show.
 */
function content(page: Dashboard) {
  if (!page.IsInEmptyState) return saved(page)
  if (page.Get_Savings.status === 'failed') return <LoadingFailed of={page.Get_Savings} />
  // Without this check, a cardholder with savings still on their way would first be told there are
  // none.
  if (!page.Get_Savings.isReady) return skeleton
  return (
    <EmptyState
      picture="/art/menu/savings.svg"
      title={say('A sua poupança começa aqui', 'Your savings begin here')}
      text={say(
        'Mostre o cartão na próxima compra e veja aqui quanto poupou.',
        'Show your card next time you shop, and see here what you saved.',
      )}
    />
  )
}

const tutorial = (page: Dashboard) => {
  const scene = (
    <div class={css.scene}>
      <Pig width={260} />
    </div>
  )
  return (
    <Onboarding
      OnItemChange={page.OnboardingTutorialSwipe}
      isAsked={page.Tutorial.isAsked}
      OnFinish={page.Tutorial.Close}
      pages={[
        <OnboardingPageContent picture={scene} title={say('Quanto já poupou?', 'How much have you saved?')}>
          {say('Tudo o que o cartão lhe poupou, marca a marca.', 'All that your card has saved you, brand by brand.')}
        </OnboardingPageContent>,
        <OnboardingPageContent picture="/art/menu/recap.svg" title={say('Mês a mês', 'Month by month')}>
          {say('Escolha o período e compare.', 'Choose a period and compare.')}
        </OnboardingPageContent>,
      ]}
    />
  )
}

/**
 * When a sync completes, the fetch runs again and in turn refreshes the stored savings on screen.
 */
export default screen(Inputs, Dashboard, page =>
  page.Tutorial.isOpen ? (
    <Layout_Blank IsInUse>{tutorial(page)}</Layout_Blank>
  ) : (
    <Layout_Blank
      IsGroundSoft
      OnSyncComplete={page.Get_Savings.again}
      header={
        <HeaderMenuIcon
          title={say('Poupança', 'Savings')}
          end={
            !page.IsInEmptyState && (
              <IconButton label={say('Como funciona', 'How it works')} onClick={page.OnClick_OpenTutorial}>
                <InfoIcon />
              </IconButton>
            )
          }
        />
      }>
      {!page.IsInEmptyState && (
        <div class={css.periods} ref={page.AttachRail}>
          <Tags isLine label={say('Período', 'Period')}>
            <IconButton label={say('Escolher período', 'Choose a period')} onClick={page.Filter_OpenBS}>
              <FilterIcon />
            </IconButton>
            {page.Periods.map(({ Filter, Label }) => (
              <Tag
                key={Filter}
                TagClass={css.period}
                IsSelected={Filter === page.Filter}
                onClick={() => {
                  // A tag applies its period at once, without the sheet.
                  page.Filter = Filter
                }}>
                {Label}
              </Tag>
            ))}
          </Tags>
        </div>
      )}
      {content(page)}
      <Sheet
        isOpen={page.IsBsOpen}
        title={say('Período', 'Period')}
        OnClose={page.Filter_CloseBS}
        footer={<Button onClick={page.FiltrarOnClick}>{say('Filtrar', 'Filter')}</Button>}>
        {page.Periods.map(({ Filter, Label }) => (
          <ListItem
            key={Filter}
            title={Label}
            isChosen={Filter === page.Chosen}
            onClick={() => {
              // Only marks the row. The page behind keeps its period until the footer button
              // applies the choice.
              page.Chosen = Filter
            }}
          />
        ))}
      </Sheet>
    </Layout_Blank>
  ),
)
