/*
 * Lists the open work orders as cards, with a count above and a button for a new one below.
 * loadBoard reads and prices the orders and stamps them with one moment, and WorkOrderCard judges
 * lateness against that moment rather than reading the clock itself. Membership rules and tax
 * setup both come from the shop's settings: the first go into the load, the second are applied
 * when a card is drawn.
 */
import type { Statements } from '../core/database/database'
import { useEveryFocusLoad } from '../core/database/use-focus-load'
import { formatReceiptDate } from '../core/format/clock'
import { formatRupiah } from '../core/format/money'
import { joinPresent } from '../core/format/words'
import { useNavigate } from '../core/routes/navigate'
import { useAppStore } from '../core/shop/app-store'
import { taxConfigFrom } from '../core/shop/settings-store'
import { type MembershipConfig, membershipFrom } from '../customers/membership/membership-rules'
import {
  type PricedWorkOrder,
  priceWorkOrders,
  toldTotal,
} from '../editions/workorder/orders/work-order-bill'
import { WorkOrderChips } from '../editions/workorder/orders/work-order-chips'
import { canPickUp, isOverdue, isUnclaimed } from '../editions/workorder/orders/work-order-rules'
import { listOpenWorkOrders } from '../editions/workorder/orders/work-order-store'
import { useTermT } from '../i18n/use-t'
import { Button } from '../ui/controls/button'
import { Notice } from '../ui/feedback/notice'
import { RecordRow } from '../ui/lists/record-row'
import { ListPage } from '../ui/page/list-page'

/** All that is in the shop now, with what is urgent marked. */
export function WorkOrdersScreen() {
  const t = useTermT()
  const { push } = useNavigate()
  const board = useEveryFocusLoad(loadBoard, membershipFrom(useAppStore(({ settings }) => settings)))
  return (
    <ListPage
      load={board}
      skeleton={[44, 84, 84]}
      above={(rows) => {
        // Ready orders are counted among the open ones, not beside them: 5 rows of which 2 can be
        // picked up give open 5 and ready 2.
        const ready = rows.filter(({ status }) => canPickUp(status)).length
        return (
          rows.length > 0 && (
            <Notice
              tone="warning"
              icon="file-tray-full-outline"
              text={t('wo.summary', { open: rows.length, ready })}
            />
          )
        )
      }}
      renderRow={(order) => <WorkOrderCard order={order} now={order.now} />}
      empty={{ art: 'receipt', title: t('wo.empty'), body: t('wo.emptyBody') }}
      footer={<Button label={t('wo.new')} icon="add" onPress={() => push('work-order/new')} />}
    />
  )
}

async function loadBoard(db: Statements, membership: MembershipConfig) {
  // Read once before the queries, so that all rows are compared with the same moment.
  const now = Date.now()
  const orders = await priceWorkOrders(db, await listOpenWorkOrders(db), membership)
  return orders.map((order) => ({ ...order, now }))
}

function WorkOrderCard({ order, now }: { order: PricedWorkOrder; now: number }) {
  const t = useTermT()
  const { push } = useNavigate()
  const settings = useAppStore((state) => state.settings)
  // An order without servis has no plate, and joinPresent is given the gap as it is. A missing
  // customer name becomes a dash in the title, but not in the label.
  const { id, number, servis, customerName, promisedAt, items } = order
  const isLate = isOverdue(order, now)
  const isUrgent = isLate || isUnclaimed(order, now, settings.unclaimedDays)
  // The danger outline is tried before the success one, so an order that can be picked up but has
  // gone unclaimed too long shows danger. A late order shows the alarm in place of its promised
  // time.
  return (
    <RecordRow
      label={joinPresent([number, servis?.plate, customerName], ' ')}
      title={joinPresent([number, servis?.plate, customerName ?? '-'])}
      subtitle={[
        items.map(({ name }) => name).join(', '),
        formatRupiah(toldTotal(order, taxConfigFrom(settings))),
      ]}
      captions={[
        !isLate && promisedAt !== null && t('wo.promisedAt', { date: formatReceiptDate(promisedAt) }),
      ]}
      alarm={isLate && t('wo.overdue')}
      chips={<WorkOrderChips order={order} now={now} />}
      outline={isUrgent ? 'danger' : canPickUp(order.status) && 'success'}
      onPress={() => push('work-order/[id]', { id })}
      style={FROM_THE_TOP}
    />
  )
}

// Cards beside each other are equally high.
const FROM_THE_TOP = { justifyContent: 'flex-start' }
