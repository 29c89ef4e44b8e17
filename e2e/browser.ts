/*
 * Starts Chromium on a profile folder in the temporary directory and serves a built edition from
 * dist. Since each start gets the same folder, stored data survives a browser that was closed or
 * killed. The contexts are remembered so that discard can close them and then delete the folder,
 * which makes it the last call.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type BrowserContext, chromium, type Page } from 'playwright-core'
import { serveBuild } from '../scripts/serve.mjs'

export const PHONE = { width: 390, height: 844 }
export const DESKTOP = { width: 1280, height: 800 }

type LaunchOptions = Parameters<typeof chromium.launchPersistentContext>[1]

/** A device with a shop on it: its files outlive the browser, as on a phone. */
export async function openDevice(options: LaunchOptions = {}) {
  const folder = await mkdtemp(join(tmpdir(), 'tokova-'))
  const contexts: BrowserContext[] = []
  return {
    /** Starts the browser, also again after it was closed or killed. */
    async start(): Promise<{ context: BrowserContext; page: Page }> {
      const context = await chromium.launchPersistentContext(folder, {
        executablePath: process.env.CHROMIUM || '/usr/bin/chromium',
        args: [
          '--disable-background-networking',
          '--disable-component-update',
          '--disable-sync',
          '--disable-quic',
        ],
        viewport: PHONE,
        hasTouch: true,
        reducedMotion: 'reduce',
        locale: 'id-ID',
        ...options,
      })
      contexts.push(context)
      // A persistent context usually comes with a page, so another is opened just when there is
      // none.
      return { context, page: context.pages()[0] ?? (await context.newPage()) }
    },
    async discard() {
      // A context that is already gone must not keep the folder from being removed.
      await Promise.all(contexts.map((context) => context.close().catch(() => undefined)))
      await rm(folder, { recursive: true, force: true, maxRetries: 5 })
    },
  }
}

export const serveApp = (edition = 'retail') => serveBuild(`dist/${edition}`)
