import { useCallback, useState } from 'react'
import { useT } from '../../i18n/use-t'
import { scanRefused } from '../../platform/haptics'
import { openDialog, ScanNotePlate, type ShownNote } from './scan-note-plate'
import { useStrayCodes } from './stray-codes'

/** For the pages between two visits of the cashier tab: goods that are scanned there are not sold, and it says so. */
export function ScanElsewhere() {
  const t = useT()
  const [note, setNote] = useState<ShownNote | null>(null)
  useStrayCodes((code) => {
    scanRefused()
    setNote({ text: t('scan.elsewhere', { code }), tone: 'danger', over: openDialog() ?? document.body })
  })
  const hide = useCallback(() => setNote(null), [])
  return <ScanNotePlate note={note} onExpire={hide} />
}
