import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { runTool } from './set-up.mjs'

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']
const SHELL_NAMES = ['chromium-headless-shell', 'chrome-headless-shell']

/** The browser for the tests: the one in CHROMIUM or on the path, else one that is installed now. */
export async function findChromium() {
  const known = process.env.CHROMIUM || onPath(NAMES) || installed('chromium', NAMES)
  if (known) return known

  const { chromium } = await import('playwright-core')
  if (!existsSync(chromium.executablePath())) runTool('playwright-core', ['install', 'chromium'])
  return chromium.executablePath()
}

/** The variables that name the tests' browsers. Where there is no headless shell, Chromium does its work too. */
export async function findTestBrowsers() {
  const isChosen = Boolean(process.env.CHROMIUM)
  const CHROMIUM = await findChromium()
  const shell = !isChosen && (onPath(SHELL_NAMES) || installed('chromium-headless-shell', SHELL_NAMES))
  return { CHROMIUM, HEADLESS_SHELL: shell || CHROMIUM }
}

/** Installs a package where that needs no question: as root on Debian and its kin. Gives its program, if any. */
function installed(name, programs) {
  if (process.getuid?.() !== 0) return undefined
  const options = { stdio: 'inherit', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } }
  spawnSync('apt-get', ['update', '-qq'], options)
  spawnSync('apt-get', ['install', '-y', '-qq', name], options)
  return onPath(programs)
}

function onPath(names) {
  const folders = (process.env.PATH ?? '').split(delimiter)
  return folders.flatMap((folder) => names.map((name) => join(folder, name))).find(existsSync)
}
