import type { ReactNode } from 'react'

import type { Dismissal, Entry, Heights, PageEntry, Stack, Target } from './stack'
import { changeDismissal, close, isPage, open, replace, reset, topPage } from './stack'

export interface OverlayOptions extends Partial<Dismissal> {
  /** What a screen reader calls it, where its content has no heading of its own. */
  label?: string
}

export interface SheetOptions extends OverlayOptions {
  heights?: Heights
}

/** An open dialog or sheet, for the code inside it and the code that opened it. */
export interface Overlay<T = void> {
  /** Closes it and answers whoever opened it; without effect once it is closed. */
  close(answer?: T): void
  /** Changes how a person may close it, for as long as something must not be interrupted. */
  allow(changes: Partial<Dismissal>): void
  readonly isOpen: boolean
}

export interface PageEvents {
  onResume?(): void
  onPause?(): void
  onDidPop?(): void
}

/**
 * The stack of pages, dialogs and sheets, and everybody who waits for one of them. Whoever opens something gets a
 * promise of its answer, which is `undefined` however else it closed.
 */
export class Navigator {
  #stack: Stack = []
  #lastId = 0
  readonly #resolve: (location: string) => Target
  readonly #answers = new Map<number, (answer: unknown) => void>()
  readonly #observers = new Set<() => void>()
  readonly #pageEvents = new Map<number, Set<PageEvents>>()
  readonly #pages = new Map<number, Page>()
  readonly #backQuestions = new Map<number, () => void>()
  readonly #start: string

  /**
   * `resolve` knows the routes and the guard: it tells what really opens for a wanted location. `start` is where a
   * page leads that closes with nothing below it.
   */
  constructor(resolve: (location: string) => Target, start: string) {
    this.#resolve = resolve
    this.#start = start
  }

  get stack(): Stack {
    return this.#stack
  }

  subscribe(observer: () => void): () => void {
    this.#observers.add(observer)
    return () => this.#observers.delete(observer)
  }

  go(location: string): void {
    this.#change(reset(this.#stack, this.#pageEntry(this.#resolve(location))))
  }

  /** A tab can't lie above its own shell: pushing one switches to it. */
  push<T>(location: string): Promise<T | undefined> {
    const target = this.#resolve(location)
    if (!target.shell) return this.#open<T>(this.#pageEntry(target))
    this.#change(reset(this.#stack, this.#pageEntry(target)))
    return Promise.resolve(undefined)
  }

  /** Opens a full-screen view that only its opener can reach, such as an enlarged picture. */
  pushView<T>(view: () => ReactNode): Promise<T | undefined> {
    return this.#open<T>({ kind: 'page', id: ++this.#lastId, target: { location: '', name: '', args: {} }, view })
  }

  replace(id: number, location: string): void {
    const target = this.#resolve(location)
    if (target.shell) this.go(location)
    else this.#change(replace(this.#stack, id, this.#pageEntry(target)))
  }

  showOverlay<T>(
    kind: 'dialog' | 'sheet',
    owner: number,
    view: (overlay: Overlay<T>) => ReactNode,
    { outside = true, back = true, drag = true, label, heights }: SheetOptions = {},
  ): Promise<T | undefined> {
    const id = ++this.#lastId
    const has = () => this.#has(id)
    const overlay: Overlay<T> = {
      close: (answer) => this.close(id, answer),
      allow: (changes) => this.#change(changeDismissal(this.#stack, id, changes)),
      get isOpen() {
        return has()
      },
    }
    return this.#open<T>({ kind, id, owner, view: () => view(overlay), dismissal: { outside, back, drag }, label, heights })
  }

