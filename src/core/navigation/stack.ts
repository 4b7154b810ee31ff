import type { ReactNode } from 'react'

/** What stands behind a location: a route's name and the arguments read from it. */
export interface Target {
  readonly location: string
  readonly name: string
  readonly args: object
  /** Set for the tabs of a shell: the shell's name. */
  readonly shell?: string
}

export interface PageEntry {
  readonly kind: 'page'
  readonly id: number
  /** In a shell, the tab that is showing. */
  readonly target: Target
  /** The tabs of a shell that were visited; they stay as they are behind the one that is showing. */
  readonly tabs?: readonly Target[]
  /** Draws a full-screen view that has no location of its own. */
  readonly view?: () => ReactNode
}

/**
 * How pressing something is that opens without a tap. `question`: the app asks something, once nothing else is open.
 * `request`: another person waits for an answer; it opens above questions and above what a tap has opened. `news`: the
 * person has to know it at once; it opens above requests, too. None of them opens above its like.
 */
export type Urgency = 'question' | 'request' | 'news'

/** How a person may close a dialog or sheet without answering. Code can always close it. */
export interface Dismissal {
  readonly outside: boolean
  readonly back: boolean
  readonly drag: boolean
}

export interface OverlayEntry {
  readonly kind: 'dialog' | 'sheet'
  readonly id: number
  /** The id of the page that opened it. When that page closes, this closes, too. */
  readonly owner: number
  /** The tab of that page that opened it. */
  readonly tab?: string
  readonly as?: Urgency
  readonly cause?: string
  readonly holdsBack?: Urgency
  readonly onClosed?: () => void
  readonly view: () => ReactNode
  readonly dismissal: Dismissal
  readonly label?: string
  /** For a sheet that a person can resize: the shares of the screen's height at which it rests. */
  readonly heights?: Heights
}

export interface Heights {
  readonly start: number
  readonly rests: readonly number[]
  /** The sheet stays at any height where it is let go, between the lowest and the highest of `rests`. */
  readonly isFree?: boolean
}

export type Entry = PageEntry | OverlayEntry
/** From the bottom to the top; the bottom is always a page. */
export type Stack = readonly Entry[]

export const isPage = (entry: Entry): entry is PageEntry => entry.kind === 'page'
export const topPage = (stack: Stack) => stack.findLast(isPage)
/** Where a person is. An enlarged picture has no location and belongs to the page below. */
export const shownTarget = (stack: Stack) => stack.filter(isPage).findLast(({ view }) => !view)?.target

const belongsTo = (id: number) => (entry: Entry) => entry.id === id || (!isPage(entry) && entry.owner === id)

export const open = (stack: Stack, entry: Entry): Stack => [...stack, entry]

/** Removes an entry, and with a page its dialogs and sheets. */
export function close(stack: Stack, id: number): Stack {
  return stack.some((entry) => entry.id === id) ? stack.filter((entry) => !belongsTo(id)(entry)) : stack
}

/** Puts a page in the place of another one, whose dialogs and sheets go with it. */
export function replace(stack: Stack, id: number, page: PageEntry): Stack {
  return stack.flatMap((entry) => (entry.id === id ? [page] : belongsTo(id)(entry) ? [] : [entry]))
}

/** Leaves only this page on the stack. If its shell is at the bottom already, only the tab changes. */
export function reset(stack: Stack, page: PageEntry): Stack {
  const [bottom] = stack
  const { shell } = page.target
  if (!shell || !bottom || !isPage(bottom) || bottom.target.shell !== shell) return [page]
  return [showTab(bottom, page.target)]
}

function showTab(page: PageEntry, tab: Target): PageEntry {
  const tabs = page.tabs ?? [page.target]
  const known = tabs.find(({ name }) => name === tab.name)
  if (known === page.target) return page
  return { ...page, target: known ?? tab, tabs: known ? tabs : [...tabs, tab] }
}

export function changeDismissal(stack: Stack, id: number, changes: Partial<Dismissal>): Stack {
  return stack.map((entry) =>
    entry.id === id && !isPage(entry) ? { ...entry, dismissal: { ...entry.dismissal, ...changes } } : entry)
}
