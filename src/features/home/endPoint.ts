import { placeOf } from '../../app/destinations'
import { OpenUrlView } from '../../app/links'
import { Context, EndPointType } from '../../contracts/records/tables'
import type { Logic, Long } from '../../runtime'
import { sayItDidNotOpen } from '../../services/messages'

/** Opens a place of the app that content of the home page names. One that this version doesn't know would lead here again. */
export async function GoToEndPointType_Internal(
  from: Logic<any>,
  ContextId: number,
  thing: { RelationshipId?: Long; StampBookId?: Long } = {},
) {
  const [name, inputs] = placeOf(ContextId, { ...thing, IsFromHome: true })
  if (name === 'HomePage') sayItDidNotOpen()
  else await from.go(name, inputs)
}

export interface EndPoint {
  EndPointTypeId: number
  EndPointAddress: string
  ContextId: number
  RelationshipId?: Long
  /** One of the stamp books. */
  StampId?: Long
}

/** A banner that only tells something, such as "Feliz Natal", has no destination, or home itself where one has to be named. */
export const leadsOn = ({ EndPointTypeId, EndPointAddress, ContextId }: EndPoint) =>
  EndPointTypeId === EndPointType.external ? EndPointAddress.trim() !== '' : ContextId !== 0 && ContextId !== Context.home

export const openEndPoint = (from: Logic<any>, { EndPointTypeId, EndPointAddress, ContextId, RelationshipId, StampId }: EndPoint) =>
  EndPointTypeId === EndPointType.external
    ? OpenUrlView(EndPointAddress)
    : GoToEndPointType_Internal(from, ContextId, { RelationshipId, StampBookId: StampId })
