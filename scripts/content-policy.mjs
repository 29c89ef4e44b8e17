import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'

const feed = process.env.UPDATE_URL?.trim()

const page = readFileSync(new URL('../index.html', import.meta.url), 'utf8').replaceAll('\r\n', '\n')
// The browser tells the one script that stands in the page by its contents.
const [, ownScript = ''] = /<script>(.*?)<\/script>/s.exec(page) ?? []
const mark = createHash('sha256').update(ownScript).digest('base64')

/** What the served pages may load and run: their own files and the update feed, nothing else. */
export const CONTENT_POLICY = [
  "default-src 'none'",
  `script-src 'self' 'wasm-unsafe-eval' 'sha256-${mark}'`,
  "style-src 'self'",
  "img-src 'self' data: blob:",
  "font-src 'self'",
  feed ? `connect-src 'self' ${new URL(feed).origin}` : "connect-src 'self'",
  "worker-src 'self'",
  "manifest-src 'self'",
  "media-src 'self' blob:",
  "base-uri 'none'",
  "form-action 'none'",
].join('; ')
