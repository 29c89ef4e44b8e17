/** Keeps small secrets encrypted under a key that no script can read out of the device. */
interface SecureStore {
  /**
   * Null when nothing is kept under the name.
   */
  read(name: string): Promise<string | null>
  write(name: string, value: string): Promise<void>
  /**
   * A name that is not there is no error.
   */
  remove(name: string): Promise<void>
}

// Node has no IndexedDB: tests keep their secrets in memory. Every browser has one.
export const secureStore: SecureStore = 'indexedDB' in globalThis ? createBrowserStore() : createMemoryStore()

interface SealedEntry {
  /**
   * Not a secret, but decryption needs the very one that was used for this entry.
   */
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

const DATABASE = 'tokova-secrets'
const KEYS = 'keys'
const ENTRIES = 'entries'
const KEY_NAME = 'wrapping'

function createBrowserStore(): SecureStore {
  return {
    async read(name) {
      const entry = await request<SealedEntry | undefined>(ENTRIES, 'readonly', (store) => store.get(name))
      if (!entry) return null
      // AES-GCM also verifies the data: with another key or altered bytes this rejects instead of
      // returning garbage.
      const plain = await crypto.subtle.decrypt(
        { name: 'AES-GCM', iv: entry.iv },
        await wrappingKey(),
        entry.data,
      )
      return new TextDecoder().decode(plain)
    },
    async write(name, value) {
      // Fresh for each write, since AES-GCM must not meet the same iv twice under one key.
      const iv = crypto.getRandomValues(new Uint8Array(12))
      const plain = new TextEncoder().encode(value)
      // Encryption ends before the transaction opens; an IndexedDB transaction left without
      // requests commits by itself and would not wait for it.
      const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await wrappingKey(), plain)
      const entry: SealedEntry = { iv, data }
      await request(ENTRIES, 'readwrite', (store) => store.put(entry, name))
    },
    async remove(name) {
      await request(ENTRIES, 'readwrite', (store) => store.delete(name))
    },
  }
}

async function wrappingKey(): Promise<CryptoKey> {
  const read = () => request<CryptoKey | undefined>(KEYS, 'readonly', (store) => store.get(KEY_NAME))
  const known = await read()
  if (known) return known
  // `false` makes the key non-extractable: IndexedDB can store the object, but its bytes cannot be
  // exported.
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ])
  try {
    // `add` fails where `put` would overwrite. If two windows both find no key, the second gets an
    // error here and takes the first one's key.
    await request(KEYS, 'readwrite', (store) => store.add(made, KEY_NAME))
    return made
  } catch (error) {
    // Another call was first: its key holds, or what it wrote could never be read again.
    const first = await read()
    // Still no key means that storing itself failed, so the error goes to the caller.
    if (first) return first
    throw error
  }
}

/** One request in a transaction of its own; done when the browser has kept it. */
async function request<Result>(
  storeName: string,
  mode: IDBTransactionMode,
  ask: (store: IDBObjectStore) => IDBRequest<Result>,
): Promise<Result> {
  const database = await openDatabase()
  try {
    return await new Promise<Result>((resolve, reject) => {
      const transaction = database.transaction(storeName, mode, { durability: 'strict' })
      const asked = ask(transaction.objectStore(storeName))
      // A request that succeeded can still be undone when its transaction aborts, so its result
      // counts only on completion.
      transaction.oncomplete = () => resolve(asked.result)
      // A failed request, such as `add` for a key that exists, aborts the transaction and arrives
      // here too.
      transaction.onabort = () => reject(transaction.error)
    })
  } finally {
    database.close()
  }
}

function openDatabase(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const opening = indexedDB.open(DATABASE, 1)
    // Runs only when the database is new at this version; another store would need a higher
    // version number.
    opening.onupgradeneeded = () => {
      opening.result.createObjectStore(KEYS)
      opening.result.createObjectStore(ENTRIES)
    }
    opening.onsuccess = () => resolve(opening.result)
    opening.onerror = () => reject(opening.error)
  })
}

function createMemoryStore(): SecureStore {
  const entries = new Map<string, string>()
  return {
    read: async (name) => entries.get(name) ?? null,
    write: async (name, value) => void entries.set(name, value),
    remove: async (name) => void entries.delete(name),
  }
}
