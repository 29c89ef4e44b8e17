/*
 * Loads the lines of one order's receipt and shows them as paper that can be printed, with the
 * route's id feeding the preview, the print job and the file name.
 */
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useRouteParams } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import { useTermT } from '../../i18n/use-t'
import { PaperPage } from '../../print/paper/paper-page'
import { loadReceiptLines } from '../../print/receipt/print-loaders'
import { usePrint } from '../../print/receipt/use-print'
import { LoadedPage } from '../../ui/page/loaded-page'

/** The receipt of one order as it comes out of the printer. */
export function ReceiptScreen() {
  const t = useTermT()
  const { id = '' } = useRouteParams('receipt/[id]')
  const settings = useAppStore((state) => state.settings)
  // The settings are an argument of the load, so the paper follows the shop's current ones.
  const receipt = useFocusLoad(loadReceiptLines, id, settings)
  const job = usePrint(id)
  // The file name takes the last six characters of the id: one ending in 12345678 gives
  // struk-345678.
  return (
    <LoadedPage load={receipt} skeleton={[]} notFound={t('receipt.notFound')}>
      {(paper) => (
        <PaperPage
          paper={paper}
          title={t('receipt.title')}
          fileName={`struk-${id.slice(-6)}`}
          job={job}
          printLabel={t('receipt.print')}
        />
      )}
    </LoadedPage>
  )
}
