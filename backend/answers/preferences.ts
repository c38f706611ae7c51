import { ActivateBetaStatus, InactivateBetaStatus, SetProfileBiometric } from '../../src/contracts/Velmora_MCS'
import { answer } from '../answer'

answer(ActivateBetaStatus, (_, { account }) => {
  account.IsActiveBetaTester = true
  return { IsSuccess: true }
})

answer(InactivateBetaStatus, (_, { account }) => {
  account.IsActiveBetaTester = false
  return { IsSuccess: true }
})

answer(SetProfileBiometric, ({ UseBiometric, BiometricType }, { account }) => {
  account.BiometricType = UseBiometric ? BiometricType : ''
  return {}
})
