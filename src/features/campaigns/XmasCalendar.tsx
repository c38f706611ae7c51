/*
 * Draws an Advent calendar as a house whose windows light up through December. Each rendering
 * takes today's date through daysToChristmas, and 25 less that count gives the number of lights,
 * which decides both the words and what glows in House. Nothing is fetched, and no opened window
 * is remembered: the date alone decides. The numbers lean on each other, as the list holds 23
 * windows and the door stands for the 24th day.
 */
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { ChangeStatusBarByHex } from '../../app/theme'
import { NavigationLog } from '../../logging/NavigationLog'
import { boolean, countOf, type Day, daysBetween, type Of, record, say, Screen, screen, today } from '../../runtime'
import { ColourGround } from '../../ui/ColourGround'
import { Header } from '../../ui/Header'
import css from './XmasCalendar.module.css'

const Inputs = record({ FromMenuMore: boolean() })

class XmasCalendar extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_Gamification'
  }

  OnReady() {
    ChangeStatusBarByHex('#123B52', true)
    // The header's icon gets the same GoBack, so both ways out end in the same place.
    return this.onBack(this.GoBack)
  }

  GoBack() {
    // Without FromMenuMore no target is named, and the choice is left to backTo.
    return this.backTo(this.inputs.FromMenuMore ? 'More' : undefined)
  }
}

/** Days until Christmas Day; none from then until the year is over. */
export function daysToChristmas(day: Day) {
  // The year is cut from the day itself, so the count turns over on 1 January: 2026-12-31 gives
  // -6, held at 0, and 2027-01-01 gives 358.
  return Math.max(0, daysBetween(day, `${day.slice(0, 4)}-12-25`))
}

/** One for each day of December, from the roof down; the last one is the door. */
const windows = [
  [195, 140],
  ...[139, 195, 251].map(x => [x, 206]),
  ...[272, 338, 404].flatMap(y => [83, 139, 195, 251, 307].map(x => [x, y])),
  ...[80, 130, 260, 310].map(x => [x, 480]),
] as [number, number][]

/**
 * Each drawing is centred on 0 0, because the group around it in House moves it to its window.
 * They are taken in turn by index, so the seventh window shows the ball again, and adding a
 * drawing changes the pictures from there on.
 */
const behind = [
  <g key="ball">
    <circle cy="2" r="9" fill="#0099B4" />
    <path d="M-3-10h6v4h-6Z" fill="#C98A1B" />
  </g>,
  <path key="cat" d="M-9 11c-1-9 0-12 3-15v-7l4 4h4l4-4v7c3 3 4 6 3 15Z" fill="#21354E" />,
  <path key="heart" d="M0 11C-16 1-12-10-6-10c3 0 5 2 6 5 1-3 3-5 6-5 6 0 10 11-6 21Z" fill="#EB0203" />,
  <g key="candle">
    <path d="M-4-2h8v13h-8Z" fill="#E5484D" />
    <path d="M0-14c5 6 4 10 0 10s-5-4 0-10Z" fill="#F08A34" />
  </g>,
  <path key="star" d="m0-11 3 7 8 1-6 5 2 8-7-4-7 4 2-8-6-5 8-1Z" fill="#F08A34" />,
  <path key="tree" d="m0-12 8 11H4l7 10h-22l7-10h-4Z" fill="#3F8F3A" />,
]

/**
 * The place is a whole SVG transform, which lets the second tree be made smaller as well as moved.
 */
const Fir = ({ at, colour }: { at: string; colour: string }) => (
  <g transform={at}>
    <path d="M0-62 26-22H14l20 34h-68l20-34h-12Z" fill={colour} />
    <path d="M-5 12H5v14H-5Z" fill="#7A4B25" />
  </g>
)

/**
 * With lit at 3, indexes 0 to 2 glow and the fourth window still shows its number. The door glows
 * once lit passes 23, and its own number goes at the same step. Later shapes paint over earlier
 * ones, so the snow has to come after the walls. Screen readers skip the picture, as the heading
 * tells the count.
 */
