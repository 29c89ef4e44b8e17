/*
 * Loads one customer's balance, open debts and repayments together through loadAccount, then lets
 * those figures decide what is drawn. A balance above zero brings the reminder button, the payment
 * form and the open debts, while the list of payments depends only on there being one. The time of
 * the load travels down with the debts as the present moment, so the reminder and the late chips
 * judge lateness by the same clock. A payment taken in ReceiveCard comes back as a notice text,
 * which is kept here, and is followed by a reload that refreshes all the figures.
 */
import { memo, type ReactNode, useState } from 'react'
import type { Statements } from '../../../core/database/database'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { useAppStore } from '../../../core/shop/app-store'
import { MONEY_METHODS } from '../../../core/shop/payment-methods'
import type { CustomerRef } from '../../../customers/customer-store'
import { daysOverdue, overdueDebt } from '../../../customers/kasbon/credit-rules'
import {
  customerBalance,
  type KasbonPayment,
  listKasbonPayments,
  listOpenDebts,
  type OpenDebt,
} from '../../../customers/kasbon/kasbon-store'
import { overdueMessage, reminderMessage } from '../../../customers/whatsapp'
import { WhatsAppButton } from '../../../customers/whatsapp-button'
import { useDates } from '../../../i18n/use-dates'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { Loaded } from '../../../ui/feedback/loaded'
import { MessageLine } from '../../../ui/feedback/notice'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { Box, Row } from '../../../ui/layout/box'
import { RecordRow } from '../../../ui/lists/record-row'
import { useGrowingList } from '../../../ui/lists/use-growing-list'
import { IconBadge } from '../../../ui/pictures/icon-badge'
import { AppText } from '../../../ui/text/app-text'
import { FitText } from '../../../ui/text/fit-text'
import { ReceiveCard } from './receive-card'

interface KasbonAccountProps {
  customer: CustomerRef
  /** Between the balance and the ways to collect it. */
  panels: ReactNode
  /** At the end. */
  children: ReactNode
}

/** What a customer owes and has paid back. */
export function KasbonAccount({ customer, panels, children }: KasbonAccountProps) {
  // The shop's credit term in days. It goes to the loader as an argument because listOpenDebts
  // needs it.
  const termDays = useAppStore(({ settings }) => settings.kasbonDueDays)
  const account = useFocusLoad(loadAccount, customer.id, termDays)
  // Kept here and not in ReceiveCard, because that card disappears once a reload brings a balance
  // of 0. The message about the payment that cleared the debt must outlive it.
  const [notice, setNotice] = useState<string | null>(null)
  return (
    <Loaded load={account} skeleton={[96]}>
      {({ balance, debts, payments, loadedAt }) => (
        <>
          <Balance amount={balance} />
          {panels}
          <MessageLine message={notice !== null && { tone: 'success', text: notice }} />
          {balance > 0 && (
            <>
              <ReminderButton customer={customer} balance={balance} debts={debts} now={loadedAt} />
              <ReceiveCard
                customerId={customer.id}
                balance={balance}
                onReceived={(text) => {
                  // The notice is set before the reload starts. Returning the reload's promise
                  // lets ReceiveCard wait for it, so its button action does not end while the old
                  // balance is still being replaced.
                  setNotice(text)
                  return account.reload()
                }}
              />
              <OpenDebts debts={debts} now={loadedAt} />
            </>
          )}
          {payments.length > 0 && <Payments payments={payments} />}
          {children}
        </>
      )}
    </Loaded>
  )
}

/**
 * The three reads don't depend on each other, so they are started together. If one of them fails,
 * the whole load fails and no half-filled account is shown.
 */
async function loadAccount(db: Statements, customerId: string, termDays: number) {
  const [balance, debts, payments] = await Promise.all([
    customerBalance(db, customerId),
    listOpenDebts(db, customerId, termDays),
    listKasbonPayments(db, customerId),
  ])
  // One moment for the whole account, taken after the reads. Lateness is judged against it until
  // the next load, and does not move on with later renders.
  return { balance, debts, payments, loadedAt: Date.now() }
}

