// Cuts the coasts that the store map draws out of an atlas of the world. To run after a change: npm run pictures
import { readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { feature } from 'topojson-client'

const [west, south, east, north] = [-32, 31.5, -4, 44.5]
const atlas = JSON.parse(readFileSync(createRequire(import.meta.url).resolve('world-atlas/countries-10m.json'), 'utf8'))

/** What of a ring lies on the kept side of one edge. */
const cut = (ring, place, edge, side) =>
  ring.flatMap((point, at) => {
    const before = ring.at(at - 1)
    const isIn = point => (point[place] - edge) * side >= 0
    const share = (edge - before[place]) / (point[place] - before[place])
    const crossing = [0, 1].map(axis => before[axis] + share * (point[axis] - before[axis]))
    return isIn(point) === isIn(before) ? (isIn(point) ? [point] : []) : isIn(point) ? [crossing, point] : [crossing]
  })

const cutToSize = ring =>
  [
    [0, west, 1],
    [0, east, -1],
    [1, south, 1],
    [1, north, -1],
  ].reduce((rest, edge) => (rest.length ? cut(rest, ...edge) : rest), ring)

/** Latitude and longitude, in thousandths of a degree: a hundred metres are enough. */
const inThousandths = ring =>
  ring
    .map(([longitude, latitude]) => [Math.round(latitude * 1000), Math.round(longitude * 1000)])
    .filter((point, at, all) => String(point) !== String(all[at - 1]))

const coasts = { home: [], neighbours: [] }
for (const { properties, geometry } of feature(atlas, atlas.objects.countries).features) {
  const polygons = geometry.type === 'Polygon' ? [geometry.coordinates] : geometry.coordinates
  const rings = polygons.map(([coast]) => inThousandths(cutToSize(coast.slice(1)))).filter(ring => ring.length > 2)
  coasts[properties.name === 'Portugal' ? 'home' : 'neighbours'].push(...rings.map(ring => ring.flat()))
}
writeFileSync('src/features/stores/finder/coasts.json', `${JSON.stringify(coasts)}\n`)
