// What a phone loads before the splash page stands: the page with its scripts and styles, packed.
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { brotliCompressSync } from 'node:zlib'

import { root } from './setup.mjs'

const MOST_KIB = 90

/** Measures the last build of the app. `grown` is false, or the message that the start has become too large. */
export function startSize() {
  const page = readFileSync(join(root, 'dist/index.html'), 'utf8')
  const files = [...page.matchAll(/(?:src|href)="(\/assets\/[^"]+)"/g)].map(([, path]) => path)
  const bytes = ['index.html', ...files].map((path) => brotliCompressSync(readFileSync(join(root, 'dist', path))).length)
  const kib = bytes.reduce((sum, size) => sum + size, 0) / 1024
  const text = `the start loads ${kib.toFixed(1)} of at most ${MOST_KIB} KiB`
  const grown = kib > MOST_KIB
    && 'The code that every start waits for has grown too large. Something new is imported by `src/main.tsx`, directly or '
    + 'through others: let it come with the first page that needs it, by `import()`.'
  return { text, grown }
}
