/*
 * Shows the code, rate and making charge of a cart line that holds gold, with a dash for a missing
 * code, and nothing for other lines.
 */
import type { CartLine } from '../../../cashier/cart/cart-types'
import { formatRupiah } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import { AppText } from '../../../ui/text/app-text'

export function GoldLineCaption({ line: { gold } }: { line: CartLine }) {
  const t = useT()
  if (!gold) return null
  return (
    <AppText variant="caption" tone="secondary">
      {t('emas.lineCaption', {
        code: gold.code ?? '-',
        rate: formatRupiah(gold.rate),
        making: formatRupiah(gold.making),
      })}
    </AppText>
  )
}
