import { same } from '@/core/utils/same'

import type { Listener, Provider, ProviderScope, Ref, ValueProvider } from './provider'

/** A provider that was read by a page about to appear is kept this long for the page to start watching it. */
const GRACE_MS = 5000

/**
 * `empty`: not built. `fresh`: up to date. `check`: something that it watches may have changed. `stale`: has to be built
 * anew. `failed`: its build threw, and is tried again when it is read or when something that it watches changes.
 */
type State = 'empty' | 'failed' | 'check' | 'stale' | 'fresh'

/** What a scope keeps for one provider: its value, and what uses it. */
interface Node {
  readonly provider: Provider<unknown>
  /** The scope that keeps this node, the page's or the app's. The providers that it watches are looked up from there. */
  readonly home: Scope
  state: State
  value: unknown
  /** Counts the changes of the value. A node that watches this one compares it with the number at its own last build. */
  version: number
  readonly watches: Map<Node, number>
  readonly watchedBy: Set<Node>
  readonly listeners: Set<Listener<never>>
  cleanUps: (() => void)[]
  /** Set anew by every build, so that a publish of an earlier build is ignored. */
  build: object | null
  dropping: ReturnType<typeof setTimeout> | undefined
}

type Report = (error: unknown) => void

/** One opening of a page, with the arguments that it was opened with. */
interface Opening {
  readonly args: object
}

/**
 * Holds the value of every provider of the app. `read` gives a changed value at once. Listeners are called for every
 * change, in order and one after the other, also for changes that listeners make.
 */
export class Scope implements ProviderScope {
  readonly #nodes = new Map<Provider<unknown>, Node>()
  readonly #openings = new WeakMap<Opening, Scope>()
  readonly #report: Report
  #root: Scope = this
  #args: object = {}
  readonly #deliveries: (() => void)[] = []
  #delivering = false

  constructor(report: Report = (error) => reportError(error)) {
    this.#report = report
  }

  /** The scope for one opening of a page. It has its own values for `autoDispose` providers, and shares all others. */
  within(opening: Opening): Scope {
    const known = this.#root.#openings.get(opening)
    if (known) return known
    const scope = new Scope(this.#report)
    scope.#root = this.#root
    scope.#args = opening.args
    this.#root.#openings.set(opening, scope)
    return scope
  }

  read<T>(provider: Provider<T>): T {
    const node = this.#node(provider)
    this.#refresh(node)
    if (provider.autoDispose) this.#dropLater(node, GRACE_MS)
    return node.value as T
  }

  set<T>(provider: ValueProvider<T>, value: T): void {
    const node = this.#node(provider)
    this.#refresh(node)
    this.#change(node, value)
    this.#deliver()
  }

  /** If the provider can't be built yet, the listener is called as soon as it can. */
  listen<T>(provider: Provider<T>, listener: Listener<T>): () => void {
    const node = this.#node(provider)
    const mine: Listener<never> = (next, previous) => listener(next, previous)
    try {
      this.#refresh(node)
    } catch (error) {
      this.#report(error)
    }
    node.listeners.add(mine)
    return () => {
      node.listeners.delete(mine)
      this.#dropLater(node, 0)
    }
  }

  /** Has the value built anew: at once if something uses it now, else when it is next read. */
  invalidate(provider: Provider<unknown>): void {
    // A notifier's state is renewed by renewing the notifier.
    const notifier = (provider as { notifier?: Provider<unknown> }).notifier
    const node = this.#home(provider).#nodes.get(notifier ?? provider)
    if (!node || node.state === 'empty') return
    node.state = 'stale'
    this.#suspect(node)
    this.#root.#deliveries.push(() => this.#settle(node))
    this.#deliver()
  }

  #home(provider: Provider<unknown>): Scope {
    return provider.autoDispose ? this : this.#root
  }

