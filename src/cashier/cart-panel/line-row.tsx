/*
 * Draws one cart line: a summary with picture, name and prices, then a row of controls, then
 * whichever editors are open. The line comes in as a prop and is never changed here; edits go to
 * the cart store by the line's key and return as a new prop. Local state holds only whether the
 * note and the discount are open. Removal is left to the parent, whether it is asked for by the
 * trash button or by stepping the quantity down to nothing.
 */
import { memo, useState } from 'react'
import { lineName } from '../../catalog/products/line-name'
import { formatQty } from '../../catalog/products/quantities'
import { formatRupiah } from '../../core/format/money'
import type { Locale } from '../../i18n/locale'
import { useTermT } from '../../i18n/use-t'
import { initialsOf } from '../../theme/colors/color-math'
import { wordSpacingOf } from '../../theme/fonts'
import type { Style } from '../../theme/style'
import { makeStyles, useInputFont } from '../../theme/tokens'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { Box, Row } from '../../ui/layout/box'
import { classNameOf } from '../../ui/layout/class-name'
import { Sections } from '../../ui/layout/sections'
import { AnimatedNumber } from '../../ui/motion/animated-number'
import { FadeIn } from '../../ui/motion/entrances'
import { staggerDelay } from '../../ui/motion/motion'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'
import { addonLabel } from '../add-sheets/addon-selection'
import { lineDiscountOf, lineUnitPrice } from '../cart/cart-figures'
import { useCartStore } from '../cart/cart-store'
import type { CartLine } from '../cart/cart-types'
import { lineTotal } from '../pricing/pricing'
import type { CartSlots } from './cart-slots'
import { DiscountEditor } from './discount-editor'
import { LineQuantity } from './line-quantity'

interface LineRowProps {
  line: CartLine
  locale: Locale
  /**
   * Serves only the delay of the entrance. It is still a prop, so a row whose position changes is
   * drawn again even if its line stayed the same.
   */
  index: number
  /**
   * What `Sections` draws under the unit price; it is handed the line.
   */
  captions: CartSlots['lineCaptions']
  /**
   * Takes the key so that one function can serve all rows. A new function at every render of the
   * parent would defeat the `memo` below.
   */
  onRemove: (key: string) => void
}

/**
 * Longer input is cut, not refused: of 60 pasted characters the first 50 stay.
 */
const NOTE_MAX = 50
/**
 * Rows with index 0 to 5 come in one after another. From index 6 on the delay is 0, so a long cart
 * does not keep its end waiting.
 */
const STAGGERED_ROWS = 6

/** One line of the cart, with its quantity, note and discount. */
export const LineRow = memo(function LineRow({ line, locale, index, captions, onRemove }: LineRowProps) {
  const t = useTermT()
  const styles = useStyles()
  const font = useInputFont()
  // Only the setters are taken from the store. The line's data comes through the props, which is
  // what lets `memo` pass over rows that did not change.
  const setLineNote = useCartStore((store) => store.setLineNote)
  const setLineDiscount = useCartStore((store) => store.setLineDiscount)
  // Looks at the note only when the row first mounts. After that the button alone decides, so
  // deleting the last letter does not take the field away from under the typing.
  const [isNoteOpen, setNoteOpen] = useState(line.note !== '')
  // Closing the editor hides it but keeps the discount, which the filled tag goes on showing. The
  // editor unmounts, so a kind chosen without an amount is forgotten, and reopening starts from
  // the line's discount.
  const [isDiscountOpen, setDiscountOpen] = useState(Boolean(line.lineDiscount))
  const name = lineName(line)
  const discountLabel = t('cart.lineDiscountLabel', { name })
  // Shared by the trash button and the stepper, so a minus pressed at a quantity of 1 ends in the
  // same call.
  const remove = () => onRemove(line.key)

  return (
    <FadeIn duration={280} delay={index < STAGGERED_ROWS ? staggerDelay(index, 60) : 0} style={ROW}>
      <LineSummary line={line} captions={captions} />
      <Row style={CONTROLS}>
        <LineQuantity line={line} locale={locale} onRemove={remove} />
        {!line.locked && (
          <PressableScale
            aria-label={t('cart.addNote')}
            aria-expanded={isNoteOpen}
            hitSlop={2}
            onPress={() => setNoteOpen(!isNoteOpen)}
            style={[styles.toggle, line.note !== '' && styles.noted]}
          >
            <Icon name={line.note ? 'chatbox-ellipses' : 'chatbox-ellipses-outline'} size={18} />
          </PressableScale>
        )}
        <PressableScale
          aria-label={discountLabel}
          aria-expanded={isDiscountOpen}
          hitSlop={2}
          onPress={() => setDiscountOpen(!isDiscountOpen)}
          style={[styles.toggle, line.lineDiscount && styles.discounted]}
        >
          <Icon name={line.lineDiscount ? 'pricetag' : 'pricetag-outline'} size={18} />
        </PressableScale>
        {!line.locked && (
          <PressableScale
            aria-label={`${t('cart.remove')} ${name}`}
            hitSlop={6}
            onPress={remove}
            style={[styles.toggle, styles.remove]}
            pressedStyle={styles.removing}
          >
            <Icon name="trash-outline" size={20} />
          </PressableScale>
        )}
      </Row>
      {line.trackStock && line.qty > line.stock && (
        <AppText variant="caption" tone="danger">
          {t('cart.lowStock', { qty: formatQty(line.stock, locale) })}
        </AppText>
      )}
      {isDiscountOpen && (
        <DiscountEditor
          label={discountLabel}
          discount={line.lineDiscount ?? null}
          onChange={(discount) => setLineDiscount(line.key, discount)}
        />
      )}
      {line.locked && line.note && (
        <AppText variant="caption" tone="secondary">
          {line.note}
        </AppText>
      )}
      {!line.locked && isNoteOpen && (
        <input
          aria-label={`${t('cart.addNote')} ${line.name}`}
          placeholder={t('cart.notePlaceholder')}
          enterKeyHint="done"
          // biome-ignore lint/a11y/noAutofocus: an empty note shows only after a tap that asked to write one
          autoFocus={line.note === ''}
          value={line.note}
          onChange={(event) => setLineNote(line.key, event.currentTarget.value.slice(0, NOTE_MAX))}
          onKeyDown={(event) => event.key === 'Enter' && event.currentTarget.blur()}
          className={classNameOf(styles.note, font)}
        />
      )}
    </FadeIn>
  )
})

