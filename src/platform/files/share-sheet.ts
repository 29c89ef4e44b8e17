import { type PlaceCheck, saveThroughDialog } from './save-dialog'
import { hasFreshTap, type Offer } from './second-tap'

/**
 * Opens the system's share sheet, or saves the file where no sheet takes it. A sheet or a dialog that the
 * user closes ends in an `AbortError`, which actions treat as neither success nor failure.
 */
export async function shareFile(file: File, title: string, check: PlaceCheck): Promise<void> {
  const mayFit = SHAREABLE.test(file.type) && file.size <= LARGEST_SHARE
  if (!mayFit || !(await openShareSheet({ files: [file], title }, file.name))) await saveFile(file, check)
}

/** False where there is no sheet, or it refuses what is shared. */
export async function openShareSheet(data: ShareData, name: string): Promise<boolean> {
  if (!navigator.canShare?.(data)) return false
  await requireTap({ kind: 'share', name })
  try {
    await navigator.share(data)
    return true
  } catch (error) {
    if (error instanceof DOMException && error.name === 'NotAllowedError') return false
    throw error
  }
}

export const isClosedByUser = (error: unknown) => error instanceof DOMException && error.name === 'AbortError'

// `canShare` also says yes to files that the sheet then refuses, ZIP among them.
const SHAREABLE = /^(text\/(csv|plain)|image\/\w+|application\/pdf)\b/
const LARGEST_SHARE = 50 * 1024 * 1024
// The browser reads a download some time after the click, and never says when.
const DOWNLOAD_TIME = 60_000

async function saveFile(file: File, check: PlaceCheck): Promise<void> {
  await requireTap({ kind: 'save', name: file.name })
  return globalThis.showSaveFilePicker ? saveThroughDialog(file, check) : download(file)
}

function download(file: File): void {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = file.name
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), DOWNLOAD_TIME)
}

async function requireTap(offer: Offer): Promise<void> {
  if (!(await hasFreshTap(offer))) throw new DOMException('The offer was declined', 'AbortError')
}
