import { askToConfirm } from '../../platform/confirm'
import { say, Screen } from '../../runtime'

/** What the screens of the account share: their flow in the log. */
export abstract class AccountScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_More'
  }
}

/** Nothing that somebody has typed in place of what was known goes without a word. */
export const mayDrop = async <T extends object>(typed: Partial<T>, known: T) =>
  Object.entries(typed).every(([name, value]) => value === known[name as keyof T]) ||
  askToConfirm({
    title: say('Sair sem guardar?', 'Leave without saving?'),
    message: say('O que escreveu perde-se.', 'What you have typed will be lost.'),
    cancel: say('Ficar', 'Stay'),
    confirm: say('Sair', 'Leave'),
  })