function Balance({ amount }: { amount: number }) {
  const t = useT()
  // Zero and anything below it count as owing nothing. The outline, the chip and the badge all
  // follow this one flag, so they cannot contradict each other.
  const owes = amount > 0
  return (
    <Card outline={owes && 'warning'}>
      <Row style={LINE}>
        <Box style={FIGURE}>
          <AppText variant="caption" tone="secondary">
            {t('customer.balance')}
          </AppText>
          <FitText variant="title" minScale={0.6} text={formatRupiah(amount)} />
          {!owes && <StatusChip tone="success" label={t('customer.noDebt')} />}
        </Box>
        <IconBadge
          icon={owes ? 'alert-circle' : 'checkmark-circle'}
          tone={owes ? 'warning' : 'success'}
          size={44}
        />
      </Row>
    </Card>
  )
}

interface DebtsProps {
  debts: readonly OpenDebt[]
  /**
   * Milliseconds since the epoch, taken when the debts were loaded, and compared directly with
   * each debt's dueAt.
   */
  now: number
}

function ReminderButton({
  customer,
  balance,
  debts,
  now,
}: DebtsProps & { customer: CustomerRef; balance: number }) {
  const t = useT()
  const shopName = useAppStore(({ settings }) => settings.shopName)
  // Empty when no debt is late. The button's label, the message and the amount all switch on it
  // together.
  const late = overdueDebt(debts, now)
  // A late debt puts only the late amount in the message, otherwise the full balance is named. If
  // 150,000 is owed and overdueDebt reports 50,000, the message asks for 50,000; with nothing late
  // it asks for 150,000.
  const facts = { customerName: customer.name, shopName, amountText: formatRupiah(late?.amount ?? balance) }
  return (
    <WhatsAppButton
      label={t(late ? 'kasbon.remindOverdue' : 'customer.remind')}
      phone={customer.phone}
      message={late ? overdueMessage({ ...facts, days: late.days }) : reminderMessage(facts)}
    />
  )
}

/**
 * Each row leads to the sale that caused the debt, and shows the sale's total beside what is left
 * of it. A debt is late from the very moment it falls due, since the test includes now being equal
 * to dueAt.
 */
function OpenDebts({ debts, now }: DebtsProps) {
  const t = useT()
  const dates = useDates()
  const navigate = useNavigate()
  return (
    <Card divided title={t('customer.openDebts')}>
      {debts.map(({ orderId, number, paidAt, grandTotal, dueAt, balanceDue }) => (
        <RecordRow
          key={orderId}
          plain
          title={number}
          subtitle={`${dates.dayMonth(paidAt)} · ${formatRupiah(grandTotal)}\n${t('kasbon.dueOn', { date: dates.dayMonth(dueAt) })}`}
          trailing={
            <Box style={CHIPS}>
              <StatusChip tone="danger" label={formatRupiah(balanceDue)} style={AT_END} />
              {now >= dueAt && (
                <StatusChip
                  tone="warning"
                  label={t('kasbon.lateChip', { days: daysOverdue(dueAt, now) })}
                  style={AT_END}
                />
              )}
            </Box>
          }
          onPress={() => navigate.push('transaction/[id]', { id: orderId })}
        />
      ))}
    </Card>
  )
}

function Payments({ payments }: { payments: readonly KasbonPayment[] }) {
  const t = useT()
  // Only the first rows up to the limit are rendered. The ref sits on a Box around each line
  // because PaymentLine takes nothing but the payment.
  const { limit, refAt } = useGrowingList(50)
  return (
    <Card title={t('customer.payments')}>
      {payments.slice(0, limit).map((payment, place) => (
        <Box key={payment.id} ref={refAt(place)}>
          <PaymentLine payment={payment} />
        </Box>
      ))}
    </Card>
  )
}

// Those in sight rest while the list of years grows.
const PaymentLine = memo(({ payment }: { payment: KasbonPayment }) => {
  const t = useT()
  const dates = useDates()
  const { createdAt, amount } = payment
  // A stored method that is not among MONEY_METHODS is labelled as cash, so the translation key
  // below is built from a known method whatever the record holds.
  const method = MONEY_METHODS.find((known) => known === payment.method) ?? 'CASH'
  return (
    <KeyValueRow
      label={`${dates.date(createdAt)} · ${t(`payment.${method}`)}`}
      value={formatRupiah(amount)}
      tone="success"
    />
  )
})

const LINE: Style = { gap: 12 }
/**
 * Takes all the width the badge leaves, which pushes the badge to the end of the row.
 */
const FIGURE: Style = { flex: 1, gap: 4 }
const CHIPS: Style = { gap: 4 }
const AT_END: Style = { alignSelf: 'flex-end' }
