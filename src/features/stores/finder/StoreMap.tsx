import { CircleMarker, Control, divIcon, icon, Map, Marker, Polygon, SVG, TileLayer, type LatLngTuple, type Layer } from 'leaflet'
import 'leaflet/dist/leaflet.css'
import Supercluster from 'supercluster'
import { BrandSign } from '../../../blocks/BrandSign'
import { mapCredit, mapTiles } from '../../../contracts/origins'
import { openLink } from '../../../platform/browser'
import { Block, block, countOf, formatDistance, type Long, say } from '../../../runtime'
import { GetDistance } from '../distances'
import { IconButton } from '../../../ui/Button'
import { goOnAt } from '../../../ui/focus'
import { NextIcon } from '../../../ui/icons'
import { ListItem } from '../../../ui/ListItem'
import { RouteIcon } from '../../../ui/moreIcons'
import coasts from './coasts.json'
import { pinOf } from './pin'
import type { MapView, Position } from './place'
import type { StoreRow } from './queries'
import css from './StoreMap.module.css'

interface StoreMapProps {
  stores: StoreRow[]
  me?: Position
  /** What the map shows first. */
  near?: Position
  /** All that was found for these words is shown, however far. */
  searched: string
  /** Where the map was left, if it was. */
  view: MapView
  OnMove(view: MapView): unknown
  OnOpen(store: Long): unknown
  /** There is no position: the cardholder can do something about it. */
  OnLocate?(): unknown
}

/** From the Azores to the border. */
const country: [LatLngTuple, LatLngTuple] = [
  [31.5, -32],
  [44.5, -4],
]
const mainland: [LatLngTuple, LatLngTuple] = [
  [36.9, -9.6],
  [42.2, -6.1],
]

const ring = (numbers: number[]) =>
  Array.from({ length: numbers.length / 2 }, (_, at): LatLngTuple => [numbers[2 * at]! / 1000, numbers[2 * at + 1]! / 1000])

/** The streets of a map service, or the coasts that the app brings. */
export function ground(): Layer[] {
  // Map services give their streets only to whoever says on which site they stand.
  if (mapTiles) return [new TileLayer(mapTiles, { attribution: mapCredit, maxZoom: 18, referrerPolicy: 'origin' })]
  // Wide around the screen, so that a pull shows land and not its edge.
  const renderer = new SVG({ padding: 1 })
  const land = (rings: number[][], className: string) =>
    new Polygon(
      rings.map(numbers => [ring(numbers)]),
      { renderer, className, stroke: true, weight: 1.5, interactive: false },
    )
  return [land(coasts.neighbours, css.abroad!), land(coasts.home, css.land!)]
}

function drawGround(map: Map) {
  // By itself the library's credit brings a flag along.
  map.attributionControl.setPrefix('<a href="https://leafletjs.com">Leaflet</a>')
  for (const layer of ground()) layer.addTo(map)
}

/** "Lisboa" of "Rua Nova 3, 1700-012 Lisboa". */
const townOf = (address: string) => /\d{4}-\d{3} (.*)$/.exec(address)?.[1] ?? ''

type Towns = Record<string, number>

class StoreMapLogic extends Block<StoreMapProps> {
  Chosen?: StoreRow
  #place!: HTMLElement
  #map!: Map
  #clusters!: Supercluster<{ place: number; Towns: Towns }, { Towns: Towns }>
  #shown: Record<string, Marker> = {}
  #me?: CircleMarker
  #stores?: StoreRow[]
  #searched = ''

  Attach(place: HTMLElement | null) {
    if (place) this.#place = place
  }

