import cascadeLayers from '@csstools/postcss-cascade-layers'
import react from '@vitejs/plugin-react'
import icons from 'unplugin-icons/vite'
import type { Declaration, Helpers, Root } from 'postcss'
import type { Plugin } from 'vite'
import { defineConfig } from 'vitest/config'

/** Moves the style sheets to the end of the page. The splash picture doesn't need them, so the first paint comes sooner. */
const splashFirst: Plugin = {
  name: 'splash-first',
  enforce: 'post',
  transformIndexHtml: (html) => {
    const links = html.match(/\s*<link rel="stylesheet"[^>]*>/g) ?? []
    return links.reduce((page, link) => page.replace(link, '').replace('</body>', `${link.trim()}\n</body>`), html)
  },
}

/**
 * For a declaration that sets a line height, this gives one that puts it into a variable, and for a length in `lh`, one that
 * is worked out from that variable. For other declarations it gives nothing.
 */
function withoutLh(declaration: Declaration): Declaration[] {
  const { prop, value } = declaration
  const say = (prop: string, value: string) => [declaration.clone({ prop, value })]
  const [, token] = /^var\((.+)\)$/.exec(value) ?? []
  if (prop === 'font' && token) return say('--lh', `var(${token}-lh)`)
  const [, height] = /\/(\d+)px /.exec(value) ?? []
  if (height) return say(prop === 'font' ? '--lh' : `${prop}-lh`, `calc(${height}px * var(--text-zoom, 1))`)
  // Browsers without `lh` lack these functions, too. With a variable inside, such a browser would accept the declaration,
  // find no meaning in it, and not fall back to the one before.
  if (!/\dlh\b/.test(value) || /calc-size|round/.test(value)) return []
  return say(prop, value.replace(/(-?[\d.]+)lh\b/g, 'calc($1 * var(--lh))'))
}

/** Web views before 2023 lack the unit `lh`. This adds rules for them, which newer ones ignore. */
const lineHeights = {
  postcssPlugin: 'line-heights',
  Once(sheet: Root, { atRule }: Helpers) {
    sheet.walkRules((rule) => {
      const nodes = rule.nodes.flatMap((node) => (node.type === 'decl' ? withoutLh(node) : []))
      const { parent, source } = rule
      if (nodes.length === 0 || (parent?.type === 'atrule' && parent.name === 'keyframes')) return
      rule.after(atRule({ name: 'supports', params: 'not (height: 1lh)', source, nodes: [rule.clone({ nodes })] }))
    })
  },
}

/** Older web views lack cascade layers, so these are translated. That happens file by file: each one needs their order. */
const olderWebViews = [
  lineHeights,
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
  css: { postcss: { plugins: olderWebViews } },
  build: {
    target: 'chrome92',
    modulePreload: { polyfill: false },
    reportCompressedSize: false,
    // Code that many pages share becomes one file. Code that only a few share becomes a file for these few, instead of a
    // hundred tiny ones. Such files may import each other: the strict order makes each run after those that it needs.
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
    testTimeout: 30_000, // a busy machine must not make a test fail
  },
})
