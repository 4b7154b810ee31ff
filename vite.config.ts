import cascadeLayers from '@csstools/postcss-cascade-layers'
import react from '@vitejs/plugin-react'
import icons from 'unplugin-icons/vite'
import type { Declaration, Helpers, Root } from 'postcss'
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

/** What a declaration says about lines, without the unit `lh`: the height that comes with a font, or what is measured in it. */
function inLines(declaration: Declaration): Declaration[] {
  const { prop, value } = declaration
  const say = (prop: string, value: string) => [declaration.clone({ prop, value })]
  const [, token] = /^var\((.+)\)$/.exec(value) ?? []
  if (prop === 'font' && token) return say('--lh', `var(${token}-lh)`)
  const [, height] = /\/(\d+)px /.exec(value) ?? []
  if (height) return say(prop === 'font' ? '--lh' : `${prop}-lh`, `calc(${height}px * var(--text-zoom, 1))`)
  // These are newer still: with a variable in them, they would count and mean nothing.
  if (!/\dlh\b/.test(value) || /calc-size|round/.test(value)) return []
  return say(prop, value.replace(/(-?[\d.]+)lh\b/g, 'calc($1 * var(--lh))'))
}

/** Web views before 2023 don't know how high a line is. For them alone, each font brings that along. */
const lineHeights = {
  postcssPlugin: 'line-heights',
  Once(sheet: Root, { atRule }: Helpers) {
    sheet.walkRules((rule) => {
      const nodes = rule.nodes.flatMap((node) => (node.type === 'decl' ? inLines(node) : []))
      const { parent, source } = rule
      if (nodes.length === 0 || (parent?.type === 'atrule' && parent.name === 'keyframes')) return
      rule.after(atRule({ name: 'supports', params: 'not (height: 1lh)', source, nodes: [rule.clone({ nodes })] }))
    })
  },
}

/** Older web views know no cascade layers. Each style sheet is translated by itself, so each is told of their order. */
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
