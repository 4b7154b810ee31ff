// What style sheets can't find out by themselves in web views before 2023.

/** How much larger than usual the phone shows text: what is measured in lines grows with it. */
const line = document.createElement('div')
line.style.cssText = 'position: fixed; visibility: hidden; font: 100px/100px serif'
line.textContent = '.'
document.body.append(line)
new ResizeObserver(() => {
  document.documentElement.style.setProperty('--text-zoom', String(line.offsetHeight / 100))
}).observe(line)

/** Some bars change with the first 100 px of what scrolls beside them. Wheels and pages wait until it has come to rest. */
const ends = new WeakMap<HTMLElement, ReturnType<typeof setTimeout>>()
document.addEventListener('scroll', ({ target }) => {
  if (!(target instanceof HTMLElement)) return
  target.parentElement!.style.setProperty('--scrolled', String(Math.min(target.scrollTop, 100)))
  if ('onscrollend' in window) return
  clearTimeout(ends.get(target))
  ends.set(target, setTimeout(() => target.dispatchEvent(new Event('scrollend')), 150))
}, { capture: true, passive: true })

/** Tells where somebody is writing, as soon as the field knows whether that is wrong. */
for (const name of ['focusin', 'input', 'focusout']) {
  document.addEventListener(name, ({ target }) => requestAnimationFrame(() => {
    if (!(target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement)) return
    target.closest('[data-invalid]')?.toggleAttribute('data-typing', target === document.activeElement && target.value !== '')
  }))
}
