import { readFile, stat } from 'node:fs/promises'
import type { RequestListener, Server } from 'node:http'
import { extname, join, normalize } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress } from 'node:zlib'

const textTypes: Record<string, string> = {
  '.html': 'text/html; charset=utf-8', '.js': 'text/javascript', '.css': 'text/css', '.json': 'application/json',
  '.svg': 'image/svg+xml',
}
const otherTypes: Record<string, string> = {
  '.png': 'image/png', '.jpg': 'image/jpeg', '.webp': 'image/webp', '.ico': 'image/x-icon', '.woff2': 'font/woff2',
  '.mp4': 'video/mp4',
}

interface File {
  raw: Buffer
  packed: Buffer | null
}

async function load(path: string): Promise<File> {
  const raw = await readFile(path)
  return { raw, packed: extname(path) in textTypes ? await promisify(brotliCompress)(raw) : null }
}

/** Serves what `vite build` left in the folder. Each file is packed once and kept until it is built anew. */
export function builtApp(folder: string): RequestListener {
  const kept = new Map<string, { built: number; file: Promise<File> }>()

  async function read(path: string): Promise<File> {
    const built = (await stat(path)).mtimeMs
    let known = kept.get(path)
    if (known?.built !== built) kept.set(path, known = { built, file: load(path) })
    return known.file
  }

  return async (request, response) => {
    // An address without an extension names a page of the app: the app itself opens it.
    const { pathname } = new URL(request.url ?? '/', 'http://app')
    const name = extname(pathname) ? pathname : '/index.html'
    try {
      const { raw, packed } = await read(join(folder, normalize(decodeURIComponent(name))))
      const usePacked = packed && /\bbr\b/.test(request.headers['accept-encoding'] ?? '')
      response.writeHead(200, {
        'Content-Type': textTypes[extname(name)] ?? otherTypes[extname(name)] ?? 'application/octet-stream',
        // The build puts a hash of the content into these names.
        'Cache-Control': /^\/assets\/.*-[\w-]{8}\.\w+$/.test(name) ? 'public, max-age=31536000, immutable' : 'no-cache',
        Vary: 'Accept-Encoding',
        ...(usePacked && { 'Content-Encoding': 'br' }),
      }).end(usePacked ? packed : raw)
    } catch {
      const missing = name === '/index.html' ? 'The app is not built yet: npm run build' : `No file ${name}`
      response.writeHead(404, { 'Content-Type': 'text/plain' }).end(missing)
    }
  }
}

/** Serves the sources, and reloads the page when one of them changes. */
export async function sourceApp(root: string, server: Server): Promise<RequestListener> {
  const { createServer } = await import('vite')
  const vite = await createServer({ root, logLevel: 'warn', server: { middlewareMode: true, ws: { server } } })
  return vite.middlewares
}
