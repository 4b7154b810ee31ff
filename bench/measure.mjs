// Measures how a built mobile web app starts and moves, on a slow phone that a browser plays.
import { chromium } from '@playwright/test'

const SLOWDOWN = 4
const STEPS = 20
const STEPS_PER_START = 5 // the first step after a start is the slowest, so several starts are measured

const pause = (ms) => new Promise((done) => setTimeout(done, ms))

/** Runs in the page from its first moment, because the browser doesn't keep all long tasks for later. */
function recordLongTasks() {
  window.benchTasks = []
  new PerformanceObserver((list) => {
    for (const { startTime, duration } of list.getEntries()) window.benchTasks.push([startTime, startTime + duration])
  }).observe({ type: 'longtask', buffered: true })
}

/** Runs in the page: when it was first painted, and when its main thread came to rest. */
function readStart() {
  const paint = performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? Number.POSITIVE_INFINITY
  let quiet = paint
  for (const [start, end] of window.benchTasks) {
    if (start - quiet >= 500) break
    quiet = Math.max(quiet, end)
  }
  return { paint, quiet, idle: performance.now() - Math.max(paint, window.benchTasks.at(-1)?.[1] ?? 0) }
}

/** Runs in the page: after the next tap, looks at each frame right after it was painted, when looking costs no layout. */
function watchStep({ comes, goes }) {
  const look = (selector) => {
    for (const element of selector ? document.querySelectorAll(selector) : []) {
      const { left, top, right, bottom, width } = element.getBoundingClientRect()
      if (!width || right <= 0 || bottom <= 0 || left >= innerWidth || top >= innerHeight) continue
      if (!element.checkVisibility({ visibilityProperty: true })) continue
      let opacity = 1
      for (let part = element; part; part = part.parentElement) opacity *= getComputedStyle(part).opacity
      if (opacity > 0.1) return `${Math.round(left)} ${Math.round(top)} ${opacity.toFixed(1)}`
    }
    return ''
  }
  const covering = look(goes)
  if (goes ? !covering : look(comes)) throw new Error(`before the tap, ${goes ?? comes} is${goes ? ' not' : ''} on screen`)
  let tapped = 0
  addEventListener('pointerdown', (event) => { tapped = event.timeStamp }, { capture: true, once: true })
  window.benchStep = new Promise((done, fail) => {
    const armed = performance.now()
    const frames = []
    const afterPaint = new MessageChannel()
    let painted = 0
    let settled = 0
    let before = ''
    const frame = (time) => {
      if (!tapped) frames.length = 0 // the last frame before the tap stays: the wait for the next one counts too
      frames.push(time)
      afterPaint.port2.postMessage(0)
    }
    afterPaint.port1.onmessage = () => {
      const now = performance.now()
      const going = look(goes)
      const scene = `${look(comes)}|${going}`
      if (tapped && !painted && !scene.startsWith('|') && (!goes || going !== covering)) painted = now
      if (painted && scene !== before) settled = now
      before = scene
      if (painted && now - tapped > 600 && now - settled > 100) {
        const gaps = frames.slice(1).map((time, index) => time - frames[index])
        done({ painted: painted - tapped, slow: (100 * gaps.filter((gap) => gap > 20).length) / gaps.length })
      } else if (now - armed > 10_000) fail(new Error(`${comes} did not come within 10 s`))
      else requestAnimationFrame(frame)
    }
    requestAnimationFrame(frame)
  })
}

async function start(browser, { url, storage = {}, stands }) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true, locale: 'zh-CN', serviceWorkers: 'block',
  })
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  const code = new Set()
  let bytes = 0
  let lastTraffic = Date.now()
  devtools.on('Network.requestWillBeSent', () => { lastTraffic = Date.now() })
  devtools.on('Network.responseReceived', ({ requestId, response }) => {
    if (/javascript|css|html/.test(response.mimeType)) code.add(requestId)
  })
  devtools.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    lastTraffic = Date.now()
    if (code.has(requestId)) bytes += encodedDataLength
  })
  await devtools.send('Network.enable')
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  await page.addInitScript(recordLongTasks)
  await page.addInitScript((entries) => { for (const [key, value] of entries) localStorage.setItem(key, value) }, Object.entries(storage))
  await page.goto(url)
  if (stands) await page.locator(stands).first().waitFor()
  const deadline = Date.now() + 30_000
  let seen = await page.evaluate(readStart)
  while (seen.idle < 1000 || Date.now() - lastTraffic < 1000) {
    if (Date.now() > deadline) throw new Error(`${url} did not come to rest within 30 s`)
    await pause(250)
    seen = await page.evaluate(readStart)
  }
  return { context, page, figures: { 'first paint, ms': seen.paint, 'main thread quiet, ms': seen.quiet, 'code, KiB': bytes / 1024 } }
}

async function takeStep(page, name, { tap, comes, goes }) {
  const target = page.locator(tap).locator('visible=true').first()
  await target.scrollIntoViewIfNeeded()
  const { x, y, width, height } = await target.boundingBox()
  await pause(300) // lets the step before come to rest
  await page.evaluate(watchStep, { comes, goes })
  await page.touchscreen.tap(x + width / 2, y + height / 2)
  const { painted, slow } = await page.evaluate(() => window.benchStep)
  return { [`${name}, ms`]: painted, 'frames over 20 ms, %': slow }
}

/**
 * Each side: `url`; `storage` to begin with; `stands`, what must be seen before the start is over; `ready(page)`, what
 * a person does before the steps; and the steps `push`, `pop` and `tab`, each `(turn) => ({ tap, comes, goes })`.
 * The sides take turns, so that a busy moment of the machine hits all of them.
 */
export async function measure(sides, { runs, executablePath }) {
  const browser = await chromium.launch({
    executablePath, args: ['--host-resolver-rules=MAP * ~NOTFOUND , EXCLUDE 127.0.0.1 , EXCLUDE localhost'],
  })
  const seen = sides.map(() => ({}))
  const note = (side, figures) => {
    for (const [name, value] of Object.entries(figures)) (seen[side][name] ??= []).push(value)
  }
  try {
    for (let run = 0; run <= runs; run++) {
      for (const [index, side] of sides.entries()) {
        const { context, figures } = await start(browser, side)
        if (run > 0) note(index, figures) // the first start is slower: the server still compresses the files
        await context.close()
      }
    }
    for (let done = 0; done < STEPS; done += STEPS_PER_START) {
      for (const [index, side] of sides.entries()) {
        if (!side.push) continue
        const { context, page } = await start(browser, side)
        await side.ready?.(page)
        for (let turn = 0; turn < STEPS_PER_START; turn++) {
          for (const name of ['push', 'pop']) note(index, await takeStep(page, name, side[name](turn)))
        }
        for (let turn = 0; side.tab && turn < STEPS_PER_START; turn++) note(index, await takeStep(page, 'tab', side.tab(turn)))
        await context.close()
      }
    }
  } finally {
    await browser.close()
  }
  return seen
}
