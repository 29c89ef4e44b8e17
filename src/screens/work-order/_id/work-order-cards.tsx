/*
 * Draws the two cards that show a saved work order. One holds its facts: whose it is, the vehicle,
 * and when it was promised and reported ready. The other holds its lines, with the totals and what
 * became of the deposit. Both read everything from the order they are given and write nothing
 * back; the money card adds only the shop settings, for tax. The status decides much of what
 * appears: an open order still shows what is left to pay or give back, while a recorded sale
 * replaces the computed bill.
 */
import { formatReceiptDate, formatReceiptDay } from '../../../core/format/clock'
import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import { useNavigate } from '../../../core/routes/navigate'
import { useAppStore } from '../../../core/shop/app-store'
import { taxConfigFrom } from '../../../core/shop/settings-store'
import { givenBack, givenBackLabel } from '../../../editions/booking/deposits/given-back'
import { BillRows, SaleRows } from '../../../editions/workorder/orders/bill-rows'
import { ShortParts, WorkLineRow } from '../../../editions/workorder/orders/work-line-rows'
import { servisSplit, workOrderBill } from '../../../editions/workorder/orders/work-lines'
import type { BilledWorkOrder } from '../../../editions/workorder/orders/work-order-bill'
import { WorkOrderChips } from '../../../editions/workorder/orders/work-order-chips'
import {
  canPickUp,
  isOpenWorkOrder,
  isOverdue,
  type Servis,
  type WorkOrder,
} from '../../../editions/workorder/orders/work-order-rules'
import { formatKm } from '../../../editions/workorder/vehicles/vehicle-rules'
import { useTermT } from '../../../i18n/use-t'
import { depositSplit } from '../../../sales/checkout/service-checkout'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { Divider } from '../../../ui/cards/divider'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { TextLink } from '../../../ui/controls/text-link'
import { Box, Row } from '../../../ui/layout/box'
import { Illustration } from '../../../ui/pictures/illustration'
import { AppText } from '../../../ui/text/app-text'
import { FitText } from '../../../ui/text/fit-text'

/**
 * `now` comes from the caller and goes on to the chips as well, so the red outline, the red
 * promise line and the chips all judge lateness at the same moment. The two times are compared
 * with null, because only null means that they were not set. The note is tested for truth instead,
 * so an empty one leaves no blank line.
 */
export function MainCard({ order, now }: { order: WorkOrder; now: number }) {
  const t = useTermT()
  const { promisedAt, readyNotifiedAt, servis, note } = order
  const isLate = isOverdue(order, now)
  return (
    <Card outline={isLate && 'danger'} style={CLOSE}>
      <Row>
        <Box style={HEAD}>
          <FitText as="h2" variant="title" text={order.number} minScale={0.7} />
          <Row style={CHIPS}>
            <WorkOrderChips order={order} now={now} />
          </Row>
        </Box>
        {canPickUp(order.status) && <Illustration art="ready" size={88} label={t('wo.status.READY')} />}
      </Row>
      <AppText>{joinPresent([order.customerName, order.customerPhone, order.staffName])}</AppText>
      {servis && <ServisFacts servis={servis} />}
      {promisedAt !== null && (
        <AppText tone={isLate ? 'danger' : 'secondary'}>
          {joinPresent([
            isLate && t('wo.overdue'),
            t('wo.promisedAt', { date: formatReceiptDate(promisedAt) }),
          ])}
        </AppText>
      )}
      {readyNotifiedAt !== null && (
        <AppText tone="secondary">{t('wo.notifiedAt', { date: formatReceiptDate(readyNotifiedAt) })}</AppText>
      )}
      {note && (
        <AppText tone="secondary" style={AS_TYPED}>
          {note}
        </AppText>
      )}
    </Card>
  )
}

/**
 * Rendered only for an order that carries `servis`. Plate, vehicle and odometer share one link,
 * which opens the vehicle by its id, not by its plate. An odometer of 0 is a reading and is shown;
 * only null leaves it out. The distance of the next service hangs on its date: with
 * `nextServiceAt` null the whole line is gone, even where `nextServiceKm` is set.
 */
