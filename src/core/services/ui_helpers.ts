import type { ReactNode } from 'react'

type ToastKind = 'success' | 'error' | 'info' | 'plain'

/** What lies above all pages. Texts stay when something closes, so that it can fade out as it was. */
export interface AppOverlay {
  /** With `holds`, something runs that a server may act on: until it ends, people can't press, type or leave. */
  readonly loading: { readonly text: string; readonly open: boolean; readonly holds: boolean }
  readonly toast: { readonly id: number; readonly kind: ToastKind; readonly text: string; readonly open: boolean }
  /** Whatever else opens, this stays in sight and can be pressed until the person puts it away. */
  readonly kept: ReactNode
}

export interface Loading {
  dismiss(): void
}

/** In ms: long enough for a person who reads slowly to find the text and read it. */
const readingTime = (text: string) => Math.max(2000, 1000 + 160 * text.length)

let overlay: AppOverlay = {
  loading: { text: '', open: false, holds: false },
  toast: { id: 0, kind: 'plain', text: '', open: false },
  kept: null,
}
const followers = new Set<() => void>()
interface Wish {
  readonly text: string
  readonly holds: boolean
}

/** Calls that still want the loading overlay. It shows the last text of those that hold the page, else the last of all. */
const loadings = new Map<Loading, Wish>()
let toastEnd: ReturnType<typeof setTimeout> | undefined

function change(changes: Partial<AppOverlay>): void {
  overlay = { ...overlay, ...changes }
  for (const follower of followers) follower()
}

function loadingsChanged(): void {
  const wishes = [...loadings.values()]
  const told = wishes.filter(({ text }) => text)
  const seen = told.findLast(({ holds }) => holds) ?? told.at(-1)
  const holds = wishes.some(({ holds }) => holds)
  change({ loading: { text: seen?.text ?? overlay.loading.text, open: seen !== undefined, holds } })
}

function toast(kind: ToastKind, message: string, duration?: number): void {
  const text = message.trim().replace(/^AppException:\s*/, '')
  clearTimeout(toastEnd)
  toastEnd = setTimeout(() => change({ toast: { ...overlay.toast, open: false } }), duration ?? readingTime(text))
  change({ toast: { id: overlay.toast.id + 1, kind, text, open: true } })
}

export const currentAppOverlay = (): AppOverlay => overlay

export function followAppOverlay(changed: () => void): () => void {
  followers.add(changed)
  return () => void followers.delete(changed)
}

export const UIHelpers = {
  showError: (text: string, { duration }: { duration?: number } = {}): void => toast('error', text, duration),
  showSuccess: (text: string): void => toast('success', text),
  showInfo: (text: string): void => toast('info', text),
  showToast: (text: string, { duration }: { duration?: number } = {}): void => toast('plain', text, duration),

  /** Keeps something in sight above all pages. `null` puts it away. */
  keep: (kept: ReactNode): void => change({ kept }),

  /**
   * Shows the loading overlay until every caller has dismissed its own `Loading`. With `holds: false` people can go on
   * meanwhile. Without a text, nothing is seen of it.
   */
  showLoading(text: string, { holds = true } = {}): Loading {
    const mine: Loading = {
      dismiss: () => {
        if (loadings.delete(mine)) loadingsChanged()
      },
    }
    loadings.set(mine, { text, holds })
    loadingsChanged()
    return mine
  },

  /** The person has left a page: the next one doesn't show what that page was still loading. */
  leavePage(): void {
    for (const [loading, { holds }] of loadings) if (!holds) loading.dismiss()
  },

  /** Ends the loading overlay for all callers. Code that has its own `Loading` dismisses that instead. */
  dismissLoading(): void {
    if (!loadings.size) return
    loadings.clear()
    loadingsChanged()
  },
}
