/*
 * Offers two CSV files to share: an empty template and the shop's products. Both are built from
 * the same edition flags, which also decide which extra columns and hints are explained. Each
 * button is disabled while the other is busy, so the two shares do not run at once.
 */
import { useState } from 'react'
import { DRUG_CLASS_WORDS } from '../../catalog/csv/drug-class-words'
import { exportProducts } from '../../catalog/csv/export-products'
import { CSV_COLUMNS, csvColumns, type EditionFlags } from '../../catalog/csv/product-csv-columns'
import { productTemplateCsv } from '../../catalog/csv/product-csv-writer'
import { untilLock } from '../../core/access/until-lock'
import { useDatabase } from '../../core/database/database-context'
import { shareTextFile } from '../../core/support/file-sharing'
import { useT } from '../../i18n/use-t'
import { Button } from '../../ui/controls/button'
import { useShare } from '../../ui/controls/use-share'
import { Notice } from '../../ui/feedback/notice'
import { AppText } from '../../ui/text/app-text'
import { Panel } from './panel'

export function ExportPanel({ flags, disabled }: { flags: EditionFlags; disabled: boolean }) {
  const t = useT()
  const db = useDatabase()
  const [hasNoProducts, setNoProducts] = useState(false)
  const template = useShare(() => share('template-produk.csv', productTemplateCsv(flags)))
  const exportAll = useShare(async () => {
    const csv = await untilLock(exportProducts(db, flags))
    // Set on every run and not just when nothing was found, so the notice goes away once a later
    // export does find products.
    setNoProducts(csv === null)
    // With no products there is nothing to share, and the result is `true` without a file being
    // made; otherwise it is whatever the sharing gives back.
    return csv === null || share('produk-tokova-pocko.csv', csv)
  })
  // Relies on `csvColumns` listing the common columns first. If 10 are common and the edition has
  // 12, the slice leaves the last 2, and with none left the caption is not drawn.
  const ownColumns = csvColumns(flags).slice(CSV_COLUMNS.length)

  return (
    <Panel icon="download-outline" title={t('import.exportTitle')} body={t('import.exportBody')}>
      <Button
        label={t('import.downloadTemplate')}
        variant="secondary"
        action={template}
        disabled={disabled || exportAll.busy}
      />
      {ownColumns.length > 0 && (
        <AppText variant="caption" tone="secondary">
          {t('polish.import.editionColumns', { columns: ownColumns.join(', ') })}
        </AppText>
      )}
      {flags.expiry && (
        <AppText variant="caption" tone="secondary">
          {t('obat.csv.help', { values: DRUG_CLASS_WORDS.join(', ') })}
        </AppText>
      )}
      <Button
        label={t('import.exportAll')}
        variant="secondary"
        action={exportAll}
        disabled={disabled || template.busy}
      />
      {hasNoProducts && <Notice text={t('import.noProducts')} />}
    </Panel>
  )
}

const share = (name: string, csv: string) => shareTextFile(name, csv, name)
