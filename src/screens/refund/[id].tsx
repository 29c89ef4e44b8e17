/*
 * Takes goods of a sale back: the user picks quantities, a method and whether the goods return to
 * stock, sees what that comes to and confirms with a PIN. loadSale brings the order and its
 * container loans, and RefundForm derives each figure from these and its own state on every
 * render, so the figures can't drift apart. The same selection goes to quoteRefund for display and
 * to refundOrder for booking. The booked result travels up through onRefunded, and the screen then
 * shows it in place of the form.
 */
import { useState } from 'react'
import { formatQty, parseQty } from '../../catalog/products/quantities'
import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { hasFeature } from '../../core/edition/features'
import { formatRupiah } from '../../core/format/money'
import { useNavigate, useRouteParams } from '../../core/routes/navigate'
import { useUserId } from '../../core/shop/app-store'
import { listBuyerLoans } from '../../editions/trade/sale/container-store'
import { type BuyerLoan, emptiesToGiveBack, planGoodsReturn } from '../../editions/trade/sale/goods-return'
import { useLocale, useT } from '../../i18n/use-t'
import { ORDER_ACTION_REFUSALS } from '../../sales/orders/order-action-error'
import { getOrderDetail, type OrderDetail, type OrderDetailItem } from '../../sales/orders/order-detail'
import { refundOrder } from '../../sales/orders/refund-order'
import {
  isAnyBoughtBack,
  type MoneyBack,
  moneyBack,
  normalizeRefundQty,
  quoteRefund,
  type RefundMethod,
  type RefundSelection,
  refundableLineOf,
  remainingQty,
  selectAll,
} from '../../sales/orders/refund-rules'
import type { Style } from '../../theme/style'
import { SectionTitle } from '../../ui/cards/section-title'
import { Button } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { Stepper, StepperField } from '../../ui/controls/stepper'
import { SwitchRow } from '../../ui/controls/switch-row'
import { useAction } from '../../ui/controls/use-action'
import { ResultView } from '../../ui/feedback/result-view'
import { Field } from '../../ui/fields/field'
import { TextField } from '../../ui/fields/text-field'
import { useUnsaved } from '../../ui/fields/use-unsaved'
import { Box } from '../../ui/layout/box'
import { RecordRow } from '../../ui/lists/record-row'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { PinConfirm } from '../../ui/pin/pin-prompt'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'
import { DebtNote, EmptiesBack, HandBack, RefundAmount } from './_id/refund-amount'

/** Takes goods of a sale back. Anyone may prepare it; the owner's PIN books it. */
export function RefundScreen() {
  const t = useT()
  const { back } = useNavigate()
  const { id = '' } = useRouteParams('refund/[id]')
  const detail = useFocusLoad(loadSale, id)
  // Once set, the form is gone, so the same refund can't be sent again from here.
  const [done, setDone] = useState<Refunded | null>(null)

  // These figures come from what refundOrder returned, not from the quote. The debt is the part
  // that wasn't paid out: an amount of 50,000 with 30,000 paid out lowered it by 20,000.
  if (done) {
    return (
      <Screen edges={['bottom']} footer={<Button label={t('refund.back')} onPress={back} />}>
        <ResultView art="refunded" tone="green" title={t('refund.title')}>
          <AppText role="status" tone="success" style={CENTERED}>
            {t('refund.done', { number: done.number })}
          </AppText>
          <DebtNote large amount={done.amount} debt={done.amount - done.paidOut} />
          <HandBack large ways={done.handBack} />
          <EmptiesBack count={done.empties} />
        </ResultView>
      </Screen>
    )
  }
  return (
    <LoadedPage load={detail} skeleton={[110, 180]} notFound={t('detail.notFound')}>
      {(sale) => <RefundForm {...sale} onRefunded={setDone} />}
    </LoadedPage>
  )
}

/**
 * What refundOrder returns, plus the empties that the form worked out.
 */
interface Refunded {
  number: string
  amount: number
  /** Less than the amount where it lowered what the buyer owes. */
  paidOut: number
  handBack: readonly MoneyBack[]
  empties: number
}

