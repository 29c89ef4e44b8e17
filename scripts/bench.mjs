import { installDependencies, ROOT, runTool } from './set-up.mjs'

installDependencies()
const { findTestBrowsers } = await import('./chromium.mjs')
Object.assign(process.env, await findTestBrowsers())

/** Builds at the first call, and gives the folder. */
function buildOnce(folder, ...options) {
  let isBuilt = false
  return () => {
    const command = ['build', '--outDir', folder, '--emptyOutDir', '--logLevel', 'warn', ...options]
    // Called from inside Vite's runner, which would hand down "development".
    if (!isBuilt) runTool('vite', command, { EDITION: 'retail', NODE_ENV: 'production' })
    isBuilt = true
    return folder
  }
}

const { runnerImport } = await import('vite')
const { module } = await runnerImport('./bench/run.ts')
await module.runBench(process.argv.slice(2), {
  app: buildOnce(`${ROOT}dist/retail`),
  bench: buildOnce(`${ROOT}dist/bench`, '--config', 'bench/vite.config.ts'),
})
