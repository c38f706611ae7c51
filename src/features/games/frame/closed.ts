import { type Logic, say } from '../../../runtime'
import { SnackBar } from '../../../services/messages'

/** A banner or a push may lead to a game that has ended, or that is yet to begin. */
export const closed = () => say('Este jogo não está a decorrer.', 'This game isn’t on right now.')

export async function leaveClosed(game: Logic<any>) {
  await game.go('HomePage')
  SnackBar(closed())
}
