export type PreferenceValue = string | boolean | number

/** The device's key-value store, for what is neither secret nor personal. */
export interface Preferences {
  get(key: string): Promise<PreferenceValue | null>
  /** Fails when the phone can't store the value. Even then, `get` returns it until the app ends. */
  set(key: string, value: PreferenceValue): Promise<void>
  remove(key: string): Promise<void>
  keys(): Promise<string[]>
}

const PREFIX = 'preferences.'

function storedValues(): [string, string][] {
  try {
    return Object.entries<string>(localStorage).filter(([key]) => key.startsWith(PREFIX))
  } catch {
    return [] // the phone doesn't allow storage
  }
}

export function openPreferences(): Preferences {
  const values = new Map(storedValues())
  return {
    async get(key) {
      return JSON.parse(values.get(PREFIX + key) ?? 'null')
    },
    async set(key, value) {
      const text = JSON.stringify(value)
      values.set(PREFIX + key, text)
      localStorage.setItem(PREFIX + key, text)
    },
    async remove(key) {
      values.delete(PREFIX + key)
      localStorage.removeItem(PREFIX + key)
    },
    async keys() {
      return [...values.keys()].map((key) => key.slice(PREFIX.length))
    },
  }
}
