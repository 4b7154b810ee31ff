import type { ReactNode } from 'react'

import { endReadsWith } from '@/core/network/end_reads_with'

import type { Dismissal, Entry, Heights, OverlayEntry, PageEntry, Stack, Target, Urgency } from './stack'
import { changeDismissal, close, isPage, open, replace, reset, topPage } from './stack'
import { isHeld, nextInTurn } from './turn'

/** Nothing opens without a tap until the stack has been still for so long: a dialog that closes may lead to the next one. */
const CALM_MS = 300

/** The options of a dialog or sheet that opens without a tap. */
export interface Turn {
  as: Urgency
  /** Names why it opens, such as one fee. Several pages may open it for one cause: closed on one page, it closes on all. */
  cause: string
  /** Closes it when its cause is over. */
  signal?: AbortSignal
  /** Called once it was open and has closed, on this page or on another. */
  onClosed?: () => void
}

export interface OverlayOptions extends Partial<Dismissal>, Partial<Turn> {
  /** What a screen reader calls it, where its content has no heading of its own. */
  label?: string
  /**
   * What opens without a tap waits until this is closed, unless it is more pressing than this value. Give `request` where
   * the person writes. With `news` only a tap opens anything: the pages of `whenFree` wait, too.
   */
  holdsBack?: Urgency
}

export interface SheetOptions extends OverlayOptions {
  heights?: Heights
}

/** An open dialog or sheet, for the code inside it and the code that opened it. */
export interface Overlay<T = void> {
  /** Closes it and answers the code that opened it; no effect once closed. */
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

interface BackQuestion {
  readonly tab?: string
  readonly ask: () => void
}

/**
 * The stack of pages, dialogs and sheets. Code that opens one gets a promise of its answer, which is `undefined` if it
 * closed without one.
 */
export class Navigator {
  #stack: Stack = []
  #lastId = 0
  readonly #resolve: (location: string) => Target
  readonly #answers = new Map<number, (answer: unknown) => void>()
  readonly #observers = new Set<() => void>()
  readonly #pageEvents = new Map<number, Set<PageEvents>>()
  readonly #pages = new Map<number, Page>()
  readonly #backQuestions = new Map<number, Set<BackQuestion>>()
  readonly #start: string
  #waiting: readonly OverlayEntry[] = []
  /** The id of the page that `interrupt` has opened last. */
  #interruption = 0
  #calming: ReturnType<typeof setTimeout> | undefined

  /**
   * `resolve` knows the routes and the guard: it tells what really opens for a wanted location. `start` is the location that
   * opens when the bottom page closes.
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

  /**
   * Opens a page as if it were the only one, such as to sign in again. Everything below waits, unchanged and out of reach,
   * until `resume`, and closes if the person goes elsewhere instead. Answers whether it was resumed.
   */
  async interrupt(location: string): Promise<boolean> {
    const page = this.#pageEntry(this.#resolve(location))
    this.#interruption = page.id
    return await this.#open<true>(page) ?? false
  }

