/*
 * Takes the cash handed over, by quick amounts or a number pad, and shows the change or what is
 * still missing. The typed text lives in the payment draft, outside these components: typeCash
 * reads it there, edits it and writes it back, while the amount as a number comes in through the
 * figures. An amount of 0 stands for nothing typed and is shown as paying exactly what is due.
 * useAmountTyping gives the text on which a pad key builds.
 */
import type { ComponentProps } from 'react'
import { formatRupiah, formatWhole } from '../../core/format/money'
import { useT } from '../../i18n/use-t'
import { tick } from '../../platform/haptics'
import { useIsLowPhone, useIsTightPhone } from '../../sales/payment/low-phone'
import { changeDraft, usePaymentDraft } from '../../sales/payment/payment-draft'
import type { PaymentFigures } from '../../sales/payment/payment-figures'
import { appendCashKey, buildCashSuggestions, changeDue } from '../../sales/payment/tendering'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Card } from '../../ui/cards/card'
import { chooseByArrows } from '../../ui/controls/choose-by-arrows'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { type AmountKey, AmountKeys, useAmountTyping } from '../../ui/fields/amount-keys'
import { Box, Row } from '../../ui/layout/box'
import { showWhole } from '../../ui/layout/bring-into-view'
import { ScrollRow } from '../../ui/layout/scroll-row'
import { AppText } from '../../ui/text/app-text'
import { FitText } from '../../ui/text/fit-text'

interface CashTenderProps {
  figures: PaymentFigures
  /** Enter, after an amount was typed on a keyboard. */
  onEnter: () => void
}

/** The cash that was handed over, and the change for it. */
export function CashTender({ figures: { amountDue, cashTyped }, onEnter }: CashTenderProps) {
  const t = useT()
  const styles = useStyles()
  const isLow = useIsLowPhone()
  const isTight = useIsTightPhone()
  const line = [LINE, isLow && LOW_LINE, isTight && NAME_ABOVE]
  const name = isTight ? 'caption' : 'label'
  // The first entry is labelled as the exact amount, and the amounts serve as React keys. So the
  // list has to begin with the amount due and hold no amount twice.
  const suggestions = buildCashSuggestions(amountDue)
  // All four are in sight on a small phone, and "Rp" stands right above them.
  const largest = Math.max(...suggestions)
  // The largest amount picks one format for the whole row: with 1,000,000 among them all use
  // formatWhole, while up to 500,000 all use formatRupiah. An empty list makes largest -Infinity,
  // but then no row is drawn.
  const formatQuick = largest >= 1_000_000 ? formatWhole : formatRupiah
  // Negative means that too little was given. With nothing typed this value is not shown: the line
  // then says exact, in a muted tone.
  const change = changeDue(cashTyped, amountDue)
  const tone = change < 0 ? 'danger' : 'success'
  const typing = useAmountTyping(amountDue)

  return (
    <Box style={[BLOCK, isLow && CLOSE]}>
      <Box onClick={bringPadIntoView}>
        <Card style={[DISPLAY, isLow && LOW_DISPLAY, isTight && SIDE_BY_SIDE]}>
          <Row aria-live="polite" style={[line, isTight && RECEIVED]}>
            <AppText variant={name} tone="secondary" style={[NAME, isTight && CLOSE_NAME]}>
              {t('payment.quickCash')}
            </AppText>
            <FitText
              variant={isLow ? 'heading' : 'title'}
              minScale={0.6}
              text={formatRupiah(cashTyped || amountDue)}
              tone="muted"
              style={[AMOUNT, isTight && CLOSE_AMOUNT, cashTyped > 0 && styles.typed]}
            />
          </Row>
          <Row aria-live="polite" style={line}>
            <AppText variant={name} tone={cashTyped === 0 ? 'muted' : tone} style={isTight && CLOSE_NAME}>
              {cashTyped === 0 ? t('payment.exact') : t(change < 0 ? 'payment.short' : 'payment.change')}
            </AppText>
            {cashTyped > 0 && (
              <AppText variant="heading" tone={tone} style={isTight && CLOSE_CHANGE}>
                {formatRupiah(Math.abs(change))}
              </AppText>
            )}
          </Row>
        </Card>
      </Box>
      {suggestions.length > 0 && (
        <ScrollRow
          role="radiogroup"
          aria-label={t('payment.quickCash')}
          onKeyDown={chooseByArrows}
          style={QUICK}
        >
          {suggestions.map((amount, index) => {
            // With nothing typed the first chip is marked. Once the cash is 50,000, a chip of
            // 50,000 is marked, no matter whether the amount came from the chip or from the pad.
            const isChosen = cashTyped === amount || (cashTyped === 0 && index === 0)
            return (
              <PressableScale
                key={amount}
                role="radio"
                aria-checked={isChosen}
                aria-label={index === 0 ? undefined : formatRupiah(amount)}
                onPress={() => {
                  typing.end()
                  typeCash(() => String(amount))
                }}
                style={[
                  styles.key,
                  styles.quick,
                  isLow && LOW_QUICK,
                  isTight && TIGHT_QUICK,
                  isChosen && styles.chosen,
                ]}
              >
                <AppText variant="caption" style={[QUICK_AMOUNT, largest >= 100_000_000 && LONG_AMOUNT]}>
                  {index === 0 ? t('payment.exact') : formatQuick(amount)}
                </AppText>
              </PressableScale>
            )
          })}
        </ScrollRow>
      )}
      <CashPad
        onPress={(key) => typeCash((cash) => afterKey(typing.baseFor(cash, key), key))}
        remember={() => {
          // The text is read when remember is called, not when this was rendered, and the inner
          // function puts exactly that text back into the draft.
          const { cash } = usePaymentDraft.getState()
          return typing.remember(() => changeDraft({ cash }))
        }}
        onEnter={onEnter}
      />
    </Box>
  )
}

