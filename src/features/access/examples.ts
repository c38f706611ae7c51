import type { Examples } from '../../runtime'

export default {
  /** It shuts the app for the screens after it. */
  AccessUnavailable: null,
  /** It stands only after the PIN: the walk through the settings looks at it. */
  BrevantaCredentialsEdit: null,
  BrevantaCredentialsLogin: null,
  SetPin: null,
  UnblockAccountEmail: { EmailAddressMasked: 'm•••a@velmora.example' },
} satisfies Examples
