/** Colours the system's bars; their icons follow the brightness of the colour by themselves. */
export function setSystemBars(colour: string): void {
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', colour)
}
