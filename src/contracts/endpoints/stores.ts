import { serverAction } from '../../runtime/endpoint'
import { long } from '../../runtime/record'
import { StoreDetailRec } from '../records/Velmora_CS'

const storeFor = (screen: string) => serverAction(`Velmora/${screen}`, 'GetStoreById', { StoreId: long() }, { StoreDetail: StoreDetailRec })
/** One store, by the number that the synchronisation gives it. */
export const GetStoreById = { Stores: storeFor('UI_Stores/Stores'), ParkingLotHomePage: storeFor('UI_ParkingLot/ParkingLotHomePage') }
