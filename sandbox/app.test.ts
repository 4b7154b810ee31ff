import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import { connect, type AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'

import { expect, it, onTestFinished } from 'vitest'

import { builtApp } from './app'

it('serves the page at every address of the app, hashed files for long, and nothing outside the folder', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'app-'))
  await mkdir(join(folder, 'dist/assets'), { recursive: true })
  await writeFile(join(folder, 'secret.js'), 'secret')
  await writeFile(join(folder, 'dist/index.html'), 'page')
  await writeFile(join(folder, 'dist/assets/home-D1x_a-9Z.js'), 'code')
  const server = createServer(builtApp(join(folder, 'dist')))
  await new Promise<void>((done) => server.listen(0, done))
  onTestFinished(async () => {
    server.close()
    await rm(folder, { recursive: true })
  })
  const { port } = server.address() as AddressInfo
  const get = async (path: string) => {
    const answer = await fetch(`http://127.0.0.1:${port}${path}`, { headers: { 'accept-encoding': 'br' } })
    const { headers } = answer
    return [answer.status, await answer.text(), headers.get('cache-control'), headers.get('content-encoding')]
  }

  expect(await get('/cr/order/place?service_id=1')).toEqual([200, 'page', 'no-cache', 'br'])
  expect(await get('/assets/home-D1x_a-9Z.js')).toEqual([200, 'code', 'public, max-age=31536000, immutable', 'br'])
  expect((await get('/assets/gone.js'))[0]).toBe(404)
  await writeFile(join(folder, 'dist/index.html'), 'new page')
  expect((await get('/'))[1]).toBe('new page')

  const socket = connect(port, '127.0.0.1')
  socket.write('GET /%2e%2e%2fsecret.js HTTP/1.0\r\n\r\n')
  expect(await text(socket)).toContain('404')
})
