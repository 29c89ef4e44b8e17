import type { Page } from 'playwright-core'

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

/** On the restore page: chooses the file at that path, or one of those bytes. */
export async function pickFile(page: Page, file: string | Buffer) {
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    button(page, 'Pilih file cadangan').click(),
  ])
  await chooser.setFiles(
    typeof file === 'string' ? file : { name: 'cadangan.zip', mimeType: 'application/zip', buffer: file },
  )
}

export async function restoreWith(page: Page, code: string) {
  await page.getByRole('textbox', { name: 'Kode cadangan' }).fill(code)
  await button(page, 'Buka dan pulihkan').click()
}
