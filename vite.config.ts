import react from '@vitejs/plugin-react'
import icons from 'unplugin-icons/vite'
import type { Plugin } from 'vite'
import { defineConfig } from 'vitest/config'

/** The page draws its splash itself: style sheets stand behind it, so that they never hold back the first paint. */
const splashFirst: Plugin = {
  name: 'splash-first',
  enforce: 'post',
  transformIndexHtml: (html) => {
    const links = html.match(/\s*<link rel="stylesheet"[^>]*>/g) ?? []
    return links.reduce((page, link) => page.replace(link, '').replace('</body>', `${link.trim()}\n</body>`), html)
  },
}

export default defineConfig({
  plugins: [
    react({ babel: { plugins: ['babel-plugin-react-compiler'] } }),
    icons({ compiler: 'jsx', jsx: 'react' }),
    splashFirst,
  ],
  resolve: { tsconfigPaths: true },
  build: {
    target: 'chrome120',
    modulePreload: { polyfill: false },
    reportCompressedSize: false,
    // What many pages share travels once, as a whole, and what a few share with those few: not in a hundred crumbs. Such
    // files may need each other: without the strict order, one would find things missing in the other.
    rolldownOptions: {
      checks: { bundlerTimings: false },
      output: { strictExecutionOrder: true, codeSplitting: { groups: [
        { name: 'start', tags: ['$initial'], test: /(?<!\.html)$/, priority: 1 },
        { name: 'kit', test: /\/src\/|~icons/, minShareCount: 8, priority: 0.5 },
        { name: 'shared', test: /\/src\/|~icons/, minShareCount: 2, entriesAware: true, entriesAwareMergeThreshold: 3_000 },
      ] } },
    },
  },
  test: {
    include: ['src/**/*.test.{ts,tsx}', 'sandbox/**/*.test.ts'],
    silent: 'passed-only',
    testTimeout: 30_000, // a busy machine is no fault of the app
  },
})
