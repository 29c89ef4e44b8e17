import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { ROOT, runTool } from './set-up.mjs'

const BUILDS = `${ROOT}.cache/builds`
const SOURCE_FOLDERS = ['src', 'assets', 'scripts', 'e2e/rig']
const SOURCE_FILES = ['index.html', 'kit.html', 'vite.config.ts', 'package.json', 'package-lock.json']
const KEPT_FOR = 30 * 60_000

/** The folder of an edition's build, or of the "switcher"; it is made unless there is one of the same sources. */
export function cachedBuild(name) {
  // The processes of one run inherit it, so that a file saved meanwhile changes nothing for them.
  process.env.E2E_SOURCES ??= markOfSources()
  const folder = join(BUILDS, `${name}-${process.env.E2E_SOURCES}`)
  if (existsSync(folder)) return folder

  const isSwitcher = name === 'switcher'
  const draft = `${folder}-${process.pid}`
  const config = isSwitcher ? 'e2e/rig/vite.config.ts' : 'vite.config.ts'
  dropOldBuilds()
  // Vite allows one build at a time; these may meet, and each writes to a folder of its own.
  runTool('vite', ['build', '--bypass-lock', '--config', config, '--outDir', draft, '--logLevel', 'error'], {
    // The bench asks from inside Vite's runner, which would hand down "development" and with it the slow React.
    NODE_ENV: 'production',
    EDITION: isSwitcher ? 'retail' : name,
    EDITION_SWITCHER: isSwitcher ? '1' : '',
  })
  try {
    renameSync(draft, folder)
  } catch (error) {
    // Another process may have been quicker.
    if (!existsSync(folder)) throw error
    rmSync(draft, { recursive: true })
  }
  return folder
}

function markOfSources() {
  const inFolders = SOURCE_FOLDERS.flatMap((folder) =>
    readdirSync(ROOT + folder, { recursive: true }).map((file) => join(folder, file)),
  )
  const mark = createHash('sha256')
  for (const file of [...SOURCE_FILES, ...inFolders].sort()) {
    if (/\.test\.tsx?$|\.md$/.test(file) || !statSync(ROOT + file).isFile()) continue
    mark.update(file).update(readFileSync(ROOT + file))
  }
  return mark.digest('hex').slice(0, 16)
}

function dropOldBuilds() {
  mkdirSync(BUILDS, { recursive: true })
  for (const name of readdirSync(BUILDS)) {
    const folder = join(BUILDS, name)
    const madeAt = statSync(folder, { throwIfNoEntry: false })?.mtimeMs ?? 0
    const isOld = !name.includes(process.env.E2E_SOURCES) && Date.now() - madeAt > KEPT_FOR
    if (isOld) rmSync(folder, { recursive: true, force: true })
  }
}