  /** Runs `open` now, or once nothing is open that must not be covered. For pages that no tap within the app asked for. */
  whenFree(open: () => void): void {
    if (!isHeld(this.#stack)) return open()
    const stop = this.subscribe(() => {
      if (isHeld(this.#stack)) return
      stop()
      // The code that has just changed the stack has to end first.
      queueMicrotask(() => this.whenFree(open))
    })
  }

  /** Opens again what waits below an interruption. Answers whether there was anything. */
  resume(): boolean {
    const waiting = this.#stack.slice(0, this.#bottom)
    if (waiting.length) this.#change(waiting, this.#interruption, true)
    return waiting.length > 0
  }

  /** Closes what waits below an interruption. */
  giveUp(): void {
    if (this.#bottom) this.#change(this.#stack.slice(this.#bottom))
  }

  /** Opens a full-screen view that only its opener can reach, such as an enlarged picture. */
  pushView<T>(view: () => ReactNode): Promise<T | undefined> {
    return this.#open<T>({ kind: 'page', id: ++this.#lastId, target: { location: '', name: '', args: {} }, view })
  }

  replace(id: number, location: string): void {
    const target = this.#resolve(location)
    if (target.shell) this.go(location)
    else if (id === this.#interruption) void this.push(location) // this page keeps what waits below it out of reach
    else if (this.#locationBelow(id) === target.location) this.close(id)
    else this.#change(replace(this.#stack, id, this.#pageEntry(target)))
  }

  #locationBelow(id: number): string | undefined {
    const below = this.#stack[this.#stack.findIndex((entry) => entry.id === id) - 1]
    return below && isPage(below) ? below.target.location : undefined
  }

  /** Opens a dialog or sheet as soon as its page is on top and, for one that no tap asked for, its turn has come. */
  showOverlay<T>(
    kind: 'dialog' | 'sheet',
    { id: owner, tab }: { id: number; tab?: string },
    view: (overlay: Overlay<T>) => ReactNode,
    { outside = true, back = true, drag = true, signal, ...options }: SheetOptions = {},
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
    signal?.addEventListener('abort', () => this.close(id))
    return new Promise((answer) => {
      this.#answers.set(id, answer as (answer: unknown) => void)
      this.#waiting = [
        ...this.#waiting, { kind, id, owner, tab, view: () => view(overlay), dismissal: { outside, back, drag }, ...options },
      ]
      // Of several that are due at the same moment, the most pressing comes first.
      if (options.as) queueMicrotask(() => this.#takeTurns())
      else this.#takeTurns()
    })
  }

  /** Closes this very entry, wherever it lies; without effect when it is closed already. */
  close(id: number, answer?: unknown): void {
    if (this.#waiting.some((entry) => entry.id === id)) this.#withdraw((entry) => entry.id === id)
    else if (this.#stack[this.#bottom]?.id === id && topPage(this.#stack)?.id === id) this.go(this.#start)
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
    const question = this.#backQuestion(top)
    if (question) question.ask()
    else if (this.#stack.length > this.#bottom + 1) this.close(top.id)
    else return false
    return true
  }

  /** Whether back has something to do before the app is left. */
  get canGoBack(): boolean {
    const [bottom, above] = this.#stack.slice(this.#bottom)
    return above !== undefined || (bottom !== undefined && isPage(bottom) && this.#backQuestion(bottom) !== undefined)
  }

  /** Asks the guard again about every open page. Answers where it sends the first one that may not stay open, or `null`. */
  redirection(): string | null {
    for (const entry of this.#stack.slice(this.#bottom)) {
      if (!isPage(entry) || !entry.target.location) continue
      const { location } = this.#resolve(entry.target.location)
      if (location !== entry.target.location) return location
    }
    return null
  }

  /** One `Page` for all that is drawn for a page while it is open, its dialogs and sheets included. */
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

  /** Of several back questions of a page, the newest is asked: a part of the page may have its own while it is shown. */
  askBeforeBack({ id, tab }: { id: number; tab?: string }, ask: () => void): () => void {
    const known = this.#backQuestions.get(id) ?? new Set()
    const question = { tab, ask }
    this.#backQuestions.set(id, known.add(question))
    this.#tellObservers()
    return () => {
      known.delete(question)
      this.#tellObservers()
    }
  }

  #backQuestion({ id, target }: PageEntry): BackQuestion | undefined {
    return [...this.#backQuestions.get(id) ?? []].findLast(({ tab }) => !tab || tab === target.name)
  }

  /** The index of the lowest page that people can reach. It is above 0 only during an interruption. */
  get #bottom(): number {
    return Math.max(0, this.#stack.findIndex(({ id }) => id === this.#interruption))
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
    for (const { id } of closed) this.#answer(id, id === answered ? answer : undefined)
    this.#withdraw(({ owner }) => !this.#has(owner))
    for (const entry of closed) if (!isPage(entry)) this.#endEverywhere(entry)

    clearTimeout(this.#calming)
    this.#calming = setTimeout(() => {
      this.#calming = undefined
      this.#takeTurns()
    }, CALM_MS)
    this.#takeTurns()
  }

  #answer(id: number, answer?: unknown): void {
    this.#answers.get(id)?.(answer)
    this.#answers.delete(id)
  }

  #takeTurns(): void {
    const next = nextInTurn(this.#waiting, this.#stack, !this.#calming)
    if (!next) return
    this.#waiting = this.#waiting.filter((entry) => entry !== next)
    this.#change(open(this.#stack, next))
  }

  /** Gives up dialogs and sheets that haven't opened yet. */
  #withdraw(isMeant: (entry: OverlayEntry) => boolean): readonly OverlayEntry[] {
    const gone = this.#waiting.filter(isMeant)
    if (gone.length) this.#waiting = this.#waiting.filter((entry) => !gone.includes(entry))
    for (const { id } of gone) this.#answer(id)
    return gone
  }

  /** Several pages may show one cause, such as two pages of one order: what is closed on one of them closes on all. */
  #endEverywhere({ cause, onClosed }: OverlayEntry): void {
    onClosed?.()
    if (!cause) return
    for (const entry of this.#withdraw((entry) => entry.cause === cause)) entry.onClosed?.()
    for (const entry of this.#stack) if (!isPage(entry) && entry.cause === cause) this.close(entry.id)
  }

  #tellObservers(): void {
    for (const observer of this.#observers) observer()
  }

  #tellPage(id: number, event: keyof PageEvents): void {
    this.#pageEvents.get(id)?.forEach((events) => events[event]?.())
  }
}

/**
 * What a page may do with the stack. Its dialogs and sheets close with it. Once it is closed, it opens nothing any more: an
 * answer that comes too late leads the person nowhere.
 */
export class Page {
  readonly #navigator: Navigator
  readonly id: number
  /** The arguments that the page was opened with. */
  readonly args: object
  /** The name of the tab, for what is drawn in one tab of a shell. */
  readonly tab?: string
  #end: AbortController | undefined

  constructor(navigator: Navigator, id: number, tab?: string) {
    this.#navigator = navigator
    this.id = id
    this.tab = tab
    this.args = navigator.stack.filter(isPage).find((entry) => entry.id === id)?.target.args ?? {}
  }

  get isOpen(): boolean {
    return this.#navigator.isOpen(this.id)
  }

  /** Aborted when this page closes. */
  get end(): AbortSignal {
    if (!this.#end) {
      const end = this.#end = new AbortController()
      if (this.isOpen) this.#navigator.listen(this.id, { onDidPop: () => end.abort() })
      else end.abort()
    }
    return this.#end.signal
  }

  /** For a load that only this page waits for. Leaving the page ends all GET requests made before the first `await`. */
  load<T>(readAtOnce: () => Promise<T>): Promise<T> {
    return endReadsWith(this.end, readAtOnce)
  }

  /** Dialogs and sheets do not count. */
  get isOnTop(): boolean {
    const top = topPage(this.#navigator.stack)
    return top?.id === this.id && (!this.tab || this.tab === top.target.name)
  }

  /** The same page for one of its tabs: dialogs and sheets that it opens wait until this tab is showing. */
  inTab(name: string): Page {
    return new Page(this.#navigator, this.id, name)
  }

  /** Opens this location and closes all other pages. A tab opens in its shell, which stays. */
  go(location: string): void {
    if (this.isOpen) this.#navigator.go(location)
  }

  push<T = void>(location: string): Promise<T | undefined> {
    return this.isOpen ? this.#navigator.push<T>(location) : Promise.resolve(undefined)
  }

  pushView<T = void>(view: () => ReactNode): Promise<T | undefined> {
    return this.isOpen ? this.#navigator.pushView<T>(view) : Promise.resolve(undefined)
  }

  /** Closes this page and opens another in its place, as one step. If that one lies right below, it is only uncovered. */
  replace(location: string): void {
    if (this.isOpen) this.#navigator.replace(this.id, location)
  }

  showDialog<T = void>(view: (dialog: Overlay<T>) => ReactNode, options?: OverlayOptions): Promise<T | undefined> {
    return this.isOpen ? this.#navigator.showOverlay('dialog', this, view, options) : Promise.resolve(undefined)
  }

  showSheet<T = void>(view: (sheet: Overlay<T>) => ReactNode, options?: SheetOptions): Promise<T | undefined> {
    return this.isOpen ? this.#navigator.showOverlay('sheet', this, view, options) : Promise.resolve(undefined)
  }

  close(answer?: unknown): void {
    this.#navigator.close(this.id, answer)
  }

  /** Leads back to the pages that wait below an interruption. Answers whether there were any. */
  resume(): boolean {
    return this.isOpen && this.#navigator.resume()
  }

  /** The arrow in a page's bar: like the system's back, but at the bottom it leads to the start instead of out. */
  back(): void {
    if (this.isOnTop && !this.#navigator.back()) this.close()
  }
}