  #node(provider: Provider<unknown>): Node {
    const home = this.#home(provider)
    let node = home.#nodes.get(provider)
    if (!node) {
      node = {
        provider, home, state: 'empty', value: undefined, version: 0, watches: new Map(), watchedBy: new Set(),
        listeners: new Set(), cleanUps: [], build: null, dropping: undefined,
      }
      home.#nodes.set(provider, node)
    }
    return node
  }

  /** Brings a node up to date before its value is used. */
  #refresh(node: Node): void {
    if (node.state === 'fresh') return
    if (node.state === 'check' && !this.#behind(node)) node.state = 'fresh'
    else this.#rebuild(node)
  }

  #rebuild(node: Node): void {
    this.#tearDown(node)
    const build = {}
    node.build = build
    node.state = 'fresh'
    try {
      const next = node.provider.build(this.#refFor(node, build), (value) => {
        if (node.build !== build) return
        this.#change(node, value)
        this.#deliver()
      })
      const late = !node.version && node.listeners.size > 0 // the listeners came before it could be built
      if (node.version || late) this.#change(node, next)
      else Object.assign(node, { value: next, version: 1 })
      if (late) queueMicrotask(() => this.#deliver())
    } catch (error) {
      node.build = null
      node.state = 'failed'
      this.#cleanUp(node)
      this.#dropLater(node, GRACE_MS)
      throw error
    }
  }

  #behind(node: Node): boolean {
    if (node.state === 'stale') return true
    for (const [watched, version] of node.watches) {
      try {
        this.#settle(watched)
      } catch {
        return true // the rebuild fails again, and throws to the caller
      }
      if (watched.state !== 'fresh' || watched.version !== version) return true
    }
    return false
  }

  #refFor(node: Node, build: object): Ref {
    const { home } = node
    return {
      scope: home,
      args: home.#args,
      watch: <T>(provider: Provider<T>) => {
        const watched = home.#node(provider)
        try {
          this.#refresh(watched)
        } finally {
          if (node.build === build) {
            node.watches.set(watched, watched.version)
            watched.watchedBy.add(node)
          }
        }
        return watched.value as T
      },
      read: (provider) => home.read(provider),
      listen: (provider, listener) => void node.cleanUps.push(home.listen(provider, listener)),
      onDispose: (task) => void node.cleanUps.push(task),
    }
  }

  #change(node: Node, next: unknown): void {
    const previous = node.value
    if (same(previous, next)) return
    node.value = next
    node.version++
    const listeners = [...node.listeners] // listeners that come later have read the new value already
    this.#root.#deliveries.push(() => {
      for (const listener of listeners) {
        if (!node.listeners.has(listener)) continue
        try {
          listener(next as never, previous as never)
        } catch (error) {
          this.#report(error)
        }
      }
    })
    this.#suspect(node)
  }

  /** Marks everything that is built on a changed node as possibly out of date, and has it checked in its turn. */
  #suspect(node: Node): void {
    for (const follower of node.watchedBy) {
      if (follower.state !== 'fresh' && follower.state !== 'failed') continue
      follower.state = follower.state === 'fresh' ? 'check' : 'stale'
      this.#root.#deliveries.push(() => this.#settle(follower))
      this.#suspect(follower)
    }
  }

  #settle(node: Node): void {
    if (['fresh', 'empty', 'failed'].includes(node.state)) return
    if (!this.#behind(node)) node.state = 'fresh'
    else if (this.#followed(node) || (node.watchedBy.size && !node.provider.acts)) this.#rebuild(node)
    else this.#tearDown(node)
  }

  #followed(node: Node): boolean {
    return node.listeners.size > 0 || [...node.watchedBy].some((follower) => this.#followed(follower))
  }

  #deliver(): void {
    const root = this.#root
    if (root.#delivering) return
    root.#delivering = true
    try {
      for (let next = root.#deliveries.shift(); next; next = root.#deliveries.shift()) {
        try {
          next()
        } catch (error) {
          this.#report(error)
        }
      }
    } finally {
      root.#delivering = false
    }
  }

  #tearDown(node: Node): void {
    node.build = null
    node.state = 'empty'
    for (const watched of node.watches.keys()) {
      watched.watchedBy.delete(node)
      this.#dropLater(watched, 0)
    }
    node.watches.clear()
    this.#cleanUp(node)
  }

  #cleanUp(node: Node): void {
    const cleanUps = node.cleanUps
    node.cleanUps = []
    for (const task of cleanUps.toReversed()) {
      try {
        task()
      } catch (error) {
        this.#report(error)
      }
    }
  }

  /** Drops an unused `autoDispose` node in a later task: a page that React mounts anew at once finds its state as it was. */
  #dropLater(node: Node, delay: number): void {
    if (!node.provider.autoDispose || node.listeners.size || node.watchedBy.size) return
    clearTimeout(node.dropping)
    node.dropping = setTimeout(() => {
      if (node.listeners.size || node.watchedBy.size) return
      this.#tearDown(node)
      node.home.#nodes.delete(node.provider)
    }, delay)
  }
}
