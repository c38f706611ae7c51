import { Tag, Tags } from '../../blocks/Tag'
import * as server from '../../contracts/endpoints/health'
import { PriceSearchRec, type DropdownItemWAddOnRec } from '../../contracts/records/VelmoraSalvenor'
import type { Long } from '../../runtime/numbers'
import type { Of } from '../../runtime/record'
import { Block, block } from '../../runtime/screen'
import { Source } from '../../runtime/source'
import { countOf, say } from '../../runtime/texts'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { SearchBox } from '../../ui/fields'
import { NextIcon } from '../../ui/icons'
import { ListItem } from '../../ui/ListItem'
import { SearchSelect } from '../../ui/SearchSelect'
import { EmptyState, LoadingFailed } from '../../ui/states'
import { withChoice, wordsFor, type Criterion } from './choice'
import { SendPriceMessageToTop, SendSizeToTop } from './hostPage'
import { PriceCard } from './PriceCard'
import css from './PriceSearch.module.css'

type Item = Of<typeof DropdownItemWAddOnRec>

/** So many prices stand there before somebody asks for more. */
const first = 5

/** What somebody looks for here is about their health: it goes to the back end, and into no log, table or address. */
class PriceSearchResult extends Block<{}> {
  PriceSearch = PriceSearchRec()
  PriceSearchText = PriceSearchRec()
  StatisticId: Long = 0
  HasSearched = false
  ShowMore = false
  #stopWaiting = () => {}

  GetMedicalActsMostSearched = new Source(this, server.GetMedicalActsMostSearched.outputs(), () => server.GetMedicalActsMostSearched({ MaxRecords: 5 }), { evenIfFailed: true })
  GetSpecialitiesBySpecialityCode = new Source(this, server.GetSpecialitiesBySpecialityCode.outputs(), () => server.GetSpecialitiesBySpecialityCode(), { evenIfFailed: true })
  GetSearchFilters = new Source(this, server.GetSearchFilters.outputs(), () => server.GetSearchFilters({ PriceSearch: this.PriceSearch }))
  GetMedicalActsByMedicalCode = new Source(this, server.GetMedicalActsByMedicalCode.outputs(), () => server.GetMedicalActsByMedicalCode({ Search: this.PriceSearch.Search, MaxRecords: 6 }), { onDemand: true })
  GetStatisticById = new Source(this, server.GetStatisticById.outputs(), () => server.GetStatisticById({ StatisticId: this.StatisticId }), { onDemand: true })
  GetPrices = new Source(this, server.GetPrices.outputs(), () => server.GetPrices({ PriceSearch: this.PriceSearch }), { onDemand: true })

  get Words() { return wordsFor(this.PriceSearch, this.PriceSearchText) }
  get Specialities() { return this.GetSpecialitiesBySpecialityCode.answer.List.map(({ Speciality }) => ({ Value: Speciality.SpecialityCode, Text: Speciality.Description, ParentId: '' })) }
  get HasSubject() {
    const { Search, Specialities, Service, MedicalAct } = this.PriceSearch
    return Boolean(Search.trim() || Specialities || Service || MedicalAct)
  }

  Set(criterion: Criterion, value: string, words: string) {
    this.PriceSearch = withChoice(this.PriceSearch, criterion, value)
    this.PriceSearchText = withChoice(this.PriceSearchText, criterion, words)
  }

  /** An act brings its speciality along: only both together are counted. */
  SetAct(code: string, name: string, speciality: string) {
    if (code && speciality !== this.PriceSearch.Specialities) this.Set('Specialities', speciality, this.Specialities.find(({ Value }) => Value === speciality)?.Text ?? '')
    this.Set('MedicalAct', code, name)
  }

  Choose(criterion: Criterion, item?: Item) {
    this.Set(criterion, item?.Value ?? '', item?.Text ?? '')
    return this.GetSearchFilters.refresh()
  }

  MedicalServiceOnChange(item?: Item) {
    this.SetAct(item?.Value ?? '', item?.Text ?? '', item?.ParentId ?? '')
    return this.GetSearchFilters.refresh()
  }

  /** Another place for prices that are on the screen. Without an answer they stay, and so does their place. */
  async ChangePlace(criterion: Criterion, item?: Item) {
    if (!this.HasSearched) return this.Choose(criterion, item)
    const { PriceSearch, PriceSearchText } = this
    await this.busy(async () => {
      try {
        await Promise.all([this.Choose(criterion, item), this.GetPrices.refresh()])
      } catch (error) {
        Object.assign(this, { PriceSearch, PriceSearchText })
        throw error
      }
    })
  }