function LineSummary({ line, captions }: Pick<LineRowProps, 'line' | 'captions'>) {
  const t = useTermT()
  const styles = useStyles()
  // One price for both places: it is printed per unit under the name and goes into `lineTotal` for
  // the figure on the right.
  const unitPrice = lineUnitPrice(line)
  // An amount of money, unlike `line.lineDiscount`, which is the setting it comes from. A setting
  // of type PERCENT with value 10 does not mean 10 rupiah, so the setting itself must not be
  // passed to `lineTotal` or printed here.
  const lineDiscount = lineDiscountOf(line)
  return (
    <Row style={SUMMARY}>
      <Box aria-hidden style={styles.thumbnail}>
        {line.image ? (
          <img src={line.image} alt="" className={classNameOf(PHOTO)} />
        ) : (
          <AppText tone="accent" style={INITIALS}>
            {initialsOf(line.name)}
          </AppText>
        )}
      </Box>
      <Box style={NAMES}>
        <Row style={SUMMARY}>
          {/* Never cut: only the end of its name tells an XL from an L, 40 kg from 50 kg or a swapped container from a lent one. */}
          <AppText variant="label" style={NAME}>
            {lineName(line)}
          </AppText>
          <AnimatedNumber
            variant="label"
            value={lineTotal({ unitPrice, qty: line.qty, lineDiscount })}
            format={formatRupiah}
            style={styles.total}
          />
        </Row>
        {line.addons.length > 0 && (
          <AppText variant="caption" tone="secondary" numberOfLines={2}>
            + {line.addons.map(addonLabel).join(', ')}
          </AppText>
        )}
        <AppText variant="caption" tone="muted">
          {formatRupiah(unitPrice)} / {line.unit}
        </AppText>
        <Sections of={captions} props={{ line }} />
        {lineDiscount > 0 && (
          <AppText variant="caption" tone="success">
            {t('cart.discount')} -{formatRupiah(lineDiscount)}
          </AppText>
        )}
      </Box>
    </Row>
  )
}

// Contained, a line is not painted again when another one changes.
const ROW: Style = { gap: 10, padding: '12px 16px', contain: 'content' }
/**
 * Used twice: for the picture beside the texts, and for the name beside the total. Aligned to the
 * start, the total stays level with the first line of a name that wraps.
 */
const SUMMARY: Style = { gap: 12, alignItems: 'flex-start' }
const NAMES: Style = { flex: 1, gap: 2 }
/**
 * Takes the width that the total leaves over and wraps within it; the total itself does not
 * shrink.
 */
const NAME: Style = { flex: 1 }
const CONTROLS: Style = { gap: 8 }
/**
 * Fills the square and crops what sticks out, so a wide or tall picture is not distorted.
 */
const PHOTO: Style = { width: '100%', height: '100%', objectFit: 'cover' }
const INITIALS: Style = { fontWeight: '800' }

/**
 * `noted`, `discounted` and `remove` are laid over `toggle` and change its colours. The automatic
 * left margin pushes the trash button to the far end. Its icon of 20 has 10 of empty space around
 * it in the 40 box, so the margin of -8 brings the icon from 26 to 18 off the row's edge.
 */
const useStyles = makeStyles(({ c, r, fs, look }) => ({
  thumbnail: {
    width: 56,
    height: 56,
    flexShrink: 0,
    borderRadius: r.md,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.accentSoft,
  },
  total: { color: c.textStrong, fontWeight: '700', flexShrink: 0 },
  toggle: {
    width: 40,
    height: 40,
    flexShrink: 0,
    borderRadius: r.md,
    alignItems: 'center',
    justifyContent: 'center',
    color: c.textSecondary,
    backgroundColor: c.surfaceHigh,
  },
  noted: { color: c.accent, backgroundColor: c.accentSoft },
  discounted: { color: c.success, backgroundColor: c.successSoft },
  remove: { marginLeft: 'auto', marginRight: -8, color: c.danger, backgroundColor: 'transparent' },
  removing: { backgroundColor: c.dangerSoft },
  note: {
    minHeight: 44,
    paddingInline: 12,
    borderWidth: 1,
    borderColor: c.border,
    borderRadius: r.md,
    fontSize: fs.body,
    wordSpacing: wordSpacingOf(look.font.family),
    color: c.text,
    backgroundColor: c.surface,
    '::placeholder': { color: c.textMuted, opacity: 1 },
    ':focus-visible': { outlineOffset: -1 },
  },
}))
