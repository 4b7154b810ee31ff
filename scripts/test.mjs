// Every check of the project, in one run with one verdict.
import { spawn } from 'node:child_process'

import { findBrowser, installOldBrowser, installPackages, oldBrowser, root } from './setup.mjs'
import { startSize } from './start_size.mjs'

installPackages()
const env = { ...process.env, CHROMIUM: findBrowser() }
installOldBrowser()

const check = (name, ...args) => new Promise((done) => {
  const started = Date.now()
  const child = spawn('npx', args, { cwd: root, env })
  let output = ''
  for (const stream of [child.stdout, child.stderr]) stream.on('data', (text) => { output += text })
  child.on('close', (code) => {
    const seconds = ((Date.now() - started) / 1000).toFixed(1)
    console.log(`${code === 0 ? '✓' : '✗'} ${name} (${seconds} s)`)
    const hadSecondTry = /^ +\d+ flaky$/m.test(output)
    if (code !== 0 || hadSecondTry) console.log(output)
    done(code === 0)
  })
})

const passed = await Promise.all([
  check('types', 'tsc', '--noEmit'),
  check('lint and import rules', 'oxlint', '--config', 'oxlint.config.mjs'),
  check('unit tests', 'vitest', 'run'),
  check('production build', 'vite', 'build'),
])
if (passed.at(-1)) {
  const { text, grown } = startSize()
  console.log(`${grown ? '✗' : '✓'} ${text}`)
  if (grown) console.log(grown)
  passed.push(!grown)
}
if (!oldBrowser()) console.log('– left out: the oldest web view, since this machine has no Chromium 92')
if (passed.every(Boolean)) passed.push(await check('browser tests', 'playwright', 'test'))

const failed = passed.filter((ok) => !ok).length
console.log(failed ? '\nNot ready: a check failed.' : '\nAll good.')
console.log(`${passed.length - failed} passed, ${failed} failed`)
process.exit(failed ? 1 : 0)
