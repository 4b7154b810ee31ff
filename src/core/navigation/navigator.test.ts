import { describe, expect, it, vi } from 'vitest'

import { Navigator, type Overlay, Page } from './navigator'
import { isPage, type Target } from './stack'

/** Two shells with tabs `/a/…` and `/b/…`; every other path is a page; `/closed` is sent to `/door` by the guard. */
function resolve(wanted: string): Target {
  const location = wanted === '/closed' ? '/door' : wanted
  return { location, name: location, args: {}, shell: /^\/([ab])\//.exec(location)?.[1] }
}

function start(...locations: string[]) {
  const navigator = new Navigator(resolve, '/start')
  const [first = '/a/home', ...rest] = locations
  navigator.go(first)
  for (const location of rest) void navigator.push(location)
  const picture = () => navigator.stack.map((entry) => (isPage(entry) ? entry.target.location : entry.kind)).join(' ')
  const top = () => new Page(navigator, navigator.stack.findLast(isPage)!.id)
  return { navigator, picture, top }
}

describe('where a verb leads', () => {
  it.each<[string, string[], (navigator: Navigator) => void, string]>([
    ['go leaves only the new page', ['/a/home', '/x'], (n) => n.go('/y'), '/y'],
    ['go to a tab of the shell below closes what lies above', ['/a/home', '/x', '/y'], (n) => n.go('/a/mine'), '/a/mine'],
    ['push of a tab switches to it', ['/a/home', '/x'], (n) => void n.push('/a/mine'), '/a/mine'],
    ['push of a tab of another shell replaces the shell', ['/a/home'], (n) => void n.push('/b/home'), '/b/home'],
    ['push opens what the guard answers', ['/a/home', '/x'], (n) => void n.push('/closed'), '/a/home /x /door'],
    ['the same page may lie on the stack twice', ['/x?id=1'], (n) => void n.push('/x?id=1'), '/x?id=1 /x?id=1'],
    ['replacing a page by the one right below uncovers that', ['/a/home', '/x', '/y'], (n) => n.replace(n.stack.at(-1)!.id, '/x'), '/a/home /x'],
    ['back at the bottom changes nothing', ['/a/home'], (n) => expect(n.back()).toBe(false), '/a/home'],
    ['closing the bottom page leads to the start', ['/door'], (n) => n.close(n.stack[0]!.id), '/start'],
    ['a covered page closes alone, the bottom one too', ['/door', '/x'], (n) => n.close(n.stack[0]!.id), '/x'],
  ])('%s', (_, locations, act, expected) => {
    const { navigator, picture } = start(...locations)
    act(navigator)
    expect(picture()).toBe(expected)
  })

  it('keeps a visited tab as it was', () => {
    const { navigator } = start('/a/home')
    navigator.go('/a/mine')
    const shell = navigator.stack[0]!
    navigator.go('/a/home')
    expect(navigator.stack).toMatchObject([{ id: shell.id, tabs: [{ location: '/a/home' }, { location: '/a/mine' }] }])
  })
})

describe('answers', () => {
  it('come once, and are undefined when the page went another way', async () => {
    const { navigator, top } = start()
    const picked = navigator.push<string>('/pick')
    const page = top()
    page.close('first')
    page.close('second')
    await expect(picked).resolves.toBe('first')

    const lost = navigator.push('/pick')
    top().replace('/other')
    await expect(lost).resolves.toBeUndefined()
  })

  it('a page that is closed moves nobody any more', async () => {
    const { navigator, picture, top } = start('/a/home', '/slow')
    const slow = top()
    navigator.back()
    await expect(slow.push('/late')).resolves.toBeUndefined()
    slow.replace('/late')
    slow.go('/late')
    await expect(slow.showDialog(() => null)).resolves.toBeUndefined()
    expect(picture()).toBe('/a/home')
  })
})

describe('dialogs and sheets', () => {
  const openSheet = (page: Page) => {
    let sheet: Overlay<string> | undefined
    const answer = page.showSheet<string>((overlay) => {
      sheet = overlay
      return null
    })
    const draw = (navigator: Navigator) => {
      for (const each of navigator.stack) if (!isPage(each)) each.view()
      return sheet!
    }
    return { answer, draw }
  }

  it('stay open under a page, and go with the page that opened them', async () => {
    const { navigator, picture, top } = start('/a/home', '/form')
    const form = top()
    const { answer } = openSheet(form)
    void form.push('/terms')
    expect(picture()).toBe('/a/home /form sheet /terms')
    navigator.back()
    expect(picture()).toBe('/a/home /form sheet')
    form.replace('/done')
    expect(picture()).toBe('/a/home /done')
    await expect(answer).resolves.toBeUndefined()
  })

  it('may refuse back for a while, and hear back before their page does', async () => {
    const { navigator, picture, top } = start('/a/home', '/form')
    const { answer, draw } = openSheet(top())
    const sheet = draw(navigator)
    sheet.allow({ back: false })
    expect(navigator.back()).toBe(true)
    expect(picture()).toBe('/a/home /form sheet')
    sheet.allow({ back: true })
    navigator.back()
    expect(picture()).toBe('/a/home /form')
    sheet.close('too late')
    await expect(answer).resolves.toBeUndefined()
    expect(picture()).toBe('/a/home /form')
  })
})

it('a page that asks before it is left decides by itself', () => {
  const { navigator, picture, top } = start('/a/home', '/form')
  const question = vi.fn()
  const stop = navigator.askBeforeBack(top(), question)
  top().back()
  navigator.back()
  expect(question).toHaveBeenCalledTimes(2)
  expect(picture()).toBe('/a/home /form')
  stop()
  navigator.back()
  expect(picture()).toBe('/a/home')
})

it('pages hear that they are covered, uncovered and closed; dialogs and tabs do not count', () => {
  const { navigator, top } = start('/a/home', '/x')
  const heard: string[] = []
  const note = (page: Page, name: string) => navigator.listen(page.id, {
    onResume: () => heard.push(`${name} resumes`), onPause: () => heard.push(`${name} pauses`), onDidPop: () => heard.push(`${name} closes`),
  })
  note(new Page(navigator, navigator.stack[0]!.id), 'home')
  note(top(), 'x')
  void top().showDialog(() => null)
  navigator.back()
  expect(heard).toEqual([])
  void navigator.push('/y')
  note(top(), 'y')
  navigator.back()
  navigator.go('/a/mine')
  navigator.go('/a/home')
  expect(heard).toEqual(['x pauses', 'y closes', 'x resumes', 'x closes', 'home resumes'])
})

it('asks the guard again for what lies below too', () => {
  let signedIn = true
  const navigator = new Navigator((location) => resolve(!signedIn && location.startsWith('/a/') ? '/door' : location), '/start')
  navigator.go('/a/home')
  void navigator.push('/open')
  expect(navigator.redirection()).toBeNull()
  signedIn = false
  expect(navigator.redirection()).toBe('/door')
})

it.each<[string, (navigator: Navigator) => void, string[], boolean]>([
  ['is resumed', (navigator) => void navigator.resume(), ['/a/home', '/form'], true],
  ['is left by the arrow', (navigator) => navigator.pageOf(navigator.stack[2]!.id).back(), ['/start'], false],
  ['leads elsewhere', (navigator) => navigator.go('/b/home'), ['/b/home'], false],
  ['gives up what waits', (navigator) => navigator.giveUp(), ['/door'], false],
])('nobody gets at the pages below an interruption, which then %s', async (_, end, left, isResumed) => {
  const { navigator } = start('/a/home', '/form')
  const answer = navigator.interrupt('/door')
  expect([navigator.canGoBack, navigator.back()], 'the app would be left').toEqual([false, false])
  void navigator.push('/password')
  navigator.back()
  expect(navigator.stack).toHaveLength(3)
  end(navigator)
  expect(navigator.stack.map((entry) => isPage(entry) && entry.target.location)).toEqual(left)
  navigator.go('/start')
  expect(await answer).toBe(isResumed)
})
