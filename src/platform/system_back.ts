import { MethodChannel } from './method_channel'

interface BackButton {
  /** Goes back by one step. Returns false when there is nothing to go back to: then the person leaves the app. */
  press(): boolean
  /** Whether `press` would return true. */
  handlesBack(): boolean
}

const channel = new MethodChannel('com.quvo.app/back')
/**
 * Every host tells the app of each press. Browsers before Chromium 102 don't let the app follow their history, so there,
 * without a host, back leaves the app.
 */
const leavesHistoryAlone = globalThis.nativeHost !== undefined || !('navigation' in globalThis)

/** The app adds at most this many entries to the history. The browser keeps 50, with those of frames. */
const MOST_STEPS = 20

/** The app's place in the browser's history: `at` steps above its start. The last step that exists is `highest`. */
let at = 0
let highest = 0
/** The length of the history after the app's last step. If it is longer now, a frame has added entries. */
let known = 0

const stepNow = () => Number(history.state ?? 0)
const entryAt = (step: number) => {
  const { currentEntry } = navigation
  return navigation.entries()[(currentEntry?.index ?? 0) - stepNow() + step]
}

function addStep(): void {
  at = highest = stepNow() + 1
  history.pushState(at, '')
  known = history.length
}

/** Returns whether the browser has reached this step. */
async function moveTo(step: number): Promise<boolean> {
  const entry = entryAt(step)
  if (!entry) return false
  return navigation.traverseTo(entry.key).finished!.then(() => true, () => false)
}

/**
 * Calls `press` when the person presses the back button of the system. A browser doesn't report this press: it only goes one
 * step down in its history. So, as long as there is something to go back to, every tap adds a step to the history. Then
 * several quick presses each find a step of their own, even on a busy phone. When the app is down at its first step, it goes
 * up again, since something may open there without a tap.
 *
 * The real button skips entries that a page has added without a tap. So each tap adds one step at most, and going up uses
 * the steps that exist.
 */
export function followSystemBack({ press, handlesBack }: BackButton): { update(): void } {
  addEventListener('keydown', ({ key, isComposing, defaultPrevented }) => {
    if (key === 'Escape' && !isComposing && !defaultPrevented && handlesBack()) press()
  })
  if (leavesHistoryAlone) {
    channel.handle({ pressed: press })
    return { update() {} }
  }
  at = highest = stepNow()
  known = history.length
  let hasTapAdded = false
  let isLeaving = false
  let climbing = Promise.resolve()
  let calming: ReturnType<typeof setTimeout> | undefined

  const update = () => {
    if (isLeaving || !handlesBack()) return
    if (!hasTapAdded && at < MOST_STEPS && navigator.userActivation.isActive) {
      hasTapAdded = true
      addStep()
    } else if (at === 0) climbing = climb() // something has opened without a tap, such as a question
  }

  /** Goes up to the highest step. A press of back meanwhile stops this, so it tries again. */
  const climb = async (tries = 5): Promise<void> => {
    if (tries && at < highest && !isLeaving && !await moveTo(highest)) await climb(tries - 1)
  }

  const leave = async () => {
    isLeaving = true
    await climbing
    if (stepNow() > 0) await moveTo(0)
    history.back()
    // If the history has nothing before the app, the browser stays on this page.
    setTimeout(() => {
      isLeaving = false
      at = highest = stepNow()
    }, 300)
  }

  addEventListener('popstate', () => {
    if (isLeaving) return
    const presses = at - stepNow()
    at = stepNow()
    clearTimeout(calming)
    hasTapAdded = true // the last tap came before this press: the next press would skip a step added now
    for (let done = 0; done < presses; done++) if (!press()) return void leave()
    // A person may press back several times to leave the app. Going up in between would keep them in it.
    if (at === 0) calming = setTimeout(() => { climbing = climb() }, handlesBack() ? 0 : 500)
  })
  // If something has opened without a tap, and there was no step for it, the next tap adds one.
  const tap = (event: Event) => {
    // The browser counts neither events that the app has made, nor the back button of a mouse.
    if (!event.isTrusted || (event instanceof PointerEvent && event.button)) return
    hasTapAdded = false
    update()
  }
  addEventListener('pointerup', tap, { capture: true })
  addEventListener('keydown', tap, { capture: true })
  return { update }
}

let isReturning = false
/**
 * Goes down to this step. When several frames close together, only one move follows: during a second one, the first would
 * count as presses of back.
 */
function returnTo(step: number): void {
  if (highest <= step) return
  at = highest = step
  if (isReturning) return
  isReturning = true
  queueMicrotask(async () => {
    isReturning = false
    // Links that the person followed in a frame may have left several entries with the number of this step. On the later
    // ones, a press would do nothing. From one step below, the app reaches the first of them, which is its own.
    const target = highest
    if (target > 0) {
      at = target - 1
      await moveTo(at)
    }
    await moveTo(target)
  })
}

/**
 * Links that the person follows in a frame add entries to the history, too, and back would undo them one by one. So the app
 * adds a step of its own above them, which makes the next press go to the app. Call the returned function when the frame
 * has closed: it goes down below all that the frame has added.
 */
export function followFrameHistory(): () => void {
  if (leavesHistoryAlone) return () => {}
  const before = highest
  const look = () => {
    if (history.length > known && navigator.userActivation.isActive) addStep()
  }
  const timer = setInterval(look, 200)
  return () => {
    clearInterval(timer)
    look()
    returnTo(before)
  }
}
