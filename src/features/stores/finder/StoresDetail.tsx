/*
 * Shows one store: its place on a map or a picture in front, its address, hours and telephone,
 * with buttons to ring it and to find the way. The screen's input picks the row, and one local
 * query brings the store together with its brand and its map marker. The details are drawn as soon
 * as that row is read, while the map's code is loaded later and may fail without taking the rest
 * along. While reading, the same markup is drawn from made-up data, so the placeholder has the
 * shape of the real thing.
 */
import { MenuIcon } from '../../../app/frames/headerIcons'
import { Layout } from '../../../app/frames/layouts'
import { BrandSign } from '../../../blocks/BrandSign'
import { mapTiles } from '../../../contracts/origins'
import { LocalStore } from '../../../localdb/entities'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { call, openAddress } from '../../../platform/browser'
import { langOf, long, type Of, record, say, screen, Source } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Foot } from '../../../ui/Foot'
import { Group } from '../../../ui/Group'
import { Header } from '../../../ui/Header'
import { ClockIcon } from '../../../ui/icons'
import { settled } from '../../../ui/Later'
import { ListItem } from '../../../ui/ListItem'
import { PhoneIcon, RouteIcon } from '../../../ui/moreIcons'
import { Panel } from '../../../ui/Panel'
import { SafeHtml } from '../../../ui/SafeHtml'
import { EmptyState, whenRead } from '../../../ui/states'
import { StoreScreen } from '../flow'
import { pinOf } from './pin'
import { hasPosition, mapAddress } from './place'
import { GetLocalStoreByStoreId } from './queries'
import css from './StoresDetail.module.css'

const Page = 'StoresDetail'
const Log = logOf(Page)

const Inputs = record({ StoreId: long() })

class StoresDetail extends StoreScreen<Of<typeof Inputs>> {
  /**
   * Only the first row is used. An empty answer means either that nothing has been read yet or
   * that no active store has this id.
   */
  GetLocalStoreByStoreId = new Source(this, [], () => GetLocalStoreByStoreId(this.inputs.StoreId))
  /** It comes when the rest stands. Without streets it would show a grey field. */
  Map = new Source(this, undefined, async () => (await import('./StoreMap')).PlaceMap, { onDemand: true, failsQuietly: true })

  /**
   * Needs a row: on an empty answer this throws. The directions button is therefore drawn only
   * once a store was found.
   */
  get Store() {
    return this.GetLocalStoreByStoreId.answer[0]!.LocalStore
  }

  /**
   * Without tiles the map is never asked for, and the picture of a shop front takes its place.
   */
  OnReady() {
    if (mapTiles) this.after(settled, this.Map.again)
  }

  MakeCall() {
    Log({ Functionality: 'Contact' })
    call(this.Store.Telephone)
  }

  /**
   * The user agent decides between a map app and a web page. The target is the position, or name
   * and address where both coordinates are 0.
   */
  GetDrivingDirections() {
    Log({ Functionality: 'ShowMapLocation' })
    openAddress(mapAddress(navigator.userAgent, this.Store))
  }
}

/**
 * "200000000" becomes "200 000 000". Anything but exactly nine digits, such as a number with a
 * prefix or spaces, stays as it is.
 */
const inThrees = (telephone: string) => telephone.replace(/^(\d{3})(\d{3})(\d{3})$/, '$1 $2 $3')

const hours = (description: string) => (
  <div class={css.hours}>
    <ClockIcon />
    <div>
      <small>{say('Horário', 'Opening hours')}</small>
      <SafeHtml lang={langOf()} HtmlText={description} />
    </div>
  </div>
)

const about = (page: StoresDetail, { Name, Address, Telephone, OpeningAndClosingHourDescrip }: Of<typeof LocalStore>) => {
  // Splits before the postal code and keeps it with the town: "Avenida da República 27, 3030-123
  // Coimbra" gives "Avenida da República 27" and "3030-123 Coimbra". Without such a code the whole
  // address stands in the first line.
  const [street, town] = Address.split(/, (?=\d{4}-)/)
  return (
    <>
      <h2>{Name}</h2>
      <p class={css.address}>
        {street}
        <br />
        {town}
      </p>
      <Group>
        {OpeningAndClosingHourDescrip && hours(OpeningAndClosingHourDescrip)}
        {/\d/.test(Telephone) && (
          <ListItem
            start={<PhoneIcon />}
            title={inThrees(Telephone)}
            detail={say('Telefone', 'Telephone')}
            end={<b class={css.call}>{say('Ligar', 'Call')}</b>}
            onClick={page.MakeCall}
          />
        )}
      </Group>
    </>
  )
}

/**
 * Hours and a telephone are filled in so that both rows appear in the placeholder.
 */
const example = LocalStore({
  Name: 'Brevanta Solum',
  Address: 'Avenida da República 27, 3030-123 Coimbra',
  Telephone: '200000000',
  OpeningAndClosingHourDescrip: 'Segunda a Quinta: 8:30h às 21h<br>Sextas e Sábados: 8:30h às 22h<br>Domingos e Feriados: 9h às 21h',
})

const gone = () => (
  <EmptyState
    picture="/art/help/stores.svg"
    title={say('Esta loja já não está na lista', 'This store is no longer listed')}
    text={say('Veja as outras que tem por perto.', 'See the others near you.')}
  />
)

export default screen(Inputs, StoresDetail, page => {
  const [found] = page.GetLocalStoreByStoreId.answer
  // True even before the map's code is there. Until it arrives neither map nor shop front is
  // drawn; if it fails, the front steps in.
  const isOnMap = found && mapTiles && hasPosition(found.LocalStore)
  return (
    <Layout
      OnSyncComplete={page.GetLocalStoreByStoreId.again}
      header={<Header title={say('Loja', 'Store')} start={<MenuIcon />} />}
      footer={
        found && (
          <Foot>
            <Button onClick={page.GetDrivingDirections}>
              <RouteIcon />
              {say('Ver o caminho', 'Get directions')}
            </Button>
          </Foot>
        )
      }>
      <NavigationLog Page={Page} />
      <div class={css.whole}>
        <div class={css.place}>
          {isOnMap && page.Map.answer && (
            <>
              <page.Map.answer Latitude={found.LocalStore.Latitude} Longitude={found.LocalStore.Longitude} />
              <img class={css.pin} src={pinOf(found.MarkerOptions)} alt="" />
            </>
          )}
          {found && (!isOnMap || page.Map.status === 'failed') && (
            <div class={css.front}>
              <img src="/art/help/front.svg" alt="" />
              <BrandSign brand={found.LocalInsignia} size={56} />
            </div>
          )}
        </div>
        <Panel>
          {whenRead(page.GetLocalStoreByStoreId, <EasyPlaceholder>{about(page, example)}</EasyPlaceholder>, ([store]) =>
            store ? about(page, store.LocalStore) : gone(),
          )}
        </Panel>
      </div>
    </Layout>
  )
})
