/*
 * Shows a single sale with its lines, facts and refunds, and offers receipt, refund and
 * cancellation while its status is paid. The loader adds whether the table of the sale has an open
 * bill, which matters only for the wording of the cancellation. Before cancelling, the page spells
 * out what will not be undone or must be handed back. After it, the sale is loaded again, and its
 * new status takes the actions away.
 */
import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah } from '../../core/format/money'
import { joinPresent } from '../../core/format/words'
import { useNavigate, useRouteParams } from '../../core/routes/navigate'
import { useUserId } from '../../core/shop/app-store'
import { listOpenTables } from '../../editions/fnb/bills/table-bill-store'
import { tablesOverlap } from '../../editions/fnb/sale/table-labels'
import type { ContainerShare } from '../../editions/trade/sale/container-store'
import { emptiesToGiveBack } from '../../editions/trade/sale/goods-return'
import type { Translator } from '../../i18n/translate'
import { useDates } from '../../i18n/use-dates'
import { useT, useTermT } from '../../i18n/use-t'
import { cancelOrder } from '../../sales/orders/cancel-order'
import { ORDER_ACTION_REFUSALS } from '../../sales/orders/order-action-error'
import { cancelObstacle, canRefund } from '../../sales/orders/order-cancel-rules'
import { getOrderDetail, type OrderDetail } from '../../sales/orders/order-detail'
import { partAmount } from '../../sales/payment/tendering'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { HeroCard } from '../../ui/cards/hero-card'
import { KeyValueRow } from '../../ui/cards/key-value-row'
import { Button } from '../../ui/controls/button'
import { useAction } from '../../ui/controls/use-action'
import { StatusChip } from '../../ui/feedback/status-chip'
import { Box } from '../../ui/layout/box'
import { bringIntoView } from '../../ui/layout/bring-into-view'
import { Sections } from '../../ui/layout/sections'
import { RecordRow } from '../../ui/lists/record-row'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { VoidButton } from '../../ui/pin/void-button'
import { AppText } from '../../ui/text/app-text'
import { useSlots } from '../frame/slots'
import { orderFacts, orderState } from './_transaction/order-facts'
import { SoldLines } from './_transaction/sold-lines'

/** One finished sale, and what can still be done with it. */
export function TransactionDetailScreen() {
  const slots = useSlots('orderDetail')
  const t = useT()
  const navigate = useNavigate()
  const { id = '' } = useRouteParams('transaction/[id]')
  const detail = useFocusLoad(loadSale, id)

  return (
    <LoadedPage load={detail} skeleton={[128, 160, 200]} notFound={t('detail.notFound')}>
      {({ order, isTableOpen }) => (
        <Screen scroll edges={['bottom']}>
          <Heading order={order} />
          <SoldLines items={order.items} />
          <Card>
            {orderFacts(order, t).map((fact, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: two parts of a split sale may read the same
              <KeyValueRow key={index} {...fact} />
            ))}
          </Card>
          {order.refunds.length > 0 && (
            <Card divided title={t('detail.refundHistory')}>
              {order.refunds.map(({ number, reason, amount, createdAt }) => (
                <RecordRow
                  key={`${number} ${createdAt}`}
                  plain
                  title={number}
                  subtitle={reason}
                  amount={formatRupiah(amount)}
                />
              ))}
            </Card>
          )}
          {order.status === 'PAID' && (
            <Box style={ACTIONS}>
              <Button
                label={t('detail.receipt')}
                variant="secondary"
                icon="receipt-outline"
                onPress={() => navigate.push('receipt/[id]', { id })}
              />
              <Sections of={slots.actions} props={{ order }} />
              {canRefund(order) && (
                <Button
                  label={t('detail.refund')}
                  variant="secondary"
                  icon="refresh-outline"
                  onPress={() => navigate.push('refund/[id]', { id })}
                />
              )}
              <Cancellation order={order} isTableOpen={isTableOpen} onCanceled={detail.reload} />
            </Box>
          )}
        </Screen>
      )}
    </LoadedPage>
  )
}

/**
 * The open tables are read only when the sale has a table label, as there is nothing to compare
 * otherwise.
 */
async function loadSale(db: Statements, id: string) {
  const order = await getOrderDetail(db, id)
  const tables = order?.tableLabel ? await listOpenTables(db) : []
  // A missing sale gives back its own empty value instead of an object, so the page body always
  // has an order. Without a label the list is empty and isTableOpen is false.
  return order && { order, isTableOpen: tables.some(({ label }) => tablesOverlap(label, order.tableLabel)) }
}

