import { spawn } from 'node:child_process'

import { findBrowser, installPackages, root } from './setup.mjs'

installPackages()
const env = { ...process.env, CHROMIUM: findBrowser() }
spawn(process.execPath, ['--import', 'tsx/esm', 'bench/bench.mjs'], { cwd: root, env, stdio: 'inherit' })
  .on('exit', (code) => process.exit(code ?? 1))
