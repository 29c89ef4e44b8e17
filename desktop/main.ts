import { existsSync } from 'node:fs'
import { homedir } from 'node:os'
import { join } from 'node:path'
import type { EditionId } from '../src/core/edition/editions'
import { startHost } from './host'

/** Runs the edition in its window until that is closed. */
export async function runDesktop(
  edition: string,
  buildFolder: string,
  executablePath: string,
  args: string[],
): Promise<void> {
  const port = Object.entries(PORTS).find(([id]) => id === edition)?.[1]
  if (!port) throw new Error(`There is no edition "${edition}".`)
  const under = (usual: string) => join(process.env.TOKOVA_DATA || join(usual, 'Tokova Pocko'), edition)
  const dataFolder = under(applicationData())
  // Apart from the shop: who clears the application data away still has its backups.
  const backupsPath = join(under(join(homedir(), 'Documents')), 'backups')
  const browser = { executablePath, args }
  const host = await startHost({ buildFolder, dataFolder, backupsPath, port, browser }).catch(
    (error: NodeJS.ErrnoException) => {
      if (error.code !== 'EADDRINUSE') throw error
      throw new Error(`Port ${port} is in use, and the shop lives there. Is Tokova Pocko open already?`)
    },
  )
  process.stdout.write(
    `\nTokova Pocko (${edition}) is open; its data is in ${dataFolder}\nClose the window to stop it.\n`,
  )
  process.on('SIGINT', host.askToClose).on('SIGTERM', host.close)
  await host.ended
}

/** Edge comes with Windows. The order never changes: one browser cannot be trusted with another's profile. */
export function installedBrowser(): string | undefined {
  const roots = ['ProgramFiles(x86)', 'ProgramFiles', 'LOCALAPPDATA'].flatMap(
    (name) => process.env[name] ?? [],
  )
  return [
    ...['Microsoft/Edge/Application/msedge.exe', 'Google/Chrome/Application/chrome.exe'].flatMap((path) =>
      roots.map((root) => join(root, path)),
    ),
    ...['Google Chrome', 'Microsoft Edge'].map((name) => `/Applications/${name}.app/Contents/MacOS/${name}`),
  ].find(existsSync)
}

/** For good: the browser keeps a shop under its port. */
const PORTS: Record<EditionId, number> = {
  retail: 21701,
  fnb: 21702,
  agen: 21703,
  bangunan: 21704,
  bengkel: 21705,
  booking: 21706,
  obat: 21707,
  devuveruv: 21708,
  laundry: 21709,
  preorder: 21710,
  rental: 21711,
  konter: 21712,
  kos: 21713,
  arena: 21714,
  emas: 21715,
}

function applicationData(): string {
  if (process.platform === 'darwin') return join(homedir(), 'Library', 'Application Support')
  return process.env.LOCALAPPDATA || process.env.XDG_DATA_HOME || join(homedir(), '.local', 'share')
}
