/*
 * Turns the command line into one JSON value, handed to a browser test run as `LOOK`; with no path
 * named it takes '/'.
 */
import { resolve } from 'node:path'
import { parseArgs } from 'node:util'
import { runInBrowser } from './run-browser.mjs'
import { installDependencies } from './set-up.mjs'

const text = { type: 'string' }
const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    out: text,
    edition: text,
    bookingMode: text,
    language: text,
    role: text,
    now: text,
    demo: { type: 'boolean' },
  },
})
/**
 * `out` is taken off here, so `options` passes on only the settings that were given.
 */
const { out = '.cache/look', ...options } = values

installDependencies()
await runInBrowser([], {
  E2E_MATCH: 'rig/look.ts',
  E2E_RESULTS: '.cache/test-results/look',
  LOOK: JSON.stringify({
    folder: resolve(out),
    paths: positionals.length > 0 ? positionals : ['/'],
    options,
  }),
})
