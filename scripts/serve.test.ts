/*
 * Starts the server on a folder with one file and asks for that file as browsers with different
 * accept-encoding headers would, checking both the packing and the contents.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { serveBuild } from './serve.mjs'

test.each([
  { file: 'app.js', takes: 'gzip, br', encoding: 'gzip' },
  { file: 'engine.wasm', takes: 'gzip;q=0.5', encoding: 'gzip' },
  { file: 'app.js', takes: 'identity', encoding: null },
  { file: 'app.js', takes: 'gzip;q=0, identity', encoding: null },
  { file: 'icon.png', takes: 'gzip', encoding: null },
])('$file for a browser that takes $takes comes as $encoding', async ({ file, takes, encoding }) => {
  const folder = mkdtempSync(join(tmpdir(), 'tokova-serve-'))
  // The server lists its files once, at the start, so the file has to exist by then.
  writeFileSync(join(folder, file), '')
  const { url, stop } = await serveBuild(folder)
  onTestFinished(() => stop().then(() => rmSync(folder, { recursive: true })))

  // The second round would get 'first' again if a packed copy outlived a change of its file.
  for (const content of ['first', 'changed']) {
    writeFileSync(join(folder, file), content)
    const response = await fetch(`${url}/${file}`, { headers: { 'accept-encoding': takes } })
    expect([response.headers.get('content-encoding'), await response.text()]).toEqual([encoding, content])
  }
})
