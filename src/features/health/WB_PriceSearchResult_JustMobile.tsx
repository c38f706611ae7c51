/*
 * Looks up what a medical act costs, first with a form and then with a list of prices. The choices
 * are held twice, as codes in PriceSearch for the back end and as words in PriceSearchText for
 * people, and Set changes both together. The sources read PriceSearch when they are called, so a
 * choice has to be set before refresh. Each way to the prices ends in ShowPrices, which sets
 * HasSearched; content then paints the results in place of the form.
 */
import { Tag, Tags } from '../../blocks/Tag'
import * as server from '../../contracts/endpoints/health'
import { PriceSearchRec, type DropdownItemWAddOnRec, type MedicalActStatisticRecordList } from '../../contracts/records/VelmoraSalvenor'
import { search } from '../../contracts/search'
import { Block, block, countOf, type Of, say, Source } from '../../runtime'
import { AndroidBackButtonAddListener } from '../../ui/AndroidBackButtonAddListener'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { goOnAt } from '../../ui/focus'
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

/** So many acts come up for what was typed. */
const mostActs = 6
/** So many prices stand there before somebody asks for more. */
const first = 5

/** What somebody looks for here is about their health: it goes to the back end, and into no log, table or address. */
class PriceSearchResult extends Block<{ isInView: boolean }> {
  /**
   * The codes go to the back end, the words into titles and messages. Both have the same shape, so
   * withChoice can clear the same dependent fields in each.
   */
  PriceSearch = PriceSearchRec()
  PriceSearchText = PriceSearchRec()
  /**
   * Decides between the form and the results. It says that prices were asked for, not that they
   * have come.
   */
  HasSearched = false
  ShowMore = false

  /**
   * A failure needs no message: with an empty list, subjects leaves the whole section out.
   */
  GetMedicalActsMostSearched = new Source(
    this,
    server.GetMedicalActsMostSearched.outputs(),
    () => server.GetMedicalActsMostSearched({ MaxRecords: 5 }),
    { failsQuietly: true, canWait: true },
  )
  GetSpecialitiesBySpecialityCode = new Source(
    this,
    server.GetSpecialitiesBySpecialityCode.outputs(),
    () => server.GetSpecialitiesBySpecialityCode(),
    { failsQuietly: true, canWait: true, then: () => this.ReadSpecialitiesAgain() },
  )
  /** Lists that didn't get narrower do as well. */
  GetSearchFilters = new Source(this, server.GetSearchFilters.outputs(), () => server.GetSearchFilters({ PriceSearch: this.PriceSearch }), {
    failsQuietly: true,
    canWait: true,
  })
  /**
   * Read only through refresh, from ShowPrices or from a change of place while results are
   * showing.
   */
  GetPrices = new Source(this, server.GetPrices.outputs(), () => server.GetPrices({ PriceSearch: this.PriceSearch }), {
    onDemand: true,
    // The answer changes how much stands on the page, so the size is sent again, as it is after
    // showing more or less.
    then: () => SendSizeToTop(''),
  })

  /** Their filter can't be used without them. */
  ReadSpecialitiesAgain(): void {
    const specialities: Source<unknown> = this.GetSpecialitiesBySpecialityCode
    // One failure leads to another try after 5000 milliseconds. As this hangs on the source's own
    // then, a lasting failure is tried again and again until a read succeeds.
    if (specialities.status === 'failed') this.after(5000, () => specialities.refresh())
  }

