import { RefreshSettings, Setting } from '../../contracts/endpoints/account'
import { UserPreferences } from '../../localdb/documents'
import { say } from '../../runtime'
import { changeOrRead } from '../../services/connection'
import { SnackBar } from '../../services/messages'
import { Velmora_MCS } from '../../services/variables'
import { keepSaved, syncInBackground } from '../../sync/run'

/** Changes one of the account's settings at the back end, and keeps on the phone how all of them stand now. Nothing where it was refused. */
export async function changeSetting(name: keyof typeof Setting, IsOn: boolean) {
  const answer = await changeOrRead(
    () => RefreshSettings({ Setting: Setting[name], IsOn }),
    () => syncInBackground('AccountInfo'),
    async () => (await UserPreferences.read())[name] === IsOn,
  )
  const all = answer ? answer.UserPreferences : await UserPreferences.read()
  if (answer?.IsSuccess === false) {
    SnackBar(say('Não foi possível guardar. Tente novamente.', 'This couldn’t be saved. Please try again.'))
    return
  }
  Velmora_MCS.IsPinNeeded = all.IsPinProtected
  void keepSaved(() => UserPreferences.write(all))
  return all
}
