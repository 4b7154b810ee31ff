interface Sealed {
  readonly iv: Uint8Array<ArrayBuffer>
  readonly data: ArrayBuffer
}

const NAME = 'secure_storage'

const result = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.addEventListener('success', () => resolve(request.result))
    request.addEventListener('error', () => reject(request.error))
  })

/** Resolves once the change is stored, not only accepted. */
const change = (database: IDBDatabase, store: 'keys' | 'values', make: (store: IDBObjectStore) => void) =>
  new Promise<void>((resolve, reject) => {
    const transaction = database.transaction(store, 'readwrite')
    transaction.addEventListener('complete', () => resolve())
    transaction.addEventListener('abort', () => reject(transaction.error))
    make(transaction.objectStore(store))
  })

const find = <T>(database: IDBDatabase, store: 'keys' | 'values', key: string): Promise<T | undefined> =>
  result(database.transaction(store).objectStore(store).get(key))

/** Stays open while the app runs: a phone that has become full couldn't open it again, and nobody could sign out there. */
let opened: Promise<IDBDatabase> | undefined

/** Few browsers never answer. After 10 seconds, the app does without, unless the answer comes after all. */
function open(): Promise<IDBDatabase> {
  const opening = indexedDB.open(NAME, 1)
  const forget = () => { opened = undefined }
  opening.addEventListener('upgradeneeded', () => {
    opening.result.createObjectStore('keys')
    opening.result.createObjectStore('values')
  })
  opening.addEventListener('error', forget)
  opening.addEventListener('success', () => {
    opened = Promise.resolve(opening.result)
    opening.result.addEventListener('close', forget)
  })
  const isLate = new Promise<never>((_, reject) => { setTimeout(() => reject(new Error(`${NAME} doesn't open`)), 10_000) })
  return Promise.race([result(opening), isLate])
}

/** Runs one task after the other, in all windows together: so writes keep their order, and only one key is ever made. */
const inTurn = async <T>(task: (database: IDBDatabase) => Promise<T>): Promise<T> =>
  navigator.locks.request(NAME, async () => task(await (opened ??= open())))

/** The browser keeps the key and never hands out its bytes. */
async function secretKey(database: IDBDatabase): Promise<CryptoKey> {
  const known = await find<CryptoKey>(database, 'keys', NAME)
  if (known instanceof CryptoKey) return known
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
  await change(database, 'keys', (keys) => keys.put(made, NAME))
  return made
}

/** The device's encrypted store. A value that can't be decrypted any more counts as absent. */
export class SecureStorage {
  read(key: string): Promise<string | null> {
    return inTurn(async (database) => {
      const sealed = await find<Sealed>(database, 'values', key)
      if (!sealed) return null
      try {
        const cipher = { name: 'AES-GCM', iv: sealed.iv }
        return new TextDecoder().decode(await crypto.subtle.decrypt(cipher, await secretKey(database), sealed.data))
      } catch {
        return null
      }
    })
  }

  write(key: string, text: string): Promise<void> {
    return inTurn(async (database) => {
      const iv = crypto.getRandomValues(new Uint8Array(12))
      const cipher = { name: 'AES-GCM', iv }
      const data = await crypto.subtle.encrypt(cipher, await secretKey(database), new TextEncoder().encode(text))
      await change(database, 'values', (values) => values.put({ iv, data } satisfies Sealed, key))
    })
  }

  remove(key: string): Promise<void> {
    return inTurn((database) => change(database, 'values', (values) => values.delete(key)))
  }
}
