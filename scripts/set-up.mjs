import { spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

// The settings of the build leave file extensions out, like all our code; a later bundler may mind.
process.env.VITE_CONFIG_NATIVE_IGNORE_WARNING = 'true'

export const ROOT = fileURLToPath(new URL('..', import.meta.url))

/** Runs a command in the project's folder and ends with its code when it fails. */
export function run(command, args, env = {}) {
  const result = spawnSync(command, args, { cwd: ROOT, stdio: 'inherit', env: { ...process.env, ...env } })
  if (result.error) throw result.error
  if (result.status !== 0) process.exit(result.status ?? 1)
}

/** Runs a tool of the project's own dependencies. */
export function runTool(name, args, env) {
  // On Windows the files in `.bin` are no scripts that Node runs.
  const folder = `${ROOT}node_modules/${name}/`
  const { bin } = JSON.parse(readFileSync(`${folder}package.json`, 'utf8'))
  run(process.execPath, [folder + bin[name], ...args], env)
}

/** Writes an edition as static files, and gives their folder. */
export function buildEdition(edition) {
  const folder = `${ROOT}dist/${edition}`
  runTool('vite', ['build', '--outDir', folder, '--emptyOutDir', '--logLevel', 'warn'], { EDITION: edition })
  return folder
}

/** Installs what the lock file names, unless that has been done. */
export function installDependencies(folder = ROOT) {
  const lock = createHash('sha256')
    .update(readFileSync(`${folder}package-lock.json`))
    .digest('hex')
  const stamp = `${folder}node_modules/.installed`
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === lock) return
  const args = ['ci', '--prefix', folder, '--no-audit', '--no-fund', '--loglevel=error']
  // On Windows only a shell finds `npm` by its name.
  if (process.platform === 'win32') run(process.execPath, [process.env.npm_execpath, ...args])
  else run('npm', args)
  mkdirSync(`${folder}node_modules`, { recursive: true })
  writeFileSync(stamp, lock)
}