interface RefundFormProps {
  order: OrderDetail
  /**
   * Empty where the containers feature is off.
   */
  loans: readonly BuyerLoan[]
  onRefunded: (refunded: Refunded) => void
}

function RefundForm({ order, loans, onRefunded }: RefundFormProps) {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId()
  // Quantities by order item id. An item that hasn't been touched has no entry and counts as 0.
  const [selection, setSelection] = useState<RefundSelection>({})
  const [method, setMethod] = useState<RefundMethod>('CASH')
  const [restock, setRestock] = useState(true)
  const [reason, setReason] = useState('')
  const [isAsking, setAsking] = useState(false)
  const refund = useAction(
    async () => {
      const input = { orderId: order.id, selection, method, restock, reason, userId }
      // empties is declared further down, which works because this runs only after the render has
      // finished. If refundOrder throws, onRefunded isn't called and the form stays with its input
      // and the error.
      onRefunded({ ...(await refundOrder(db, input)), empties })
    },
    { refusals: [ORDER_ACTION_REFUSALS], failureText: 'detail.actionFailed' },
  )

  // Looks at the quantities and not at the keys, because an item stepped back to 0 keeps its
  // entry.
  useUnsaved(reason.trim() !== '' || Object.values(selection).some((qty) => qty > 0))

  const lines = order.items.map(refundableLineOf)
  // Takes account of earlier refunds of this order through alreadyRefunded, so the quote isn't
  // based on the selection alone.
  const quote = quoteRefund({ ...order, alreadyRefunded: order.refundedAmount, lines, selection })
  const confirmText = t('refund.confirm', { amount: formatRupiah(quote.amount) })
  // What the buyer still owes is settled first, up to the refund's amount. With 20,000 due and a
  // quote of 50,000 the debt part is 20,000 and 30,000 is left to pay; with 80,000 due it is
  // 50,000 and nothing is left.
  const debt = Math.min(order.balanceDue, quote.amount)
  // Here qty is the quantity coming back. Items that weren't picked stay in the list with 0.
  const selected = order.items.map((item) => ({ ...item, qty: selection[item.id] ?? 0 }))
  // Planned even when nothing is restocked, because the switch below uses it to say that the
  // containers stay out.
  const containers = hasFeature('containers') ? planGoodsReturn(selected, loans) : null
  // Null when the goods don't return to stock. The container check, the empties and the deposit
  // then all fall away together.
  const back = restock ? containers : null
  // Only one reason is shown, and the container one comes first. Either of them disables the
  // button, even if the quote itself is valid.
  const refusal = back?.isTooMany
    ? 'agen.refundGone'
    : isAnyBoughtBack(order, selection)
      ? 'emas.refundBlocked'
      : null
  const empties = back ? emptiesToGiveBack(selected) : 0
  // The chosen method pays only what is left after the debt. The container loans go in beside it,
  // as their deposits are no part of that amount.
  const handBack = moneyBack({ method, amount: quote.amount - debt }, back?.loans ?? [])
  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={
        <>
          <ErrorText text={refund.error} />
          {!Object.values(selection).some((qty) => qty > 0) && (
            <AppText variant="caption" tone="muted" style={CENTERED}>
              {t('refund.nothing')}
            </AppText>
          )}
          {refusal && (
            <AppText role="alert" variant="caption" tone="danger" style={CENTERED}>
              {t(refusal)}
            </AppText>
          )}
          <Button
            label={confirmText}
            disabled={!quote.valid || refusal !== null}
            onPress={() => setAsking(true)}
          />
        </>
      }
    >
      <SectionTitle
        title={t('refund.pick')}
        trailing={
          <Button
            label={t('refund.all')}
            variant="secondary"
            onPress={() => setSelection(selectAll(lines))}
            style={ALL}
          />
        }
      />
      <Box style={LINES}>
        {order.items.map((item) => (
          <LineChoice
            key={item.id}
            item={item}
            qty={selection[item.id] ?? 0}
            onChange={(qty) => setSelection({ ...selection, [item.id]: qty })}
          />
        ))}
      </Box>
      <Field label={t('refund.method')}>
        <ChipGroup
          options={METHODS.map((value) => ({ value, label: t(`refund.method.${value}`) }))}
          value={method}
          onChange={setMethod}
        />
      </Field>
      <SwitchRow
        label={t('refund.restock')}
        body={!restock && containers?.loans.length ? t('agen.refundKept') : undefined}
        value={restock}
        onChange={setRestock}
      />
      <TextField label={t('refund.reason')} value={reason} onChangeText={setReason} />
      <RefundAmount
        amount={quote.amount}
        debt={debt}
        deposit={back?.loans.reduce((sum, { refund }) => sum + refund, 0) ?? 0}
        handBack={handBack}
        empties={empties}
      />
      <PinConfirm
        visible={isAsking}
        title={t('refund.title')}
        message={confirmText}
        onCancel={() => setAsking(false)}
        onConfirmed={async () => {
          // The prompt stays until the booking has ended. A refusal is then readable in the footer
          // once it closes.
          await refund.run()
          setAsking(false)
        }}
      />
    </Screen>
  )
}

