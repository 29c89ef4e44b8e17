import { copyFileSync, existsSync, rmSync } from 'node:fs'
import { resolve } from 'node:path'
import { runInBrowser } from './run-browser.mjs'
import { installDependencies, ROOT } from './set-up.mjs'

installDependencies()
const args = process.argv.slice(2)
const outside = args.find((arg) => arg.endsWith('.ts') && existsSync(arg) && !resolve(arg).startsWith(ROOT))
const options = ['--workers=1', ...args.filter((arg) => arg !== outside)]

if (outside) {
  // It runs as if it stood among the tests, and so imports as they do.
  const name = `${process.pid}.scratch.ts`
  copyFileSync(outside, `${ROOT}e2e/${name}`)
  process.on('exit', () => rmSync(`${ROOT}e2e/${name}`))
  await runInBrowser(options, { E2E_MATCH: name, E2E_RESULTS: '.cache/test-results/scratch' })
} else await runInBrowser(options)
