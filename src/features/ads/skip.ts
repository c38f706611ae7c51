import { boolean, clientVariables, record } from '../../runtime'

const variables = clientVariables('Velmora_RetailMedia_BL', record({ HasSkip: boolean(true) }), 'phone')

/** Whether a video ad can be skipped, as the programme last said. */
export const GetHasSkip = () => variables.HasSkip
export const SetHasSkip = (HasSkip: boolean) => {
  variables.HasSkip = HasSkip
}
