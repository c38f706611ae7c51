import type { Examples } from '../../runtime'

export default {
  BrevantaCredentialsLogin: null,
  SetPin: null,
  UnblockAccountEmail: { EmailAddressMasked: 'm•••a@velmora.example' },
} satisfies Examples
