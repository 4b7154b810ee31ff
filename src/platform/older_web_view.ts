// What the app uses and web views before 2024 lack. Many Chinese phones keep the one that they were sold with; newer ones
// never load this file.
import './older_looks'
import 'core-js/actual/array/find-last'
import 'core-js/actual/array/find-last-index'
import 'core-js/actual/array/to-reversed'
import 'core-js/actual/array/to-sorted'
import 'core-js/actual/array/to-spliced'
import 'core-js/actual/array/with'
import 'core-js/actual/object/has-own'
import 'core-js/modules/web.url-search-params.size'
import 'wicg-inert'

URL.canParse ??= (url, base) => {
  try {
    return Boolean(new URL(url, base))
  } catch {
    return false
  }
}

AbortSignal.any ??= (signals) => {
  const first = new AbortController()
  for (const signal of signals) {
    if (signal.aborted) first.abort()
    signal.addEventListener('abort', () => first.abort(), { signal: first.signal })
  }
  return first.signal
}

if (!('role' in Element.prototype)) {
  Object.defineProperty(Element.prototype, 'role', {
    get(this: Element) { return this.getAttribute('role') },
    set(this: Element, role: string) { this.setAttribute('role', role) },
  })
}

// `wicg-inert` hears of attributes a moment later. By then the focus has been given back, to what still refused it.
const { removeAttribute } = Element.prototype
Element.prototype.removeAttribute = function remove(name) {
  if (name === 'inert' && this instanceof HTMLElement) this.inert = false
  removeAttribute.call(this, name)
}

const isShown = (element: Element | null, isAround = false): boolean => {
  if (!element) return true
  const { opacity, contentVisibility } = getComputedStyle(element)
  return opacity !== '0' && !(isAround && contentVisibility === 'hidden') && isShown(element.parentElement, true)
}

Element.prototype.checkVisibility ??= function checkVisibility() {
  return this.getClientRects().length > 0 && getComputedStyle(this).visibility === 'visible' && isShown(this)
}

// The played phone alone asks for it.
HTMLElement.prototype.showPopover ??= function showPopover() {
  this.style.position = 'fixed'
}

if (!CSS.supports('scale', '1')) {
  const moves = ['translate', 'scale']
  for (const name of moves) {
    Object.defineProperty(CSSStyleDeclaration.prototype, name, {
      get(this: CSSStyleDeclaration) { return this.getPropertyValue(`--${name}`) },
      set(this: CSSStyleDeclaration, value: string) {
        this.setProperty(`--${name}`, value)
        this.transform = moves.map((move) => {
          const given = this.getPropertyValue(`--${move}`)
          return given && `${move}(${given.replace(/ (?![^(]*\))/, ', ')})`
        }).join(' ')
      },
    })
  }
}

// Only the way from one step of `system_back.ts` to another. What frames have added in between counts for `history.go`, so
// that takes several moves, and nobody else hears of those on the way.
if (!('navigation' in globalThis)) {
  const HERE = 50 // no history is longer
  let goal: number | null = null
  const step = () => Number(history.state ?? 0)
  addEventListener('popstate', (event) => {
    if (goal === null || goal === step()) return
    event.stopImmediatePropagation()
    history.go(goal - step())
  })
  const traverseTo = (key: number) => ({
    finished: new Promise((arrive, fail) => {
      if (key === HERE) return arrive(null)
      goal = step() + key - HERE
      addEventListener('popstate', arrive, { once: true })
      setTimeout(fail, 1000)
      history.go(key - HERE)
    }).finally(() => { goal = null }),
  })
  const entries = () => Array.from({ length: 2 * HERE }, (_, key) => ({ key }))
  Object.assign(globalThis, { navigation: Object.assign(new EventTarget(), { currentEntry: { index: HERE }, entries, traverseTo }) })
}

HTMLInputElement.prototype.showPicker ??= function showPicker() {
  if (!navigator.userActivation.isActive) throw new DOMException('', 'NotAllowedError')
  this.click()
}

// Nothing tells that somebody has come back without a photo: then none has come for a while.
if (!('popover' in HTMLElement.prototype)) {
  const { showPicker } = HTMLInputElement.prototype
  /** Photos that came later than that lie ready for the next press. */
  let late: FileList | null = null
  HTMLInputElement.prototype.showPicker = function pick() {
    if (late) {
      this.files = late
      late = null
      this.dispatchEvent(new Event('change'))
      return
    }
    showPicker.call(this)
    const signs = ['focus', 'pointerdown']
    const comeBack = () => setTimeout(() => {
      if (!document.hasFocus()) return // the system asked something first
      for (const sign of signs) removeEventListener(sign, comeBack)
      this.dispatchEvent(new Event('cancel'))
      this.addEventListener('change', () => { late = this.files })
    }, 2000)
    for (const sign of signs) addEventListener(sign, comeBack)
  }
}
