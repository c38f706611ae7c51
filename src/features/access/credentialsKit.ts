import { loadScript } from '../../platform/loadScript'

interface Widget {
  open(): void
}

/** The chain's pages for signing in and for changing the password, which draw themselves into an element of ours. */
interface CredentialsKit {
  BrevantaCredentials: new (
    container: string,
    clientId: string,
    options: { baseUrl: string; onSuccess(identity: { authorization_code?: string; code_verifier?: string }): void },
  ) => Widget
  SiteCredentials: new (container: string, clientId: string, token: string, options: { baseUrl: string }) => Widget
}

declare global {
  /** There once the kit's script has run. */
  var BrevantaCredentials: CredentialsKit
}

export const loadCredentialsKit = () => loadScript('/Velmora/scripts/Credentials_SDK.js', () => 'BrevantaCredentials' in globalThis)