const House = ({ lit }: { lit: number }) => (
  <svg class={css.house} viewBox="0 0 390 620" preserveAspectRatio="xMidYMax slice" aria-hidden="true">
    <path d="M276 70h36v120h-36Z" fill="#B5040A" />
    <path d="M270 62h48v14h-48Z" fill="#fff" />
    <path d="M294 50c-12-14 12-20 0-36" stroke="#fff" stroke-width="7" stroke-linecap="round" fill="none" opacity=".35" />
    <path d="M48 220 195 84l147 136v350H48Z" fill="#E5484D" />
    <path d="M32 226 195 78l163 148" fill="none" stroke="#B5040A" stroke-width="20" stroke-linecap="round" stroke-linejoin="round" />
    <path
      d="M30 216c16-4 22-22 36-26 16 0 18-20 34-30 16 0 20-22 38-34 16 0 26-32 57-58 31 26 41 58 57 58 18 12 22 34 38 34 16 10 18 30 34 30 14 4 20 22 36 26"
      stroke="#fff"
      stroke-width="15"
      stroke-linecap="round"
      stroke-linejoin="round"
      fill="none"
    />
    {windows.map(([x, y], at) => (
      <g key={at} transform={`translate(${x} ${y})`}>
        <rect x="-20" y="-23" width="40" height="46" rx="5" fill={at < lit ? '#FFE29A' : '#8C1C2B'} />
        {at < lit ? behind[at % behind.length] : <text y="6">{at + 1}</text>}
        <path d="M-21 21h42" stroke="#fff" stroke-width="6" stroke-linecap="round" />
      </g>
    ))}
    <path d="M160 552v-62a35 35 0 0 1 70 0v62Z" fill={lit > windows.length ? '#FFE29A' : '#0C5A6B'} />
    <circle cx="195" cy="500" r="19" fill="none" stroke="#3F8F3A" stroke-width="9" />
    <path d="m195 516-9 9m9-9 9 9" stroke="#EB0203" stroke-width="6" stroke-linecap="round" />
    {lit <= windows.length && (
      <text x="195" y="506">
        24
      </text>
    )}
    <path d="M-200 566c70-26 150-26 230-12s150-16 230-8 130-6 330 16v120h-790Z" fill="#fff" />
    <path d="M-200 602c120-22 220 8 340-6s240-10 450 4v60h-790Z" fill="#DDF1F5" />
    <Fir at="translate(34 540)" colour="#3F8F3A" />
    <Fir at="translate(352 556) scale(.8)" colour="#2F7A38" />
  </svg>
)

/** The days until Christmas: a window lights up with each day of December. */
export default screen(Inputs, XmasCalendar, page => {
  // On 30 November days is 25 and lit 0; on 1 December they are 24 and 1, on the 24th 1 and 24.
  // From Christmas Day to the end of the year they stay at 0 and 25. Earlier in the year the
  // difference is negative and is held at 0.
  const days = daysToChristmas(today()),
    lit = Math.max(0, 25 - days),
    count = countOf(days, ['dia', 'dias'], ['day', 'days'])
  // The paragraph has to ask for lit before days, since days is above 0 both before December and
  // during it.
  return (
    <Layout>
      <NavigationLog Page="XmasCalendar" />
      <ColourGround class={css.evening}>
        <Header title={say('Calendário de Natal', 'Advent calendar')} start={<MenuIconBack BackEvent={page.GoBack} />} />
        <h2>{days ? say(`${days === 1 ? 'Falta' : 'Faltam'} ${count}`, `${count} to go`) : say('Feliz Natal!', 'Merry Christmas!')}</h2>
        <p>
          {!lit
            ? say('A partir de 1 de dezembro acende-se uma janela por dia.', 'From 1 December on, a window lights up each day.')
            : days
              ? say('Acende-se uma janela por dia, até ao Natal.', 'A window lights up each day until Christmas.')
              : say('As janelas estão todas acesas.', 'All the windows are lit.')}
        </p>
        <House lit={lit} />
      </ColourGround>
    </Layout>
  )
})
