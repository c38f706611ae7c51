import { givesWay, serverAction } from '../../runtime/endpoint'
import { apart, boolean, dateTime, list, orElse, record, text } from '../../runtime/record'
import { Sync_SoccerLeaguePurchaseGamesRec } from '../records/SoccerLeague_CS'
import { Sync_Selective_Carousels_CSRec } from '../records/Velmora_AppCarousels_CS'
import { ifSent, Sync_Selective_CSRec } from '../records/Velmora_CS'
import { Sync_Selective_Env_SustainabilityRec, Sync_Selective_Gaming_CSRec } from '../records/Velmora_Gaming_CS'
import { Sync_CMS_CSRec } from '../records/VelmoraBOCMS_CS'

/** Asks for a data set and names the version that the phone holds; empty for none. */
export const Sync_ControlRec = record({ DataSet: text(), LastSyncGUID: text() })

/** Answers every asked-for set at once. A set whose version the phone holds may come without its rows. */
export const Sync_Selective = givesWay(serverAction('Velmora_MCS', 'Sync_Selective', { Sync_Control: list(Sync_ControlRec) }, {
  ...apart({
    Sync_Selective_CS: orElse(Sync_Selective_CSRec, () => Sync_Selective_CSRec.read({})),
    Sync_Selective_Carousels_CS: Sync_Selective_Carousels_CSRec,
    Sync_Selective_CMS_CS: ifSent(Sync_CMS_CSRec),
    Sync_Selective_Gaming_CS: ifSent(Sync_Selective_Gaming_CSRec),
    Sync_Selective_Env_Sustainability: ifSent(Sync_Selective_Env_SustainabilityRec),
    Sync_SoccerLeaguePurchaseGames: ifSent(list(Sync_SoccerLeaguePurchaseGamesRec)),
  }),
  ServerDateTime: dateTime(),
  /** The coupons were fetched in this call. */
  VouchersCalled: boolean(),
  IsBlockedCardOrAccount: boolean(),
  /** Without it, `IsBlockedCardOrAccount` says nothing. */
  CheckedBlockedStatusWithSuccess: boolean(),
  /** Support wants to see what this phone holds. */
  TEMP_ShowExtraLogs: boolean(),
  LoginCredentials_ShowExtraLogs: boolean(),
  Splash_ShowExtraLogs: boolean(),
}, 30))
