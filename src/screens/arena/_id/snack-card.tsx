/*
 * Draws the snacks on a session's bill, with their unit prices and a stepper for each, under the
 * bill's subtotal. It keeps no quantities of its own: a tap becomes a `SnackChange` through
 * `stepSnack`, goes out by `onChange`, and shows once the parent passes a new bill. Taking one off
 * goes through a tap guard first, while adding one goes straight out.
 */
import { cartSubtotal, lineUnitPrice } from '../../../cashier/cart/cart-figures'
import type { Cart, CartLine } from '../../../cashier/cart/cart-types'
import { lineName } from '../../../catalog/products/line-name'
import { formatQty } from '../../../catalog/products/quantities'
import { formatRupiah } from '../../../core/format/money'
import { identities } from '../../../editions/arena/sessions/checkout-cart'
import { type SnackChange, stepSnack } from '../../../editions/arena/snacks/snack-changes'
import { useLocale, useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { SectionTitle } from '../../../ui/cards/section-title'
import { Stepper } from '../../../ui/controls/stepper'
import { useTapGuard } from '../../../ui/controls/use-tap-guard'
import { Box, Row } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'

interface SnackCardProps {
  bill: Cart
  onChange(change: SnackChange): void
}

export function SnackCard({ bill, onChange }: SnackCardProps) {
  const t = useT()
  const locale = useLocale()
  // Worked out for the whole list at once and matched by position, so `keys[index]` belongs to
  // `bill.lines[index]`. Sorting or filtering the lines further down would need the same done to
  // the keys.
  const keys = identities(bill.lines)
  const { isSecondTap, noteMove } = useTapGuard()

  // The last of a snack takes its row along, and the next one moves under the finger.
  function takeOne(line: CartLine) {
    // Comes first, so a tap that the guard holds back neither notes a move nor sends a change.
    if (isSecondTap()) return
    // At a quantity of 1 the step down leaves 0 and the rows below shift up, so the guard has to
    // know before the change goes out. From 3 to 2 the row stays where it is, nothing is noted,
    // and quick taps keep counting. The `<=` also takes in part quantities such as 0.5.
    if (line.qty <= 1) noteMove()
    onChange(stepSnack(bill, line, -1))
  }

  return (
    <Card>
      <SectionTitle
        title={t('arena.snacks')}
        trailing={<AppText variant="label">{formatRupiah(cartSubtotal(bill))}</AppText>}
      />
      {bill.lines.length === 0 && <AppText tone="secondary">{t('arena.snacksNone')}</AppText>}
      {bill.lines.map((line, index) => (
        <Row key={keys[index]} role="group" aria-label={lineName(line)} style={LINE}>
          <Box style={TEXTS}>
            <AppText variant="label">{lineName(line)}</AppText>
            <AppText variant="caption" tone="secondary">
              {formatRupiah(lineUnitPrice(line))}
            </AppText>
          </Box>
          <Stepper
            value={formatQty(line.qty, locale)}
            lessLabel={t('arena.less')}
            moreLabel={t('arena.more')}
            onLess={() => takeOne(line)}
            onMore={() => onChange(stepSnack(bill, line, 1))}
          />
        </Row>
      ))}
    </Card>
  )
}

const LINE: Style = { gap: 12 }
/**
 * The texts take the spare width, which keeps the steppers in line at the end of their rows.
 */
const TEXTS: Style = { flex: 1 }
