// In web views before 2023, style sheets can't find out these things by themselves. So this file tells them.

/** `--text-zoom` tells how much larger than usual the phone shows text. Heights that are measured in lines grow with it. */
const line = document.createElement('div')
line.style.cssText = 'position: fixed; visibility: hidden; font: 100px/100px serif'
line.textContent = '.'
document.body.append(line)
new ResizeObserver(() => {
  document.documentElement.style.setProperty('--text-zoom', String(line.offsetHeight / 100))
}).observe(line)

/**
 * `--scrolled` tells bars how far the content beside them has scrolled, up to 100 px. Wheels and pages need `scrollend`, the
 * event for the end of a movement.
 */
const ends = new WeakMap<HTMLElement, ReturnType<typeof setTimeout>>()
document.addEventListener('scroll', ({ target }) => {
  if (!(target instanceof HTMLElement)) return
  target.parentElement!.style.setProperty('--scrolled', String(Math.min(target.scrollTop, 100)))
  if ('onscrollend' in window) return
  clearTimeout(ends.get(target))
  ends.set(target, setTimeout(() => target.dispatchEvent(new Event('scrollend')), 150))
}, { capture: true, passive: true })

/** `data-typing` marks a field with an error while the person types in it. A frame later, `data-invalid` is up to date. */
for (const name of ['focusin', 'input', 'focusout']) {
  document.addEventListener(name, ({ target }) => requestAnimationFrame(() => {
    if (!(target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement)) return
    target.closest('[data-invalid]')?.toggleAttribute('data-typing', target === document.activeElement && target.value !== '')
  }))
}

/** Fields of several lines show all of what is in them, as far as their style sheet lets them grow. */
const fit = (field: HTMLTextAreaElement) => {
  const { value, scrollHeight, clientHeight, offsetHeight, style } = field
  if (value === '') style.height = ''
  else if (scrollHeight > clientHeight) style.height = `${scrollHeight + offsetHeight - clientHeight}px`
}
document.addEventListener('input', ({ target }) => { if (target instanceof HTMLTextAreaElement) fit(target) }, true)
const { get, set } = Object.getOwnPropertyDescriptor(HTMLTextAreaElement.prototype, 'value')!
Object.defineProperty(HTMLTextAreaElement.prototype, 'value', {
  configurable: true,
  get,
  set(this: HTMLTextAreaElement, text: string) {
    set!.call(this, text)
    requestAnimationFrame(() => fit(this))
  },
})
