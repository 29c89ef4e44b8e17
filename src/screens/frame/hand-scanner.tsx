import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react'
import { findScanTarget } from '../../catalog/codes/scan-lookup'
import { type ScanNote, unknownCode } from '../../catalog/codes/scan-note'
import { openDialog, ScanNotePlate, type ShownNote } from '../../catalog/codes/scan-note-plate'
import { codeTaker } from '../../catalog/codes/scanned-codes'
import { PIN_LENGTH } from '../../core/access/pin-rules'
import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { hasFeature } from '../../core/edition/features'
import { useAppStore } from '../../core/shop/app-store'
import type { Translator } from '../../i18n/translate'
import { useT } from '../../i18n/use-t'
import { isNumberField, watchCodes } from '../../platform/hand-scanner/watch-codes'
import { scanRefused } from '../../platform/haptics'

/** Gives each code of a hand scanner to the page in sight. Where that knows no products, it says so. */
export function HandScanner() {
  const t = useT()
  const db = useDatabase()
  const [note, setNote] = useState<ShownNote | null>(null)
  const isLocked = useAppStore(({ locked }) => locked)
  const lastAnswer = useRef(Promise.resolve())

  const answer = useEffectEvent(async (code: string, keep?: () => boolean) => {
    // What a quick hand has typed at the lock may be the PIN.
    if (isLocked && code.length === PIN_LENGTH && !/\D/.test(code)) return
    const field = document.activeElement
    const number = isNumberField(field) && field.value
    // The goods of a queue that waits for the PIN are nobody's yet.
    const note = isLocked ? notTaken(t, code) : await askPage(code, keep, db, t)
    if (note?.tone === 'danger') {
      scanRefused()
      if (field === document.activeElement) leaveNumber(field)
    }
    if (!note && field === document.activeElement) selectCount(field, number)
    // What a page shows itself must not lie under what was said of the code before.
    setNote(note && { ...note, over: openDialog() ?? document.body })
  })
  useEffect(
    () =>
      watchCodes(
        (code, keep) => {
          // The next code may come before this one is looked up.
          lastAnswer.current = lastAnswer.current.then(() => answer(code, keep))
        },
        () => codeTaker()?.isTill === true,
      ),
    [],
  )

  const hide = useCallback(() => setNote(null), [])
  return <ScanNotePlate note={note} onExpire={hide} />
}

/** At a till a field keeps only what no product has: a serial number, a coupon, a member's number. */
async function askPage(
  code: string,
  keep: (() => boolean) | undefined,
  db: Statements,
  t: Translator,
): Promise<ScanNote | null> {
  try {
    if (keep && !(await findScanTarget(db, code)) && keep()) return null
    const taker = codeTaker()
    const answer = taker && (taker.isTill || !openDialog()) && (await taker.take(code))
    if (answer || answer === null) return answer
  } catch (error) {
    reportError(error)
    return { text: t('common.error'), tone: 'danger' }
  }
  return hasFeature('barcode') ? notTaken(t, code) : unknownCode(t, code)
}

/**
 * Whoever counts or unpacks looks at the goods, not at the screen: the next number must not join the last one. Where no
 * code is awaited the typing goes on, and on the payment page it would go on in the cash pad.
 */
function leaveNumber(field: Element | null) {
  if (codeTaker()?.isTill === false && isNumberField(field)) field.blur()
}

/**
 * After the same good again, too, the next number must not join the last one; nor take the place of what was typed
 * since. A price or an odometer goes on.
 */
function selectCount(field: Element | null, before: string | false) {
  if (isNumberField(field) && field.matches('[data-count]') && field.value === before) field.select()
}

const notTaken = (t: Translator, code: string): ScanNote => ({
  text: t('scan.elsewhere', { code }),
  tone: 'danger',
})
