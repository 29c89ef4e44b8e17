import { readFileSync } from 'node:fs'
import { readdir } from 'node:fs/promises'
import { createServer } from 'node:http'
import { extname, join, relative, sep } from 'node:path'
import { gzipSync } from 'node:zlib'
import { CONTENT_POLICY } from './content-policy.mjs'

const TYPES = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.css': 'text/css; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.wasm': 'application/wasm',
  '.woff2': 'font/woff2',
  '.webmanifest': 'application/manifest+json',
}

const ALREADY_PACKED = ['.png', '.woff2']

/** Serves a built app; gives its address and a way to stop it. `answer` may take a request first. */
export async function serveBuild(folder, port = 0, { address = 'localhost', answer } = {}) {
  const files = new Map()
  for (const entry of await readdir(folder, { recursive: true, withFileTypes: true })) {
    if (!entry.isFile()) continue
    const path = join(entry.parentPath ?? entry.path, entry.name)
    files.set(`/${relative(folder, path).split(sep).join('/')}`, path)
  }

  const packed = new Map()
  const server = createServer((request, response) => {
    if (answer?.(request, response)) return
    // Not parsed as an address: a request for "//" would end the server.
    const [path] = (request.url ?? '/').split('?')
    // Every address that is no file is a page of the app.
    const file = files.get(path) ?? (extname(path) ? undefined : files.get('/index.html'))
    const plain = file && readIfThere(file)
    if (!plain || (request.method !== 'GET' && request.method !== 'HEAD')) {
      response.writeHead(plain ? 405 : 404).end()
      return
    }
    const isPacked = !ALREADY_PACKED.includes(extname(file)) && takesGzip(request)
    const body = isPacked ? pack(file, plain, packed) : plain
    response.writeHead(200, {
      ...(isPacked && { 'content-encoding': 'gzip' }),
      vary: 'accept-encoding',
      'content-length': body.length,
      'content-type': TYPES[extname(file)] ?? 'application/octet-stream',
      'cache-control': path.startsWith('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache',
      'content-security-policy': `${CONTENT_POLICY}; frame-ancestors 'none'`,
      'x-content-type-options': 'nosniff',
      'referrer-policy': 'no-referrer',
    })
    response.end(request.method === 'HEAD' ? undefined : body)
  })

  await new Promise((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, address, resolve)
  })
  return {
    url: `http://${address}:${server.address().port}`,
    stop() {
      server.closeAllConnections()
      return new Promise((resolve) => server.close(resolve))
    },
  }
}

/** A new build empties the folder, and that must not end the server of a shop that is open. */
function readIfThere(file) {
  try {
    return readFileSync(file)
  } catch {
    return undefined
  }
}

const takesGzip = (request) =>
  /\bgzip\b(?!;\s*q=0(\.0*)?\s*(,|$))/.test(request.headers['accept-encoding'] ?? '')

/** Packs a file once, and again when it has changed. */
function pack(file, plain, packed) {
  if (!packed.get(file)?.plain.equals(plain)) packed.set(file, { plain, body: gzipSync(plain) })
  return packed.get(file).body
}
