import { cachedBuild } from './cached-build.mjs'
import { findTestBrowsers } from './chromium.mjs'
import { run } from './set-up.mjs'

/** Runs browser tests on a build of the sources as they are. */
export async function runInBrowser(args, env = {}) {
  const browsers = await findTestBrowsers()
  cachedBuild('switcher')
  run(process.execPath, ['node_modules/@playwright/test/cli.js', 'test', ...args], { ...browsers, ...env })
}
