import { Screen } from '../../runtime'

/** Proves who somebody is. The log knows the flow by this name. */
export abstract class ValidationScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_Validations'
  }
}

/** What a new cardholder is asked for. */
export abstract class FirstStepsScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_UserInfoCreation'
  }
}
