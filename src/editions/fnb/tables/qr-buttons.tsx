import { useState } from 'react'
import { useAppStore } from '../../../core/shop/app-store'
import { useT } from '../../../i18n/use-t'
import { PRINTER_REFUSALS } from '../../../print/printer/printer-error'
import { Button } from '../../../ui/controls/button'
import { useAction } from '../../../ui/controls/use-action'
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
  const [done, setDone] = useState<'tables.qrPrinted' | 'tables.qrSheetShared' | null>(null)
  const print = useAction(() => printTableQrs(tables, settings), { refusals: [PRINTER_REFUSALS] })
  const share = useShare(() => shareTableQrSheet(tables, settings, t('tables.title')), {
    failureText: 'tables.qrSheetFailed',
  })
  const error = print.error ?? share.error

  async function start(job: typeof print, doneText: typeof done) {
    setDone(null)
    print.clearError()
    share.clearError()
    if (await job.run()) setDone(doneText)
  }

  return (
    <>
      <Grid min={260} max={2} gap={8}>
        <Button
          label={printLabel}
          icon="print-outline"
          variant="secondary"
          disabled={share.busy}
          onPress={() => start(print, 'tables.qrPrinted')}
        />
        <Button
          label={sheetLabel}
          icon="document-outline"
          variant="secondary"
          disabled={print.busy}
          onPress={() => start(share, 'tables.qrSheetShared')}
        />
      </Grid>
      <MessageLine
        message={error ? { tone: 'danger', text: error } : done && { tone: 'success', text: t(done) }}
      />
    </>
  )
}
