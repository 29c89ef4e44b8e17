import { readFileSync, rmSync } from 'node:fs'
import { installDependencies, ROOT, runTool } from './set-up.mjs'

installDependencies()
const { findChromium } = await import('./chromium.mjs')
const CHROMIUM = await findChromium()

const results = `${ROOT}.cache/test-results`
rmSync(results, { recursive: true, force: true })

runTool('tsc', ['--noEmit'])
runTool('biome', ['check', '--error-on-warnings', '.'])
runTool('vitest', ['run', ...reportTo('unit')])
runTool('vite', ['build', '--outDir', 'dist/retail', '--emptyOutDir', '--logLevel', 'warn'], {
  EDITION: 'retail',
})
runTool('vitest', ['run', '--config', 'e2e/vitest.config.ts', ...reportTo('browser')], { CHROMIUM })

const reports = ['unit', 'browser'].map((name) => JSON.parse(readFileSync(`${results}/${name}.json`, 'utf8')))
const total = (field) => reports.reduce((sum, report) => sum + report[field], 0)
process.stdout.write(`\n${total('numPassedTests')} passed, ${total('numFailedTests')} failed\n`)

function reportTo(name) {
  return ['--reporter=default', '--reporter=json', `--outputFile.json=${results}/${name}.json`]
}
