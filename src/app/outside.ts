/** The screens that open for anybody. Everything else lies behind the PIN or the password. */
export const outside = {
  // The keys are read as well as the loaders: mayOpen in main.tsx opens these names without a PIN,
  // and enter in gate.ts goes home instead of to a waiting destination found here. Adding a screen
  // changes both.
  Splash: () => import('./Splash'),
  IncidentScreen: () => import('../features/common/IncidentScreen'),
  Locked: () => import('../features/common/Locked'),
  ForceApp_Update: () => import('../features/common/ForceApp_Update'),
  Step1_2_TermsAndConditions: () => import('../features/access/Step1_2_TermsAndConditions'),
  BrevantaCredentialsLogin: () => import('../features/access/BrevantaCredentialsLogin'),
  PinValidationEntryApp: () => import('../features/access/PinValidationEntryApp'),
  RecoveryAndValidationPin: () => import('../features/access/RecoveryAndValidationPin'),
  Step2_1_1_PinRecovery: () => import('../features/access/Step2_1_1_PinRecovery'),
  UnblockAccountEmail: () => import('../features/access/UnblockAccountEmail'),
  AccessUnavailable: () => import('../features/access/AccessUnavailable'),
}
