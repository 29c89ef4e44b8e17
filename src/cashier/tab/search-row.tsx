import { useEffect, useRef } from 'react'
import type { ScanNote } from '../../catalog/codes/scan-note'
import { useScannedCodes } from '../../catalog/codes/scanned-codes'
import { hasFeature } from '../../core/edition/features'
import { useAppStore } from '../../core/shop/app-store'
import { useTermT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { IconButton } from '../../ui/controls/icon-button'
import { SearchField } from '../../ui/fields/search-field'
import { useSearch } from '../../ui/fields/use-search'
import { Row } from '../../ui/layout/box'
import { useNextCart } from '../cart/use-next-cart'
import type { Submitted } from './adding-products'
import { useScannerFocus } from './scanner-focus'

interface SearchRowProps {
  /** What to look for, once the typing has paused: the keys of a scan draw nothing but the field. */
  onSearch: (search: string) => void
  onSubmit: (
    entry: Omit<Submitted, 'listMatches'>,
  ) => Promise<{ isUsed: boolean; note: ScanNote | null } | null>
  onOpenCamera: () => void
}

/** The field that searches the products and takes the codes of a hand scanner, and the button of the camera. */
export function SearchRow({ onSearch, onSubmit, onOpenCamera }: SearchRowProps) {
  const t = useTermT()
  const styles = useStyles()
  const canScan = hasFeature('barcode')
  const isScannerMode = useAppStore(({ settings }) => canScan && settings.scannerMode === 1)
  const field = useRef<HTMLInputElement>(null)
  const { isWaitingForScan, endTyping, onClick, onBlur } = useScannerFocus(field, isScannerMode)
  const { text, setText, query } = useSearch(PAUSE)
  const edits = useRef(0)
  /** The edit whose text has been entered: a second Enter, by a hand or by a scanner, must not sell it again. */
  const enteredEdit = useRef(-1)
  useEffect(() => onSearch(query), [onSearch, query])

  useNextCart(() => {
    // A text that still grows is the next customer's, or a code.
    if (text.trim() === query) setText('')
  })

  const submit = async (input: HTMLInputElement) => {
    const entered = input.value.trim()
    if (!entered || enteredEdit.current === edits.current) return
    endTyping()
    // The next code may begin before this one is looked up: it must neither join this text nor go with it.
    if (isScannerMode) setText('')
    else input.select()
    const edit = edits.current
    enteredEdit.current = edit
    const outcome = await onSubmit({ text: entered, isScanned: isWaitingForScan, isScannerMode })
    if (edit !== edits.current) return
    if (outcome?.isUsed) return setText('')
    enteredEdit.current = -1
    // Several products match: the typing goes on.
    if (outcome && !outcome.note) input.setSelectionRange(input.value.length, input.value.length)
  }

  useScannedCodes(
    (code) => {
      void onSubmit({ text: code, isScanned: true, isScannerMode: true })
      return null
    },
    { isTill: true },
  )

  const label = t(canScan ? 'cashier.search' : 'cashier.searchPlain')
  return (
    <Row style={ROW}>
      <SearchField
        ref={field}
        data-sells
        aria-label={label}
        placeholder={isWaitingForScan ? t('cashier.scanReady') : label}
        inputMode={isWaitingForScan ? 'none' : 'search'}
        autoCapitalize="off"
        value={text}
        onChangeText={(typed) => {
          edits.current += 1
          setText(typed)
        }}
        onKeyDown={({ key, nativeEvent, currentTarget }) => {
          if (key === 'Enter' && !nativeEvent.isComposing) void submit(currentTarget)
        }}
        onClick={onClick}
        onBlur={onBlur}
        style={FIELD}
        trailing={
          text && (
            <IconButton
              icon="close"
              label={t('common.cancel')}
              style={CLEAR}
              onPress={() => {
                setText('')
                endTyping()
              }}
            />
          )
        }
      />
      {canScan && (
        <IconButton
          icon="barcode-outline"
          label={t('scan.title')}
          onPress={onOpenCamera}
          style={styles.scan}
        />
      )}
    </Row>
  )
}

/** Milliseconds: longer than between two keys of a scanner, too short for a typist to notice. */
const PAUSE = 80

const ROW: Style = { gap: 8 }
const FIELD: Style = { flex: 1, flexShrink: 1 }
const CLEAR: Style = { marginRight: -14 }

const useStyles = makeStyles(({ c, r }) => {
  const fill = { backgroundColor: c.highlight }
  return {
    scan: {
      ...fill,
      ':hover': fill,
      width: 48,
      height: 48,
      borderRadius: r.pill,
      color: c.onHighlight,
      // In some palettes the highlight is the colour of the band.
      boxShadow: 'inset 0 0 0 1.5px rgba(255,255,255,0.45)',
    },
  }
})
