/** Comes when what has just changed is on the screen: for work that the answer to a tap must not wait for. */
export const painted = (): Promise<void> => new Promise((done) => requestAnimationFrame(() => setTimeout(done)))
