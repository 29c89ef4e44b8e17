/*
 * Shows a line of a work order with its quantity, price and total, and a caption naming the parts
 * that are short. The figures and the choice of short parts come from the work-line rules.
 */
import type { ReactNode } from 'react'
import { formatQty } from '../../../catalog/products/quantities'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { RecordRow } from '../../../ui/lists/record-row'
import { AppText } from '../../../ui/text/app-text'
import { shortParts, type WorkOrderItem, workLineTotal } from './work-lines'

/** Inside a `Card`. */
export function WorkLineRow({ line, trailing }: { line: WorkOrderItem; trailing?: ReactNode }) {
  const locale = useLocale()
  return (
    <RecordRow
      plain
      title={line.name}
      subtitle={[`${formatQty(line.qty, locale)} ${line.unit} × ${formatRupiah(line.price)}`, line.note]}
      amount={formatRupiah(workLineTotal(line))}
      trailing={trailing}
    />
  )
}

/** It only warns: the part may be bought before the vehicle leaves. */
export function ShortParts({ lines }: { lines: readonly WorkOrderItem[] }) {
  const t = useT()
  // A stocked part with 1 left and 2 needed is named here, while labour never is. With 2 left it
  // would not be short.
  const names = shortParts(lines).map(({ name }) => name)
  if (names.length === 0) return null
  return (
    <AppText variant="caption" tone="danger">
      {t('servis.shortParts', { names: names.join(', ') })}
    </AppText>
  )
}
