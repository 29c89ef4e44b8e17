/*
 * Builds an edition and hands it to the desktop runner with a browser and the arguments of the
 * command line; an error there ends in its message and exit code 1.
 */
import { buildEdition, installDependencies, ROOT } from './set-up.mjs'

const edition = process.env.EDITION || 'retail'

installDependencies()
installDependencies(`${ROOT}desktop/`)
/**
 * Imported only now: these lean on packages that the lines above may just have installed.
 */
const { findChromium } = await import('./chromium.mjs')
const { runnerImport } = await import('vite')
const { module } = await runnerImport(`${ROOT}desktop/main.ts`)
const browser = process.env.CHROMIUM || module.installedBrowser() || (await findChromium())

try {
  await module.runDesktop(edition, buildEdition(edition), browser, process.argv.slice(2))
} catch (error) {
  process.stderr.write(`${error.message}\n`)
  process.exit(1)
}
