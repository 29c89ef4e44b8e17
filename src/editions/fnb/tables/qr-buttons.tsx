/*
 * Offers the same table cards through two buttons, one for a print job and one for a shared sheet,
 * and shows a single outcome beneath them. The state `last` picks that outcome, so pressing one
 * button hides what the other left behind. While either way is running, the button of the other is
 * disabled.
 */
import { useState } from 'react'
import { useAppStore } from '../../../core/shop/app-store'
import { useT } from '../../../i18n/use-t'
import { PrintStatus } from '../../../print/printer/print-status'
import { usePrintJob } from '../../../print/printer/use-print-job'
import { Button } from '../../../ui/controls/button'
import { useShare } from '../../../ui/controls/use-share'
import { MessageLine } from '../../../ui/feedback/notice'
import { Grid } from '../../../ui/layout/grid'
import { type CardTable, printTableQrs } from './table-qr-cards'
import { shareTableQrSheet } from './table-qr-sheet'

interface QrButtonsProps {
  tables: readonly CardTable[]
  printLabel: string
  sheetLabel: string
}

/** The tables' cards on the receipt printer or on an A4 sheet, and how the last of the two ended. */
export function QrButtons({ tables, printLabel, sheetLabel }: QrButtonsProps) {
  const t = useT()
  const settings = useAppStore((store) => store.settings)
  const [last, setLast] = useState<'print' | 'sheet' | null>(null)
  // The job passes in the settings to print with as `present`, whereas the sheet below takes those
  // of the store.
  const print = usePrintJob((_db, present) => printTableQrs(tables, present), { name: t('tables.qrTitle') })
  const isPrinting = print.state.kind === 'printing'
  // Kept beside share.error because a run can also end with false and no error; then neither
  // message is shown.
  const [isShared, setShared] = useState(false)
  const share = useShare(() => shareTableQrSheet(tables, settings, t('tables.title')), {
    failureText: 'tables.qrSheetFailed',
  })

  function startPrint() {
    setLast('print')
    // Not awaited: the progress and the result are read from print.state.
    void print.print()
  }
  async function startShare() {
    setLast('sheet')
    // Cleared before the run, or the success text of an earlier share would stay up while the new
    // one is still under way.
    setShared(false)
    setShared(await share.run())
  }

  return (
    <>
      <Grid min={260} max={2} gap={8}>
        <Button
          label={printLabel}
          icon="print-outline"
          variant="secondary"
          disabled={share.busy}
          loading={isPrinting}
          onPress={startPrint}
        />
        <Button
          label={sheetLabel}
          icon="document-outline"
          variant="secondary"
          disabled={isPrinting}
          onPress={startShare}
        />
      </Grid>
      {last === 'print' && <PrintStatus state={print.state} doneText={t('tables.qrPrinted')} />}
      {last === 'sheet' && (
        <MessageLine
          message={
            share.error
              ? { tone: 'danger', text: share.error }
              : isShared && { tone: 'success', text: t('tables.qrSheetShared') }
          }
        />
      )}
    </>
  )
}
