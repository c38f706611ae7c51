import { Screen } from '../../runtime'

/** What the menu's screens share: the name of their flow in the log. */
export abstract class MoreScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_More'
  }
}

/** Public pages belong to no area. */
export abstract class PublicScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'Common'
  }
}
