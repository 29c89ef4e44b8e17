import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react'
import type { ScanNote } from '../../catalog/codes/scan-note'
import { openDialog, ScanNotePlate, type ShownNote } from '../../catalog/codes/scan-note-plate'
import { codeTaker } from '../../catalog/codes/scanned-codes'
import { hasFeature } from '../../core/edition/features'
import { useAppStore } from '../../core/shop/app-store'
import type { Translator } from '../../i18n/translate'
import { useT } from '../../i18n/use-t'
import { watchCodes } from '../../platform/hand-scanner/watch-codes'
import { scanRefused } from '../../platform/haptics'

/** Gives each code of a hand scanner to the page in sight. Where that knows no products, it says so. */
export function HandScanner() {
  const t = useT()
  const [note, setNote] = useState<ShownNote | null>(null)
  const isLocked = useAppStore(({ locked }) => locked)
  const lastAnswer = useRef(Promise.resolve())

  const answer = useEffectEvent(async (code: string) => {
    const note = await askPage(code, t)
    if (note?.tone === 'danger') scanRefused()
    if (note) setNote({ ...note, over: openDialog() ?? document.body })
  })
  const onCode = useEffectEvent((code: string) => {
    // The goods of a queue that waits for the PIN are nobody's yet.
    if (isLocked) return
    // The next code may come before this one is looked up.
    lastAnswer.current = lastAnswer.current.then(() => answer(code))
  })
  useEffect(() => watchCodes((code) => onCode(code)), [])

  const hide = useCallback(() => setNote(null), [])
  return <ScanNotePlate note={note} onExpire={hide} />
}

async function askPage(code: string, t: Translator): Promise<ScanNote | null> {
  const taker = codeTaker()
  try {
    const answer = taker && (taker.isUnderSheets || !openDialog()) && (await taker.take(code))
    if (answer || answer === null) return answer
  } catch (error) {
    reportError(error)
    return { text: t('common.error'), tone: 'danger' }
  }
  return { text: t(hasFeature('barcode') ? 'scan.elsewhere' : 'scan.unknown', { code }), tone: 'danger' }
}
