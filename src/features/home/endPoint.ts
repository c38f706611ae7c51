import { screenOf } from '../../app/destinations'
import { OpenUrlView } from '../../app/links'
import { EndPointType } from '../../contracts/tables'
import type { Long } from '../../runtime/numbers'
import type { Logic } from '../../runtime/screen'

/** Opens a place of the app that content of the home page names. */
export const GoToEndPointType_Internal = (block: Logic<any>, ContextId: number, RelationshipId: Long = 0) =>
  block.go(screenOf('', ContextId), { IsFromHomepage: true, RelationshipId })

export interface EndPoint {
  EndPointTypeId: number
  EndPointAddress: string
  ContextId: number
  RelationshipId?: Long
}

export const openEndPoint = (block: Logic<any>, { EndPointTypeId, EndPointAddress, ContextId, RelationshipId }: EndPoint) =>
  (EndPointTypeId === EndPointType.external ? OpenUrlView(EndPointAddress) : GoToEndPointType_Internal(block, ContextId, RelationshipId))
