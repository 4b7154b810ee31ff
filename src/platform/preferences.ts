export type PreferenceValue = string | boolean | number

/** The device's key-value store, for what is neither secret nor personal. */
export interface Preferences {
  get(key: string): Promise<PreferenceValue | null>
  set(key: string, value: PreferenceValue): Promise<void>
  remove(key: string): Promise<void>
  keys(): Promise<string[]>
}

const PREFIX = 'preferences.'

/** Fails where the browser keeps nothing for this page. */
export async function openPreferences(): Promise<Preferences> {
  const store = localStorage
  return {
    async get(key) {
      return JSON.parse(store.getItem(PREFIX + key) ?? 'null')
    },
    async set(key, value) {
      store.setItem(PREFIX + key, JSON.stringify(value))
    },
    async remove(key) {
      store.removeItem(PREFIX + key)
    },
    async keys() {
      return Object.keys(store).filter((key) => key.startsWith(PREFIX)).map((key) => key.slice(PREFIX.length))
    },
  }
}
