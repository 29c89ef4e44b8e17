import { createStore } from 'zustand/vanilla'
import type { PlaceCheck } from '../../platform/files/save-dialog'
import { openShareSheet, shareFile } from '../../platform/files/share-sheet'
import { untilLock } from '../access/until-lock'
import { decodeBase64Url, utf8Encode } from '../format/text-encoding'
import { desktop } from './desktop-host'

// Each gives true once the file has left the app and false when it could not. A sheet that the user closes
// is an `AbortError`, and so is a lock while the file was being made. `useShare` tells the three apart.

/** The file whose save dialog was still open when the app was locked; the next unlocked page tells of it. */
export const unsavedFile = createStore<{ name: string | null }>(() => ({ name: null }))

export function shareTextFile(
  fileName: string,
  text: string,
  title: string,
  mime = 'text/csv',
): Promise<boolean> {
  return shareBinaryFile(fileName, utf8Encode(text), mime, title)
}

export async function shareBinaryFile(
  fileName: string,
  content: Uint8Array<ArrayBuffer> | Blob,
  mime: string,
  title: string,
): Promise<boolean> {
  if (desktop) {
    return desktop.saveFile(
      fileName,
      content instanceof Blob ? new Uint8Array(await untilLock(content.arrayBuffer())) : content,
      notAfterLock(fileName),
    )
  }
  await shareFile(new File([content], fileName, { type: mime }), title, notAfterLock(fileName))
  return true
}

export async function shareDataUriImage(fileName: string, dataUri: string, title: string): Promise<boolean> {
  const [, mime, payload = ''] = /^data:([^;,]+);base64,(.*)$/.exec(dataUri) ?? []
  const bytes = decodeBase64Url(payload.replaceAll('+', '-').replaceAll('/', '_'))
  return mime && bytes ? shareBinaryFile(fileName, bytes, mime, title) : false
}

/** The page as an A4 PDF that is named after the title; `htmlToPdf` says what the page may use. */
export async function shareReportPdf(html: string, title: string): Promise<boolean> {
  if (desktop) return desktop.printHtml(html)
  const loading = import('../../platform/pdf/html-to-pdf')
  const pdf = await untilLock(loading.then(({ htmlToPdf }) => htmlToPdf(html)))
  const name =
    title
      .toLowerCase()
      .match(/[\p{L}\p{N}]+/gu)
      ?.join('-') ?? 'tokova'
  return shareBinaryFile(`${name}.pdf`, pdf, 'application/pdf', title)
}

/** Shares the text itself as a message. Only where there is no share sheet is it saved as a file. */
export async function shareReceiptText(message: string, fileName: string, title: string): Promise<void> {
  if (await openShareSheet({ text: message, title }, title)) return
  if (!(await shareTextFile(fileName, message, title, 'text/plain')))
    throw new Error('The text was not saved')
}

/** Whoever chooses a place after a lock need not be the one who asked for the file. */
function notAfterLock(name: string): PlaceCheck {
  return async (place) => {
    try {
      const chosen = await untilLock(place)
      // This time it gets its place.
      unsavedFile.setState((unsaved) => (unsaved.name === name ? { name: null } : unsaved))
      return chosen
    } catch (error) {
      // A dialog that was closed without one has nothing to tell.
      const isChosen = await place.then(Boolean, () => false)
      if (isChosen) unsavedFile.setState({ name })
      throw error
    }
  }
}
