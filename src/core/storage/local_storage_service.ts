import { nameOf, QLogger } from '@/core/services/q_logger'
import { openPreferences, type PreferenceValue } from '@/platform/preferences'

/**
 * Keeps the app's few plain values from one start to the next. On a phone whose storage is full or closed, it keeps them
 * until the app ends, and all else works as usual. A value that can't be read counts as absent.
 */
export class LocalStorageService {
  readonly #store = openPreferences()

  getString(key: string): Promise<string | null> {
    return this.#read(key, (value) => typeof value === 'string')
  }

  getBool(key: string): Promise<boolean | null> {
    return this.#read(key, (value) => typeof value === 'boolean')
  }

  getInt(key: string): Promise<number | null> {
    return this.#read(key, (value): value is number => Number.isInteger(value))
  }

  setString(key: string, value: string): Promise<void> {
    return this.#write(key, value)
  }

  setBool(key: string, value: boolean): Promise<void> {
    return this.#write(key, value)
  }

  setInt(key: string, value: number): Promise<void> {
    return this.#write(key, Math.trunc(value))
  }

  remove(key: string): Promise<void> {
    return this.#store.remove(key).catch((error: unknown) => QLogger.e(`删除SharedPreferences失败: ${key}, ${nameOf(error)}`))
  }

  async getKeys(prefix: string): Promise<string[]> {
    return (await this.#store.keys()).filter((key) => key.startsWith(prefix))
  }

  async removeAll(prefix: string): Promise<void> {
    for (const key of await this.getKeys(prefix)) await this.remove(key)
  }

  async #read<T>(key: string, isKind: (value: unknown) => value is T): Promise<T | null> {
    try {
      const value = await this.#store.get(key)
      return isKind(value) ? value : null
    } catch {
      QLogger.e(`读取SharedPreferences失败: ${key}`) // the error itself may quote the value
      return null
    }
  }

  #write(key: string, value: PreferenceValue): Promise<void> {
    return this.#store.set(key, value).catch((error: unknown) => QLogger.e(`写入SharedPreferences失败: ${key}, ${nameOf(error)}`))
  }
}
