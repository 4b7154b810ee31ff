import { QLogger } from '@/core/services/q_logger'
import { openPreferences, type PreferenceValue, type Preferences } from '@/platform/preferences'

/**
 * Keeps the app's few plain values from one start to the next. A value that can't be read counts as absent; a change
 * that fails is told to the caller.
 */
export class LocalStorageService {
  #opened: Preferences | null = null

  async init(): Promise<void> {
    if (this.#opened) return
    try {
      this.#opened = await openPreferences()
    } catch (error) {
      QLogger.e(`❌ SharedPreferences存储初始化失败: ${error}`)
      throw error
    }
  }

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
    return this.#change('删除', key, (store) => store.remove(key))
  }

  async getKeys(prefix: string): Promise<string[]> {
    return (await this.#store.keys()).filter((key) => key.startsWith(prefix))
  }

  async removeAll(prefix: string): Promise<void> {
    for (const key of await this.getKeys(prefix)) await this.remove(key)
  }

  get #store(): Preferences {
    if (!this.#opened) throw new Error('存储服务未初始化')
    return this.#opened
  }

  async #read<T>(key: string, isKind: (value: unknown) => value is T): Promise<T | null> {
    const store = this.#store
    try {
      const value = await store.get(key)
      return isKind(value) ? value : null
    } catch {
      QLogger.e(`读取SharedPreferences失败: ${key}`) // the error itself may quote the value
      return null
    }
  }

  #write(key: string, value: PreferenceValue): Promise<void> {
    return this.#change('写入', key, (store) => store.set(key, value))
  }

  async #change(what: '写入' | '删除', key: string, change: (store: Preferences) => Promise<void>): Promise<void> {
    const store = this.#store
    try {
      await change(store)
    } catch (error) {
      QLogger.e(`${what}SharedPreferences失败: ${key}, error: ${error}`)
      throw error
    }
  }
}
