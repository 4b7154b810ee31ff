/** Resolves when the last change is on the screen. Work that can wait comes after it, so that a tap is answered at once. */
export const painted = (): Promise<void> => new Promise((done) => requestAnimationFrame(() => setTimeout(done)))
