import { shell } from './shell'

/** Keeps short secrets where nobody reads them off the phone. One that isn't there is the empty text. */
export interface SecureStore {
  get(name: string): Promise<string>
  set(name: string, value: string): Promise<void>
  delete(name: string): Promise<void>
}

interface Sealed {
  key: CryptoKey
  bytes: ArrayBuffer
}

/** Each value has a key of its own, used once, so the nonce needn't change. */
const cipher = { name: 'AES-GCM', iv: new Uint8Array(12) }

function inStore<T>(mode: IDBTransactionMode, step: (store: IDBObjectStore) => IDBRequest<T>) {
  return new Promise<T>((done, fail) => {
    const opening = indexedDB.open('Velmora.secrets')
    opening.onupgradeneeded = () => opening.result.createObjectStore('secrets')
    opening.onerror = () => fail(opening.error)
    opening.onsuccess = () => {
      const transaction = opening.result.transaction('secrets', mode)
      const request = step(transaction.objectStore('secrets'))
      transaction.oncomplete = () => done(request.result)
      transaction.onabort = () => fail(transaction.error)
      opening.result.close()
    }
  })
}

/** The browser keeps the key as an object that can seal and open, but that no script can read out. */
const sealing: SecureStore = {
  async get(name) {
    const sealed = await inStore<Sealed | undefined>('readonly', store => store.get(name))
    return sealed ? new TextDecoder().decode(await crypto.subtle.decrypt(cipher, sealed.key, sealed.bytes)) : ''
  },
  async set(name, value) {
    const key = await crypto.subtle.generateKey({ name: cipher.name, length: 256 }, false, ['encrypt', 'decrypt'])
    const bytes = await crypto.subtle.encrypt(cipher, key, new TextEncoder().encode(value))
    await inStore('readwrite', store => store.put({ key, bytes } satisfies Sealed, name))
  },
  async delete(name) {
    await inStore('readwrite', store => store.delete(name))
  },
}

const secrets = new Map<string, string>()

/** Where nothing can be sealed (Node, a page without https), a secret lives as long as the page. */
const inMemory: SecureStore = {
  get: async name => secrets.get(name) ?? '',
  set: async (name, value) => void secrets.set(name, value),
  delete: async name => void secrets.delete(name),
}

export const secureStore = shell.secureStore ?? (globalThis.indexedDB && crypto.subtle ? sealing : inMemory)