  /** Acts come up while somebody types. */
  SearchOnChange(Text: string) {
    const { Specialities, Service } = this.PriceSearch
    this.Set('Search', Text, Text)
    this.#stopWaiting()
    if (Text.trim()) this.#stopWaiting = this.after(150, () => this.GetMedicalActsByMedicalCode.refresh())
    // The lists were narrowed to what has just fallen away.
    if (Specialities || Service) return this.GetSearchFilters.refresh()
  }

  Search() { return this.HasSubject && this.busy(this.ShowPrices) }

  /** An act that was found by its letters leads to its prices at once, */
  FoundActOnClick(code: string, name: string, speciality: string) {
    return this.busy(() => {
      this.SetAct(code, name, speciality)
      return this.ShowPrices()
    })
  }

  /** and so does one that many look for. */
  MostSearchedOnClick(Id: Long) {
    return this.busy(async () => {
      this.StatisticId = Id
      await this.GetStatisticById.refresh()
      const [row] = this.GetStatisticById.answer.List
      if (!row) return
      this.Set('Search', '', '')
      this.SetAct(row.MedicalAct.MedicalCode, row.MedicalAct.Name, row.Speciality.SpecialityCode)
      await this.ShowPrices()
    })
  }

  async ShowPrices() {
    this.#stopWaiting()
    await this.GetPrices.refresh()
    this.ShowMore = false
    this.HasSearched = true
    const { District, Council, Specialities, MedicalAct, Search } = this.Words
    SendPriceMessageToTop(District, Council, Specialities, MedicalAct, Search)
    SendSizeToTop('')
    const { MedicalAct: MedicalActCode, Specialities: SpecialityCode } = this.PriceSearch
    // Nobody waits for the count, or misses it.
    if (MedicalActCode && SpecialityCode) server.IncrementStatistic({ MedicalActCode, SpecialityCode }).catch(() => {})
  }

  OnClick_ChangeSearch() {
    this.HasSearched = !this.HasSearched
    this.PriceSearch = PriceSearchRec()
    this.StatisticId = 0
    return this.GetSearchFilters.refresh()
  }

  ShowMoreLessOnClick() {
    this.ShowMore = !this.ShowMore
    SendSizeToTop('')
  }

  /** The prices take the place of a long form: eyes and a screen reader begin at their title. */
  Arrive(title: HTMLElement | null) {
    title?.focus({ preventScroll: true })
    title?.scrollIntoView({ block: 'end' })
  }
}

interface FilterProps {
  page: PriceSearchResult
  criterion: Criterion
  label: string
  /** Stands for no choice. */
  all: string
  items: Item[]
  OnChange(item?: Item): unknown
}

const Filter = ({ page, criterion, label, all, items, OnChange }: FilterProps) => (
  <SearchSelect name={`health-${criterion}`} label={label} value={page.PriceSearch[criterion]} isOff={!items.length}
    options={[{ value: '', label: all }, ...items.map(({ Value, Text }) => ({ value: Value, label: Text }))]}
    OnSelect={({ Value }) => OnChange(items.find(item => item.Value === Value))} />
)

/** While new lists are on their way, nothing of the old ones can be chosen that doesn't belong. */
const under = (items: Item[], parent: string) => items.filter(({ ParentId }) => !parent || ParentId === parent)

function places(page: PriceSearchResult) {
  const { Districts, Councils } = page.GetSearchFilters.answer, { District } = page.PriceSearch
  return (
    <div class={css.pair}>
      <Filter page={page} criterion="District" label={say('Distrito', 'District')} all={say('Todos', 'All')} items={Districts} OnChange={item => page.ChangePlace('District', item)} />
      <Filter page={page} criterion="Council" label={say('Concelho', 'Council')} all={say('Todos', 'All')} items={District ? under(Councils, District) : []} OnChange={item => page.ChangePlace('Council', item)} />
    </div>
  )
}

