import { Arrival } from '../../../app/frames/Arrival'
import { MenuIcon } from '../../../app/frames/headerIcons'
import { Layout } from '../../../app/frames/layouts'
import { BrandSign } from '../../../blocks/BrandSign'
import { search } from '../../../contracts/search'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { askToConfirm } from '../../../platform/confirm'
import { openSettings, permissionState } from '../../../platform/permissions'
import { currentPosition, followPosition } from '../../../platform/position'
import {
  arriving,
  boolean,
  cameFromHistory,
  countOf,
  dayOf,
  formatDistance,
  formatHour,
  GetFriendlyFormatByDate,
  isNullDate,
  type Long,
  type Of,
  record,
  say,
  screen,
  Source,
  text,
} from '../../../runtime'
import { CheckLocationPermissions } from '../../../services/device'
import { GetDistance, StoreCalculateDistanceCache, UpdateUserPosition } from '../distances'
import { GetMessage } from '../../../services/messages'
import { Button, IconButton } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { SearchBox } from '../../../ui/fields'
import { FloatingContent } from '../../../ui/FloatingContent'
import { Header } from '../../../ui/Header'
import { FilterIcon } from '../../../ui/icons'
import { settled } from '../../../ui/Later'
import { ListItem } from '../../../ui/ListItem'
import { LongList } from '../../../ui/LongList'
import { ListIcon, MapIcon } from '../../../ui/moreIcons'
import { EmptyState, whenRead } from '../../../ui/states'
import { Sentence } from '../../../ui/Words'
import { StoreScreen } from '../flow'
import { hasPosition, MapViewRec, withoutPostalCode, wordsOf, type Position } from './place'
import { GetLocalInsignias, GetLocalStores, type StoreRow } from './queries'
import css from './Stores.module.css'

const Page = 'Stores'
const Log = logOf(Page)

const Inputs = record({
  OnlyShowStoresWithPayments: boolean(),
  OnlyShowStoresWithParkingLot: boolean(),
  /** Back leads to the screen before, which it does for the others too. */
  IsBackToPrevious: boolean(),
  /** How the screen was left, for who comes back from a store. */
  Searched: text(),
  IsMap: boolean(),
  MapView: MapViewRec,
})

/** The map comes with its library, and only for who looks at it. It stays for who comes back from a store. */
let maps: typeof import('./StoreMap') | undefined

