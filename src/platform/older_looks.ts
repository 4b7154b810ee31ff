// What style sheets can't find out by themselves in web views before 2023.

/** How much larger than usual the phone shows text: what is measured in lines grows with it. */
const line = document.createElement('div')
line.style.cssText = 'position: fixed; visibility: hidden; font: 100px/100px serif'
line.textContent = '.'
document.body.append(line)
new ResizeObserver(() => {
  document.documentElement.style.setProperty('--text-zoom', String(line.offsetHeight / 100))
}).observe(line)
