/*
 * Looks up pieces that the shop has sold and hands one to the parent. Typed text, codes from
 * `useScannedCodes` and codes from the scanner dialog all end in the same `search`, whose result
 * goes through `pick`. The chosen piece belongs to the parent and comes back as `picked`, while
 * the text, the hits and the messages live here.
 */
import { useRef, useState } from 'react'
import { BarcodeScanner } from '../../../catalog/codes/barcode-scanner'
import { useScannedCodes } from '../../../catalog/codes/scanned-codes'
import { useDatabase } from '../../../core/database/database-context'
import { hasFeature } from '../../../core/edition/features'
import { formatRupiah } from '../../../core/format/money'
import { findSoldPieces, type SoldGoldPiece } from '../../../editions/emas/buybacks/buyback-record-store'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Button } from '../../../ui/controls/button'
import { ButtonRow } from '../../../ui/controls/button-row'
import { RadioRows } from '../../../ui/controls/choice-rows'
import { useAction } from '../../../ui/controls/use-action'
import { MessageLine } from '../../../ui/feedback/notice'
import { TextField } from '../../../ui/fields/text-field'
import { Box } from '../../../ui/layout/box'
import { ErrorText } from '../../../ui/text/error-text'

interface PieceLookupProps {
  picked: SoldGoldPiece | null
  onPick: (piece: SoldGoldPiece) => void
}

/** Finds a piece that this shop sold, by its receipt or its code. */
export function PieceLookup({ picked, onPick }: PieceLookupProps) {
  const t = useT()
  const db = useDatabase()
  const input = useRef<HTMLInputElement>(null)
  const [text, setText] = useState('')
  const [found, setFound] = useState<readonly SoldGoldPiece[]>([])
  const [problem, setProblem] = useState<string | null>(null)
  const [isScanning, setScanning] = useState(false)

  // Sets the message anew each time, so a good piece clears an earlier refusal. A piece that
  // carries a `boughtBack` number is refused: it never reaches `onPick`, and `picked` stays what
  // it was. Called with undefined, it only clears the message.
  function pick(piece: SoldGoldPiece | undefined) {
    setProblem(piece?.boughtBack ? t('emas.alreadyBought', { number: piece.boughtBack }) : null)
    if (piece && !piece.boughtBack) onPick(piece)
  }

  // One hit is picked at once. With two or more, the rows appear and nothing is picked until the
  // user chooses. No hit empties the rows and sets the message, but a piece picked earlier stays
  // with the parent. If the query fails, the lines after it do not run, so the former hits remain
  // and the error of the action is shown before `problem`.
  const search = useAction(async (sought: string) => {
    const pieces = await findSoldPieces(db, sought)
    setFound(pieces)
    if (pieces.length === 0) setProblem(t('emas.lookupNone'))
    else pick(pieces.length === 1 ? pieces[0] : undefined)
  })
  const searchTyped = () => void search.run(text)
  // Passes the code on directly: `setText` takes effect only with the next drawing, so
  // `searchTyped` would still look for the old text.
  function searchScanned(code: string) {
    setText(code)
    void search.run(code)
  }
  useScannedCodes((code) => {
    searchScanned(code)
    return null
  })

  return (
    <>
      <Box data-own-form style={LOOKUP}>
        <TextField
          label={t('emas.lookup')}
          data-takes-codes
          hint={t('emas.lookupHint')}
          autoCapitalize="characters"
          autoCorrect="off"
          autoComplete="off"
          spellCheck={false}
          enterKeyHint="search"
          value={text}
          onChangeText={setText}
          ref={input}
          onSubmitEditing={() => {
            // A hand scanner's next code replaces this one.
            input.current?.select()
            searchTyped()
          }}
        />
        <ButtonRow>
          <Button label={t('emas.lookupGo')} variant="secondary" icon="search" onPress={searchTyped} />
          {hasFeature('barcode') && (
            <Button
              label={t('scan.button')}
              variant="secondary"
              icon="barcode-outline"
              onPress={() => setScanning(true)}
            />
          )}
        </ButtonRow>
      </Box>
      {found.length > 1 && (
        <RadioRows
          label={t('emas.description')}
          options={found.map((piece) => ({
            value: piece.orderItemId,
            label: piece.name,
            body: [
              piece.orderNumber,
              piece.code ?? '-',
              formatRupiah(piece.price),
              piece.boughtBack && t('emas.boughtChip'),
            ]
              .filter(Boolean)
              .join(' · '),
          }))}
          value={picked?.orderItemId ?? null}
          onChange={(id) => pick(found.find(({ orderItemId }) => orderItemId === id))}
        />
      )}
      <ErrorText text={search.error ?? problem} />
      <MessageLine
        message={
          picked && {
            tone: 'success',
            text: t('emas.fromNota', { number: picked.orderNumber, price: formatRupiah(picked.price) }),
          }
        }
      />
      <BarcodeScanner
        visible={isScanning}
        onScan={(code) => {
          // Closes the dialog before the search starts, so its outcome is seen on the page.
          setScanning(false)
          searchScanned(code)
          // Success here means that a code was read, not that a piece was found; the search is
          // still running.
          return { text: code, tone: 'success' }
        }}
        onClose={() => setScanning(false)}
      />
    </>
  )
}

const LOOKUP: Style = { gap: 16 }
