/*
 * Declares three separate tables of the device database, for help cards, other apps and
 * informational texts, through calls of `entity` that run when the module is first imported.
 * `IsWatched` is the one column here marked `own`; all the others are declared without that mark.
 */
import { boolean, date, integer, long, text } from '../../runtime/record'
import { given, own, reference } from '../columns'
import { entity } from '../entity'

/** One help card for each place of the app, shown until it has been watched. */
export const LocalContextualHelp = entity('LocalContextualHelp', {
  ContextId: given(integer()),
  Title: text(),
  SubTilte: text(),
  ImagePath: text(),
  Text: text(),
  IsWatched: own(boolean()),
  ButtonPrimary: text(),
  LinkPrimary: reference(integer()),
  ButtonSecondary: text(),
  LinkSecondary: reference(integer()),
  StartDate: date(),
  EndDate: date(),
  IsActive: boolean(),
})

/** The chain's other apps. */
export const LocalExternalApp = entity('LocalExternalApp', {
  ExternalAppId: integer(),
  Title: text(),
  Description: text(),
  AndroidEndpoint: text(),
  AndroidEndpointNotInstalled: text(),
  iOSEndpoint: text(),
  iOSEndpointNotInstalled: text(),
  Order: integer(),
  IsActive: boolean(),
  ImagePath: text(),
  AndroidScheme: text(),
  iOSScheme: text(),
})

/**
 * Both languages sit in one row: `Title` and `Details` each have an `EN` twin, so switching
 * language means reading another column, not another row.
 */
export const LocalInformation = entity('LocalInformation', {
  Id: long(),
  Details: text(),
  InformationTypeId: reference(integer()),
  Title: text(),
  DetailsEN: text(),
  TitleEN: text(),
})
