import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { run, runTool } from './set-up.mjs'

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']

/** The browser for the tests: the one in CHROMIUM or on the path, else one that is installed now. */
export async function findChromium() {
  const known = process.env.CHROMIUM || onPath()
  if (known) return known

  const isRoot = process.getuid?.() === 0
  if (isRoot && spawnSync('apt-get', ['--version']).status === 0) {
    run('apt-get', ['update', '-qq'])
    run('apt-get', ['install', '-y', '-qq', 'chromium'], { DEBIAN_FRONTEND: 'noninteractive' })
    const installed = onPath()
    if (installed) return installed
  }
  const { chromium } = await import('playwright-core')
  if (!existsSync(chromium.executablePath())) runTool('playwright-core', ['install', 'chromium'])
  return chromium.executablePath()
}

function onPath() {
  const folders = (process.env.PATH ?? '').split(delimiter)
  return folders.flatMap((folder) => NAMES.map((name) => join(folder, name))).find(existsSync)
}
