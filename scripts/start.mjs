// Starts the app with its local platform; with --dev, changes show at once.
import { spawn } from 'node:child_process'
import { existsSync, readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'

import { installPackages, root } from './setup.mjs'

const dev = process.argv.includes('--dev')
installPackages()
if (!dev && isOutdated()) {
  const { build } = await import('vite')
  await build({ root, logLevel: 'warn' })
}
const command = ['--import', 'tsx/esm', 'sandbox/main.ts', ...(dev ? ['--dev'] : [])]
const server = spawn(process.execPath, command, { cwd: root, stdio: 'inherit' })
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => server.kill(signal))
server.on('exit', (code) => process.exit(code ?? 0))

function isOutdated() {
  const page = join(root, 'dist/index.html')
  if (!existsSync(page)) return true
  const built = statSync(page).mtimeMs
  const isNewer = (path) => {
    const found = statSync(path)
    return found.isDirectory() ? readdirSync(path).some((name) => isNewer(join(path, name))) : found.mtimeMs > built
  }
  return ['src', 'public', 'index.html', 'vite.config.ts', 'package-lock.json'].map((name) => join(root, name))
    .some((path) => existsSync(path) && isNewer(path))
}
