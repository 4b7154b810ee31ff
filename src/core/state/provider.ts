import type { Notifier } from './notifier'

/** What a provider may use while it builds its value. */
export interface Ref {
  /** The current value; the provider is built anew when it changes. */
  watch<T>(provider: Provider<T>): T
  /** The value of this moment, without following it. */
  read<T>(provider: Provider<T>): T
  listen<T>(provider: Provider<T>, listener: Listener<T>): void
  onDispose(task: () => void): void
  /** The arguments that the provider's page was opened with; empty for a provider of the whole app. */
  readonly args: object
  /** For code that reads or sets providers later, when it runs, not while it is built. */
  readonly scope: ProviderScope
}

/** The part of `Scope` that code outside of components needs. */
export interface ProviderScope {
  read<T>(provider: Provider<T>): T
  set<T>(provider: ValueProvider<T>, value: T): void
  listen<T>(provider: Provider<T>, listener: Listener<T>): () => void
  invalidate(provider: Provider<unknown>): void
}

export type Listener<T> = (next: T, previous: T) => void

export interface Provider<T> {
  readonly build: (ref: Ref, publish: (next: T) => void) => T
  readonly autoDispose: boolean
  /** Building it may start something (a load, a timer), so it is built only when it is used. */
  readonly acts?: boolean
}

export interface ValueProvider<T> extends Provider<T> {
  readonly settable: true
}

export interface NotifierProvider<N extends AnyNotifier> extends Provider<N['state']> {
  /** The notifier itself, for its operations. */
  readonly notifier: Provider<N>
}

export interface Lifetime {
  /**
   * With `true`, each opening of a page has a value of its own. Its dialogs and sheets share it, and it is dropped once
   * nothing there watches it any more. All other values live as long as the app.
   */
  autoDispose?: boolean
}

// eslint-disable-next-line typescript/no-explicit-any -- a notifier of whatever state
export type AnyNotifier = Notifier<any>

type Key = string | number

function family<K extends Key, P>(create: (key: K) => P): (key: K) => P {
  const known = new Map<K, P>()
  return (key) => {
    const found = known.get(key) ?? create(key)
    known.set(key, found)
    return found
  }
}

/** A value derived from other providers, or an object that is built once. */
export function provider<T>(build: (ref: Ref) => T): Provider<T> {
  return { build, autoDispose: false }
}
provider.family = <T, K extends Key>(build: (ref: Ref, key: K) => T) =>
  family((key: K) => provider((ref) => build(ref, key)))

/** One value that any code may replace with `scope.set`. */
export function valueProvider<T>(initial: T): ValueProvider<T> {
  return { build: () => initial, autoDispose: false, settable: true }
}

/** With `autoDispose`, the notifier is built with the arguments that its page was opened with. */
export function notifierProvider<N extends AnyNotifier, Args extends object>(
  build: (ref: Ref, args: Args) => N, lifetime: { autoDispose: true },
): NotifierProvider<N>
export function notifierProvider<N extends AnyNotifier>(build: (ref: Ref) => N, lifetime?: Lifetime): NotifierProvider<N>
export function notifierProvider<N extends AnyNotifier>(
  build: (ref: Ref, args: never) => N,
  { autoDispose = false }: Lifetime = {},
): NotifierProvider<N> {
  const notifier: Provider<N> = {
    autoDispose,
    acts: true,
    build: (ref) => {
      const created = build(ref, ref.args as never)
      ref.onDispose(() => created.dispose())
      return created
    },
  }
  return {
    notifier,
    autoDispose,
    build: (ref, publish) => {
      const created = ref.watch(notifier)
      created.attach(publish)
      return created.state
    },
  }
}
notifierProvider.family = <N extends AnyNotifier, K extends Key>(build: (ref: Ref, key: K) => N, lifetime?: Lifetime) =>
  family((key: K) => notifierProvider((ref) => build(ref, key), lifetime))
