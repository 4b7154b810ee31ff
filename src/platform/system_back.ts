import { MethodChannel } from './method_channel'

interface BackButton {
  /** Does what back means now; false when nothing is left and the app is to be left. */
  press(): boolean
  /** Whether back has something to do. */
  hasWork(): boolean
}

const channel = new MethodChannel('com.quvo.app/back')
/**
 * Every host asks what back means, whatever it serves itself, and leaves the browser's history alone. A browser before
 * Chromium 102 can't be followed through its history: without a host, back leaves the app there.
 */
const isAsked = globalThis.nativeHost !== undefined || !('navigation' in globalThis)

/** The browser keeps fifty entries, frames included. */
const MOST_STEPS = 20

/** Where the app stands in the browser's history: `at` steps above its start, of `highest` that are there. */
let at = 0
let highest = 0
/** The history's length that is accounted for. What comes on top of it, a frame has added. */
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

/** Answers whether it got there. */
async function moveTo(step: number): Promise<boolean> {
  const entry = entryAt(step)
  if (!entry) return false
  return navigation.traverseTo(entry.key).finished!.then(() => true, () => false)
}

/**
 * The system's back button. A browser only tells of it by a step down in the history, so as long as back has something
 * to do, every tap adds a step: however busy the phone is, presses that follow each other each find one. Down at the
 * start the app steps up again, since something may open there without a tap.
 *
 * The real button passes over entries that a page added without a tap since it arrived. So a tap adds one at most, and
 * stepping up uses those that are there.
 */
export function followSystemBack({ press, hasWork }: BackButton): { update(): void } {
  addEventListener('keydown', ({ key, isComposing, defaultPrevented }) => {
    if (key === 'Escape' && !isComposing && !defaultPrevented && hasWork()) press()
  })
  if (isAsked) {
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
    if (isLeaving || !hasWork()) return
    if (!hasTapAdded && at < MOST_STEPS && navigator.userActivation.isActive) {
      hasTapAdded = true
      addStep()
    } else if (at === 0) climbing = climb() // such as for a question that opens by itself
  }

  /** A press on the way stops it; then it begins again. */
  const climb = async (tries = 5): Promise<void> => {
    if (tries && at < highest && !isLeaving && !await moveTo(highest)) await climb(tries - 1)
  }

  const leave = async () => {
    isLeaving = true
    await climbing
    if (stepNow() > 0) await moveTo(0)
    history.back()
    // With nothing before the app, the browser stays here.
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
    hasTapAdded = true // the last tap was before this press: what it adds now, the next press would pass over
    for (let done = 0; done < presses; done++) if (!press()) return void leave()
    // A person who presses on to leave the app must not be led back into it.
    if (at === 0) calming = setTimeout(() => { climbing = climb() }, hasWork() ? 0 : 500)
  })
  // What opened without a tap, and found no step to stand on, gets one with the next tap.
  const tap = (event: Event) => {
    if (event instanceof PointerEvent && event.button) return // a mouse has a back button too
    hasTapAdded = false
    update()
  }
  addEventListener('pointerup', tap, { capture: true })
  addEventListener('keydown', tap, { capture: true })
  return { update }
}

let isReturning = false
/** Frames that go together are left by one move: on the way of a second one, the first would count as presses. */
function returnTo(step: number): void {
  if (highest <= step) return
  at = highest = step
  if (isReturning) return
  isReturning = true
  queueMicrotask(async () => {
    isReturning = false
    // Links followed before the first step of ours left entries of this very step, where a press would do nothing. The
    // browser takes the nearest, which from below is the one that was there before them.
    const target = highest
    if (target > 0) {
      at = target - 1
      await moveTo(at)
    }
    await moveTo(target)
  })
}

/**
 * Links followed in a frame add to the history too, and a press would undo them one by one. A step of our own above them
 * makes the next press ours. Ends when the frame is gone, below everything that it left behind.
 */
export function followFrameHistory(): () => void {
  if (isAsked) return () => {}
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
