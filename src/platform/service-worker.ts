// The compiler takes every file for a page's.
const worker = self as unknown as ServiceWorkerGlobalScope

/**
 * Every file of the build, written in by the build. Each has the hash of its contents, or none where a host
 * may change them on the way: pages get scripts of its own, and pictures are packed anew.
 */
const FILES: ReadonlyMap<string, string> = new Map(JSON.parse('__OFFLINE_FILES__'))
const CACHE = 'tokova-__BUILD_MARK__'

// A new version waits until no window uses the old one, so that a page never mixes the two.
worker.addEventListener('install', (event) => {
  event.waitUntil(keepAll())
})

worker.addEventListener('activate', (event) => {
  event.waitUntil(dropOldVersions().then(() => worker.clients.claim()))
})

worker.addEventListener('fetch', (event) => {
  const { request } = event
  const url = new URL(request.url)
  if (request.method !== 'GET' || url.origin !== worker.location.origin) return
  // The desktop host answers for its own pages.
  if (url.pathname.startsWith('/.host/')) return
  const path = request.mode === 'navigate' ? '/' : url.pathname
  if (FILES.has(path)) event.respondWith(fromCache(path, request))
})

/** Keeps the whole version or nothing, and is tried again at the next start. */
async function keepAll() {
  await dropHalfVersions()
  const stop = new AbortController()
  const page = await fetchRight('/', stop.signal)
  const cache = await caches.open(CACHE)
  const others = [...FILES.keys()]
    .filter((file) => file !== '/')
    .map(async (file) => {
      try {
        await cache.put(file, await fetchRight(file, stop.signal))
      } catch (error) {
        // Only the first tells why: the others fail for it.
        stop.abort(error)
      }
    })
  // None may still be put in while the rest is cleared away.
  await Promise.all(others)
  try {
    stop.signal.throwIfAborted()
    // The version before may have become the one in use meanwhile, and dropped all others.
    if (!(await caches.has(CACHE))) throw new Error('This version was cleared away as it came')
    // The last of all: it tells a whole version from one whose browser was closed half-way.
    await cache.put('/', page)
  } catch (error) {
    // Before the room is free again, so that the page hears it before the end of this worker.
    for (const window of await worker.clients.matchAll({ includeUncontrolled: true }))
      window.postMessage(error)
    await drop(CACHE)
    throw error
  }
}

async function fetchRight(file: string, signal: AbortSignal): Promise<Response> {
  // With a hash the browser takes nothing else: while a version is copied to its host, that may send half a file.
  const init = { signal, integrity: FILES.get(file) ?? '' }
  // The name of an asset changes with its contents: what the page has loaded need not come again.
  const known = file.startsWith('/assets/') && (await fetch(file, init).catch(() => null))
  if (known && (await isRight(file, known))) return known
  // The browser may have kept a host's error under that name, for a year if it was told to.
  const response = await fetch(file, { ...init, cache: 'reload' })
  if (await isRight(file, response)) return response
  throw new Error(`${file} is not the one of this version`)
}

/** Hosts send errors, and pages in place of missing files, with status 200 as well. */
async function isRight(file: string, response: Response): Promise<boolean> {
  // The browser opens no page that came from another address.
  if (!response.ok || response.redirected) return false
  if (file === '/') return isOwnPage(response.clone())
  const kind = KINDS.find(({ name }) => name.test(file))
  return kind?.sentAs.test(response.headers.get('content-type') ?? '') ?? true
}

/** The browser runs no program and no style that comes as anything else. All others need only not be an error. */
const KINDS = [
  { name: /\.js$/, sentAs: /^(text|application)\/(x-)?javascript\b/i },
  { name: /\.css$/, sentAs: /^text\/css\b/i },
  { name: /\.(svg|png)$/, sentAs: /^image\//i },
  // Many hosts do not know it, and say anything or nothing.
  { name: /\.webmanifest$/, sentAs: /^(?!text\/html)/i },
]

/** While a host changes to another version it may send that one's page, half of this one's, or one in its place. */
async function isOwnPage(response: Response): Promise<boolean> {
  const page = await response.text()
  const files = page.match(/\/assets\/[\w.-]+/g) ?? []
  return /id="?root"?>/.test(page) && files.length > 0 && files.every((file) => FILES.has(file))
}

async function fromCache(path: string, request: Request): Promise<Response> {
  // A store that cannot be read must not keep out a shop that has a network.
  const kept = await caches.match(path, { cacheName: CACHE, ignoreVary: true }).catch(() => undefined)
  return kept ?? fetch(request)
}

async function dropOldVersions() {
  await Promise.all((await listVersions()).filter((name) => name !== CACHE).map(drop))
}

async function dropHalfVersions() {
  for (const name of await listVersions()) {
    if (!(await caches.match('/', { cacheName: name, ignoreVary: true }))) await drop(name)
  }
}

const listVersions = async () => (await caches.keys()).filter((name) => name.startsWith('tokova-'))

/** The room is free at once only when each file is deleted by itself, and the next sale may need it. */
async function drop(name: string) {
  const cache = await caches.open(name)
  await Promise.all((await cache.keys()).map((request) => cache.delete(request)))
  await caches.delete(name)
}
