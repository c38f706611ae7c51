/*
 * Fetches the feature toggles in one list, each with its key, module and state.
 */
import { forAnyone, givesWay, serverAction } from '../../runtime/endpoint'
import { boolean, list, record, text } from '../../runtime/record'

/**
 * Key arrives as plain text, so this union doesn't stop other keys from coming in.
 */
export type FeatureToggle =
  | 'VL_APP_QEN' | 'VL_APP_Communications' | 'VL_APP_CarouselNewVersion' | 'VL_MenuMore_Show_BVTLabs'
  | 'VL_APP_ContactForm' | 'VL_APP_RetailMedia'

export const FeatureToggleStates = list(record({ Key: text(), ModuleName: text(), IsOn: boolean() }))

export const GetFeatureToggles = forAnyone(givesWay(serverAction('Velmora_FT_ClientFS', 'GetFeatureToggles', {},
  { FeatureToggles: FeatureToggleStates })))
