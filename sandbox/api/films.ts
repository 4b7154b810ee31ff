import { readFile } from 'node:fs/promises'
import { join } from 'node:path'

import { type Endpoint, Refusal } from '../endpoint'

const folder = join(import.meta.dirname, '../films')

/** Answers with the part of a film that the browser asks for. Otherwise every seek would jump to the start of the film. */
export const films: Endpoint[] = [{
  method: 'GET', path: '/films/:name.webm', servers: ['web'],
  async answer({ params, headers }) {
    const film = await readFile(join(folder, `${params.name?.replace(/\W/g, '')}.webm`)).catch(() => {
      throw new Refusal('没有这部影片', 404)
    })
    const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(headers.range ?? '') ?? []
    const type = { 'content-type': 'video/webm', 'accept-ranges': 'bytes' }
    if (from === undefined) return new Response(new Uint8Array(film), { headers: { ...type, 'content-length': String(film.length) } })
    const [start, end] = [Number(from), Math.min(Number(to || Infinity), film.length - 1)]
    if (start > end) return new Response(null, { status: 416, headers: { 'content-range': `bytes */${film.length}` } })
    return new Response(new Uint8Array(film.subarray(start, end + 1)), {
      status: 206,
      headers: { ...type, 'content-range': `bytes ${start}-${end}/${film.length}`, 'content-length': String(end + 1 - start) },
    })
  },
}]
