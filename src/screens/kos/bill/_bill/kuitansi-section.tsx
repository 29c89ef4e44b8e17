/*
 * Shows the kuitansi of a bill as a preview, with buttons to print and to share it. Preview and
 * sharing use the same rendered paper, while printing runs as its own job.
 */
import { useAppStore } from '../../../../core/shop/app-store'
import type { KosBillDetail } from '../../../../editions/kos/bills/bill-types'
import { printKuitansi, renderKuitansi } from '../../../../editions/kos/kuitansi/print-kuitansi'
import { useT } from '../../../../i18n/use-t'
import { PaperPreview, SharePaperButtons } from '../../../../print/paper/paper-page'
import { PrintButton } from '../../../../print/printer/print-button'
import { usePrintJob } from '../../../../print/printer/use-print-job'
import { SectionTitle } from '../../../../ui/cards/section-title'

export function KuitansiSection({ detail, now }: { detail: KosBillDetail; now: number }) {
  const t = useT()
  const settings = useAppStore((state) => state.settings)
  // Rendered anew from the props and the shop settings on each render, so a reload after a payment
  // or a changed setting shows up in the preview.
  const paper = renderKuitansi(detail, settings, now)
  const title = t('kos.bill.kuitansi')
  // The job gets the bill's id and a database rather than `paper`, so a change to the preview's
  // arguments doesn't reach the print by itself.
  const job = usePrintJob((db, current) => printKuitansi(db, detail.bill.id, current), {
    name: title,
    of: detail.bill.subject,
  })
  return (
    <>
      <SectionTitle title={title} />
      <PaperPreview paper={paper} title={title} />
      <PrintButton job={job} label={t('kos.bill.print')} variant="secondary" />
      <SharePaperButtons
        paper={paper}
        title={title}
        fileName="kuitansi"
        imageLabel={false}
        textLabel={t('kos.bill.share')}
      />
    </>
  )
}
