const LEAST = 0.5
const MOST = 4
const DOUBLE_TAP = 2.5
/** In ms. After a moving finger lets go, the picture or page moves on for `GLIDE`; not if the finger stood for `STILL`. */
const GLIDE = 150
const STILL = 60

interface Point {
  readonly x: number
  readonly y: number
}

const CENTRE: Point = { x: 0, y: 0 }

const within = (value: number, least: number, most: number) => Math.min(most, Math.max(least, value))
const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y) || 1

/**
 * Moves pages that lie side by side, each with one picture. A finger or the mouse moves an enlarged picture as far as its
 * edge, and from there on the pages. Two fingers, the mouse wheel and a double tap zoom the picture where they touch it.
 */
export function followGestures(pager: HTMLElement, start: number, onPage: (index: number) => void): () => void {
  let index = start
  let scale = 1
  /** In px, from the middle of the page to the middle of its picture. */
  let shift = CENTRE
  /** In px: how far the pages are pulled aside. */
  let pull = 0
  let speed = CENTRE
  const fingers = new Map<number, PointerEvent>()

  const draw = () => {
    const isLast = !pager.children[index - Math.sign(pull)]
    pager.style.translate = `calc(${-100 * index}% + ${isLast ? pull / 4 : pull}px)`
    const picture = pager.children[index]?.querySelector('img')
    if (!picture) return
    picture.style.translate = `${shift.x}px ${shift.y}px`
    picture.style.scale = String(scale)
  }

  /** Moves the picture to this point, or as near to it as the picture still covers its page. */
  const place = ({ x, y }: Point) => {
    const { naturalWidth: width = 0, naturalHeight: height = 0 } = pager.children[index]?.querySelector('img') ?? {}
    const { clientWidth, clientHeight } = pager
    const size = width ? scale * Math.min(clientWidth / width, clientHeight / height) : 0
    const mostX = Math.max(0, (width * size - clientWidth) / 2)
    const mostY = Math.max(0, (height * size - clientHeight) / 2)
    shift = { x: within(x, -mostX, mostX), y: within(y, -mostY, mostY) }
  }

  const move = (by: Point) => {
    const x = shift.x + pull + by.x
    place({ x, y: shift.y + by.y })
    pull = x - shift.x
    draw()
  }

  const zoom = (wanted: number, at: Point, by = CENTRE) => {
    const page = pager.children[index]!.getBoundingClientRect()
    const [x, y] = [at.x - page.x - page.width / 2, at.y - page.y - page.height / 2]
    const next = within(wanted, LEAST, MOST)
    const growth = next / scale
    scale = next
    place({ x: x + by.x + (shift.x - x) * growth, y: y + by.y + (shift.y - y) * growth })
    draw()
  }

  const show = (next: number) => {
    pull = 0
    if (next !== index && pager.children[next]) {
      scale = 1
      shift = CENTRE
      draw()
      index = next
      onPage(next)
    }
    draw()
  }

  const press = (event: PointerEvent) => {
    if (event.button) return
    pager.setPointerCapture(event.pointerId)
    fingers.set(event.pointerId, event)
    if (fingers.size > 1) show(index)
    speed = CENTRE
  }

  const drag = (event: PointerEvent) => {
    const before = fingers.get(event.pointerId)
    if (!before) return
    pager.dataset.moving = ''
    fingers.set(event.pointerId, event)
    const by = { x: event.x - before.x, y: event.y - before.y }
    const other = [...fingers.values()].find(({ pointerId }) => pointerId !== event.pointerId)
    if (other) {
      const middle = { x: (before.x + other.x) / 2, y: (before.y + other.y) / 2 }
      zoom(scale * distance(event, other) / distance(before, other), middle, { x: by.x / 2, y: by.y / 2 })
    } else {
      const time = Math.max(1, event.timeStamp - before.timeStamp)
      speed = { x: by.x / time, y: by.y / time }
      move(by)
    }
  }

  const release = (event: PointerEvent) => {
    const last = fingers.get(event.pointerId)
    if (!fingers.delete(event.pointerId) || fingers.size) return
    delete pager.dataset.moving
    const pulled = pull
    if (last && event.timeStamp - last.timeStamp < STILL) move({ x: speed.x * GLIDE, y: speed.y * GLIDE })
    // People look around in an enlarged picture: only a long pull beyond its edge turns the page.
    const [way, share] = scale > 1 ? [pulled, 1 / 2] : [pull, 1 / 4]
    show(Math.abs(way) > pager.clientWidth * share ? index - Math.sign(way) : index)
  }

  const turnWheel = (event: WheelEvent) => {
    event.preventDefault()
    // The browser reports two fingers on a touchpad as small steps of the wheel with the control key.
    zoom(scale * Math.exp(-event.deltaY / (event.ctrlKey ? 100 : 400)), event)
  }

  const end = new AbortController()
  const { signal } = end
  pager.addEventListener('pointerdown', press, { signal })
  pager.addEventListener('pointermove', drag, { signal })
  pager.addEventListener('pointerup', release, { signal })
  pager.addEventListener('pointercancel', release, { signal })
  pager.addEventListener('dblclick', (event) => zoom(scale === 1 ? DOUBLE_TAP : 1, event), { signal })
  pager.addEventListener('wheel', turnWheel, { passive: false, signal })
  draw()
  return () => end.abort()
}
