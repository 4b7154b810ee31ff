import { createContext, use, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react'

import { onAppReturn } from '@/platform/app_return'
import { painted } from '@/platform/painted'

import type { Navigator, Page, PageEvents } from './navigator'

export const NavigatorContext = createContext<Navigator | null>(null)
export const PageContext = createContext<Page | null>(null)

export function useNavigator(): Navigator {
  const navigator = use(NavigatorContext)
  if (!navigator) throw new Error('no navigator above this component')
  return navigator
}

/** The page that this component belongs to, also from inside its dialogs and sheets. */
export function usePage(): Page {
  const page = use(PageContext)
  if (!page) throw new Error('no page above this component')
  return page
}

/**
 * `onResume`: shown for the first time, or again after a page above it closed. `onPause`: another page covers it.
 * `onDidPop`: closed. Dialogs, sheets and a change of tab do not count.
 */
export function usePageVisibility(events: PageEvents): void {
  const navigator = useNavigator()
  const { id } = usePage()
  const tell = useEffectEvent((event: keyof PageEvents) => events[event]?.())
  useLayoutEffect(() => navigator.listen(id, {
    onResume: () => tell('onResume'),
    onPause: () => tell('onPause'),
    onDidPop: () => tell('onDidPop'),
  }), [navigator, id])
  useEffect(() => tell('onResume'), [])
}

/** Calls `read` each time that the page is uncovered: what was done on a page above it may have changed what it shows. */
export function useUncovered(read: () => Promise<unknown>): void {
  const page = usePage()
  const wasCovered = useRef(false)
  usePageVisibility({
    onPause: () => { wasCovered.current = true },
    // The first frame of the way back must not wait for this.
    onResume: () => {
      if (wasCovered.current) void painted().then(() => page.isOnTop && page.load(read))
    },
  })
}

/** Like `useUncovered`, and also when the app is in front again: for what other people may have changed meanwhile. */
export function useSeenAgain(read: () => Promise<unknown>): void {
  const page = usePage()
  const look = useEffectEvent(() => {
    if (page.isOnTop) void page.load(read)
  })
  useUncovered(read)
  useEffect(() => onAppReturn(() => look()), [])
}

/** Loads something that only this page waits for. The returned function loads it again. Leaving the page ends the load. */
export function useLoad<S>(subject: S, load: (subject: S) => Promise<unknown>): () => void {
  const page = usePage()
  const start = useEffectEvent((subject: S) => void page.load(() => load(subject)))
  useEffect(() => start(subject), [subject])
  return () => void page.load(() => load(subject))
}

/** While `question` is given, back runs it instead of closing the page. `question` decides whether the page closes. */
export function useBackQuestion(question: (() => void) | null): void {
  const navigator = useNavigator()
  const page = usePage()
  const ask = useEffectEvent(() => question?.())
  const asks = question !== null
  useLayoutEffect(() => (asks ? navigator.askBeforeBack(page, () => ask()) : undefined), [navigator, page, asks])
}
