import { readFile } from 'node:fs/promises'
import type { BrowserContext, Locator } from '@playwright/test'

/** Whatever is shared becomes a download, and no tap lapses, however busy the machine is. */
export async function shareByDownload(context: BrowserContext): Promise<void> {
  await context.addInitScript(() => {
    Object.assign(globalThis, { showSaveFilePicker: undefined })
    Object.assign(navigator, { canShare: undefined })
    Object.defineProperty(navigator, 'userActivation', { value: { isActive: true }, configurable: true })
  })
}

/** Presses the button and gives the file, or the text, that it shares. */
export async function sharedBy(button: Locator) {
  const [download] = await Promise.all([button.page().waitForEvent('download'), button.click()])
  const bytes = await readFile(await download.path())
  return { name: download.suggestedFilename(), bytes, text: bytes.toString() }
}
