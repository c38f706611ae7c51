/*
 * The page the bottle game goes to when no campaign is running. It fetches no campaign here and
 * only fills the shared resting page with fixed texts.
 */
import { type Of, record, say, screen } from '../../../runtime'
import { ImageControl } from '../../../ui/ImageControl'
import { restPage } from '../frame/gamePage'
import { origin } from '../frame/GameScreen'
import { ClosedGame } from '../frame/RestingGame'
import { look, title } from './look'
import css from './SpinDaBottle.module.css'

/**
 * There is no campaign id, so title() is called without a campaign and gives the default name.
 */
const Inputs = record(origin)

class SpinDaBottle_NoCampaigns extends ClosedGame<Of<typeof Inputs>> {
  get Look() {
    return look
  }
  get LogPage() {
    return 'SpinDaBottle'
  }
}

export default screen(Inputs, SpinDaBottle_NoCampaigns, page =>
  restPage(page, {
    title: title(),
    call: say('Não há campanhas ativas', 'There are no active campaigns'),
    isOver: true,
    text: say('A garrafa volta em breve.', 'The bottle will be back soon.'),
    children: <ImageControl class={css.asleep} src="/art/games/bottle-asleep.svg" />,
  }),
)
