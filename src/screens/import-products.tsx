/*
 * Reads a product CSV picked by the user, shows what it would change, and writes it to the
 * catalogue only on a second, separate action. Picking parses the text and previews it against the
 * database; the rows kept in the preview are the ones the import later writes. Each of the two
 * actions locks the other's button or the export panel while it is busy. Once a result exists, the
 * outcome takes the place of the whole screen.
 */
import { useState } from 'react'
import { type ImportResult, importProducts, previewImport } from '../catalog/csv/import-products'
import type { EditionFlags } from '../catalog/csv/product-csv-columns'
import { parseProductCsv } from '../catalog/csv/product-csv-reader'
import { useDatabase } from '../core/database/database-context'
import { hasFeature } from '../core/edition/features'
import { useUserId } from '../core/shop/app-store'
import { rentalUsage } from '../editions/rental/sale/booked-range-store'
import { useT } from '../i18n/use-t'
import { pickTextFile } from '../platform/files/file-picker'
import { Button } from '../ui/controls/button'
import { useAction } from '../ui/controls/use-action'
import { MessageLine } from '../ui/feedback/notice'
import { Box } from '../ui/layout/box'
import { bringIntoView } from '../ui/layout/bring-into-view'
import { ProgressOverlay } from '../ui/overlays/progress-overlay'
import { Screen } from '../ui/page/screen'
import { ExportPanel } from './_import-products/export-panel'
import { ImportOutcome } from './_import-products/import-outcome'
import { Panel } from './_import-products/panel'
import { type Preview, PreviewCard } from './_import-products/preview-card'

/** The catalogue into a spreadsheet's file, and out of one. */
export function ImportProductsScreen() {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId()
  const [preview, setPreview] = useState<Preview | null>(null)
  const [fault, setFault] = useState<string | null>(null)
  const [result, setResult] = useState<ImportResult | null>(null)
  const [progress, setProgress] = useState(0)
  const flags: EditionFlags = {
    services: hasFeature('services'),
    rentals: hasFeature('rentals'),
    containers: hasFeature('containers'),
    multiUnit: hasFeature('multiUnit'),
    expiry: hasFeature('expiry'),
  }

  const run = useAction(async () => {
    if (!preview) return
    const note = t('import.fileName', { name: preview.name })
    // The overlay needs progress above zero, so it stays hidden until the import first reports. A
    // figure left from an earlier failed run would bring it up at once.
    setProgress(0)
    setResult(await importProducts(db, preview.rows, { userId, note, rentalUsage, onProgress: setProgress }))
  })

  const pick = useAction(async () => {
    setFault(null)
    // A failed read becomes a marker string, which keeps it apart from a pick that brought no
    // file. Without a file the function stops on the next line and an earlier preview stays; after
    // a failed read that preview is dropped and the fault is shown.
    const file = await pickTextFile().catch(() => 'unreadable' as const)
    if (!file) return
    setPreview(null)
    // An error from importing the earlier file says nothing about the new one.
    run.clearError()
    if (file === 'unreadable') return setFault(t('import.error.read'))
    const parsed = parseProductCsv(file.text, { withGrosir: hasFeature('grosir'), editions: flags })
    if (parsed.ok) setPreview({ name: file.name, ...(await previewImport(db, parsed)) })
    else setFault(t(`import.error.${parsed.reason}`))
  })

  // This return must stay below the hooks, since React needs the same hooks in the same order on
  // every render.
  if (result) return <ImportOutcome result={result} />
  return (
    <Screen scroll edges={['bottom']}>
      <ExportPanel flags={flags} disabled={pick.busy || run.busy} />
      <Panel icon="cloud-upload-outline" title={t('import.importTitle')} body={t('import.importBody')}>
        <Button
          label={t('import.pick')}
          variant={preview ? 'secondary' : 'primary'}
          action={pick}
          disabled={run.busy}
        />
        {fault && (
          <Box ref={bringIntoView}>
            <MessageLine message={{ tone: 'danger', text: fault }} />
          </Box>
        )}
      </Panel>
      {preview && <PreviewCard preview={preview} run={run} onCancel={() => setPreview(null)} />}
      <ProgressOverlay
        visible={run.busy && progress > 0}
        title={t('import.run', { count: preview?.rows.length ?? 0 })}
        progress={progress}
      />
    </Screen>
  )
}