class Stores extends StoreScreen<Of<typeof Inputs>> {
  /** The first picture comes with the first of them. */
  GetLocalStores = new Source<StoreRow[]>(this, [], () => (this.#isSettled ? GetLocalStores : GetLocalStores.limit(20))(this.inputs))
  GetLocalInsignias = new Source(this, [], GetLocalInsignias)
  Permission = new Source<PermissionState>(this, 'prompt', () => permissionState('geolocation'), { then: () => this.Follow() })

  SearchKeyword = this.inputs.Searched

  MyLocation?: Position
  /** Where the phone was when it could last tell: there the map begins. */
  LastLocation?: Position
  /** The phone may say where it is, and can't. */
  IsLost = false
  #locatedAt = 0
  #measured?: Position
  /** Who comes back finds the row where it was, so all are there at once. */
  #isSettled = cameFromHistory()
  #isFollowing = false
  #isRefreshing = false

  /** What the list was searched for last. */
  get Searched() {
    return this.inputs.Searched
  }
  /** One to three letters find too much. */
  get IsTooShort() {
    const { length } = this.SearchKeyword.trim()
    return length > 0 && length < 4
  }
  get IsListView() {
    return !this.inputs.IsMap || !maps
  }
  get Found() {
    // Of their own postal code only the first four digits can be a store's too.
    const typed = this.Searched.replace(/(?<=\b\d{4})\D?\d{3}\b/, '')
    return search(typed, this.GetLocalStores.answer, store => [wordsOf(store)])
  }

  get OnMap() {
    return this.Found.filter(hasPosition)
  }

  /** The distances are those from here and now. */
  get IsHere() {
    return this.Permission.answer === 'granted' && !this.IsLost && this.GetLocalStores.answer[0]!.Distance >= 0
  }

  /** The brands that were chosen, unless all are shown. */
  get Brands() {
    const ticked = this.GetLocalInsignias.answer
      .map(({ LocalInsignia }) => LocalInsignia)
      .filter(({ StoresFilter }) => StoresFilter)
      .map(({ Name }) => Name)
    return ticked.length < this.GetLocalInsignias.answer.length ? ticked.join(', ') : ''
  }

  /** What is left out, in words. */
  get Scope() {
    return [
      this.inputs.OnlyShowStoresWithPayments && say('Lojas onde pode pagar com a app', 'Stores where you can pay with the app'),
      this.inputs.OnlyShowStoresWithParkingLot && say('Lojas com estacionamento', 'Stores with a car park'),
      this.Brands && `${say('Só', 'Only')} ${this.Brands}`,
    ]
      .filter(Boolean)
      .join(' · ')
  }

  OnReady() {
    this.after(settled, async () => {
      this.#isSettled = true
      await this.RefreshData()
      this.Follow()
    })
  }

  /** Only looks: a question here would bring the next return to the app, and with it the next question. */
  OnResume() {
    return this.Permission.refresh()
  }

  async OnSyncComplete({ SyncUnit }: { SyncUnit: string }) {
    if (/Stores|Insignias|DeviceOfflineData/.test(SyncUnit)) await this.ReadAgain()
  }

  /** A measuring that runs may have read the stores as they were before. */
  ReadAgain() {
    return Promise.all([this.#isRefreshing ? this.GetLocalStores.refresh() : this.RefreshData(true), this.GetLocalInsignias.refresh()])
  }

  Follow() {
    if (this.#isFollowing || !this.#isSettled || this.Permission.answer !== 'granted') return
    this.#isFollowing = true
    this.untilLeft(followPosition(coords => this.run(() => this.MoveTo(coords))))
  }

  async MoveTo(coords?: GeolocationCoordinates) {
    // Indoors a phone loses its place for a moment.
    this.IsLost = !coords && Date.now() - this.#locatedAt > 300_000
    if (!coords) return
    this.#locatedAt = Date.now()
    const here = { Latitude: coords.latitude, Longitude: coords.longitude }
    this.MyLocation = here
    // Fifty metres change no order, and the phone tells each step.
    if (!this.#measured || GetDistance(here.Latitude, here.Longitude, this.#measured.Latitude, this.#measured.Longitude) > 0.05)
      await this.RefreshData()
  }

  /** Measures the stores from where the phone is, and reads them again. Without a position nothing is measured. */
  async RefreshData(ForceCalculation = false) {
    if (this.#isRefreshing) return
    this.#isRefreshing = true
    try {
      const here = this.MyLocation
      if (here) {
        const { OutLatitude, OutLongitude } = await UpdateUserPosition(here.Latitude, here.Longitude)
        await StoreCalculateDistanceCache(OutLatitude, OutLongitude, ForceCalculation)
      }
      this.#measured = here
      await this.GetLocalStores.refresh()
    } finally {
      this.#isRefreshing = false
    }
  }

  async Location_OnClick() {
    const isAllowed = await CheckLocationPermissions()
    await this.Permission.refresh()
    // Where the browser doesn't say that it was refused, the tap would seem to do nothing.
    if (!isAllowed && this.Permission.answer === 'prompt') await this.ShowAlertForLocationSettings()
  }

  async OpenSettings() {
    if (!(await openSettings('app'))) await this.ShowAlertForLocationSettings()
  }

  /** Where the app can't open the phone's settings, it says where to look. */
  ShowAlertForLocationSettings() {
    return askToConfirm({
      title: say('Pedido de Localização', 'Location request'),
      message: say(
        'A sua localização encontra-se desativada, por favor altere as definições do seu dispositivo.',
        'Your location is switched off. Please change your phone’s settings.',
      ),
      confirm: say('Fechar', 'Close'),
    })
  }

  async LookAgain() {
    this.IsLost = false
    await this.MoveTo(await currentPosition())
  }

  SearchInput_OnChange({ Text }: { Text: string }) {
    this.SearchKeyword = Text
    if (!this.IsTooShort) this.keepInputs({ Searched: Text.trim() })
  }

  async OnSwitchView() {
    const IsMap = this.IsListView
    maps ??= await arriving(import('./StoreMap'))
    const { OutLatitude: Latitude, OutLongitude: Longitude, IsDefaultLocation } = await UpdateUserPosition()
    this.LastLocation = IsDefaultLocation ? undefined : { Latitude, Longitude }
    this.keepInputs({ IsMap, MapView: MapViewRec() })
    Log({ Action: 'toggle view', Value: this.IsListView ? 'list view' : 'map view' })
  }

  Open(StoreId: Long) {
    return this.go('StoresDetail', { StoreId })
  }
}

/** Whether the distances can be trusted, and what can be done about it. */
function whereabouts(page: Stores) {
  const [nearest] = page.GetLocalStores.answer
  const measured =
    nearest && !isNullDate(nearest.MeasuredAt)
      ? say(
          `As distâncias são de ${GetFriendlyFormatByDate(dayOf(nearest.MeasuredAt))}, às ${formatHour(nearest.MeasuredAt)}.`,
          `The distances are from ${GetFriendlyFormatByDate(dayOf(nearest.MeasuredAt))}, ${formatHour(nearest.MeasuredAt)}.`,
        )
      : say('As lojas estão por ordem alfabética.', 'The stores are in alphabetical order.')
  const ask = (why: string, what: string, step: () => unknown) => (
    <section class={css.where}>
      <p>
        <Sentence>
          <b>{why}</b> {measured}
        </Sentence>
      </p>
      <Button look="plain" onClick={step}>
        {what}
      </Button>
    </section>
  )
  if (page.Permission.answer === 'denied')
    return ask(
      say('A app não pode ver onde está.', 'The app isn’t allowed to see where you are.'),
      say('Mudar nas definições', 'Change it in the settings'),
      page.OpenSettings,
    )
  if (page.Permission.answer === 'prompt')
    return ask(
      say('Quer ver primeiro as mais próximas?', 'Want to see the nearest first?'),
      say('Usar a minha localização', 'Use my location'),
      page.Location_OnClick,
    )
  if (page.IsLost)
    return ask(
      say('Não conseguimos saber onde está agora.', 'We can’t tell where you are right now.'),
      GetMessage('TryAgainText'),
      page.LookAgain,
    )
  // A screen reader that asked for them stands here, and goes on at the nearest.
  return (
    <p class={page.IsHere ? 'spoken' : css.scope} aria-live="polite">
      {page.IsHere
        ? say('As lojas mais próximas estão primeiro.', 'The nearest stores come first.')
        : say('A procurar as lojas mais próximas…', 'Looking for the nearest stores…')}
    </p>
  )
}

const distance = ({ Distance }: StoreRow) => Distance >= 0 && formatDistance(Distance)

const row = (page: Stores, store: StoreRow) => (
  <li key={store.Id}>
    <ListItem
      start={<BrandSign brand={store} />}
      title={store.Name}
      detail={withoutPostalCode(store.Address)}
      end={distance(store)}
      onClick={() => page.Open(store.Id)}
    />
  </li>
)

const unfound = () => say('Não encontrámos essa loja', 'We couldn’t find that store')

/** What came of the search, if there is one. */
function result({ IsTooShort, Searched, GetLocalStores, Found }: Stores) {
  if (IsTooShort) return say('Escreva pelo menos quatro letras.', 'Type at least four letters.')
  if (!Searched || !GetLocalStores.isReady) return ''
  return Found.length ? countOf(Found.length, ['loja', 'lojas'], ['store', 'stores']) : unfound()
}

function list(page: Stores) {
  return (
    <div class={css.list}>
      {result(page) && <p class={css.scope}>{result(page)}</p>}
      {page.Scope && <p class={css.scope}>{page.Scope}</p>}
      {!page.Searched && whereabouts(page)}
      <LongList key={page.Searched} rowHeight={68} items={page.Found}>
        {store => row(page, store)}
      </LongList>
    </div>
  )
}

const map = (page: Stores) =>
  maps && (
    <div class={css.map}>
      {page.Scope && <p class={css.scope}>{page.Scope}</p>}
      <maps.StoreMap
        stores={page.OnMap}
        me={page.MyLocation}
        near={page.LastLocation}
        searched={page.Searched}
        view={page.inputs.MapView}
        OnMove={MapView => page.keepInputs({ MapView })}
        OnOpen={page.Open}
        OnLocate={page.Permission.answer === 'denied' ? page.OpenSettings : page.Location_OnClick}
      />
    </div>
  )

const notFound = (page: Stores) => (
  <EmptyState
    picture="/art/help/stores.svg"
    title={unfound()}
    text={page.Scope || say('Procure pela marca, pela rua ou pela localidade.', 'Search by brand, street or town.')}>
    <Button look="soft" onClick={() => page.SearchInput_OnChange({ Text: '' })}>
      {say('Ver todas as lojas', 'See all stores')}
    </Button>
  </EmptyState>
)

/** The store may be of a brand that wasn't chosen. */
const leftOut = (page: Stores) => (
  <EmptyState
    picture="/art/help/stores.svg"
    title={page.Searched ? unfound() : say('Nenhuma loja tem o que escolheu', 'No store has what you chose')}
    text={page.Scope}>
    <Button look="soft" onClick={() => page.go('FilterStores')}>
      {say('Escolher marcas', 'Choose brands')}
    </Button>
  </EmptyState>
)

const skeleton = (
  <div class={css.list}>
    <EasyPlaceholder count={8}>
      <ListItem start={<BrandSign />} title="Brevanta Solum" detail="Avenida da República 27, Coimbra" end="450 m" />
    </EasyPlaceholder>
  </div>
)

const nothing = (page: Stores) => (
  <Arrival
    tags={['Insignias', 'Stores']}
    versions={['LastSyncInsigniaGUID', 'LastSyncStoresGUID']}
    picture="/art/help/stores.svg"
    title={say('As lojas ainda não chegaram', 'The stores haven’t arrived yet')}
    skeleton={skeleton}
    OnArrival={page.ReadAgain}
  />
)

export default screen(Inputs, Stores, page => (
  <Layout
    OnResume={page.OnResume}
    OnSyncComplete={page.OnSyncComplete}
    header={
      <Header
        title={say('Lojas', 'Stores')}
        start={<MenuIcon />}
        end={
          <IconButton label={say('Escolher marcas', 'Choose brands')} onClick={() => page.go('FilterStores')}>
            <FilterIcon />
          </IconButton>
        }
      />
    }>
    <NavigationLog Page={Page} />
    <div class={css.search}>
      <SearchBox
        label={say('Pesquisar lojas', 'Search stores')}
        value={page.SearchKeyword}
        found={result(page)}
        OnSearch={page.SearchInput_OnChange}
      />
    </div>
    {page.Found.length > 0 && (
      <FloatingContent>
        <button type="button" class={css.switch} onClick={page.OnSwitchView}>
          {page.IsListView ? (
            <>
              <MapIcon />
              {say('Mapa', 'Map')}
            </>
          ) : (
            <>
              <ListIcon />
              {say('Lista', 'List')}
            </>
          )}
        </button>
      </FloatingContent>
    )}
    {whenRead(page.GetLocalStores, skeleton, all => {
      if (!all.length) return page.GetLocalInsignias.answer.length ? leftOut(page) : nothing(page)
      if (!page.Found.length) return page.Brands ? leftOut(page) : notFound(page)
      return page.IsListView ? list(page) : map(page)
    })}
  </Layout>
))
