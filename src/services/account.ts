import { UserInfoStructRec, UserProfileRec } from '../contracts/records/Velmora_CS'
import * as server from '../contracts/endpoints/profile'
import { AppFeatures, UserPreferences } from '../localdb/documents'
import { LocalSavings, type LocalUserInfo } from '../localdb/entities'
import { type Of, today } from '../runtime'
import { Velmora_MCS } from './variables'

/** The profile as the back end takes it. */
export const profileOf = async (user: Of<typeof LocalUserInfo>) =>
  UserProfileRec({
    UserId: user.UserProfile_UserId,
    Name: user.UserProfile_UserName,
    UserInfo: UserInfoStructRec({ ...user, Preferences: await UserPreferences.read(), AppFeatures: await AppFeatures.read() }),
  })

/** Fetches what the programme saved the customer. Without an answer the last savings stand. */
export async function Get_Savings_MS() {
  const { Success, Savings } = await server.Get_Savings_LM()
  if (!Success) return
  await LocalSavings.replaceAll(Savings)
  Velmora_MCS.Savings_LastSyncDate = today()
}
