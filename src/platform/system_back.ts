interface BackButton {
  /** Does what back means now; false when nothing is left and the app is to be left. */
  press(): boolean
  /** Whether back has something to do. */
  hasWork(): boolean
}

const ABOVE = 'above'

/** The steps of now are not a person's. */
let isTidying = false

/**
 * The system's back button. A browser only tells of it by a step in the history, so one entry is kept above the start
 * as long as back has something to do: a press steps down to the start, the app acts, and steps up again.
 *
 * The real button passes over entries that a page added without a tap since it arrived. So the entry above is added
 * during a tap only, and stepping up again uses the one that is there instead of adding another.
 */
export function followSystemBack({ press, hasWork }: BackButton): { update(): void } {
  let above = history.state === ABOVE
  let leaving = false

  const update = () => {
    if (above || !hasWork() || !navigator.userActivation.isActive) return
    history.pushState(ABOVE, '')
    above = true
  }

  addEventListener('popstate', ({ state }) => {
    if (isTidying) return
    if (state === ABOVE || leaving) {
      above = state === ABOVE
      return
    }
    // The entry above counts as there while the app acts: one that `update` added now would be passed over.
    if (press()) {
      history.forward()
      return
    }
    above = false
    leaving = true
    history.back()
    // With nothing before the app, the browser stays here.
    setTimeout(() => { leaving = false }, 300)
  })
  // What opened without a tap gets its entry with the next one.
  addEventListener('pointerup', update, { capture: true })
  addEventListener('keydown', update, { capture: true })
  return { update }
}

/**
 * Links followed in a frame leave entries in the history, and once the frame is gone each of them would swallow a press
 * of the button. A step down to the start and up again ends below them.
 */
export async function leaveFrameHistory(): Promise<void> {
  const { currentEntry } = navigation
  const start = currentEntry && navigation.entries()[currentEntry.index - 1]
  if (!start || isTidying) return
  isTidying = true
  try {
    for (const { key } of [start, currentEntry]) {
      const arrived = new Promise((resolve) => addEventListener('popstate', resolve, { once: true }))
      await navigation.traverseTo(key).finished
      await arrived
    }
  } finally {
    isTidying = false
  }
}
