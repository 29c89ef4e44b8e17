/*
 * Printing, the build server and the backups folder are tried here against real files. Shell
 * scripts in a temporary folder stand in for the system's print commands, so what reaches them can
 * be read back from disk. The tests share only the byte pattern and the helper that makes a folder
 * and removes it when the test ends.
 */
import { existsSync } from 'node:fs'
import { mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { delimiter, join } from 'node:path'
import { expect, onTestFinished, test, vi } from 'vitest'
import { serveBuild } from '../scripts/serve.mjs'
import { backupsFolder } from './backups-folder'
import { listPrinters, printBytes } from './printers'

/**
 * Runs through all 256 byte values sixteen times, so a conversion to text on the way would change
 * it. The backups test counts on the length of 4096.
 */
const BYTES = Buffer.from(Array.from({ length: 4096 }, (_, at) => at % 256))

async function newFolder() {
  const folder = await mkdtemp(join(tmpdir(), 'tokova-'))
  onTestFinished(() => rm(folder, { recursive: true }))
  return folder
}

test('an installed printer gets its bytes whatever its name; what is not listed gets none', async () => {
  const folder = await newFolder()
  const name = `POS; touch ${folder}/broken-in $(id)`
  // The print command is called as `lp -d <name> -o raw`, so `$2` is the name, and `cat` stores
  // what comes in on stdin.
  const tools = { lpstat: `echo '${name}'`, lp: `echo "$2" > ${folder}/name; cat > ${folder}/job` }
  for (const [tool, line] of Object.entries(tools))
    await writeFile(join(folder, tool), `#!/bin/sh\n${line}\n`, { mode: 0o755 })
  // The folder goes first so that its scripts win; the rest of PATH stays because they need `cat`.
  vi.stubEnv('PATH', folder + delimiter + process.env.PATH)
  onTestFinished(() => void vi.unstubAllEnvs())

  for (const target of [
    'raw:other',
    `com:${folder}/job`,
    'lan:127.0.0.1:1',
    'dialog:',
    '00:11:22:33:44:55',
  ]) {
    await expect(printBytes(target, BYTES), target).rejects.toThrow()
  }
  expect(existsSync(join(folder, 'job'))).toBe(false)
  expect((await listPrinters()).system).toEqual([{ name }])
  await printBytes(`raw:${name}`, BYTES)
  expect(await readFile(join(folder, 'job'))).toEqual(BYTES)
  expect(await readFile(join(folder, 'name'), 'utf8')).toBe(`${name}\n`)
  expect(existsSync(join(folder, 'broken-in'))).toBe(false)
})

test('a build that is taken away under the server does not end it', async () => {
  const folder = await newFolder()
  await writeFile(join(folder, 'index.html'), 'the app')
  const server = await serveBuild(folder)
  await rm(join(folder, 'index.html'))
  // A server that had ended would make fetch reject instead of giving a status.
  expect((await fetch(server.url)).status).toBe(404)
  await server.stop()
})

test('no name leads out of the backups folder', async () => {
  const folder = await newFolder()
  const backups = backupsFolder(join(folder, 'backups'))
  await writeFile(join(folder, 'other.zip'), 'theirs')
  for (const name of [
    '../other.zip',
    'a/../../other.zip',
    '..\\other.zip',
    join(folder, 'other.zip'),
    'C:a.zip',
    'NUL.zip',
    'a.bat',
    '',
  ]) {
    // All three calls get their expectation before the first is awaited; otherwise a later one
    // could reject with nobody listening.
    for (const attempt of [backups.read(name), backups.write(name, BYTES), backups.remove(name)].map((call) =>
      expect(call, name).rejects.toThrow('not the name'),
    ))
      await attempt
  }
  await backups.write('a.zip', Buffer.from('old'))
  await writeFile(join(folder, 'backups', `.${crypto.randomUUID()}.part`), 'cut off')
  await backups.write('a.zip', BYTES)
  expect(await backups.list()).toEqual([{ name: 'a.zip', size: 4096 }])
  // The three are other.zip, the backups folder and a.zip in it, so the part file that was cut off
  // is gone.
  expect(await readdir(folder, { recursive: true })).toHaveLength(3)
})
