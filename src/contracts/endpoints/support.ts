import { serverAction } from '../../runtime/endpoint'
import { boolean } from '../../runtime/record'
import { ApplicationInfo_DataRec } from '../records/Velmora_CS/backOffice'

/** Takes what the phone's database holds, as texts. With `SyncStorage` the phone shall fetch its data anew. */
export const ApplicationInfo_Create = serverAction('Velmora_MCS', 'ApplicationInfo_Create',
  { Source: ApplicationInfo_DataRec }, { SyncStorage: boolean() }, 30)
