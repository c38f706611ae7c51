/*
 * Gives the labs screens that extend it one shared flow name.
 */
import { Screen } from '../../../runtime'

export abstract class LabsScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_BrevantaLabs'
  }
}
