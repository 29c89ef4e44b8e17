import { useCartStore } from '../../cashier/cart/cart-store'
import { formatQty } from '../../catalog/products/quantities'
import { hasFeature } from '../../core/edition/features'
import type { StockShortfall } from '../../editions/fnb/sale/stock-shortfalls'
import { useLocale, useTermT } from '../../i18n/use-t'
import { ConfirmDialog } from '../../ui/overlays/confirm-dialog'

interface Answers {
  onConfirm: () => void
  onCancel: () => void
}

/** Asks before the cart is parked without what `lossByHolding` has found in it. */
export function HoldingLossDialog({ visible, ...answers }: Answers & { visible: boolean }) {
  const t = useTermT()
  const link = useCartStore(({ cart }) => cart.serviceLink)
  const trade = useCartStore(({ cart }) => cart.goldTrade)
  return (
    <ConfirmDialog
      {...answers}
      visible={visible}
      title={t(link ? 'booking.holdLinked.title' : 'emas.holdTrade.title')}
      message={
        link
          ? t('booking.holdLinked.body', {
              label: t(`booking.linkShort.${link.kind}`, { label: link.label }),
            })
          : t('emas.holdTrade.body', { desc: trade?.description ?? '' })
      }
      confirmLabel={t('cart.hold')}
    />
  )
}

interface StockDialogProps extends Answers {
  /** It shows while there are any. */
  shortfalls: readonly StockShortfall[]
  confirmLabel: string
}

/** Held orders reserve nothing: asks before one is saved or paid that the stock may not cover. */
export function StockDialog({ shortfalls, ...rest }: StockDialogProps) {
  const t = useTermT()
  const locale = useLocale()
  const lines = shortfalls.map(
    ({ name, need, available }) =>
      `• ${t('tb.stockLine', { name, need: formatQty(need, locale), available: formatQty(available, locale) })}`,
  )
  return (
    <ConfirmDialog
      {...rest}
      visible={shortfalls.length > 0}
      title={t('tb.stockTitle')}
      message={t(hasFeature('tables') ? 'tb.stockBody' : 'held.stockBody', { lines: lines.join('\n') })}
    />
  )
}
