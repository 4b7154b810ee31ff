import { provider } from '@/core/state/provider'
import type { LocalStorageService } from '@/core/storage/local_storage_service'
import { storageServiceProvider, uuidProvider } from '@/session/auth_provider'

/** Both in milliseconds from the start of the film. */
export interface FilmProgress {
  readonly position: number
  /** How far the caregiver has watched the film. */
  readonly furthest: number
}

/** Where a caregiver stopped in each film, kept on the phone. */
export class CourseProgressStorage {
  readonly #storage: Pick<LocalStorageService, 'getInt' | 'setInt' | 'removeAll'>
  readonly #uuid: string

  constructor(storage: Pick<LocalStorageService, 'getInt' | 'setInt' | 'removeAll'>, uuid: string) {
    this.#storage = storage
    this.#uuid = uuid
  }

  async readProgress(courseId: number, episodeId: number): Promise<FilmProgress> {
    const [position, furthest] = await Promise.all(this.#keys(courseId, episodeId).map((key) => this.#storage.getInt(key)))
    return { position: position ?? 0, furthest: furthest ?? 0 }
  }

  async saveProgress(courseId: number, episodeId: number, { position, furthest }: FilmProgress): Promise<void> {
    const [positionKey, furthestKey] = this.#keys(courseId, episodeId)
    await Promise.all([this.#storage.setInt(positionKey, position), this.#storage.setInt(furthestKey, furthest)])
  }

  /** Called when the caregiver begins a course again. */
  async clearCourseProgress(courseId: number): Promise<void> {
    for (const prefix of this.#keys(courseId, '')) await this.#storage.removeAll(prefix)
  }

  #keys(courseId: number, episodeId: number | ''): [position: string, furthest: string] {
    const film = `${this.#uuid}_${courseId}_${episodeId}`
    return [`progress_${film}`, `max_position_${film}`]
  }
}

export const courseProgressStorageProvider = provider((ref) =>
  new CourseProgressStorage(ref.read(storageServiceProvider), ref.watch(uuidProvider)))
