import { timingSafeEqual } from 'node:crypto'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { buffer } from 'node:stream/consumers'
import type { CallName } from './bridge'

/** Each takes one text and the bytes that were sent, and gives bytes or plain data. */
type Calls = Record<CallName, (subject: string, bytes: Buffer) => Promise<unknown>>

/** An empty page, on which the window waits until its bridge is in place. */
export const START_PAGE = '/.host/start'

const EMPTY_PAGE = '<title>Tokova Pocko</title><link rel="icon" href="data:,">'

/** Gives false for a request that is for the app's own files. */
export function answerCalls(token: string, calls: Calls) {
  return (request: IncomingMessage, response: ServerResponse): boolean => {
    // Another name is a foreign page whose address was made to point here.
    if (request.headers.host !== `127.0.0.1:${request.socket.localPort}`) response.writeHead(403).end()
    else if (request.url === START_PAGE)
      response.writeHead(200, { 'content-type': 'text/html' }).end(EMPTY_PAGE)
    else if (!request.url?.startsWith('/.host/')) return false
    else if (!isFromOwnWindow(request, token)) response.writeHead(403).end()
    else void answer(request, response, calls)
    return true
  }
}

function isFromOwnWindow({ method, headers }: IncomingMessage, token: string): boolean {
  const [given, own] = [Buffer.from(headers.authorization ?? ''), Buffer.from(`Bearer ${token}`)]
  const hasToken = given.length === own.length && timingSafeEqual(given, own)
  return hasToken && method === 'POST' && headers.origin === `http://${headers.host}`
}

async function answer(request: IncomingMessage, response: ServerResponse, calls: Calls): Promise<void> {
  try {
    const { pathname, searchParams } = new URL(request.url ?? '', 'http://127.0.0.1')
    const call = Object.entries(calls).find(([name]) => pathname === `/.host/${name}`)?.[1]
    if (!call) throw new Error('There is no such call')
    const result = await call(searchParams.get('subject') ?? '', await buffer(request))
    response.writeHead(200, { 'content-type': 'application/octet-stream' })
    response.end(result instanceof Uint8Array ? result : JSON.stringify(result ?? null))
  } catch (error) {
    response.writeHead(500, { 'content-type': 'text/plain' }).end(String(error))
  }
}
