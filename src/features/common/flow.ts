import { Screen } from '../../runtime'

/** What the screens that belong to no area share: the name of their flow in the log. */
export abstract class CommonScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'Common'
  }
}