function Heading({ order }: { order: OrderDetail }) {
  const t = useT()
  const dates = useDates()
  const { label, tone } = orderState(order)
  // False unless the sale is canceled, and then the caption is the date alone.
  const reason = order.status === 'CANCELED' && order.cancelReason
  return (
    // The button that cancels stands at the end of the page.
    <Box ref={order.status === 'CANCELED' ? bringIntoView : undefined}>
      <HeroCard
        label={order.number}
        value={formatRupiah(order.grandTotal)}
        caption={[dates.longDateTime(order.paidAt), reason && t('detail.canceledReason', { reason })]
          .filter(Boolean)
          .join('\n')}
        trailing={<StatusChip label={t(label)} tone={tone} solid={tone === 'success'} />}
      />
    </Box>
  )
}

interface CancellationProps {
  order: OrderDetail
  /** Its table has a bill: this sale was a guest's share of it, or was paid before. */
  isTableOpen: boolean
  /**
   * Called after the cancel has gone through, to load the sale in its new state.
   */
  onCanceled: () => Promise<void>
}

/**
 * Shows either the reason why this sale cannot be canceled or the button that cancels it. The
 * warning is put together before the button is pressed, from the order as it was loaded.
 */
function Cancellation({ order, isTableOpen, onCanceled }: CancellationProps) {
  const t = useTermT()
  const db = useDatabase()
  const userId = useUserId()
  const cancel = useAction(
    async (reason: string) => {
      // The reload waits for the cancel. A refused or failed cancel throws past it, and useAction
      // then has the refusals and the failure text to explain it.
      await cancelOrder(db, { orderId: order.id, reason, userId })
      await onCanceled()
    },
    { refusals: [ORDER_ACTION_REFUSALS], failureText: 'detail.actionFailed' },
  )

  // The early return has to stay below the hooks, which React needs to run on every render.
  const obstacle = cancelObstacle(order)
  if (obstacle) {
    return (
      <AppText variant="caption" tone="muted" style={CENTERED}>
        {t(obstacle)}
      </AppText>
    )
  }
  const { containers } = order
  const { tableLabel } = order
  // With a bill open on the table, the label is blanked in a copy so that the table is not named
  // among the closed records. It gets a line of its own in the message instead, which needs the
  // real label taken above.
  const records = closedRecords(isTableOpen ? { ...order, tableLabel: null } : order, t)
  // Stays false or empty when the sale has no containers or their deposit is zero. Each optional
  // part of the message works this way, so that joinPresent can leave it out.
  const deposit = containers && containers.deposit > 0 && depositText(containers, t)
  // Counted from the sold items and not from the deposit, so this sentence can appear without the
  // one about money.
  const empties = emptiesToGiveBack(order.items)
  const emptiesBack = empties > 0 && t('agen.emptiesBack', { count: empties })
  return (
    <VoidButton
      label={t('detail.cancel')}
      message={joinPresent(
        [
          joinPresent([t('detail.cancelBody'), deposit, emptiesBack], ' '),
          records && t('detail.cancelLeaves', { records }),
          isTableOpen && t('tb.notBackOnTable', { label: tableLabel ?? '' }),
        ],
        '\n',
      )}
      reasonLabel={t('detail.cancelReason')}
      action={cancel}
    />
  )
}

/** What nobody should look for on its own page after the cancel, named as there. */
function closedRecords({ closed, tableLabel }: OrderDetail, t: Translator): string {
  // A rental is named by its bare label. Other kinds are worded by a text key made from the kind,
  // so a new kind needs a booking.linkShort entry. The customer's name follows where there is one.
  const names = closed.map(({ kind, label, customerName }) =>
    joinPresent([kind === 'RENTAL' ? label : t(`booking.linkShort.${kind}`, { label }), customerName]),
  )
  // With no closed records and no table label nothing is left to join, and the caller then drops
  // the whole line about them.
  return joinPresent([...names, tableLabel && t('tb.billOf', { label: tableLabel })], ', ')
}

/**
 * Words how the container deposit goes back, by how it was paid. For a deposit of 50,000, all
 * 50,000 in cash gives the first text and no cash at all the second. With 20,000 in cash the third
 * text names 20,000 as cash and the remaining 30,000 as other.
 */
function depositText({ deposit, depositPaidBy }: ContainerShare, t: Translator): string {
  const amount = formatRupiah(deposit)
  // The cash part is compared with the full deposit first. The mixed text is reached only when
  // cash covers some of it but not all.
  const cash = partAmount(depositPaidBy, 'CASH')
  if (cash === deposit) return t('agen.cancelJaminan', { amount })
  if (cash === 0) return t('agen.cancelJaminanOther', { amount })
  return t('agen.cancelJaminanMixed', { cash: formatRupiah(cash), other: formatRupiah(deposit - cash) })
}

const ACTIONS: Style = { gap: 8 }
const CENTERED: Style = { textAlign: 'center' }
