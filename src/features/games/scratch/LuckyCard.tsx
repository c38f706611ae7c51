/*
 * Sets up the lucky card, a gold page that turns white when its cover is gone. The count of
 * scratches drives it: it picks the colours, switches the headline from the game's name to the
 * result, and is logged on closing. The header here is its own, with instructions and a close
 * button.
 */
import { LuckyCard as server } from '../../../contracts/endpoints/scratch'
import { say, screen } from '../../../runtime'
import { IconButton } from '../../../ui/Button'
import { CloseIcon, InfoIcon } from '../../../ui/icons'
import { gamePage, prizeSheets } from '../frame/gamePage'
import css from './LuckyCard.module.css'
import { Inputs, OwnCard } from './OwnCard'
import { Coin, revealed, scratchField, turns } from './scratchPage'

class LuckyCard extends OwnCard {
  get Server() {
    return server
  }
  /** The third scratch turns the page white. */
  get Look() {
    // With 0 to 2 scratches the ground is gold, from 3 on it is white; the disc keeps its colour.
    return this.IsUnveiled ? { ground: '#FFFFFF', disc: '#F8E6AF' } : { ground: '#F0D273', disc: '#F8E6AF' }
  }

  override get TermsLog() {
    return { ...super.TermsLog, Page: 'LuckyCard' }
  }

  override LogReveal() {
    // Look has changed with the third scratch, so the page is painted again before the reveal is
    // logged.
    this.Paint()
    super.LogReveal()
  }

  async CloseScreen() {
    // Logged before leaving, with the scratches made: "0" for a card closed untouched.
    this.Log({ Page: 'LuckyCard', Action: 'close', Value: String(this.ScratchNumber) })
    await this.backTo()
  }

  /**
   * Going back takes the same way as the close button, so it is logged alike.
   */
  override GoBack() {
    return this.CloseScreen()
  }
}

const name = () => (
  <span class={css.name}>
    {say('Carta da', 'The lucky')} <b>{say('Sorte', 'card')}</b>
  </span>
)

export default screen(Inputs, LuckyCard, card =>
  gamePage(card, {
    title: '',
    header: (
      <header class={css.top}>
        <IconButton label={say('Como se joga', 'How to play')} onClick={card.BottomSheetOpen_InApp}>
          <InfoIcon />
        </IconButton>
        <h1 class="spoken">{say('Carta da Sorte', 'The lucky card')}</h1>
        <IconButton label={say('Fechar', 'Close')} onClick={card.CloseScreen}>
          <CloseIcon />
        </IconButton>
      </header>
    ),
    call: card.IsUnveiled ? revealed(card) : name(),
    children: (
      <div class={css.card}>
        {scratchField(card, { cover: 'lucky-cover', coin: <Coin />, label: say('Raspar a carta', 'Scratch the card') })}
      </div>
    ),
    foot: turns(card, { coin: <Coin /> }),
    sheets: prizeSheets(card),
  }),
)
