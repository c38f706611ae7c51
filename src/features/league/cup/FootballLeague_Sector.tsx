/*
 * Offers the sectors of a stadium in two forms: a button with name, floor and price, and a map
 * drawn from `shapes` that can be tapped. Both report a sector's number through `OnSelect` and
 * keep no choice of their own; it comes back in as `isChosen` or `SelectedSector`. Numbers begin
 * at 1 while `shapes` is indexed from 0, so sector n is drawn from entry n - 1. `middleOf` turns a
 * number into a position within the map's view box.
 */
import type { CupGameSectorRec } from '../../../contracts/records/SoccerLeague_CS'
import { type Of, say, shortMoney } from '../../../runtime'
import css from './FootballLeague_AC_Detail_Select_SEATS.module.css'
import { shapes } from './stadium'

type Sector = Of<typeof CupGameSectorRec>

const upper = '#7FA9E0',
  lower = '#C4DAF6',
  chosen = '#F6C445',
  gone = '#2B4570'
/**
 * The upper tier fills the first 16 entries of `shapes`: 16 is still upper, 17 is the first of the
 * lower tier.
 */
const colourOf = (number: number) => (number > 16 ? lower : upper)

interface SectorProps {
  sector: Sector
  isChosen: boolean
  OnSelect(sector: number): unknown
}

/** One sector in words: the way to it by keyboard and screen reader too. */
export const FootballLeague_Sector = ({ sector, isChosen, OnSelect }: SectorProps) => (
  <button type="button" class={css.sector} aria-pressed={isChosen} disabled={!sector.PlacesLeft} onClick={() => OnSelect(sector.Sector)}>
    <b class={css.number} style={{ '--seat': isChosen ? chosen : colourOf(sector.Sector) }}>
      {sector.Sector}
    </b>
    <span>
      <strong>{say(sector.Name, sector.Name_EN)}</strong>
      <small>{say(sector.Floor, sector.Floor_EN)}</small>
    </span>
    {sector.PlacesLeft ? <b>{shortMoney(sector.Price)}</b> : <em>{say('Esgotado', 'Sold out')}</em>}
  </button>
)

interface MapProps {
  sectors: Sector[]
  /**
   * With 0 nothing is chosen: `shapes[-1]` is undefined, so no pin is drawn, and the label names
   * no sector.
   */
  SelectedSector: number
  /** It is large enough to read them. */
  hasNumbers?: boolean
  OnSelect(sector: number): unknown
}

/** Where a sector lies on the map, across and down from 0 to 1; without one, the middle. */
export const middleOf = (sector: number) => {
  // The fallback is the centre of the view box: (190 - 20) / 340 and (108 + 18) / 252 are both
  // 0.5.
  const { x, y } = shapes[sector - 1] ?? { x: 190, y: 108 }
  // These numbers are the origin and size of the `viewBox` below and have to change together with
  // it.
  return { x: (x - 20) / 340, y: (y + 18) / 252 }
}

/** The stadium from above. A tap chooses a sector. */
export function StadiumMap({ sectors, SelectedSector, hasNumbers, OnSelect }: MapProps) {
  const pin = shapes[SelectedSector - 1]
  const select = (tap: MouseEvent) => {
    // Taps on the grass or on a sector without places find no `data-sector`. `Number(undefined)`
    // is NaN, which is falsy, so they choose nothing.
    const number = Number((tap.target as SVGElement).dataset.sector)
    if (number) return OnSelect(number)
  }
  return (
    <svg
      viewBox="20 -18 340 252"
      role="img"
      aria-label={
        SelectedSector
          ? say(`Planta do estádio, setor ${SelectedSector} escolhido`, `Map of the stadium, sector ${SelectedSector} chosen`)
          : say('Planta do estádio', 'Map of the stadium')
      }
      onClick={select}>
      <g stroke="#001941" stroke-width="2.5" stroke-linejoin="round">
        {shapes.map(({ d }, place) => {
          // A shape whose number is missing from `sectors` is drawn like a sold-out one and can't
          // be tapped.
          const number = place + 1,
            isFree = sectors.some(({ Sector, PlacesLeft }) => Sector === number && PlacesLeft > 0)
          return (
            <path
              key={number}
              d={d}
              data-sector={isFree ? number : undefined}
              fill={!isFree ? gone : number === SelectedSector ? chosen : colourOf(number)}
            />
          )
        })}
      </g>
      <path d="M124 76h132a4 4 0 0 1 4 4v76a4 4 0 0 1-4 4H124a4 4 0 0 1-4-4V80a4 4 0 0 1 4-4Z" fill="#3F9A5A" />
      <path d="M134 76h14v84h-14Zm28 0h14v84h-14Zm28 0h14v84h-14Zm28 0h14v84h-14Z" fill="#4BAA68" />
      <path d="M126 82h128v72H126ZM190 82v72M126 102h16v32h-16m128-32h-16v32h16" stroke="#fff" stroke-width="1.5" fill="none" />
      <circle cx="190" cy="118" r="12" stroke="#fff" stroke-width="1.5" fill="none" />
      {hasNumbers && (
        <g text-anchor="middle" font-size="9" font-weight="700" fill="#21354E" pointer-events="none">
          {sectors
            .filter(({ Sector, PlacesLeft }) => PlacesLeft > 0 && Sector !== SelectedSector)
            .map(({ Sector }) => (
              <text key={Sector} x={shapes[Sector - 1]?.x} y={(shapes[Sector - 1]?.y ?? 0) + 3}>
                {Sector}
              </text>
            ))}
        </g>
      )}
      {pin && (
        <g transform={`translate(${pin.x} ${pin.y})`} pointer-events="none">
          <path d="M0-2C-12-15-14-21-14-26a14 14 0 0 1 28 0c0 5-2 11-14 24Z" fill="#EB0203" stroke="#fff" stroke-width="2.5" />
          <text y="-21.5" text-anchor="middle" font-size="11.5" font-weight="750" fill="#fff">
            {SelectedSector}
          </text>
        </g>
      )}
    </svg>
  )
}