function ServisFacts({ servis }: { servis: Servis }) {
  const t = useTermT()
  const { push } = useNavigate()
  const { vehicleId, plate, vehicle, odometerKm, complaint, nextServiceAt, nextServiceKm } = servis
  return (
    <>
      <TextLink
        icon="car-sport-outline"
        label={joinPresent([
          plate,
          vehicle,
          odometerKm !== null && t('servis.kmIn', { km: formatKm(odometerKm) }),
        ])}
        onPress={() => push('vehicle/[id]', { id: vehicleId })}
      />
      {complaint && <AppText style={AS_TYPED}>{t('servis.complaintLine', { text: complaint })}</AppText>}
      {nextServiceAt !== null && (
        <AppText tone="secondary">
          {joinPresent([
            t('servis.nextSet', { date: formatReceiptDay(nextServiceAt) }),
            nextServiceKm !== null && formatKm(nextServiceKm),
          ])}
        </AppText>
      )}
    </>
  )
}

/**
 * Works for an order before and after it is paid. What is left to pay and what is to be given back
 * are shown only while the order is open, since both are still to be settled then.
 * `depositRefunded` is what has been given back already, and it is shown in any status.
 */
export function LinesCard({ order }: { order: BilledWorkOrder }) {
  const t = useTermT()
  const settings = useAppStore((state) => state.settings)
  const { items, servis, depositRefunded, sale } = order
  // Computed from the lines with the tax settings as they are now. That suits an order without a
  // sale; once there is one, its own figures are used below, so that a later change of the
  // settings does not alter what was charged.
  const bill = workOrderBill(order, taxConfigFrom(settings))
  // The deposit is split against the same total that the rows show, the one of the sale or else
  // the one of the bill. Taking the bill for both would let the deposit rows disagree with the
  // total above them.
  const { fromDeposit, dueNow, refund } = depositSplit(order.deposit, (sale ?? bill).grandTotal)
  // Labour and parts are summed for each order, but the two rows appear only with `servis`. The
  // list of short parts needs an open order too.
  const { jasa, parts } = servisSplit(items)
  const isOpen = isOpenWorkOrder(order.status)
  return (
    <Card>
      {[...items.entries()].map(([place, line]) => (
        <WorkLineRow key={place} line={line} />
      ))}
      <Divider />
      {servis && <KeyValueRow label={t('servis.kindJasa')} value={formatRupiah(jasa)} />}
      {servis && <KeyValueRow label={t('servis.kindPart')} value={formatRupiah(parts)} />}
      {servis && isOpen && <ShortParts lines={items} />}
      {sale ? <SaleRows sale={sale} /> : <BillRows bill={bill} />}
      {fromDeposit > 0 && <KeyValueRow label={t('appt.deposit')} value={`-${formatRupiah(fromDeposit)}`} />}
      {isOpen && fromDeposit > 0 && <KeyValueRow strong label={t('wo.left')} value={formatRupiah(dueNow)} />}
      {isOpen && refund > 0 && (
        <KeyValueRow
          label={givenBackLabel(t('booking.depositRest'), refund, order.depositMethod, t)}
          value={formatRupiah(refund)}
        />
      )}
      {depositRefunded > 0 && (
        <AppText tone="secondary">
          {t('appt.depositBack', { amount: givenBack(depositRefunded, order.depositMethod, t) })}
        </AppText>
      )}
    </Card>
  )
}

const CLOSE: Style = { gap: 6 }
const HEAD: Style = { flex: 1, gap: 6, paddingBottom: 4 }
const CHIPS: Style = { flexWrap: 'wrap', gap: 6 }
/**
 * Keeps the line breaks that were typed into the note and the complaint, which would otherwise run
 * together.
 */
const AS_TYPED: Style = { whiteSpace: 'pre-line' }
