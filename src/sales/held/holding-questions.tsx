import { useCartStore } from '../../cashier/cart/cart-store'
import type { Cart } from '../../cashier/cart/cart-types'
import { formatQty } from '../../catalog/products/quantities'
import { hasFeature } from '../../core/edition/features'
import { besideRecord } from '../../editions/booking/sale/beside-record'
import type { ServiceLink } from '../../editions/booking/sale/service-link'
import type { StockShortfall } from '../../editions/fnb/sale/stock-shortfalls'
import type { Translator } from '../../i18n/translate'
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
  const hasOthers = useCartStore(({ cart }) => besideRecord(cart) !== null)
  const texts = hasOthers ? 'booking.holdBeside' : 'booking.holdLinked'
  return (
    <ConfirmDialog
      {...answers}
      visible={visible}
      title={t(link ? `${texts}.title` : 'emas.holdTrade.title')}
      message={
        link
          ? t(`${texts}.body`, { label: recordName(t, link) })
          : t('emas.holdTrade.body', { desc: trade?.description ?? '' })
      }
      confirmLabel={t('cart.hold')}
    />
  )
}

/** What a held order says of the record that its goods were rung up with, and that is paid from its own page. */
export const besideNote = (t: Translator, { serviceLink }: Cart) =>
  serviceLink && t('booking.besideNote', { label: recordName(t, serviceLink) })

const recordName = (t: Translator, { kind, label }: ServiceLink) => t(`booking.linkShort.${kind}`, { label })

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
