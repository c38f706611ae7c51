import { placeOf } from '../../app/destinations'
import { OpenUrlView } from '../../app/links'
import { EndPointType } from '../../contracts/records/tables'
import type { Logic, Long } from '../../runtime'

/** Opens a place of the app that content of the home page names. */
export const GoToEndPointType_Internal = (from: Logic<any>, ContextId: number, thing: { RelationshipId?: Long; StampBookId?: Long } = {}) =>
  from.go(...placeOf(ContextId, { ...thing, IsFromHome: true }))

export interface EndPoint {
  EndPointTypeId: number
  EndPointAddress: string
  ContextId: number
  RelationshipId?: Long
  /** One of the stamp books. */
  StampId?: Long
}

export const openEndPoint = (from: Logic<any>, { EndPointTypeId, EndPointAddress, ContextId, RelationshipId, StampId }: EndPoint) =>
  EndPointTypeId === EndPointType.external
    ? OpenUrlView(EndPointAddress)
    : GoToEndPointType_Internal(from, ContextId, { RelationshipId, StampBookId: StampId })