interface LineChoiceProps {
  item: OrderDetailItem
  qty: number
  onChange: (qty: number) => void
}

function LineChoice({ item, qty, onChange }: LineChoiceProps) {
  const t = useT()
  const locale = useLocale()
  // An item with nothing left still appears in the list, but without a stepper.
  const left = remainingQty(item)
  const line = refundableLineOf(item)
  // Null while the field shows the formatted quantity. If 5 is typed and normalizeRefundQty makes
  // it 3, the text no longer matches and the field shows 3. Text that can't be read counts as 0
  // and may stay while the quantity is 0.
  const [typed, setTyped] = useState<string | null>(null)
  // What is being typed stays only while it reads as the quantity that will be refunded.
  const text = typed !== null && (parseQty(typed) ?? 0) === qty ? typed : formatQty(qty, locale)

  // Drops the typed text so that the field shows the new quantity. The buttons check only that
  // there is room at all: with 0.5 left, a tap on more asks for 1, and normalizeRefundQty has to
  // settle what is allowed.
  function step(by: number) {
    setTyped(null)
    onChange(normalizeRefundQty(line, qty + by))
  }
  // Keeps the raw text beside the normalized quantity, so a half-typed number isn't reformatted
  // under the cursor.
  function type(next: string) {
    setTyped(next)
    onChange(normalizeRefundQty(line, parseQty(next) ?? 0))
  }
  return (
    <RecordRow
      title={item.name}
      wholeTitle
      subtitle={[
        formatRupiah(item.unitPrice),
        t('refund.left', { qty: `${formatQty(left, locale)}\u00a0${item.unit}` }),
      ]}
      outline={qty > 0 && 'warning'}
      trailing={
        left > 0 && (
          <Stepper
            value={
              <StepperField
                label={`${t('cart.qty')} ${item.name}`}
                value={text}
                onChangeText={type}
                whole={!line.allowDecimal}
              />
            }
            lessLabel={`${item.name} -`}
            moreLabel={`${item.name} +`}
            canLess={qty > 0}
            canMore={qty < left}
            onLess={() => step(-1)}
            onMore={() => step(1)}
          />
        )
      }
    />
  )
}

async function loadSale(db: Statements, orderId: string) {
  const order = await getOrderDetail(db, orderId)
  // A missing order is passed on as it is, so that LoadedPage can show its notFound text. The
  // loans are queried only after the order is found and only with the containers feature.
  return order && { order, loans: hasFeature('containers') ? await listBuyerLoans(db, orderId) : [] }
}

/**
 * The chips appear in this order. A MoneyBack can also carry QRIS_STATIC, which HandBack names but
 * which can't be picked here.
 */
const METHODS: readonly RefundMethod[] = ['CASH', 'TRANSFER', 'OTHER']

const CENTERED: Style = { textAlign: 'center' }
/**
 * Doesn't shrink, so a long section title wraps instead of squeezing the button.
 */
const ALL: Style = { minHeight: 44, paddingInline: 16, flexShrink: 0 }
const LINES: Style = { gap: 8 }
