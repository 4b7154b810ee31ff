function onVisibility(state: DocumentVisibilityState, listener: () => void): () => void {
  const changed = () => {
    if (document.visibilityState === state) listener()
  }
  document.addEventListener('visibilitychange', changed)
  return () => document.removeEventListener('visibilitychange', changed)
}

/** Calls `listener` each time the person comes back to the app from another app or from the lock screen. */
export const onAppReturn = (listener: () => void) => onVisibility('visible', listener)

/** Calls `listener` each time another app or the lock screen covers the app. */
export const onAppLeave = (listener: () => void) => onVisibility('hidden', listener)

/** Acts as if the person had come back from another app: this page itself has shown what a phone shows outside the app. */
export const announceReturn = () => document.dispatchEvent(new Event('visibilitychange'))