  OnReady() {
    const map = (this.#map = new Map(this.#place, {
      maxBounds: country,
      maxBoundsViscosity: 0.8,
      minZoom: 5,
      maxZoom: 17,
      zoomSnap: mapTiles ? 1 : 0,
      zoomControl: false,
    }))
    drawGround(map)
    // Its bar is at least half as long as this, and its text grows with the phone's.
    const letter = parseFloat(getComputedStyle(this.#place).fontSize)
    new Control.Scale({ imperial: false, position: 'topleft', maxWidth: 7 * letter }).addTo(map)
    map.on('click', () => {
      this.Chosen = undefined
    })
    this.untilLeft(() => map.remove())
    const { Latitude, Longitude, Zoom } = this.inputs.view
    if (Zoom) map.setView([Latitude, Longitude], Zoom, { animate: false })
    else this.ShowAll()
    this.OnParametersChanged()
    this.ShowDepth()
    map.on('moveend', () => this.run(this.Map_AddMarkers))
    map.on('zoomend', this.ShowDepth)
  }

  OnParametersChanged() {
    const { stores, searched } = this.inputs
    this.Map_ChangeMyMarker()
    if (stores === this.#stores) return
    const isNewSearch = this.#stores && searched && searched !== this.#searched
    this.#stores = stores
    this.#searched = searched
    this.#clusters = new Supercluster({
      radius: 64,
      extent: 256,
      maxZoom: 14,
      map: ({ Towns }) => ({ Towns }),
      reduce: (all, { Towns }) => {
        all.Towns = {
          ...all.Towns,
          ...Object.fromEntries(Object.entries(Towns).map(([town, count]) => [town, count + (all.Towns[town] ?? 0)])),
        }
      },
    })
    this.#clusters.load(
      stores.map(({ Latitude, Longitude, Address }, place) => ({
        type: 'Feature',
        geometry: { type: 'Point', coordinates: [Longitude, Latitude] },
        properties: { place, Towns: { [townOf(Address)]: 1 } },
      })),
    )
    for (const key of Object.keys(this.#shown)) this.Remove(key)
    if (isNewSearch) this.ShowAll()
    this.Map_AddMarkers()
  }

  /** What is nearest to the cardholder; without any position what was found, on the mainland if there is any; else the country. */
  ShowAll() {
    const { stores, searched } = this.inputs,
      [nearest] = stores,
      here = this.inputs.me ?? this.inputs.near
    // Whoever searches for a town far away wants to see the town, not the way there.
    const isFar = searched && here && nearest && GetDistance(here.Latitude, here.Longitude, nearest.Latitude, nearest.Longitude) > 50
    const me = isFar ? undefined : here
    const onMainland = stores.filter(({ Longitude }) => Longitude > -10)
    const near: Position[] = me ? [me, ...stores.slice(0, 5)] : searched ? (onMainland.length ? onMainland : stores) : []
    this.#map.fitBounds(near.length ? near.map(({ Latitude, Longitude }): LatLngTuple => [Latitude, Longitude]) : mainland, {
      paddingTopLeft: [40, 64],
      // The way to the list floats there.
      paddingBottomRight: [40, 112],
      maxZoom: 16,
      animate: false,
    })
  }

  /** Close by, the coast is too rough to say who stands in the water. */
  ShowDepth() {
    this.#place.dataset.near = String(!mapTiles && this.#map.getZoom() > 11)
  }

  /** With the keyboard a place is a button too: the map itself only follows clicks. */
  Press(press: KeyboardEvent) {
    const sign = press.target as HTMLElement
    if (!/^(Enter| )$/.test(press.key) || !sign.matches('[role=button]')) return
    press.preventDefault()
    if (!press.repeat) sign.click()
  }

  Remove(key: string) {
    if (this.#shown[key]!.getElement() === document.activeElement) this.#place.focus({ preventScroll: true })
    this.#shown[key]!.remove()
    delete this.#shown[key]
  }

  /** Draws what is in view. What stands there already stays. */
  Map_AddMarkers() {
    const { lat: Latitude, lng: Longitude } = this.#map.getCenter()
    this.inputs.OnMove({ Latitude, Longitude, Zoom: this.#map.getZoom() })
    const bounds = this.#map.getBounds().pad(0.3)
    const found = this.#clusters.getClusters(
      [bounds.getWest(), bounds.getSouth(), bounds.getEast(), bounds.getNorth()],
      Math.floor(this.#map.getZoom()),
    )
    const wanted = new Set<string>()
    for (const {
      properties,
      geometry: {
        coordinates: [longitude, latitude],
      },
    } of found) {
      const key = 'cluster_id' in properties ? `many ${properties.cluster_id}` : `one ${properties.place}`
      wanted.add(key)
      if (this.#shown[key]) continue
      const at: LatLngTuple = [latitude!, longitude!]
      this.#shown[key] = (
        'cluster_id' in properties
          ? this.Many(at, properties.cluster_id, properties.point_count, properties.Towns)
          : this.One(at, this.#stores![properties.place]!)
      ).addTo(this.#map)
    }
    for (const key of Object.keys(this.#shown)) if (!wanted.has(key)) this.Remove(key)
    this.ShowNames()
  }

  /** A town's name stands where it covers nothing; of two in the same place the one with more stores does. */
  ShowNames() {
    const taken = [...this.#place.querySelectorAll('.leaflet-marker-icon, .leaflet-control-scale')].map(sign =>
      sign.getBoundingClientRect(),
    )
    const names = [...this.#place.querySelectorAll<HTMLElement>(`.${css.many} small`)]
    const countAt = (name: HTMLElement) => Number(name.previousSibling!.textContent)
    for (const name of names.sort((one, other) => countAt(other) - countAt(one))) {
      const room = name.getBoundingClientRect()
      const isFree = taken.every(
        ({ left, right, top, bottom }) => room.left >= right || room.right <= left || room.top >= bottom || room.bottom <= top,
      )
      if (isFree) taken.push(room)
      name.dataset.shown = String(isFree)
    }
  }

  One(at: LatLngTuple, store: StoreRow) {
    return new Marker(at, {
      icon: icon({ iconUrl: pinOf(store.MarkerOptions), iconSize: [40, 50], iconAnchor: [20, 48] }),
      alt: store.Name,
      title: store.Name,
    }).on('click', () => {
      this.Chosen = store
    })
  }

  Many(at: LatLngTuple, cluster: number, count: number, towns: Towns) {
    const [town] = Object.entries(towns).sort(([, a], [, b]) => b - a)[0]!
    const disc = document.createElement('div')
    disc.append(
      Object.assign(document.createElement('b'), { textContent: String(count) }),
      Object.assign(document.createElement('small'), { textContent: town }),
    )
    const size = count < 10 ? 40 : count < 50 ? 48 : 56
    return new Marker(at, {
      icon: divIcon({ html: disc, className: css.many, iconSize: [size, size] }),
      title: `${countOf(count, ['loja', 'lojas'], ['store', 'stores'])}, ${town}`,
    }).on('click', () => {
      this.#map.flyTo(at, Math.min(this.#clusters.getClusterExpansionZoom(cluster), 17), { duration: 0.4 })
    })
  }

  Map_ChangeMyMarker() {
    const { me } = this.inputs
    this.#me?.remove()
    this.#me = me && new CircleMarker([me.Latitude, me.Longitude], { radius: 9, className: css.me, interactive: false }).addTo(this.#map)
  }

  Locate() {
    const { me, OnLocate } = this.inputs
    if (!me) return OnLocate?.()
    this.#map.flyTo([me.Latitude, me.Longitude], Math.max(this.#map.getZoom(), 13), { duration: 0.4 })
  }
}

/** With the keyboard one goes on at the name of the place that was chosen, and not behind all the others. */
const goOnThere = (chosen: HTMLElement | null) => goOnAt(chosen?.querySelector('button'))

/** Every store on a map that follows the finger. */
export const StoreMap = block(StoreMapLogic, ({ inputs: { OnOpen }, Chosen, Attach, Press, Locate }) => (
  <div class={css.whole}>
    <div
      ref={Attach}
      class={css.map}
      onClickCapture={openLink}
      onKeyDown={Press}
      role="region"
      aria-label={say('Mapa das lojas', 'Map of the stores')}
    />
    <div class={css.locate}>
      <IconButton label={say('Onde estou', 'Where I am')} onClick={Locate}>
        <RouteIcon />
      </IconButton>
    </div>
    <div role="status">
      {Chosen && (
        <div key={Chosen.Id} ref={goOnThere} class={css.chosen}>
          <ListItem
            start={<BrandSign brand={Chosen} />}
            title={Chosen.Name}
            detail={Chosen.Distance >= 0 ? formatDistance(Chosen.Distance) : townOf(Chosen.Address)}
            end={<NextIcon />}
            onClick={() => OnOpen(Chosen.Id)}
          />
        </div>
      )}
    </div>
  </div>
))

interface PlaceMapProps extends Position {}

/** A map that stands still, with the place in its middle. */
class PlaceMapLogic extends Block<PlaceMapProps> {
  #place!: HTMLElement

  Attach(place: HTMLElement | null) {
    if (place) this.#place = place
  }

  OnReady() {
    const map = new Map(this.#place, {
      center: [this.inputs.Latitude, this.inputs.Longitude],
      zoom: 15,
      zoomControl: false,
      keyboard: false,
      dragging: false,
      touchZoom: false,
      doubleClickZoom: false,
      scrollWheelZoom: false,
      boxZoom: false,
    })
    drawGround(map)
    this.untilLeft(() => map.remove())
  }
}

export const PlaceMap = block(PlaceMapLogic, ({ Attach }) => <div ref={Attach} class={css.map} aria-hidden="true" inert />)
