/*
 * Lists a vehicle's work orders in the order they are handed over, or a short text when there are
 * none. Each row sums up one order with its day, odometer, staff, complaint, items, status and
 * total, and opens that order when pressed. Prices are already on the orders; the split and the
 * total are worked out from them by the shared work order functions.
 */
import { formatReceiptDay } from '../../../core/format/clock'
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { useAppStore } from '../../../core/shop/app-store'
import { taxConfigFrom } from '../../../core/shop/settings-store'
import { servisSplit } from '../../../editions/workorder/orders/work-lines'
import { type PricedWorkOrder, toldTotal } from '../../../editions/workorder/orders/work-order-bill'
import { formatKm } from '../../../editions/workorder/vehicles/vehicle-rules'
import { useTermT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { RecordRow } from '../../../ui/lists/record-row'
import { AppText } from '../../../ui/text/app-text'

export function ServisHistory({ orders }: { orders: readonly PricedWorkOrder[] }) {
  const t = useTermT()
  // Dividers are asked for only when there are rows, so the card with the empty text has none.
  return (
    <Card title={t('veh.history')} divided={orders.length > 0}>
      {orders.length === 0 && <AppText tone="secondary">{t('veh.historyEmpty')}</AppText>}
      {orders.map((order) => (
        <HistoryRow key={order.id} order={order} />
      ))}
    </Card>
  )
}

function HistoryRow({ order }: { order: PricedWorkOrder }) {
  const t = useTermT()
  const { push } = useNavigate()
  // The status picks both the translated label and the entry in TONES below, so a new status needs
  // one of each.
  const { id, number, status, servis, items } = order
  // The split is taken from the items alone, whereas the total in the chips also takes the order
  // and the tax settings. The two amounts of the split therefore need not add up to the total
  // shown.
  const { jasa, parts } = servisSplit(items)
  const tax = taxConfigFrom(useAppStore(({ settings }) => settings))
  // An order without servis and one whose odometer was not noted both end as null, so one check
  // covers them. A reading of 0 passes that check and is shown.
  const km = servis?.odometerKm ?? null
  return (
    <RecordRow
      plain
      label={number}
      title={`${formatReceiptDay(order.createdAt)} · ${number}`}
      subtitle={[km !== null && formatKm(km), order.staffName, servis?.complaint]}
      captions={[
        items.map(({ name }) => name).join(', '),
        t('servis.splitLine', { jasa: formatRupiah(jasa), parts: formatRupiah(parts) }),
      ]}
      chips={
        <>
          <StatusChip dot={false} label={t(`wo.status.${status}`)} tone={TONES[status]} />
          <AppText variant="label" style={TOTAL}>
            {formatRupiah(toldTotal(order, tax))}
          </AppText>
        </>
      }
      onPress={() => push('work-order/[id]', { id })}
    />
  )
}

// Under the texts: beside them it would leave a phone half a line for each.
const TOTAL: Style = { marginLeft: 'auto', fontWeight: '700' }

// Looking back, only what was collected is finished.
const TONES = {
  RECEIVED: 'warning',
  IN_PROGRESS: 'warning',
  READY: 'warning',
  PICKED_UP: 'success',
  CANCELED: 'danger',
} as const
