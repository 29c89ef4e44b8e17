/*
 * Works out which part of a bill one guest pays and hands it to `onPay`. The choice lives in
 * `mode`, `picks` and `count`, and the split is derived from them on every render instead of being
 * stored. So the total in the footer and the split that is paid come from the same result. A split
 * that cannot be made turns into a reason, which the footer shows in place of the total while the
 * button is disabled.
 */
import { useState } from 'react'
import { addonLabel } from '../../../cashier/add-sheets/addon-selection'
import { cartTotals } from '../../../cashier/cart/cart-figures'
import type { Cart } from '../../../cashier/cart/cart-types'
import { lineName } from '../../../catalog/products/line-name'
import { formatQty, roundQty } from '../../../catalog/products/quantities'
import { newId } from '../../../core/database/ids'
import { formatRupiah } from '../../../core/format/money'
import { clamp } from '../../../core/format/numbers'
import { useAppStore } from '../../../core/shop/app-store'
import { taxConfigFrom } from '../../../core/shop/settings-store'
import { useLocale, useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Button } from '../../../ui/controls/button'
import { ChipGroup } from '../../../ui/controls/chips'
import { Stepper } from '../../../ui/controls/stepper'
import { Box, Row } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'
import { ErrorText } from '../../../ui/text/error-text'
import { FitText } from '../../../ui/text/fit-text'
import { type BillSplit, splitCart, splitShare, takeFromPicks } from '../bills/split-bill'
import { sharesLeftOf } from '../sale/equal-shares'
import { TableBillError, type TableBillReason } from '../sale/table-bill-error'
import { BillSheet, type BillSheetProps } from './bill-sheet'

/**
 * Both bounds are included. They are spread into `CountRow` as its props, so the names must match
 * `least` and `most` there.
 */
const SHARES = { least: 2, most: 9 }

interface SplitSheetProps extends BillSheetProps {
  /**
   * The bill to split. The sheet does not change it: the split is a new value with a `part` to pay
   * and a `rest`.
   */
  cart: Cart
  onPay: (split: BillSplit) => void
}

/** Picks what one guest pays now: some of the items, or an equal share of all. */
export function SplitSheet({ cart, onPay, ...sheet }: SplitSheetProps) {
  const t = useT()
  const locale = useLocale()
  const settings = useAppStore((store) => store.settings)
  const [mode, setMode] = useState<'items' | 'equal'>('items')
  // Quantities by line key. A line without an entry counts as 0, and the picks survive a change to
  // equal shares and back.
  const [picks, setPicks] = useState<Readonly<Record<string, number>>>({})
  // Starts from the shares that are left of an earlier split, but at least 2: with 3 left it is 3,
  // with 1 left or none known it is 2. This is read once, on mounting; `TableActions` keys the
  // sheet by order id, so a bill saved under a new id starts afresh.
  const [count, setCount] = useState(() => Math.max(sharesLeftOf(cart) ?? 0, SHARES.least))
  // Runs during rendering, so a refusal such as nothing picked yet is an ordinary state here and
  // must not throw.
  const { split, reason } = attempt(() =>
    mode === 'items' ? splitCart(cart, takeFromPicks(picks), newId) : splitShare(cart, count, newId),
  )

  // A split and a reason exclude each other, so the total and a message do not show together. Two
  // reasons have a text here; with another one the box stays empty, and the button is disabled all
  // the same.
  const footer = (
    <>
      <Box role="status" style={OUTCOME}>
        {split && (
          <FitText
            variant="heading"
            minScale={0.6}
            text={t('tb.splitPart', {
              total: formatRupiah(cartTotals(split.part, taxConfigFrom(settings)).grandTotal),
            })}
          />
        )}
        {reason === 'split-discount' && <ErrorText text={t('tb.err.splitDiscount')} />}
        {reason === 'split-invalid' && (
          <AppText variant="caption" tone="muted">
            {t('tb.err.splitInvalid')}
          </AppText>
        )}
      </Box>
      <Button
        label={t('tb.splitPay')}
        disabled={!split}
        loading={sheet.busy}
        onPress={() => split && onPay(split)}
      />
    </>
  )

  return (
    <BillSheet {...sheet} kind="split" footer={footer}>
      <ChipGroup
        label={t('tb.split')}
        options={[
          { value: 'items' as const, label: t('tb.splitByItems') },
          { value: 'equal' as const, label: t('tb.splitEqual') },
        ]}
        value={mode}
        onChange={setMode}
      />
      {mode === 'equal' ? (
        <CountRow
          {...SHARES}
          title={t('tb.splitPeople', { count })}
          caption={t('tb.splitEqualHint', { count })}
          value={count}
          onChange={setCount}
        />
      ) : (
        cart.lines.map((line) => {
          // With nothing picked of 3 the caption begins with "0 / 3", and the stepper cannot go
          // below that.
          const picked = picks[line.key] ?? 0
          // Two lines of one dish differ only in their add-ons.
          const caption = [
            `${formatQty(picked, locale)} / ${formatQty(line.qty, locale)}`,
            ...line.addons.map(addonLabel),
          ]
          return (
            <CountRow
              key={line.key}
              title={lineName(line)}
              caption={caption.join(' · ')}
              value={picked}
              least={0}
              most={line.qty}
              onChange={(qty) => setPicks({ ...picks, [line.key]: qty })}
            />
          )
        })
      )}
    </BillSheet>
  )
}

/**
 * `least` and `most` are included in the range, and `value` is held by the parent: the row reports
 * the wish and draws what comes back.
 */
interface CountRowProps {
  title: string
  caption: string
  value: number
  least: number
  most: number
  onChange: (value: number) => void
}

/**
 * Serves both modes: the number of people, and the quantity picked of one line.
 */
function CountRow({ title, caption, value, least, most, onChange }: CountRowProps) {
  const locale = useLocale()
  // The clamp matters for quantities that are not whole. With `most` at 1.5, a tap at 1 gives 2,
  // which is cut back to 1.5, so the whole line can be picked but no more than it.
  const step = (by: number) => onChange(clamp(roundQty(value + by), least, most))
  return (
    <Row role="group" aria-label={title} style={ROW}>
      <Box style={TEXTS}>
        <AppText variant="label">{title}</AppText>
        <AppText variant="caption" tone="secondary">
          {caption}
        </AppText>
      </Box>
      <Stepper
        value={formatQty(value, locale)}
        lessLabel="-"
        moreLabel="+"
        canLess={value > least}
        canMore={value < most}
        onLess={() => step(-1)}
        onMore={() => step(1)}
      />
    </Row>
  )
}

/**
 * Turns a refusal into a value that rendering can show. Any result has either `split` or `reason`
 * set.
 */
function attempt(split: () => BillSplit): { split?: BillSplit; reason?: TableBillReason } {
  try {
    return { split: split() }
  } catch (error) {
    if (error instanceof TableBillError) return { reason: error.reason }
    // Other errors are not about the choice of the guest. Swallowed here, they would leave a
    // disabled button without a word why.
    throw error
  }
}

// As high as the hint, so that the steppers stay under the finger when the total takes its place.
const OUTCOME: Style = { minHeight: 40, justifyContent: 'center', gridColumn: '1 / -1' }
/**
 * Without `flexShrink: 0`, a flex column with many lines could squeeze its rows.
 */
const ROW: Style = { gap: 12, flexShrink: 0 }
/**
 * The texts take the free width, which keeps the steppers in one line at the end of the rows.
 */
const TEXTS: Style = { flex: 1, gap: 2 }
