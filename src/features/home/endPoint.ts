import { screenOf } from '../../app/destinations'
import { OpenUrlView } from '../../app/links'
import { Context, EndPointType } from '../../contracts/records/tables'
import type { Long } from '../../runtime/numbers'
import type { Logic } from '../../runtime/screen'

/** Opens a place of the app that content of the home page names. Which cup is played, only the redirection finds out. */
export const GoToEndPointType_Internal = (from: Logic<any>, ContextId: number, RelationshipId: Long = 0) => (ContextId === Context.footballCup
  ? from.go('ContextRedirection', { ContextId, IsFromHomePage: true })
  : from.go(screenOf('', ContextId), { IsFromHomepage: true, RelationshipId }))

export interface EndPoint {
  EndPointTypeId: number
  EndPointAddress: string
  ContextId: number
  RelationshipId?: Long
}

export const openEndPoint = (from: Logic<any>, { EndPointTypeId, EndPointAddress, ContextId, RelationshipId }: EndPoint) =>
  (EndPointTypeId === EndPointType.external ? OpenUrlView(EndPointAddress) : GoToEndPointType_Internal(from, ContextId, RelationshipId))
