import { LocalTransactionDetail } from '../localdb/entities'

/** Keeps what an opened purchase shows. One that was opened before keeps its row, whatever key the given record has. */
export const LocalTransactionDetail_CreateOrUpdate = LocalTransactionDetail.createOrUpdate
