/*
 * Draws the two teams of a match as a pair of toggle buttons, with a hint below them. It keeps no
 * state: the page passes in the chosen id and hears of taps through the two callbacks, so a
 * pennant looks pressed only after the page has stored the id and rendered again.
 */
import { say } from '../../runtime'
import { CheckMark } from '../../ui/CheckMark'
import { ImageControl } from '../../ui/ImageControl'
import type { Fixture } from './match'
import css from './Pennants.module.css'

interface PennantsProps {
  match: Fixture
  /**
   * Zero or less brings up the hint, but the pressed look depends on equality alone. A caller
   * without a choice must therefore pass a number that neither team id can have.
   */
  TeamIdSelected: number
  OnClick_TeamHOME(): unknown
  OnClick_TeamAWAY(): unknown
}

/**
 * Called as a function while rendering, not used as a component. The drawing is hidden from screen
 * readers, so the label names the button and aria-pressed tells the choice.
 */
const pennant = (label: string, picture: string, isChosen: boolean, onClick: () => unknown) => (
  <button type="button" class={css.pennant} aria-pressed={isChosen} onClick={onClick}>
    <span class={css.cloth}>
      <svg viewBox="0 0 160 226" fill="none" stroke="#F6C445" stroke-linecap="round" aria-hidden="true">
        <path d="M80-42v26M80-18 18 8m62-26 62 26" stroke-width="2.5" />
        <path class={css.edge} d="M16 12h128v138l-64 62-64-62Z" />
        <path d="M24 18v128.5l56 54.3 56-54.3V18" stroke-width="4" stroke-dasharray="4 4" stroke-linecap="butt" />
        <path d="M10 8h140" stroke="#D99A1E" stroke-width="8" />
        <path d="M10 8h0M150 8h0" stroke-width="12" />
      </svg>
      <ImageControl class={css.crest} src={picture} />
      <span class={css.mark}>
        <CheckMark />
      </span>
    </span>
    <strong>{label}</strong>
  </button>
)

/** On which side the cardholder stands. */
export const Pennants = ({ match, TeamIdSelected, OnClick_TeamHOME, OnClick_TeamAWAY }: PennantsProps) => (
  <>
    <div class={css.pennants} role="group" aria-label={say('Equipa', 'Team')}>
      {pennant(match.TeamHomeLabel, match.TeamHomeImage, TeamIdSelected === match.TeamHomeId, OnClick_TeamHOME)}
      {pennant(match.TeamAwayLabel, match.TeamAwayImage, TeamIdSelected === match.TeamAwayId, OnClick_TeamAWAY)}
    </div>
    <p class={css.hint}>{TeamIdSelected > 0 ? ' ' : say('Toque no galhardete da sua equipa', 'Tap your team’s pennant')}</p>
  </>
)
