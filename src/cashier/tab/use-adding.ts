import { useCallback, useInsertionEffect, useRef, useState } from 'react'
import type { ScanNote } from '../../catalog/codes/scan-note'
import { openDialog, type ShownNote } from '../../catalog/codes/scan-note-plate'
import type { Product } from '../../catalog/products/product-types'
import { useDatabase } from '../../core/database/database-context'
import { useNavigate } from '../../core/routes/navigate'
import { useT } from '../../i18n/use-t'
import { scanRefused } from '../../platform/haptics'
import {
  type AddSheet,
  type Counter,
  handleAdd,
  type Submitted,
  scanCode,
  submitSearch,
} from './adding-products'

/** What is under way between a tap or a scan and the cart: the open sheet, the camera, the last answer. */
export function useAdding({ sellers, pieceIds }: Pick<Counter, 'sellers' | 'pieceIds'>) {
  const db = useDatabase()
  const t = useT()
  const navigate = useNavigate()
  // A hand scanner may have sent a second code before the sheet of the first is open: that one waits behind it.
  const [sheets, setSheets] = useState<readonly AddSheet[]>([])
  const [sheetNumber, setSheetNumber] = useState(0)
  const [isCameraOpen, setCameraOpen] = useState(false)
  const [scanCount, setScanCount] = useState(0)
  const [note, setNote] = useState<ShownNote | null>(null)
  const lastSubmit = useRef<Promise<unknown>>(Promise.resolve())

  const counter: Counter = {
    db,
    t,
    sellers,
    pieceIds,
    openSheet(sheet) {
      setCameraOpen(false)
      // A double tap asks once.
      setSheets((open) => (open.some(({ product }) => product === sheet.product) ? open : [...open, sheet]))
    },
    openRental(productId) {
      setCameraOpen(false)
      navigate.push('rental/new', { productId })
    },
    countScan: () => setScanCount((count) => count + 1),
  }
  const latest = useRef(counter)
  useInsertionEffect(() => {
    latest.current = counter
  })

  const showScanNote = useCallback((answer: ScanNote | null) => {
    if (answer?.tone === 'danger') scanRefused()
    if (answer) setNote({ ...answer, over: openDialog() })
  }, [])
  const showFailure = useCallback(
    (error: unknown) => {
      reportError(error)
      showScanNote({ text: latest.current.t('common.error'), tone: 'danger' })
    },
    [showScanNote],
  )

  return {
    /** The same function for good, so that no tile is drawn again for its sake. */
    onPress: useCallback(
      (product: Product) => void handleAdd(latest.current, product).then(showScanNote, showFailure),
      [showScanNote, showFailure],
    ),
    /** Codes are handled in the order in which they came, and none is dropped. Null after a failure. */
    onSubmit(submitted: Submitted) {
      const outcome = lastSubmit.current
        .then(() => submitSearch(latest.current, submitted))
        .then(
          (answer) => {
            showScanNote(answer.note)
            return answer
          },
          (error) => {
            showFailure(error)
            return null
          },
        )
      lastSubmit.current = outcome
      return outcome
    },
    note,
    hideNote: useCallback(() => setNote(null), []),
    sheet: sheets[0] ?? null,
    /** Its key: the next sheet starts clean, also when it is for the same product. */
    sheetNumber,
    closeSheet() {
      setSheets((open) => open.slice(1))
      setSheetNumber(sheetNumber + 1)
    },
    openCamera() {
      setScanCount(0)
      setCameraOpen(true)
    },
    camera: {
      visible: isCameraOpen,
      counter: scanCount > 0 ? t('scan.count', { count: scanCount }) : undefined,
      onScan: (code: string) => scanCode(latest.current, code),
      onClose: () => setCameraOpen(false),
    },
  }
}
