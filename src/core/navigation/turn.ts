import { isPage, type OverlayEntry, type Stack, topPage, type Urgency } from './stack'

const urgencies: readonly (Urgency | undefined)[] = ['question', 'request', 'news']
const weigh = ({ as, holdsBack = as }: Pick<OverlayEntry, 'as' | 'holdsBack'>) => Math.max(0, urgencies.indexOf(holdsBack))

/** Whether something is open that must not be covered, such as a call for help. Then only a tap may open anything. */
export const isHeld = (stack: Stack): boolean => stack.some((entry) => !isPage(entry) && entry.holdsBack === 'news')

/** Which of the waiting dialogs and sheets opens now. What a tap asked for only waits until its own page is on top. */
export function nextInTurn(waiting: readonly OverlayEntry[], stack: Stack, isCalm: boolean): OverlayEntry | undefined {
  const page = topPage(stack)
  if (!page) return undefined
  const open = stack.slice(stack.indexOf(page) + 1) as readonly OverlayEntry[]
  const isOpen = (cause: string | undefined) => open.some((each) => cause && each.cause === cause)
  const here = waiting.filter(({ owner, tab, cause }) =>
    owner === page.id && (!tab || tab === page.target.name) && !isOpen(cause))
  const asked = here.find(({ as }) => !as)
  if (asked || !isCalm) return asked
  return here.toSorted((a, b) => weigh(b) - weigh(a)).find((entry) => open.every((each) => weigh(each) < weigh(entry)))
}
