import type { ComponentChildren } from 'preact'
import { Popup_3Sections } from '../../blocks/Popup'
import { MenuIconBack, type Log } from '../../app/frames/headerIcons'
import { Layout_Blank } from '../../app/frames/blank'
import type { LayoutProps } from '../../app/frames/layouts'
import { say } from '../../runtime'
import { Header } from '../../ui/Header'
import { EmptyState } from '../../ui/states'
import css from './frame.module.css'

const Pitch = () => (
  <svg class={css.pitch} viewBox="0 0 560 420" aria-hidden="true">
    <path d="M20-40h520v400H20ZM20 150h520M190 360v-70h180v70M236 290a50 50 0 0 1 88 0" />
    <circle cx="280" cy="150" r="78" />
  </svg>
)

type HeaderLog = Pick<Log, 'LogAction' | 'LogFunctionality'>

interface LeaguePageProps extends Pick<LayoutProps, 'OnResume'>, HeaderLog {
  title: string
  /** Without it there is no way back: a purchase has ended. */
  OnBack?(): unknown
  /** In the header, at its end. */
  end?: ComponentChildren
  /** Stands on the pitch, below the header. */
  top?: ComponentChildren
  /** Stands on the app's own ground. */
  children: ComponentChildren
  footer?: ComponentChildren
  sheets?: ComponentChildren
}

const head = ({ title, OnBack, end, ...log }: Pick<LeaguePageProps, 'title' | 'OnBack' | 'end' | keyof HeaderLog>) =>
  OnBack && <Header title={title} start={<MenuIconBack LogPage="FootballLeague" {...log} BackEvent={OnBack} />} end={end} />

export const LeaguePage = ({ top, children, footer, sheets, OnResume, ...header }: LeaguePageProps) => (
  <Layout_Blank footer={footer} OnResume={OnResume}>
    <div class={css.page}>
      <div class={css.top}>
        <Pitch />
        {head(header)}
        {top}
      </div>
      <div class={css.panel} id="ligacontent">
        {children}
      </div>
    </div>
    {sheets}
  </Layout_Blank>
)

interface NightProps extends Omit<LeaguePageProps, 'top'>, Pick<LayoutProps, 'OnSyncComplete'> {}

/** Tickets and what is played for stand on the pitch itself. Who opens them may be at the gate. */
export const LeagueNight = ({ children, footer, sheets, OnResume, OnSyncComplete, ...header }: NightProps) => (
  <Layout_Blank IsInUse footer={footer} OnResume={OnResume} OnSyncComplete={OnSyncComplete}>
    <div class={css.night} data-theme="dark" id="ligacontent">
      <Pitch />
      {head(header)}
      {children}
    </div>
    {sheets}
  </Layout_Blank>
)

/** It is gone, or nobody may have a place yet. */
export const NotOnSale = () => (
  <EmptyState
    picture="/art/league/seat.svg"
    title={say('Este jogo não está à venda', 'This match isn’t on sale')}
    text={say('Escolha outro jogo.', 'Choose another match.')}
  />
)

/** The cardholder holds all that they may have, and hasn't paid yet. */
export const OnOtherPhone = () => (
  <EmptyState
    picture="/art/league/reserved.svg"
    title={say('Estão reservados noutro telemóvel', 'They’re reserved on another phone')}
    text={say(
      'Pague-os lá. Se não pagar, ficam livres ao fim de 10\u00A0minutos.',
      'Pay for them there. If you don’t, they’ll be released after 10\u00A0minutes.',
    )}
  />
)

interface StillReservedProps {
  isOpen: boolean
  text: string
  /** On with the purchase, or let go of what is reserved. */
  footer: ComponentChildren
  OnClose(): unknown
}

/** The cardholder comes back to what they have reserved here, vouchers or tickets of the cup. */
export const StillReserved = ({ text, ...popup }: StillReservedProps) => (
  <Popup_3Sections {...popup} picture="/art/league/reserved.svg" title={say('Ficou tudo guardado', 'Still kept for you')}>
    <p>{text}</p>
  </Popup_3Sections>
)
