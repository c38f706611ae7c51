import { type Logic, say } from '../../../runtime'
import { SnackBar } from '../../../services/messages'

/** A banner or a push may still lead to a game that has ended. */
export async function leaveEnded(game: Logic<any>) {
  await game.go('HomePage')
  SnackBar(say('Este jogo já terminou.', 'This game has ended.'))
}