  /**
   * Blanks each word whose code is empty. After a new search PriceSearchText may still say
   * 'Aveiro' for the district, but with an empty District code the word comes out empty too.
   */
  get Words() {
    return wordsFor(this.PriceSearch, this.PriceSearchText)
  }
  get Specialities() {
    // Joins the speciality list with the words of its acts from GetSearchFilters, so a speciality
    // can be found by them only as far as that list has come.
    return this.GetSpecialitiesBySpecialityCode.answer.List.map(({ Speciality }) => ({
      Value: Speciality.SpecialityCode,
      Text: Speciality.Description,
      ParentId: '',
      // Who looks for a "dentista" wants the speciality whose acts are called so.
      Words: under(this.GetSearchFilters.answer.MedicalActs, Speciality.SpecialityCode)
        .map(({ Words }) => Words)
        .join(' '),
    }))
  }
  /** The phone has their names: what somebody types stays on it until they want prices. */
  get FoundActs(): Item[] {
    return search(this.PriceSearch.Search, this.GetSearchFilters.answer.MedicalActs, ({ Value, Text, Words }) => [Value, Text, Words])
  }
  /**
   * A place alone is no subject, and neither are blanks: a Search of two spaces with a district
   * chosen gives false, which keeps the button disabled.
   */
  get HasSubject() {
    const { Search, Specialities, Service, MedicalAct } = this.PriceSearch
    return Boolean(Search.trim() || Specialities || Service || MedicalAct)
  }

  /**
   * Both records go through withChoice with the same criterion, so codes and words lose the same
   * dependents. A new District, for example, empties Council in both.
   */
  Set(criterion: Criterion, value: string, words: string) {
    this.PriceSearch = withChoice(this.PriceSearch, criterion, value)
    this.PriceSearchText = withChoice(this.PriceSearchText, criterion, words)
  }

  /** An act brings its speciality along: only both together are counted. */
  SetAct(code: string, name: string, speciality: string) {
    // The speciality must be set before the act, because setting it empties Service, MedicalAct
    // and Search; the other way round the act would be lost. When the speciality is already the
    // right one, this step is skipped and a chosen Service stays at this point. An empty code,
    // from the choice of all acts, leaves the speciality alone.
    if (code && speciality !== this.PriceSearch.Specialities)
      this.Set('Specialities', speciality, this.Specialities.find(({ Value }) => Value === speciality)?.Text ?? '')
    this.Set('MedicalAct', code, name)
  }

  /**
   * No item means the option for all: code and words become empty, and the dependents are cleared
   * just the same. The lists are read again because they are narrowed by PriceSearch.
   */
  SubjectOnChange(criterion: Criterion, item?: Item) {
    this.Set(criterion, item?.Value ?? '', item?.Text ?? '')
    return this.GetSearchFilters.refresh()
  }

  MedicalServiceOnChange(item?: Item) {
    this.SetAct(item?.Value ?? '', item?.Text ?? '', item?.ParentId ?? '')
    return this.GetSearchFilters.refresh()
  }

  /** Prices that are on the screen follow. */
  PlaceOnChange(criterion: Criterion, item?: Item) {
    // The filter lists aren't read again here, since the councils are narrowed on the phone by
    // their district. In the form nothing is fetched at all.
    this.Set(criterion, item?.Value ?? '', item?.Text ?? '')
    if (this.HasSearched) return this.GetPrices.refresh()
  }

  SearchOnChange(Text: string) {
    // Both have to be read before Set, which empties them when Search changes. The next letter
    // finds them empty already, so typing on doesn't refresh the lists each time.
    const { Specialities, Service } = this.PriceSearch
    this.Set('Search', Text, Text)
    // The lists were narrowed to what has just fallen away.
    if (Specialities || Service) return this.GetSearchFilters.refresh()
  }

  Search() {
    // Submitting the form also comes here without passing the button, so its disabled state alone
    // wouldn't stop an empty search.
    if (this.HasSubject) return this.ShowPrices()
  }

  /** An act that was found by its letters leads to its prices at once. */
  FoundActOnClick({ Value, Text, ParentId }: Item) {
    this.SetAct(Value, Text, ParentId)
    return this.ShowPrices()
  }

  /** An act that many look for leads to its prices at once, whatever else was chosen. */
  MostSearchedOnClick({ MedicalAct, Statistic }: Of<typeof MedicalActStatisticRecordList>[number]) {
    // Setting Search clears Specialities, Service and MedicalAct even when the new value is empty.
    // District and Council stay, so the prices still keep to the chosen place.
    this.Set('Search', '', '')
    this.SetAct(MedicalAct.MedicalCode, MedicalAct.Name, Statistic.SpecialityCode)
    return this.ShowPrices()
  }