function subjects(page: PriceSearchResult) {
  const { Services, MedicalActs } = page.GetSearchFilters.answer, often = page.GetMedicalActsMostSearched.answer.List
  return (
    <>
      {often.length > 0 && (
        <section class={css.often}>
          <h3>{say('Mais procurados', 'Most searched')}</h3>
          <Tags label={say('Mais procurados', 'Most searched')}>
            {often.map(({ MedicalAct, Statistic }) => <Tag key={Statistic.Id} IsSelected={page.StatisticId === Statistic.Id} onClick={() => page.MostSearchedOnClick(Statistic.Id)}><span lang="pt">{MedicalAct.Name}</span></Tag>)}
          </Tags>
        </section>
      )}
      {places(page)}
      <div class={css.pair}>
        <Filter page={page} criterion="Specialities" label={say('Especialidade', 'Speciality')} all={say('Todas', 'All')} items={page.Specialities} OnChange={item => page.Choose('Specialities', item)} />
        <Filter page={page} criterion="Service" label={say('Serviço', 'Service')} all={say('Todos', 'All')} items={Services} OnChange={item => page.Choose('Service', item)} />
      </div>
      <Filter page={page} criterion="MedicalAct" label={say('Ato médico', 'Medical act')} all={say('Todos', 'All')} items={under(MedicalActs, page.PriceSearch.Specialities)} OnChange={page.MedicalServiceOnChange} />
    </>
  )
}

function found(page: PriceSearchResult) {
  const { status, answer } = page.GetMedicalActsByMedicalCode
  return (
    <>
      <ul class={css.found}>
        {answer.List.map(({ MedicalAct: act }) => (
          <li key={act.MedicalCode}><ListItem title={<span lang="pt">{act.Name}</span>} end={<NextIcon size={20} />} onClick={() => page.FoundActOnClick(act.MedicalCode, act.Name, act.SpecialityCode)} /></li>
        ))}
      </ul>
      {status === 'fetched' && !answer.List.length && <p class={css.note} role="status">{say('Nenhum ato tem este nome. Se for uma clínica, toque em Ver preços.', 'No act has this name. If it’s a clinic, tap See prices.')}</p>}
      {places(page)}
    </>
  )
}

const form = (page: PriceSearchResult) => (
  <div class={css.search}>
    <h2>{say('Quanto vai pagar?', 'What will you pay?')}</h2>
    <form onSubmit={event => { event.preventDefault(); return page.Search() }}>
      <SearchBox label={say('Ato médico ou clínica', 'Medical act or clinic')} value={page.PriceSearch.Search} OnSearch={({ Text }) => page.SearchOnChange(Text)} />
    </form>
    {page.PriceSearch.Search.trim() ? found(page) : subjects(page)}
    <Button disabled={!page.HasSubject} onClick={page.Search}>{say('Ver preços', 'See prices')}</Button>
  </div>
)

function results(page: PriceSearchResult) {
  const { PriceCardList, Count } = page.GetPrices.answer, { District, Council, Specialities, Service, MedicalAct, Search } = page.Words
  const count = countOf(Count, ['preço', 'preços'], ['price', 'prices']), place = Council || District
  return (
    <div class={css.search}>
      <div class={css.title}>
        <div>
          <h2 ref={page.Arrive} tabIndex={-1} lang="pt">{MedicalAct || Search || [Specialities, Service].filter(Boolean).join(', ')}</h2>
          <p role="status">{PriceCardList.length < Count ? say(`Os ${PriceCardList.length} mais baixos de ${count}`, `The lowest ${PriceCardList.length} of ${count}`) : count}{place && ` ${say('em', 'in')} ${place}`}</p>
        </div>
        <Button look="plain" onClick={page.OnClick_ChangeSearch}>{say('Nova pesquisa', 'New search')}</Button>
      </div>
      {places(page)}
      {PriceCardList.length ? <ul class={css.prices}>{PriceCardList.slice(0, page.ShowMore ? undefined : first).map((card, at) => <PriceCard key={at} {...card} />)}</ul>
        : <EmptyState picture="/art/health/prices.svg" title={say('Aqui não há preços', 'No prices here')} text={say('Experimente outro distrito, ou todos.', 'Try another district, or all of them.')} />}
      {PriceCardList.length > first && <Button look="plain" aria-expanded={page.ShowMore} onClick={page.ShowMoreLessOnClick}>{page.ShowMore ? say('Ver menos', 'See less') : say('Ver mais', 'See more')}</Button>}
    </div>
  )
}

function content(page: PriceSearchResult) {
  if (page.HasSearched) return results(page)
  if (page.GetSearchFilters.isReady) return form(page)
  if (page.GetSearchFilters.status === 'failed') return <LoadingFailed onClick={page.readSources} />
  return <EasyPlaceholder>{form(page)}</EasyPlaceholder>
}

/** What care costs with the plan: found by a few letters, by what many look for, or step by step. */
export const WB_PriceSearchResult_JustMobile = block(PriceSearchResult, page => <section class="main">{content(page)}</section>)
