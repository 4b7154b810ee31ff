import { MethodChannel } from './method_channel'

const channel = new MethodChannel('com.quvo.app/system_bars')

/** Colours the system's bars; their icons follow the brightness of the colour by themselves. */
export function setSystemBars(colour: string): void {
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', colour)
  channel.invoke('setColour', colour).catch(() => {}) // the page works without it
}