  /**
   * A new search starts with the short list again. HasSearched changes before the read, so the
   * results page is there at once and shows its skeleton while the prices are on their way.
   */
  ShowPrices() {
    this.ShowMore = false
    this.HasSearched = true
    const { District, Council, Specialities, MedicalAct, Search } = this.Words
    SendPriceMessageToTop(District, Council, Specialities, MedicalAct, Search)
    const { MedicalAct: MedicalActCode, Specialities: SpecialityCode } = this.PriceSearch
    // Nobody waits for the count, or misses it.
    if (MedicalActCode && SpecialityCode) server.IncrementStatistic({ MedicalActCode, SpecialityCode }).catch(() => {})
    return this.GetPrices.refresh()
  }

  OnClick_ChangeSearch() {
    // The button for this stands only in the results, so the flip leads back to the form. Only the
    // codes are reset; Words hides the old words that remain. The lists are read again because
    // they were narrowed to the earlier choices.
    this.HasSearched = !this.HasSearched
    this.PriceSearch = PriceSearchRec()
    return this.GetSearchFilters.refresh()
  }

  /** Back from the prices stands what was looked for, to be changed. */
  BackToSearch() {
    this.HasSearched = false
  }

  /** What has come stands before the button: a keyboard and a screen reader go on at the first of them. */
  ShowMoreLessOnClick(list: Element) {
    this.ShowMore = !this.ShowMore
    // Children count from 0, so index 5 is the sixth card, the first that wasn't there before. The
    // delay of 0 lets the longer list be painted first; until then that child doesn't exist.
    if (this.ShowMore) this.after(0, () => goOnAt(list.children[first] as HTMLElement))
    SendSizeToTop('')
  }

