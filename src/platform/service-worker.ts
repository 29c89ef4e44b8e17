// The compiler takes every file for a page's.
const worker = self as unknown as ServiceWorkerGlobalScope

/** Every file of the build and its mark, written in by the build. */
const FILES: readonly string[] = JSON.parse('__OFFLINE_FILES__')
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
  if (path === '/' || FILES.includes(path)) event.respondWith(fromCache(path, request))
})

/** Keeps the whole version or fails, and is tried again at the next start. */
async function keepAll() {
  const cache = await caches.open(CACHE)
  await Promise.all(
    FILES.map(async (file) => {
      // The name of an asset changes with its contents: what the page has loaded need not come again.
      const response = await fetch(file, { cache: file.startsWith('/assets/') ? 'default' : 'reload' })
      const isRight = file === '/' ? await isOwnPage(response.clone()) : !isHtml(response)
      if (!response.ok || !isRight) throw new Error(`${file} is not the one of this version`)
      await cache.put(file, response)
    }),
  )
}

/** While a host changes to another version it may send that one's page, or a page in place of a missing file. */
async function isOwnPage(response: Response): Promise<boolean> {
  const files = (await response.text()).match(/\/assets\/[\w.-]+/g)
  return files?.every((file) => FILES.includes(file)) ?? false
}

const isHtml = (response: Response) => response.headers.get('content-type')?.startsWith('text/html') ?? false

async function fromCache(path: string, request: Request): Promise<Response> {
  const cache = await caches.open(CACHE)
  return (await cache.match(path, { ignoreVary: true })) ?? fetch(request)
}

async function dropOldVersions() {
  const names = await caches.keys()
  await Promise.all(
    names.filter((name) => name.startsWith('tokova-') && name !== CACHE).map((name) => caches.delete(name)),
  )
}
