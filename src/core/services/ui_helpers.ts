import type { ReactNode } from 'react'

type ToastKind = 'success' | 'error' | 'info' | 'plain'

/** What lies above all pages. Texts stay when a layer closes, so that it can fade out as it was. */
export interface Overlay {
  /** With `holds`, something runs that a server may act on: until it ends, nobody presses, types or leaves. */
  readonly loading: { readonly text: string; readonly open: boolean; readonly holds: boolean }
  readonly toast: { readonly id: number; readonly kind: ToastKind; readonly text: string; readonly open: boolean }
  /** Whatever else opens, this stays in sight and can be pressed until the person puts it away. */
  readonly kept: ReactNode
}

export interface Loading {
  dismiss(): void
}

/** Long enough to be found and read by somebody who reads slowly. */
const readingTime = (text: string) => Math.max(2000, 1000 + 160 * text.length)

let overlay: Overlay = {
  loading: { text: '', open: false, holds: false },
  toast: { id: 0, kind: 'plain', text: '', open: false },
  kept: null,
}
const followers = new Set<() => void>()
interface Wish {
  readonly text: string
  readonly holds: boolean
}

/** Calls that still want the loading overlay. The last text is seen, of those that hold the page if there are any. */
const loadings = new Map<Loading, Wish>()
let toastEnd: ReturnType<typeof setTimeout> | undefined

function change(changes: Partial<Overlay>): void {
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

export const currentOverlay = (): Overlay => overlay

export function followOverlay(changed: () => void): () => void {
  followers.add(changed)
  return () => void followers.delete(changed)
}

export const UIHelpers = {
  showError: (text: string, { duration }: { duration?: number } = {}): void => toast('error', text, duration),
  showSuccess: (text: string): void => toast('success', text),
  showInfo: (text: string): void => toast('info', text),
  showToast: (text: string, { duration }: { duration?: number } = {}): void => toast('plain', text, duration),

  /** `null` puts it away. */
  keep: (kept: ReactNode): void => change({ kept }),

  /**
   * Stays until every caller has dismissed theirs. With `holds: false` people go on meanwhile; without a text nothing
   * is seen of it.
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

  /** What a page only loads is no matter of the next one. */
  leavePage(): void {
    for (const [loading, { holds }] of loadings) if (!holds) loading.dismiss()
  },

  /** Ends the overlay for all callers; one that holds a `Loading` dismisses that instead. */
  dismissLoading(): void {
    if (!loadings.size) return
    loadings.clear()
    loadingsChanged()
  },
}