/** Under further blocks the pad may begin out of sight, and the amount is where people tap to type. */
function bringPadIntoView({ currentTarget }: { currentTarget: HTMLElement }) {
  // currentTarget is the box round the display, and its parent is the whole block, so display,
  // chips and pad are brought into view together.
  showWhole(currentTarget.parentElement)
}

/**
 * Chips and pad both change the cash through here. It reads the store and not a rendered value, so
 * of two quick presses the second edits what the first one wrote.
 */
function typeCash(edit: (cash: string) => string) {
  tick()
  changeDraft({ cash: edit(usePaymentDraft.getState().cash) })
}

function CashPad(keys: Pick<ComponentProps<typeof AmountKeys>, 'onPress' | 'remember' | 'onEnter'>) {
  const t = useT()
  const styles = useStyles()
  const isLow = useIsLowPhone()
  const isTight = useIsTightPhone()
  const cash = usePaymentDraft((draft) => draft.cash)
  return (
    <AmountKeys
      {...keys}
      value={cash}
      deleteLabel={t('pin.delete')}
      style={isTight ? TIGHT_PAD : isLow ? LOW_PAD : PAD}
      keyStyle={styles.key}
      heldStyle={styles.held}
    />
  )
}

/**
 * delete takes off the last character, so 5000 becomes 500, and an empty text stays empty. Digits
 * and other keys that add something go to appendCashKey.
 */
function afterKey(cash: string, key: AmountKey): string {
  if (key === 'clear') return ''
  return key === 'delete' ? cash.slice(0, -1) : appendCashKey(cash, key)
}

const BLOCK: Style = { gap: 8, flex: '1 0 auto' }
const DISPLAY: Style = { padding: '10px 16px', gap: 2 }
// As high with a change as without: the keys must not move under the thumb.
const LINE: Style = { gap: 12, justifyContent: 'space-between', minHeight: '1.9rem' }
const NAME: Style = { flexShrink: 0 }
const AMOUNT: Style = { textAlign: 'end' }
const QUICK: Style = { gap: 4 }
const QUICK_AMOUNT: Style = { color: 'inherit', fontWeight: '700' }
const LONG_AMOUNT: Style = { fontSize: 12 }
// The keys share the height that is left, up to what a thumb is glad of.
const PAD: Style = { gap: 6, flex: '1 0 auto', gridAutoRows: 'minmax(48px, 1fr)', maxHeight: 4 * 72 + 3 * 6 }
/**
 * The cap of 306 pixels, four rows of 72 and three gaps of 6, is carried over from PAD, here and
 * in TIGHT_PAD. Only the gap and the least row height go down: four rows need at least 210 pixels
 * in PAD, 164 here and 153 in TIGHT_PAD.
 */
const LOW_PAD: Style = { ...PAD, gap: 4, gridAutoRows: 'minmax(38px, 1fr)' }
const TIGHT_PAD: Style = { ...LOW_PAD, gap: 3, gridAutoRows: 'minmax(36px, 1fr)' }
const CLOSE: Style = { gap: 4 }
const LOW_DISPLAY: Style = { padding: '2px 16px', gap: 0 }
const LOW_LINE: Style = { minHeight: '1.625rem' }
const LOW_QUICK: Style = { minHeight: 40 }
const TIGHT_QUICK: Style = { minHeight: 38 }
/**
 * On a tight phone the cash and the change stand next to each other, each with its name above it
 * through NAME_ABOVE. RECEIVED then takes the free width and turns its half to the start.
 */
const SIDE_BY_SIDE: Style = { flexDirection: 'row', gap: 12 }
const NAME_ABOVE: Style = {
  flexDirection: 'column',
  justifyContent: 'center',
  alignItems: 'flex-end',
  gap: 0,
}
const RECEIVED: Style = { flex: 1, alignItems: 'flex-start' }
const CLOSE_NAME: Style = { lineHeight: '1rem' }
const CLOSE_CHANGE: Style = { lineHeight: '1.5rem' }
const CLOSE_AMOUNT: Style = { ...CLOSE_CHANGE, textAlign: 'start' }

const useStyles = makeStyles(({ c, r }) => ({
  typed: { color: c.textStrong },
  key: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: r.md,
    borderWidth: 1,
    borderColor: c.cardBorder,
    color: c.text,
    backgroundColor: c.backgroundElement,
  },
  // Narrow enough for all four to be in sight: the largest note is the commonest.
  quick: {
    flex: '1 0 auto',
    minHeight: 44,
    paddingInline: 2,
    color: c.accent,
    backgroundColor: c.accentSoft,
  },
  chosen: { color: c.onAccent, backgroundColor: c.accent },
  held: { backgroundColor: c.surfaceHigh },
}))
