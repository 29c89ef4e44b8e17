import { installDependencies, ROOT, runTool } from './set-up.mjs'

installDependencies()
const { findChromium } = await import('./chromium.mjs')
process.env.CHROMIUM = await findChromium()

const app = `${ROOT}dist/retail`
const bench = `${ROOT}dist/bench`
const build = (folder, ...options) =>
  runTool('vite', ['build', '--outDir', folder, '--emptyOutDir', '--logLevel', 'warn', ...options], {
    EDITION: 'retail',
  })
build(app)
build(bench, '--config', 'bench/vite.config.ts')

const { runnerImport } = await import('vite')
const { module } = await runnerImport('./bench/run.ts')
await module.runBench(app, bench)
