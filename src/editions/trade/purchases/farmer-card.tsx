/*
 * Shows what is owed to one farmer as a card that opens on a tap, and the form inside it that pays
 * the debt or shares a statement. The card keeps no open state of its own: it is open while its
 * parent gives it children. The form likewise leaves the method, the typed amount and the payment
 * to its parent, and loads only the open purchases. Once a payment is done it reads them again.
 */
import { type ReactNode, useState } from 'react'
import { untilLock } from '../../../core/access/until-lock'
import { useDatabase } from '../../../core/database/database-context'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { formatRupiah, parseRupiah } from '../../../core/format/money'
import { useAppStore } from '../../../core/shop/app-store'
import { shareReceiptText } from '../../../core/support/file-sharing'
import { useDates } from '../../../i18n/use-dates'
import { useLocale, useT } from '../../../i18n/use-t'
import { quantityText } from '../../../reports/maths/number-texts'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { Divider } from '../../../ui/cards/divider'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { Button } from '../../../ui/controls/button'
import { ButtonRow } from '../../../ui/controls/button-row'
import { PressableScale } from '../../../ui/controls/pressable-scale'
import { useAction } from '../../../ui/controls/use-action'
import { useShare } from '../../../ui/controls/use-share'
import { Loaded } from '../../../ui/feedback/loaded'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { MoneyField } from '../../../ui/fields/money-field'
import { Box, Row } from '../../../ui/layout/box'
import { showWhole } from '../../../ui/layout/bring-into-view'
import { RecordRow } from '../../../ui/lists/record-row'
import { FarmerMethodChips } from './farmer-method-chips'
import { buildFarmerStatement } from './farmer-statement'
import type { FarmerDebt } from './farmers'
import { type FarmerMethod, listFarmerPurchases, listOpenPurchases } from './purchase-store'

interface FarmerCardProps {
  debt: FarmerDebt
  /**
   * Asks the parent to open or close the card, which it does by giving or withholding the
   * children.
   */
  onToggle: () => void
  /** What it shows while it is open. */
  children: ReactNode
}

export function FarmerCard({ debt, onToggle, children }: FarmerCardProps) {
  const t = useT()
  const dates = useDates()
  // Only a tap scrolls to it: a long list also draws an open card anew when it comes near.
  const [wasTapped, setTapped] = useState(false)
  // Closing sets the flag too, which does no harm: without children the ref below stays undefined.
  const toggle = () => {
    setTapped(true)
    onToggle()
  }
  // React calls a ref function when it is newly set on an element, so showWhole runs as the card
  // opens. It is the same function at each draw, so later draws do not scroll again.
  return (
    <Box ref={wasTapped && children ? showWhole : undefined}>
      <Card isForm style={CLOSE}>
        <PressableScale aria-expanded={Boolean(children)} onPress={toggle} style={HEAD}>
          <RecordRow
            plain
            title={debt.supplier || t('farm.noName')}
            subtitle={t('farm.debtSince', { count: debt.purchases, date: dates.date(debt.oldestAt) })}
            trailing={<StatusChip tone="warning" dot={false} label={formatRupiah(debt.owed)} />}
          />
        </PressableScale>
        {children}
      </Card>
    </Box>
  )
}

interface FarmerPaymentFormProps {
  debt: FarmerDebt
  method: FarmerMethod
  onMethod: (method: FarmerMethod) => void
  /** The typed amount is the page's, since a card lasts only while it is near the window. */
  digits: string
  onDigits: (digits: string) => void
  /**
   * Must not resolve before the payment is stored, since the open purchases are read again right
   * after it.
   */
  onPay: (amount: number) => Promise<void>
}

/** A farmer's open purchases, and the payment on them. */
export function FarmerPaymentForm({
  debt: { supplier, owed, purchases: count },
  method,
  onMethod,
  digits,
  onDigits,
  onPay,
}: FarmerPaymentFormProps) {
  const t = useT()
  const db = useDatabase()
  const dates = useDates()
  const locale = useLocale()
  const shop = useAppStore(({ settings }) => settings.shopName)
  const open = useFocusLoad(listOpenPurchases, supplier)
  // Text that gives no amount counts as 0, and 0 keeps the pay button disabled.
  const amount = parseRupiah(digits) ?? 0

  // A payment that fails throws past the reload, so the list stays as it was and the error goes to
  // useAction.
  const pay = useAction(async () => {
    await onPay(amount)
    await open.reload()
  })
  // Reads the purchases at the tap instead of reusing the list on the card, because the statement
  // also covers those already settled.
  const sendStatement = useShare(async () => {
    const purchases = await untilLock(listFarmerPurchases(db, supplier))
    const statement = buildFarmerStatement({ shop, farmer: supplier, purchases, printedAt: Date.now() })
    await shareReceiptText(statement, 'rekap-pembelian.txt', t('farm.statement'))
  })

  // The skeleton takes 48 for each expected purchase, up to four: 2 purchases hold 96 and 10 hold
  // 192, so the form moves little when the list arrives. Each row shows what is left of a
  // purchase, its total less what is paid. The button for the whole debt only fills in the amount;
  // paying takes a second tap.
  return (
    <>
      <Divider />
      <Loaded load={open} skeleton={[48 * Math.min(count, 4)]}>
        {(purchases) =>
          purchases.map(({ id, createdAt, name, netQty, total, paid }) => (
            <KeyValueRow
              key={id}
              label={[dates.date(createdAt), name, quantityText(netQty, 'kg', locale)].join(' · ')}
              value={formatRupiah(total - paid)}
            />
          ))
        }
      </Loaded>
      <Divider />
      <Row style={AMOUNT}>
        <Box style={FIELD}>
          <MoneyField label={t('farm.payAmount')} value={digits} onChangeValue={onDigits} />
        </Box>
        <Button
          label={t('farm.payAll')}
          variant="secondary"
          onPress={() => onDigits(String(owed))}
          style={PAY_ALL}
        />
      </Row>
      <FarmerMethodChips value={method} onChange={onMethod} />
      <ButtonRow>
        <Button label={t('farm.statement')} variant="ghost" action={sendStatement} />
        <Button label={t('farm.pay')} action={pay} disabled={amount === 0} />
      </ButtonRow>
    </>
  )
}

// It reaches to the edges of the card, so that all of a closed one takes the tap.
const HEAD: Style = { margin: -16, padding: 16, borderRadius: 'inherit' }
const CLOSE: Style = { gap: 8 }
// Side by side, so that the keyboard of a small phone leaves the last button in sight.
const AMOUNT: Style = { alignItems: 'flex-end', gap: 8 }
/**
 * The field takes the width that the button beside it leaves.
 */
const FIELD: Style = { flex: 1 }
const PAY_ALL: Style = { paddingInline: 12 }
