/*
 * Shows the quantity of a cart line and lets it be changed by steps or by typing. The field keeps
 * its own text, because half-typed input is not yet a quantity, while the cart store holds the
 * last quantity that was accepted. Steps and typing write to the store, and the new `line.qty`
 * comes back as a prop and is compared with the text. A step that would reach zero leaves the
 * store alone and asks for the line's removal instead.
 */
import { useState } from 'react'
import { lineName } from '../../catalog/products/line-name'
import { formatQty, parseQty, roundQty } from '../../catalog/products/quantities'
import type { Locale } from '../../i18n/locale'
import { useTermT } from '../../i18n/use-t'
import { tick } from '../../platform/haptics'
import type { Style } from '../../theme/style'
import { makeStyles, useInputFont } from '../../theme/tokens'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { SELECT_WHOLE } from '../../ui/fields/select-whole'
import { useWholeText } from '../../ui/fields/use-whole-text'
import { Row } from '../../ui/layout/box'
import { classNameOf } from '../../ui/layout/class-name'
import { Icon, type IconName } from '../../ui/pictures/icon'
import { ALIGNED_DIGITS, AppText } from '../../ui/text/app-text'
import { useCartStore } from '../cart/cart-store'
import type { CartLine } from '../cart/cart-types'

interface LineQuantityProps {
  line: CartLine
  locale: Locale
  onRemove: () => void
}

/** A stepper with a field, or only the figure where it cannot change. */
export function LineQuantity(props: LineQuantityProps) {
  const t = useTermT()
  const styles = useStyles()
  const { line, locale } = props
  if (!line.locked && !line.gold) return <QuantityStepper {...props} />
  return (
    <Row
      {...(line.locked && { role: 'img', 'aria-label': `${lineName(line)}: ${t('cart.lockedLine')}` })}
      style={[styles.pill, FIXED]}
    >
      {line.locked && <Icon name="lock-closed" size={14} />}
      <AppText variant="label" tone="muted" numberOfLines={1}>
        {formatQty(line.qty, locale)} × {line.unit}
      </AppText>
    </Row>
  )
}

/**
 * A component of its own, since these hooks could not stand behind the early return in
 * `LineQuantity`. When a line becomes locked this one unmounts, and the text being typed goes with
 * it.
 */
function QuantityStepper({ line, locale, onRemove }: LineQuantityProps) {
  const t = useTermT()
  const styles = useStyles()
  const font = useInputFont('700')
  const setQty = useCartStore((store) => store.setQty)
  // Decimals are refused only by a container or an explicit `false`; a line that leaves
  // `unitDecimal` undefined may take them.
  const isWhole = line.container !== undefined || line.unitDecimal === false
  const [text, setText] = useState(() => formatQty(line.qty, locale))
  const [seen, setSeen] = useState(line.qty)
  // Typing 2 stores 2, which comes back equal to the text, so nothing is rewritten. If a tap on
  // the product then makes it 3, the text still says 2 and is replaced.
  if (seen !== line.qty) {
    setSeen(line.qty)
    // What is being typed stays as it is; a step or another tap on the product rewrites it.
    if (parseQty(text) !== line.qty) setText(formatQty(line.qty, locale))
  }

  function step(by: number) {
    // Counts from the cart's quantity, not from the text, so an emptied field over a quantity of 4
    // steps to 5. The sum is rounded because floating point leaves tails: 1.2 - 1 is
    // 0.19999999999999996.
    const qty = roundQty(line.qty + by)
    if (qty <= 0) return onRemove()
    tick()
    setQty(line.key, qty)
    setText(formatQty(qty, locale))
  }

  function type(next: string) {
    setText(next)
    const qty = parseQty(next)
    // A 0 changes the text but not the cart, so the line survives while a figure such as 0.5 is
    // being typed.
    if (qty) setQty(line.key, qty)
  }
  const whole = useWholeText(text, type)

  return (
    <Row style={styles.pill}>
      <StepButton icon="remove" label={`${t('cart.qty')} -`} onPress={() => step(-1)} />
      <input
        aria-label={`${t('cart.qty')} ${lineName(line)}`}
        inputMode={isWhole ? 'numeric' : 'decimal'}
        enterKeyHint="done"
        autoComplete="off"
        value={isWhole ? whole.value : text}
        onChange={(event) => (isWhole ? whole.onChangeText : type)(event.currentTarget.value)}
        {...SELECT_WHOLE}
        onBlur={() => {
          whole.onBlur()
          // Text that never became the quantity is put back on leaving: a 0 typed over 3 turns
          // into 3 again.
          if (parseQty(text) !== line.qty) setText(formatQty(line.qty, locale))
        }}
        onKeyDown={(event) => event.key === 'Enter' && event.currentTarget.blur()}
        className={classNameOf(styles.field, font, ALIGNED_DIGITS)}
      />
      <StepButton icon="add" label={`${t('cart.qty')} +`} onPress={() => step(1)} />
    </Row>
  )
}

function StepButton({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) {
  const styles = useStyles()
  return (
    <PressableScale
      aria-label={label}
      hitSlop={4}
      onPress={onPress}
      style={styles.step}
      pressedStyle={styles.held}
    >
      <Icon name={icon} size={20} />
    </PressableScale>
  )
}

const FIXED: Style = { gap: 6, paddingInline: 12 }

/**
 * The pill's 40 is a step button of 36 with 2 of padding above and below. The field grows with its
 * text from 44 to 88.
 */
const useStyles = makeStyles(({ c, r, fs }) => ({
  pill: { minHeight: 40, padding: 2, borderRadius: r.md, backgroundColor: c.surfaceHigh, color: c.textMuted },
  step: {
    width: 36,
    height: 36,
    flexShrink: 0,
    borderRadius: r.sm,
    alignItems: 'center',
    justifyContent: 'center',
    color: c.textStrong,
  },
  held: { backgroundColor: c.border },
  field: {
    fieldSizing: 'content',
    minWidth: 44,
    maxWidth: 88,
    minHeight: 36,
    // Above the keyboard, the product's name stays in sight.
    scrollMarginTop: 80,
    paddingInline: 4,
    borderRadius: r.sm,
    textAlign: 'center',
    fontSize: fs.body,
    color: c.textStrong,
    ':focus-visible': { outlineOffset: -2 },
  },
}))
