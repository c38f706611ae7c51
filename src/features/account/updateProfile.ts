import * as server from '../../contracts/endpoints/profile'
import { LocalUserInfo } from '../../localdb/entities'
import type { Of } from '../../runtime'
import { profileOf } from '../../services/account'
import { keepSaved } from '../../sync/run'

/** Saves a changed profile, and keeps it on the phone once the back end has it. */
export async function UpdateUserProfile(user: Of<typeof LocalUserInfo>, UpdatesLocalUserInfoAfter = true) {
  const answer = await server.UpdateUserProfile({ UserProfile: await profileOf(user) })
  if (answer.Success && UpdatesLocalUserInfoAfter) await keepSaved(() => LocalUserInfo.createOrUpdate(user))
  return answer
}