  /** The prices take the place of a long form: eyes and a screen reader begin at their title. */
  Arrive(title: HTMLElement | null) {
    // As a ref it can also get null, when the title leaves the page. Focus itself must not scroll,
    // so that scrollIntoView alone decides where the title comes to stand; the tabIndex of -1 on
    // the heading is what lets it take focus.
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
  /**
   * Gets no item when the option for all is picked, since no entry of the list matches its empty
   * value.
   */
  OnChange(item?: Item): unknown
}

/**
 * The chosen value comes from PriceSearch, not from the control, so choices cleared by another
 * filter show up here too. An empty list turns the control off.
 */
const Filter = ({ page, criterion, label, all, items, OnChange }: FilterProps) => (
  <SearchSelect
    name={`health-${criterion}`}
    label={label}
    value={page.PriceSearch[criterion]}
    isOff={!items.length}
    options={[{ value: '', label: all }, ...items.map(({ Value, Text, Words }) => ({ value: Value, label: Text, words: Words }))]}
    OnSelect={({ Value }) => OnChange(items.find(item => item.Value === Value))}
  />
)

/** While new lists are on their way, nothing of the old ones can be chosen that doesn't belong. */
const under = (items: Item[], parent: string) => items.filter(({ ParentId }) => !parent || ParentId === parent)

/**
 * Shared by the form, the found acts and the results. Without a district the councils get an empty
 * list, which turns their filter off; passing the empty district to under would have offered all
 * of them.
 */
function places(page: PriceSearchResult) {
  const { Districts, Councils } = page.GetSearchFilters.answer,
    { District } = page.PriceSearch
  return (
    <div class={css.pair}>
      <Filter
        page={page}
        criterion="District"
        label={say('Distrito', 'District')}
        all={say('Todos', 'All')}
        items={Districts}
        OnChange={item => page.PlaceOnChange('District', item)}
      />
      <Filter
        page={page}
        criterion="Council"
        label={say('Concelho', 'Municipality')}
        all={say('Todos', 'All')}
        items={District ? under(Councils, District) : []}
        OnChange={item => page.PlaceOnChange('Council', item)}
      />
    </div>
  )
}

/**
 * Stands while nothing is typed. Without a speciality, under lets all acts of the current answer
 * through, so an act can be chosen first and bring its speciality along.
 */
function subjects(page: PriceSearchResult) {
  const { Services, MedicalActs } = page.GetSearchFilters.answer,
    often = page.GetMedicalActsMostSearched.answer.List
  return (
    <>
      {often.length > 0 && (
        <section class={css.often}>
          <h3>{say('Mais procurados', 'Most searched')}</h3>
          <Tags label={say('Mais procurados', 'Most searched')}>
            {often.map(row => (
              <Tag
                key={row.Statistic.Id}
                IsSelected={page.PriceSearch.MedicalAct === row.MedicalAct.MedicalCode}
                onClick={() => page.MostSearchedOnClick(row)}>
                {row.MedicalAct.Name}
              </Tag>
            ))}
          </Tags>
        </section>
      )}
      {places(page)}
      <div class={css.pair}>
        <Filter
          page={page}
          criterion="Specialities"
          label={say('Especialidade', 'Speciality')}
          all={say('Todas', 'All')}
          items={page.Specialities}
          OnChange={item => page.SubjectOnChange('Specialities', item)}
        />
        <Filter
          page={page}
          criterion="Service"
          label={say('Serviço', 'Service')}
          all={say('Todos', 'All')}
          items={Services}
          OnChange={item => page.SubjectOnChange('Service', item)}
        />
      </div>
      <Filter
        page={page}
        criterion="MedicalAct"
        label={say('Ato médico', 'Procedure')}
        all={say('Todos', 'All')}
        items={under(MedicalActs, page.PriceSearch.Specialities)}
        OnChange={page.MedicalServiceOnChange}
      />
    </>
  )
}

/** How many acts there are; without any there may still be prices: of a clinic, or of an act in one place. */
function countOfActs({ FoundActs: { length } }: PriceSearchResult) {
  if (!length) return say('Toque em «Ver preços» para procurar também nas clínicas.', 'Tap “See prices” to search the clinics too.')
  // With 14 acts found it says 6 of 14 and asks for another word; with exactly 6, nothing is cut
  // off and the plain count is enough.
  return length > mostActs
    ? say(
        `São ${mostActs} de ${length} atos. Escreva mais uma palavra.`,
        `These are ${mostActs} of ${length} procedures. Type one more word.`,
      )
    : countOf(length, ['ato', 'atos'], ['procedure', 'procedures'])
}

/**
 * Cuts to the same limit that countOfActs names, so the sentence below agrees with the rows above
 * it.
 */
const found = (page: PriceSearchResult) => (
  <>
    <ul class={css.found}>
      {page.FoundActs.slice(0, mostActs).map(act => (
        <li key={act.Value}>
          <ListItem title={act.Text} end={<NextIcon size={20} />} onClick={() => page.FoundActOnClick(act)} />
        </li>
      ))}
    </ul>
    <p class={css.note}>{countOfActs(page)}</p>
    {places(page)}
  </>
)

const form = (page: PriceSearchResult) => (
  <div class={css.search}>
    <h2>{say('Quanto vai pagar?', 'What will you pay?')}</h2>
    <form
      onSubmit={event => {
        // Keeps the browser from sending the form itself and loading the page anew.
        event.preventDefault()
        return page.Search()
      }}>
      <SearchBox
        label={say('Exame ou clínica', 'Test or clinic')}
        value={page.PriceSearch.Search}
        found={page.PriceSearch.Search.trim() && countOfActs(page)}
        OnSearch={({ Text }) => page.SearchOnChange(Text)}
      />
    </form>
    {page.PriceSearch.Search.trim() ? found(page) : subjects(page)}
    <Button disabled={!page.HasSubject} onClick={page.Search}>
      {say('Ver preços', 'See prices')}
    </Button>
  </div>
)

/**
 * Three invented cards keep the place of the list; none of their details come from an answer.
 */
const skeleton = (
  <EasyPlaceholder>
    <ul class={css.prices}>
      {Array.from({ length: 3 }, () => (
        <PriceCard
          HospitalName="Clínica do Largo de Aveiro"
          MedicalCodeName="Limpeza dentária"
          Phone="200 000 000"
          Address="Largo da Fonte, 7, Aveiro"
          Price="18,00 €"
        />
      ))}
    </ul>
  </EasyPlaceholder>
)

function prices(page: PriceSearchResult) {
  const {
    status,
    answer: { PriceCardList },
  } = page.GetPrices
  if (status === 'failed') return <LoadingFailed of={page.GetPrices} />
  // Covers a refresh too: after a change of place the old cards give way to the skeleton instead
  // of standing under the new place.
  if (status !== 'fetched') return skeleton
  // The advice follows the narrowest choice: the council first, then the district, and only
  // without either another search.
  if (!PriceCardList.length)
    return (
      <EmptyState
        picture="/art/health/prices.svg"
        title={say('Não há preços', 'No prices')}
        text={
          page.PriceSearch.Council
            ? say('Experimente outro concelho, ou todos.', 'Try another municipality, or all of them.')
            : page.PriceSearch.District
              ? say('Experimente outro distrito, ou todos.', 'Try another district, or all of them.')
              : say('Experimente outra pesquisa.', 'Try another search.')
        }
      />
    )
  // The button finds the list as its previous sibling, so nothing may be put between the two, or
  // ShowMoreLessOnClick would look for the sixth card in the wrong element. A list of five or
  // fewer gets no button.
  return (
    <>
      <ul class={css.prices}>
        {PriceCardList.slice(0, page.ShowMore ? undefined : first).map((card, at) => (
          <PriceCard key={at} {...card} />
        ))}
      </ul>
      {PriceCardList.length > first && (
        <Button
          look="plain"
          aria-expanded={page.ShowMore}
          onClick={({ currentTarget }) => page.ShowMoreLessOnClick(currentTarget.previousElementSibling!)}>
          {page.ShowMore ? say('Ver menos', 'Show less') : say('Ver mais', 'Show more')}
        </Button>
      )}
    </>
  )
}

/** How many there are, and where. */
function extent({
  GetPrices: {
    status,
    answer: {
      PriceCardList: { length },
      Count,
    },
  },
  Words: { Council, District },
}: PriceSearchResult) {
  // False paints nothing, so after a failure the line stays empty and prices shows the error
  // alone.
  if (status !== 'fetched') return status === 'fetching' && say('Um momento', 'One moment')
  const count = countOf(Count, ['preço', 'preços'], ['price', 'prices']),
    place = Council || District
  // Compares the cards received with the full count, not the five on the screen: 50 cards of 120
  // read "The lowest 50 of 120 prices", while 50 of 50 read just "50 prices". The council, when
  // chosen, is named instead of its district.
  const what = length < Count ? say(`Os ${length} mais baixos de ${count}`, `The lowest ${length} of ${count}`) : count
  return place ? `${what} ${say('em', 'in')} ${place}` : what
}

/**
 * The title takes the act, else the typed text, else speciality and service joined by a comma. The
 * back listener is there only while this part is in view: the block stays alive behind the other
 * tab, where the back key isn't its business.
 */
function results(page: PriceSearchResult) {
  const { Specialities, Service, MedicalAct, Search } = page.Words
  return (
    <div class={css.search}>
      {page.inputs.isInView && <AndroidBackButtonAddListener OnSingleBackKeyUp={page.BackToSearch} OnDoubleBackKeyUp={page.BackToSearch} />}
      <div class={css.title}>
        <div>
          <h2 ref={page.Arrive} tabIndex={-1}>
            {MedicalAct || Search || [Specialities, Service].filter(Boolean).join(', ')}
          </h2>
          <p role="status">{extent(page)}</p>
        </div>
        <Button look="plain" onClick={page.OnClick_ChangeSearch}>
          {say('Nova pesquisa', 'New search')}
        </Button>
      </div>
      {places(page)}
      {prices(page)}
    </div>
  )
}

/**
 * The order decides what is seen: results come before any state of the lists, and a failure is
 * shown only when the lists aren't ready. The form inside the placeholder is painted from the
 * sources' initial outputs.
 */
function content(page: PriceSearchResult) {
  if (page.HasSearched) return results(page)
  if (page.GetSearchFilters.isReady) return form(page)
  if (page.GetSearchFilters.status === 'failed') return <LoadingFailed of={page.GetSearchFilters} onClick={page.readSources} />
  return <EasyPlaceholder>{form(page)}</EasyPlaceholder>
}

/** What care costs with the plan: found by a few letters, by what many look for, or step by step. */
export const WB_PriceSearchResult_JustMobile = block(PriceSearchResult, page => <section class="main">{content(page)}</section>)
