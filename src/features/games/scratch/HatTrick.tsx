/*
 * Sets up a football version of the scratch game, with a goal as the cover and a ball as the coin.
 * Drawing, counting and receiving are inherited; the class adds its server calls, its colours and
 * a later age question. The screen below hands its parts to gamePage.
 */
import { Layout_Blank } from '../../../app/frames/blank'
import { HatTrick as server } from '../../../contracts/endpoints/scratch'
import { say, screen } from '../../../runtime'
import { IconButton } from '../../../ui/Button'
import { InfoIcon } from '../../../ui/icons'
import { gamePage, prizeSheets } from '../frame/gamePage'
import css from './HatTrick.module.css'
import { Inputs, OwnCard } from './OwnCard'
import { Ball, callOf, scratchField, turns } from './scratchPage'

class HatTrick extends OwnCard {
  get Server() {
    return server
  }
  get Look() {
    return { ground: '#681410', disc: '#84231D' }
  }

  /** The goal is seen before the question. */
  override AfterFetch_GetCampaignInfo() {
    // The inherited step asks as soon as the draw is answered; this one waits 500 first, so the
    // goal can be seen.
    this.after(500, this.AskAge)
  }
}

/**
 * Indexed by the scratches made so far, 0 to 2, so it needs three entries in this order. After the
 * third the closing words take over.
 */
const words = () => [
  say('Passe o dedo e marque três golos', 'Scratch with your finger and score three'),
  say('Um já está. Faltam dois!', 'One down, two to go!'),
  say('Só falta um golo!', 'Only one more goal!'),
]

export default screen(Inputs, HatTrick, card =>
  gamePage(card, {
    Frame: Layout_Blank,
    title: 'Hat-Trick',
    end: (
      <IconButton label={say('Como se joga', 'How to play')} onClick={card.BottomSheetOpen_InApp}>
        <InfoIcon />
      </IconButton>
    ),
    call: callOf(card, say('Marque três e descubra', 'Score three and see')),
    children: (
      <div class={css.goal}>
        {scratchField(card, { cover: 'goal-cover', coin: <Ball />, label: say('Raspar a baliza', 'Scratch the goal') })}
      </div>
    ),
    foot: turns(card, { coin: <Ball />, words: words() }),
    sheets: prizeSheets(card),
  }),
)
