import { LocalInsignia } from '../localdb/entities'

/** The chain's own brand, by its `Code_Upper`. */
export const ownBrand = 'BREVANTA'

/** Stores these brands whole, new ones and those that are there. */
export const CreateOrUpdateSomeLocalInsignias_ = LocalInsignia.createOrUpdateAll
