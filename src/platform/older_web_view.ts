// Functions that the app uses, but web views before 2024 lack. Many Chinese phones keep the web view with which they were
// sold. Newer web views never load this file.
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

// `wicg-inert` notices a removed attribute a moment too late: by then, the app has tried to give the focus back to the
// element, which still refused it.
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

// Only the played phone uses it.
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

// These web views don't tell when a person comes back without a photo. So this counts as cancelled after 2 seconds: if a
// photo has come by then, the event does nothing.
if (!('popover' in HTMLElement.prototype)) {
  HTMLInputElement.prototype.showPicker = function pick() {
    if (!navigator.userActivation.isActive) throw new DOMException('', 'NotAllowedError')
    this.click()
    const signs = ['focus', 'pointerdown']
    const comeBack = () => setTimeout(() => {
      if (!document.hasFocus()) return // the person is not back yet: the system asks for a permission first
      for (const sign of signs) removeEventListener(sign, comeBack)
      this.dispatchEvent(new Event('cancel'))
    }, 2000)
    for (const sign of signs) addEventListener(sign, comeBack)
  }
}
