import { LocalInsignia } from '../localdb/entities'

/** Stores these brands whole, new ones and those that are there. */
export const CreateOrUpdateSomeLocalInsignias_ = LocalInsignia.createOrUpdateAll
