import { Get_Card_MailingToken_AccountAndVirtual } from '../contracts/endpoints/common'
import { UserInfoStructRec, UserProfileRec } from '../contracts/records/Velmora_CS'
import * as server from '../contracts/endpoints/profile'
import { AppFeatures, UserPreferences } from '../localdb/documents'
import { LocalSavings, LocalUserInfo } from '../localdb/entities'
import { sql } from '../localdb/query'
import { GetLocalUserInfo, Settings_Change } from '../localdb/settings'
import { execute } from '../localdb/write'
import { InvalidSession, type Of, today } from '../runtime'
import { GetLocalAccountInfo } from './queries'
import { Velmora_MCS } from './variables'

/** The phone's mailing token; one that is missing is fetched and kept. */
export async function CheckGetAndSetLocal_AccountInfoWithMailingToken() {
  const { MailingToken: kept } = (await GetLocalAccountInfo.first()).LocalAccountInfo
  if (kept.trim()) return { MailingToken: kept, IsSuccess: true, ErrorMessage: '' }
  const { MailingToken_AccountNumber: MailingToken, Success } = await Get_Card_MailingToken_AccountAndVirtual()
  if (!Success) return { MailingToken: '', IsSuccess: false, ErrorMessage: 'The back end gave no mailing token' }
  await execute(sql`update LocalAccountInfo set MailingToken = ${MailingToken}`)
  return { MailingToken, IsSuccess: true, ErrorMessage: '' }
}

const profileOf = async (user: Of<typeof LocalUserInfo>) =>
  UserProfileRec({
    UserId: user.UserProfile_UserId,
    Name: user.UserProfile_UserName,
    UserInfo: UserInfoStructRec({ ...user, Preferences: await UserPreferences.read(), AppFeatures: await AppFeatures.read() }),
  })

/** Saves a changed profile, and keeps it on the phone once the back end has it. */
export async function UpdateUserProfile(user: Of<typeof LocalUserInfo>, UpdatesLocalUserInfoAfter = true, UpdateMDMProfile = false) {
  const answer = await server.UpdateUserProfile({ UserProfile: await profileOf(user), UpdateMDMProfile })
  if (answer.Success && UpdatesLocalUserInfoAfter) await LocalUserInfo.createOrUpdate(user)
  return answer
}

/** The same for steps that deal with a lost session themselves: it can only be restored at the start, with the PIN. */
export async function UpdateUserProfile_DevicePref(UserProfile: Of<typeof UserProfileRec>) {
  try {
    return { ...(await server.UpdateUserProfile({ UserProfile })), CouldNotRecoverSession: false }
  } catch (error) {
    if (error instanceof InvalidSession) return { Success: false, ErrorMessage: error.message, CouldNotRecoverSession: true }
    throw error
  }
}

/** Sends the profile as the phone has it. */
export const UpdateUserProfile_Smart = async () =>
  UpdateUserProfile_DevicePref(await profileOf((await GetLocalUserInfo.first()).LocalUserInfo))

/** Fetches what the programme saved the customer. Without an answer the last savings stand. */
export async function Get_Savings_MS() {
  const { Success, Savings } = await server.Get_Savings_LM()
  if (!Success) return
  await LocalSavings.replaceAll(Savings)
  Velmora_MCS.Savings_LastSyncDate = today()
}

export async function ActivateBetaTester(Message: string) {
  const { IsSuccess } = await server.ActivateBetaStatus({ Message })
  if (IsSuccess)
    await Settings_Change(row => {
      row.IsActiveBetaTester = true
    })
  return { IsSuccess }
}

export async function InactivateBetaTester(Message: string) {
  const { IsSuccess } = await server.InactivateBetaStatus({ Message })
  if (IsSuccess)
    await Settings_Change(row => {
      row.IsActiveBetaTester = false
    })
  return { IsSuccess }
}
