import { RefreshSettings, Setting } from '../../contracts/endpoints/account'
import { UserPreferences } from '../../localdb/documents'
import { say } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { Velmora_MCS } from '../../services/variables'
import { keepSaved } from '../../sync/run'

/** Changes one of the account's settings at the back end, and keeps on the phone how all of them stand now. Nothing where it was refused. */
export async function changeSetting(name: keyof typeof Setting, IsOn: boolean) {
  const { IsSuccess, UserPreferences: all } = await RefreshSettings({ Setting: Setting[name], IsOn })
  if (!IsSuccess) {
    SnackBar(say('Não foi possível guardar. Tente novamente.', 'This couldn’t be saved. Please try again.'))
    return
  }
  Velmora_MCS.IsPinNeeded = all.IsPinProtected
  await keepSaved(() => UserPreferences.write(all))
  return all
}
