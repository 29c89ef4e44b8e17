/*
 * Draws one product of a stock count: its name, the recorded stock and an input for the counted
 * quantity. The row keeps no count of its own: each keystroke goes up through onChangeText, and
 * the text and its difference come back as props. Those two props decide whether the row looks
 * untouched, unreadable or counted. When the product is sought, the row takes the focus and
 * reports back.
 */
import { useEffect, useEffectEvent, useId, useRef } from 'react'
import { formatQty, formatQtyChange } from '../../../catalog/products/quantities'
import type { CountableProduct } from '../../../catalog/stock/stock-list-store'
import { useLocale, useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { makeStyles, useInputFont } from '../../../theme/tokens'
import { Card } from '../../../ui/cards/card'
import { FieldError } from '../../../ui/fields/field'
import { goToNextField } from '../../../ui/fields/next-field'
import { SELECT_WHOLE } from '../../../ui/fields/select-whole'
import { Box } from '../../../ui/layout/box'
import { classNameOf } from '../../../ui/layout/class-name'
import { AppText } from '../../../ui/text/app-text'

interface CountRowProps {
  product: CountableProduct
  text: string
  /** Undefined while the product is not counted. */
  diff: number | undefined
  /**
   * Gets the text with everything but digits, dots and commas already removed.
   */
  onChangeText: (text: string) => void
  /** The focus has left the counts, not only this one. */
  onTypingEnd: () => void
  /** Its product was scanned, and the cursor is not there yet. */
  isSought: boolean
  /**
   * Called right after the focus is set. The parent must lower isSought then, or a second scan of
   * the same product would change nothing here and move no cursor.
   */
  onFound: () => void
}

export function CountRow({
  product: { name, unit, stock },
  text,
  diff,
  onChangeText,
  onTypingEnd,
  isSought,
  onFound,
}: CountRowProps) {
  const t = useT()
  const locale = useLocale()
  const styles = useStyles()
  const font = useInputFont('700')
  // Tested against undefined because a difference of 0 is a count too. With 10 recorded, typing 10
  // gives 0 and a match, typing 12 gives 2 and a warning outline.
  const isCounted = diff !== undefined
  // Something is typed, but the parent could make no quantity of it.
  const isUnread = text !== '' && !isCounted
  const errorId = useId()
  // Stands as the placeholder, and its length picks the smaller font while nothing is typed.
  const recorded = formatQty(stock, locale)
  const input = useRef<HTMLInputElement>(null)
  // An effect event calls the newest onFound without making it a dependency, so a parent that
  // passes a new function on each render does not steal the focus again.
  const find = useEffectEvent(() => {
    input.current?.focus()
    onFound()
  })
  // Also runs on mount, which covers a row that the scan itself brought into the list.
  useEffect(() => {
    if (isSought) find()
  }, [isSought])
  // Leaving the input ends the typing unless the focus goes to another element marked data-count.
  // If nothing takes the focus, relatedTarget is null and the typing ends.
  return (
    <Card outline={isUnread ? 'danger' : isCounted && (diff === 0 ? 'success' : 'warning')} style={ROW}>
      <Box style={TEXTS}>
        <AppText variant="label" numberOfLines={2}>
          {name}
        </AppText>
        <AppText variant="caption" tone="secondary" numberOfLines={1}>
          {t('opname.system', { qty: recorded, unit })}
        </AppText>
        {isCounted && (
          <AppText variant="caption" tone={diff === 0 ? 'success' : 'danger'} style={BOLD}>
            {diff === 0 ? t('opname.match') : t('opname.diff', { qty: formatQtyChange(diff, locale), unit })}
          </AppText>
        )}
        <FieldError id={errorId} text={isUnread && t('stock.qtyRequired')} />
      </Box>
      <input
        ref={input}
        data-count
        aria-label={t('opname.countFor', { name })}
        aria-invalid={isUnread || undefined}
        aria-describedby={isUnread ? errorId : undefined}
        inputMode="decimal"
        enterKeyHint="next"
        autoComplete="off"
        placeholder={recorded}
        value={text}
        onChange={(event) => onChangeText(event.currentTarget.value.replace(/[^\d.,]/g, ''))}
        {...SELECT_WHOLE}
        onBlur={(event) => event.relatedTarget?.hasAttribute('data-count') || onTypingEnd()}
        onKeyDown={(event) => event.key === 'Enter' && goToNextField(event.currentTarget)}
        className={classNameOf(
          font,
          styles.input,
          isCounted && styles.counted,
          isUnread && styles.unread,
          (text || recorded).length > 4 && styles.long,
        )}
      />
    </Card>
  )
}

// As high as a counted row: the rows below stay still under the finger.
const ROW: Style = { flexDirection: 'row', alignItems: 'center', padding: 12, minHeight: 88 }
const TEXTS: Style = { flex: 1, gap: 2 }
const BOLD: Style = { fontWeight: '700' }

/**
 * The browser's outline is off, so the accent border and shadow are what shows the focus. The
 * scroll margin keeps room around an input that is scrolled into view.
 */
const useStyles = makeStyles(({ c, r, fs }) => ({
  input: {
    width: 92,
    minHeight: 48,
    flexShrink: 0,
    padding: '0 4px',
    borderWidth: 1.5,
    borderStyle: 'solid',
    borderColor: c.border,
    borderRadius: r.md,
    backgroundColor: c.surface,
    color: c.text,
    fontSize: fs.title,
    fontWeight: '700',
    textAlign: 'center',
    outline: 'none',
    scrollMarginBlock: 96,
    ':focus-visible': { borderColor: c.accent, boxShadow: `0 0 0 3px ${c.accentSoft}` },
    '::placeholder': { color: c.textMuted, opacity: 1, fontWeight: '400' },
  },
  counted: { borderColor: c.accent },
  unread: { borderColor: c.danger },
  long: { fontSize: fs.body },
}))
