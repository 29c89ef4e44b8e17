import { randomBytes } from 'node:crypto'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build } from 'vite'
import { serveBuild } from '../scripts/serve.mjs'
import { openAppWindow } from './app-window'
import { backupsFolder } from './backups-folder'
import type { BridgeSettings } from './bridge'
import { answerCalls, START_PAGE } from './calls'
import { listPrinters, printBytes } from './printers'

export interface HostOptions {
  buildFolder: string
  /** Holds the browser's profile, in which the shop lives. */
  dataFolder: string
  /** For the automatic backups. */
  backupsPath: string
  /** Part of the origin: on another port the browser shows another, empty shop. */
  port: number
  browser: { executablePath: string; args: readonly string[] }
}

/** Serves the app to a window of its own. When that window closes, the host ends. */
export async function startHost({
  buildFolder,
  dataFolder,
  backupsPath: folder,
  port,
  browser,
}: HostOptions) {
  const token = randomBytes(32).toString('hex')
  const backups = backupsFolder(folder)
  const bridge = await bundleBridge()
  const server = await serveBuild(buildFolder, port, {
    address: '127.0.0.1',
    answer: answerCalls(token, {
      grantTap: () => window.grantTap(),
      listPrinters,
      printBytes,
      listBackups: backups.list,
      readBackup: backups.read,
      writeBackup: backups.write,
      removeBackup: backups.remove,
      openBackups: backups.open,
    }),
  })

  const settings: BridgeSettings = { origin: server.url, token, platform: process.platform, folder }
  const window = await openAppWindow({
    ...browser,
    profile: join(dataFolder, 'profile'),
    startPage: server.url + START_PAGE,
    // Inside a function: no script of a page can reach the token.
    firstScript: `(() => { ${bridge}\nbridge.installBridge(${JSON.stringify(settings)}) })()`,
  }).catch(async (error: unknown) => {
    await server.stop()
    throw error
  })
  return {
    url: server.url,
    askToClose: window.askToClose,
    close: window.close,
    ended: window.closed.then(server.stop),
  }
}

async function bundleBridge(): Promise<string> {
  const entry = fileURLToPath(new URL('./bridge.ts', import.meta.url))
  const built = await build({
    configFile: false,
    logLevel: 'error',
    publicDir: false,
    build: { write: false, lib: { entry, name: 'bridge', formats: ['iife'] } },
  })
  const [bundle] = [built].flat()
  if (!bundle || !('output' in bundle)) throw new Error('The bridge was not built')
  return bundle.output[0].code
}
