import { createServer } from 'node:http'
import { join } from 'node:path'

import { builtApp, sourceApp } from './app'
import { sandbox } from './server'

const port = Number(process.env.PORT || 5173)
const root = join(import.meta.dirname, '..')
const server = createServer()

server.on('error', (error: NodeJS.ErrnoException) => {
  const isTaken = error.code === 'EADDRINUSE'
  console.error(isTaken ? `Port ${port} is taken. Choose another one: PORT=${port + 1}` : error.message)
  process.exit(1)
})
const app = process.argv.includes('--dev') ? await sourceApp(root, server) : builtApp(join(root, 'dist'))
server.on('request', sandbox(app))
server.listen(port, '127.0.0.1', () => console.log(`http://localhost:${port}`))
