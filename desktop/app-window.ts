import { spawn } from 'node:child_process'
import { EventEmitter } from 'node:events'
import { mkdir, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { Readable, Writable } from 'node:stream'
import { setTimeout } from 'node:timers/promises'

interface WindowOptions {
  executablePath: string
  args: readonly string[]
  profile: string
  /** An empty page at the app's origin. */
  startPage: string
  firstScript: string
}

/** Opens the app in a browser window without bars, steered over a pipe that no other program can reach. */
export async function openAppWindow({
  executablePath,
  args,
  profile,
  startPage,
  firstScript,
}: WindowOptions) {
  await prepareProfile(profile)
  const { send, events, closed, kill } = startBrowser(executablePath, [
    ...FLAGS,
    ...args,
    `--user-data-dir=${profile}`,
    `--app=${startPage}`,
  ])
  try {
    const { origin } = new URL(startPage)
    await send('Browser.grantPermissions', {
      origin,
      permissions: ['durableStorage', 'videoCapture', 'clipboardSanitizedWrite'],
    })
    const targetId = await waitFor(() => findPage(send, startPage))
    const { sessionId } = await send<{ sessionId: string }>('Target.attachToTarget', {
      targetId,
      flatten: true,
    })
    const close = () => void send('Browser.close').catch(() => undefined)
    // The browser may have another window open, or stay without any.
    events.once('Target.detachedFromTarget', close)
    const inPage: Send = (method, params) => send(method, params, sessionId)
    // The window names its page before it has it, and the page's arrival would undo the step into the app.
    await waitFor(() => hasLoaded(inPage, startPage))
    await inPage('Page.enable')
    await inPage('Page.addScriptToEvaluateOnNewDocument', { source: firstScript })
    await inPage('Runtime.evaluate', { expression: `location.replace(${JSON.stringify(origin)})` })
    return {
      closed,
      /** Lets the page do what it may only do just after a tap. */
      grantTap: async (): Promise<void> =>
        void (await inPage('Runtime.evaluate', { expression: '0', userGesture: true })),
      /** As the window's own button does: over a filled cart the app asks first. */
      askToClose: () => void inPage('Page.close').catch(() => undefined),
      close,
    }
  } catch (error) {
    kill()
    throw error
  }
}

const FLAGS = [
  '--remote-debugging-pipe',
  '--no-first-run',
  '--no-default-browser-check',
  '--disable-features=Translate',
  '--disable-sync',
  '--disable-extensions',
  '--disable-background-mode',
  '--hide-crash-restore-bubble',
  '--window-size=1280,800',
]

/** A new profile offers neither to translate the app nor to remember its codes, and prints no address on a page. */
async function prepareProfile(profile: string): Promise<void> {
  const folder = join(profile, 'Default')
  const isNew = await mkdir(folder, { recursive: true, mode: 0o700 })
  const preferences = {
    translate: { enabled: false },
    credentials_enable_service: false,
    printing: { print_header_footer: false },
  }
  if (isNew) await writeFile(join(folder, 'Preferences'), JSON.stringify(preferences))
}

type Send = <Result>(method: string, params?: object, sessionId?: string) => Promise<Result>

async function findPage(send: Send, url: string): Promise<string | undefined> {
  const { targetInfos } = await send<{ targetInfos: { targetId: string; url: string }[] }>(
    'Target.getTargets',
  )
  return targetInfos.find((target) => target.url === url)?.targetId
}

async function hasLoaded(inPage: Send, url: string): Promise<boolean> {
  const expression = "document.readyState === 'complete' && location.href"
  // A page that is just being replaced gives no answer.
  const answer = await inPage<{ result: { value?: unknown } }>('Runtime.evaluate', { expression }).catch(
    () => null,
  )
  return answer?.result.value === url
}

async function waitFor<Found>(look: () => Promise<Found | undefined | false>): Promise<Found> {
  for (let tries = 0; tries < 1200; tries++) {
    const found = await look()
    if (found) return found
    await setTimeout(50)
  }
  throw new Error('The browser did not open its window')
}

function startBrowser(executablePath: string, args: string[]) {
  // Detached, so that Ctrl+C reaches the host alone. A browser whose pipe breaks ends by itself.
  const browser = spawn(executablePath, args, {
    stdio: ['ignore', 'ignore', 'pipe', 'pipe', 'pipe'],
    detached: true,
  })
  const [, , errors, commands, answers] = browser.stdio
  if (!(commands instanceof Writable && answers instanceof Readable))
    throw new Error('The browser has no pipe')
  let lastWords = ''
  errors?.on('data', (text) => {
    lastWords = `${lastWords}${text}`.slice(-600)
  })
  // A broken pipe shows as the end of the browser.
  for (const pipe of [commands, answers]) pipe.on('error', () => undefined)

  const events = new EventEmitter()
  const waiting = new Map<number, (message: string) => void>()
  let unread = ''
  answers.setEncoding('utf8').on('data', (text: string) => {
    const messages = (unread + text).split('\0')
    unread = messages.pop() ?? ''
    for (const message of messages) {
      const { id, method } = JSON.parse(message)
      if (method) events.emit(method)
      else waiting.get(id)?.(message)
    }
  })
  const closed = new Promise<void>((resolve) => {
    browser.once('exit', () => resolve())
    browser.once('error', ({ message }) => {
      lastWords = message
      resolve()
    })
  })

  let lastId = 0
  const send: Send = async (method, params = {}, sessionId) => {
    const id = ++lastId
    const answered = new Promise<string>((resolve) => waiting.set(id, resolve))
    commands.write(`${JSON.stringify({ id, method, params, sessionId })}\0`)
    const message = await Promise.race([answered, closed])
    waiting.delete(id)
    if (!message) throw new Error(`The browser has ended. ${lastWords}`)
    const { result, error } = JSON.parse(message)
    if (error) throw new Error(`${method}: ${error.message}`)
    return result
  }
  return { send, events, closed, kill: () => browser.kill() }
}