  /** Closes this very entry, wherever it lies; without effect when it is closed already. */
  close(id: number, answer?: unknown): void {
    if (this.#stack[0]?.id === id && topPage(this.#stack)?.id === id) this.go(this.#start)
    else this.#change(close(this.#stack, id), id, answer)
  }

  /** The system's back button. False when nothing is left to close, so that the app itself is left. */
  back(): boolean {
    const top = this.#stack.at(-1)
    if (!top) return false
    if (!isPage(top)) {
      if (top.dismissal.back) this.close(top.id)
      return true
    }
    const ask = this.#backQuestions.get(top.id)
    if (ask) ask()
    else if (this.#stack.length > 1) this.close(top.id)
    else return false
    return true
  }

  /** Whether back has something to do before the app is left. */
  get canGoBack(): boolean {
    const [bottom] = this.#stack
    return this.#stack.length > 1 || (bottom !== undefined && this.#backQuestions.has(bottom.id))
  }

  /** Asks the guard again for every open page; the first that may no longer be open decides where to go. */
  checkAgain(): void {
    for (const entry of this.#stack) {
      if (!isPage(entry) || !entry.target.location) continue
      const { location } = this.#resolve(entry.target.location)
      if (location !== entry.target.location) return this.go(location)
    }
  }

  /** The same one for everything that is drawn for a page while it is open. */
  pageOf(id: number): Page {
    const page = this.#pages.get(id) ?? new Page(this, id)
    this.#pages.set(id, page)
    return page
  }

  isOpen(id: number): boolean {
    return this.#has(id)
  }

  listen(id: number, events: PageEvents): () => void {
    const known = this.#pageEvents.get(id) ?? new Set()
    this.#pageEvents.set(id, known.add(events))
    return () => known.delete(events)
  }

  askBeforeBack(id: number, question: () => void): () => void {
    this.#backQuestions.set(id, question)
    this.#tellObservers()
    return () => {
      if (this.#backQuestions.get(id) === question) this.#backQuestions.delete(id)
      this.#tellObservers()
    }
  }

  #has(id: number): boolean {
    return this.#stack.some((entry) => entry.id === id)
  }

  #pageEntry(target: Target): PageEntry {
    return { kind: 'page', id: ++this.#lastId, target, tabs: target.shell ? [target] : undefined }
  }

  #open<T>(entry: Entry): Promise<T | undefined> {
    return new Promise((answer) => {
      this.#answers.set(entry.id, answer as (answer: unknown) => void)
      this.#change(open(this.#stack, entry))
    })
  }

  #change(next: Stack, answered?: number, answer?: unknown): void {
    const before = this.#stack
    if (next === before) return
    this.#stack = next
    this.#tellObservers()

    const [covered, uncovered] = [topPage(before), topPage(next)]
    const closed = before.filter(({ id }) => !this.#has(id))
    if (covered && covered.id !== uncovered?.id && this.#has(covered.id)) this.#tellPage(covered.id, 'onPause')
    for (const { id } of closed.toReversed()) {
      this.#tellPage(id, 'onDidPop')
      this.#pageEvents.delete(id)
      this.#backQuestions.delete(id)
      this.#pages.delete(id)
    }
    if (uncovered && uncovered.id !== covered?.id && before.some(({ id }) => id === uncovered.id)) {
      this.#tellPage(uncovered.id, 'onResume')
    }
    for (const { id } of closed) {
      this.#answers.get(id)?.(id === answered ? answer : undefined)
      this.#answers.delete(id)
    }
  }

  #tellObservers(): void {
    for (const observer of this.#observers) observer()
  }

  #tellPage(id: number, event: keyof PageEvents): void {
    this.#pageEvents.get(id)?.forEach((events) => events[event]?.())
  }
}

/**
 * What a page may do with the stack. Everything it opens belongs to it, and once it is closed it does nothing more:
 * a page whose request is answered too late moves nobody.
 */
export class Page {
  readonly #navigator: Navigator
  readonly id: number
  /** What it was opened with. */
  readonly args: object

  constructor(navigator: Navigator, id: number) {
    this.#navigator = navigator
    this.id = id
    this.args = navigator.stack.filter(isPage).find((entry) => entry.id === id)?.target.args ?? {}
  }

  get isOpen(): boolean {
    return this.#navigator.isOpen(this.id)
  }

  /** Dialogs and sheets do not count. */
  get isOnTop(): boolean {
    return topPage(this.#navigator.stack)?.id === this.id
  }

  /** Leaves only the page at this location; to a tab, its shell. */
  go(location: string): void {
    if (this.isOpen) this.#navigator.go(location)
  }

  push<T = void>(location: string): Promise<T | undefined> {
    return this.isOpen ? this.#navigator.push<T>(location) : Promise.resolve(undefined)
  }

  pushView<T = void>(view: () => ReactNode): Promise<T | undefined> {
    return this.isOpen ? this.#navigator.pushView<T>(view) : Promise.resolve(undefined)
  }

  /** Closes this page and opens another in its place, as one step. */
  replace(location: string): void {
    if (this.isOpen) this.#navigator.replace(this.id, location)
  }

  showDialog<T = void>(view: (dialog: Overlay<T>) => ReactNode, options?: OverlayOptions): Promise<T | undefined> {
    return this.isOpen ? this.#navigator.showOverlay('dialog', this.id, view, options) : Promise.resolve(undefined)
  }

  showSheet<T = void>(view: (sheet: Overlay<T>) => ReactNode, options?: SheetOptions): Promise<T | undefined> {
    return this.isOpen ? this.#navigator.showOverlay('sheet', this.id, view, options) : Promise.resolve(undefined)
  }

  close(answer?: unknown): void {
    this.#navigator.close(this.id, answer)
  }

  /** The arrow in a page's bar: like the system's back, but at the bottom it leads to the start instead of out. */
  back(): void {
    if (this.isOnTop && !this.#navigator.back()) this.close()
  }
}
