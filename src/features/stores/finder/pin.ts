import { fromJSON, record, text } from '../../../runtime'

const Options = record({ icon: text() })

/**
 * The picture that marks a store on the map. Its options are JSON with single
 * quotes; where they can't be read, the programme's own pin stands for it.
 */
export const pinOf = (MarkerOptions: string) => fromJSON(Options, MarkerOptions.replaceAll("'", '"')).icon || '/art/pins/store.svg'
