/** Tells each time that the app is in front again after another one was, or the lock screen. */
export function onAppReturn(listener: () => void): () => void {
  const changed = () => {
    if (document.visibilityState === 'visible') listener()
  }
  document.addEventListener('visibilitychange', changed)
  return () => document.removeEventListener('visibilitychange', changed)
}

/** For a device service that plays the other app inside this page. */
export const returnToApp = () => document.dispatchEvent(new Event('visibilitychange'))
