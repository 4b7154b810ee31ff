import cascadeLayers from '@csstools/postcss-cascade-layers'
import react from '@vitejs/plugin-react'
import icons from 'unplugin-icons/vite'
import type { Root } from 'postcss'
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

/** Older web views know no cascade layers. Each style sheet is translated by itself, so each is told of their order. */
const flatLayers = [
  { postcssPlugin: 'layer-order', Once: (sheet: Root) => void sheet.prepend('@layer reset, kit, frame;') },
  cascadeLayers(),
]

export default defineConfig({
  plugins: [
    react({ babel: { plugins: ['babel-plugin-react-compiler'] } }),
    icons({ compiler: 'jsx', jsx: 'react' }),
    splashFirst,
  ],
  resolve: { tsconfigPaths: true },
  css: { postcss: { plugins: flatLayers } },
  build: {
    target: 'chrome92',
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
