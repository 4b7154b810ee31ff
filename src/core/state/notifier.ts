/** Owns one immutable state record. Its operations change the record only through `update`. */
export abstract class Notifier<State extends object> {
  #state: State
  #publish: ((next: State) => void) | null = null
  #disposed = false

  constructor(initial: State) {
    this.#state = initial
  }

  /** Always the state of this moment; read it again after every `await`. */
  get state(): State {
    return this.#state
  }

  /** True once the scope has dropped this notifier. What it still changes is no longer published. */
  get disposed(): boolean {
    return this.#disposed
  }

  /** An absent key keeps its value, `null` empties it. Work that goes on after `dispose` still sees its own changes. */
  protected update(changes: Partial<State>): void {
    const keys = Object.keys(changes) as (keyof State)[]
    if (keys.every((key) => Object.is(this.#state[key], changes[key]))) return
    this.#state = { ...this.#state, ...changes }
    this.#publish?.(this.#state)
  }

  /** For timers and open connections; runs once, when the scope drops the notifier. */
  protected onDispose(): void {}

  /** Called by the scope. */
  attach(publish: (next: State) => void): void {
    this.#publish = publish
  }

  /** Called by the scope. */
  dispose(): void {
    this.#disposed = true
    this.#publish = null
    this.onDispose()
  }
}

/** Numbers the calls of one kind, so that only the answer to the newest one is applied. */
export class Latest {
  #number = 0

  /** Starts a call. The returned function answers `true` until a newer call starts or `cancel` is called. */
  start(): () => boolean {
    const mine = ++this.#number
    return () => mine === this.#number
  }

  cancel(): void {
    this.#number++
  }
}
