/*
 * Loads the buyback named by the route's id and shows it as a slip on paper that can be printed.
 * The outer screen deals with loading and the not-found text, so Slip always has a record to work
 * from. Slip builds the lines and gives the same array to the preview and to the print job, which
 * keeps both alike.
 */
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { hasFeature } from '../../../core/edition/features'
import { useNavigate, useRouteParams } from '../../../core/routes/navigate'
import { useAppStore, useCan } from '../../../core/shop/app-store'
import { type GoldBuyback, getBuyback } from '../../../editions/emas/buybacks/buyback-record-store'
import { buildBuybackSlip } from '../../../editions/emas/buybacks/buyback-slip'
import { useT } from '../../../i18n/use-t'
import { PaperPage } from '../../../print/paper/paper-page'
import { usePrintJob } from '../../../print/printer/use-print-job'
import { printDocument } from '../../../print/receipt/print-document'
import { columnsFor } from '../../../print/receipt/receipt-lines'
import { Button } from '../../../ui/controls/button'
import { Notice } from '../../../ui/feedback/notice'
import { LoadedPage } from '../../../ui/page/loaded-page'

/** The slip of one buyback. */
export function BuybackDetailScreen() {
  const t = useT()
  const { id = '' } = useRouteParams('gold/buyback/[id]')
  const load = useFocusLoad(getBuyback, id)
  return (
    <LoadedPage load={load} skeleton={[]} notFound={t('receipt.notFound')}>
      {(buyback) => <Slip buyback={buyback} />}
    </LoadedPage>
  )
}

function Slip({ buyback }: { buyback: GoldBuyback }) {
  const t = useT()
  const navigate = useNavigate()
  const shop = useAppStore((state) => state.settings)
  // Both the right to edit the catalogue and the labels feature are needed; without either one the
  // resale notice still shows, just without its button.
  const canLabel = useCan('editCatalog') && hasFeature('labels')
  const width = columnsFor(shop.paperWidthMm)
  // The shop settings are spread in after the record, so they would win over a field of the same
  // name. Lines are laid out for exactly `width` columns, and PaperPage must get that same width.
  const lines = buildBuybackSlip({ ...buyback, shop }, width)
  const { resaleProductId, resaleCode, number } = buyback
  // The database argument goes unused, since the lines are already built from the loaded record.
  const job = usePrintJob((_db, settings) => printDocument(settings, async () => ({ lines })), {
    name: t('emas.slipTitle'),
    of: number,
  })
  return (
    <PaperPage
      paper={{ lines, width }}
      title={t('emas.slipTitle')}
      fileName={`beli-kembali-${number}`}
      job={job}
      printLabel={t('receipt.print')}
    >
      {resaleProductId && (
        <Notice tone="success" text={t('emas.resaleMade', { code: resaleCode ?? '' })}>
          {canLabel && (
            <Button
              label={t('labels.action')}
              variant="secondary"
              icon="pricetag-outline"
              onPress={() => navigate.push('labels/[id]', { id: resaleProductId })}
            />
          )}
        </Notice>
      )}
    </PaperPage>
  )
}
