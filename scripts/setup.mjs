// What a fresh clone needs before anything runs. Uses nothing but Node itself, and does nothing when all is there.
import { execFileSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { fileURLToPath } from 'node:url'

export const root = fileURLToPath(new URL('..', import.meta.url))
const run = (command, ...args) => execFileSync(command, args, { cwd: root, stdio: 'inherit' })

export function installPackages() {
  const lock = createHash('sha256').update(readFileSync(join(root, 'package-lock.json'))).digest('hex')
  const mark = join(root, 'node_modules/.installed')
  if (existsSync(mark) && readFileSync(mark, 'utf8') === lock) return
  run('npm', 'ci', '--no-audit', '--no-fund')
  writeFileSync(mark, lock)
}

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
const onPath = (names) => (process.env.PATH ?? '').split(delimiter)
  .flatMap((folder) => names.map((name) => join(folder, name))).find((file) => existsSync(file))
/** One with windows. */
export const windowBrowserOnPath = () => onPath(names)
// The first one draws the same pages without a window, for half the work.
export const browserOnPath = () => process.env.CHROMIUM || onPath(['chromium-headless-shell', ...names])

const attempt = (...call) => {
  try {
    run(...call)
    return true
  } catch {
    return false
  }
}

/** The path of a Chromium: one of this machine, else Debian's, else the one that Playwright brings (then empty). */
export function findBrowser() {
  const found = browserOnPath()
  if (found) return found
  const isRoot = process.getuid?.() === 0
  if (isRoot && existsSync('/usr/bin/apt-get')) {
    attempt('apt-get', 'update', '-qq')
    const install = (browser) =>
      attempt('apt-get', 'install', '-y', '-qq', '--no-install-recommends', browser, 'fonts-noto-cjk') && browserOnPath()
    const installed = install('chromium-headless-shell') || install('chromium')
    if (installed) return installed
  }
  run('npx', 'playwright', 'install', ...(isRoot ? ['--with-deps'] : []), 'chromium')
  return ''
}
