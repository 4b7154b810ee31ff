function onVisibility(state: DocumentVisibilityState, listener: () => void): () => void {
  const changed = () => {
    if (document.visibilityState === state) listener()
  }
  document.addEventListener('visibilitychange', changed)
  return () => document.removeEventListener('visibilitychange', changed)
}

/** Tells each time that the app is in front again after another one was, or the lock screen. */
export const onAppReturn = (listener: () => void) => onVisibility('visible', listener)

/** Tells each time that another app comes in front, or the lock screen. */
export const onAppLeave = (listener: () => void) => onVisibility('hidden', listener)

/** For what people do within this page and other phones do in another app. */
export const returnToApp = () => document.dispatchEvent(new Event('visibilitychange'))
