/*
 * Runs the whole set of checks and ends with one line of totals. Types and style are checked side
 * by side, then come the unit tests, the two builds and the browser tests. The test runs leave
 * JSON reports, from which `reportOf` takes the counts.
 */
import { spawn } from 'node:child_process'
import { existsSync, readFileSync, rmSync } from 'node:fs'
import { cachedBuild } from './cached-build.mjs'
import { findTestBrowsers } from './chromium.mjs'
import { installDependencies, ROOT } from './set-up.mjs'

installDependencies()
const browsers = await findTestBrowsers()

const results = `${ROOT}.cache/test-results`
// Without this, a step that breaks off before writing its report would be counted by the one from
// an earlier run.
rmSync(results, { recursive: true, force: true })

// Every step runs whatever became of the others, so that one run tells all that is wrong.
const checks = await Promise.all([
  passes('.bin/tsc', ['--noEmit']),
  passes('.bin/biome', ['check', '--error-on-warnings', '.']),
])
const unitPassed = await passes('.bin/vitest', [
  'run',
  '--reporter=default',
  '--reporter=json',
  `--outputFile.json=${results}/unit.json`,
])
cachedBuild('switcher')
cachedBuild('retail')
const browserPassed = await passes(
  '@playwright/test/cli.js',
  ['test', '--forbid-only', '--reporter=list,json'],
  {
    ...browsers,
    PLAYWRIGHT_JSON_OUTPUT_FILE: `${results}/browser.json`,
  },
)

const { numPassedTests = 0, numFailedTests = 0 } = reportOf('unit')
const { expected = 0, unexpected = 0 } = reportOf('browser').stats ?? {}
// A step that broke off without a failed test counts as one failure.
const failed =
  checks.filter((passed) => !passed).length +
  (unitPassed ? 0 : Math.max(1, numFailedTests)) +
  (browserPassed ? 0 : Math.max(1, unexpected))
// A failed type check and three failed unit tests make 4 failed; checks that pass are not counted
// among the passed.
process.stdout.write(`\n${numPassedTests + expected} passed, ${failed} failed\n`)
process.exitCode = failed > 0 ? 1 : 0

/**
 * Gives false for any exit code but 0, also when a signal ended the tool; rejects only on an error
 * of the process itself, such as a failed start.
 */
function passes(tool, args, env = {}) {
  const options = { cwd: ROOT, stdio: 'inherit', env: { ...process.env, ...env } }
  return new Promise((resolve, reject) => {
    spawn(process.execPath, [`${ROOT}node_modules/${tool}`, ...args], options)
      .on('error', reject)
      .on('exit', (code) => resolve(code === 0))
  })
}

function reportOf(name) {
  const file = `${results}/${name}.json`
  // A missing report gives an empty object, and the defaults above turn that into zeros.
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {}
}
