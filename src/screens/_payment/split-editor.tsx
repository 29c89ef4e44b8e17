/*
 * Lets the cashier divide the amount due over the methods in MONEY_METHODS, with a field and a
 * fill button for each. What is typed stays as text in the payment draft, and every edit goes
 * there through changeDraft. The figures then tell what remains, how much of it is due in cash and
 * how much cash was typed, and from these the status, the cash field and the change are drawn. No
 * state is kept here.
 */
import { formatRupiah } from '../../core/format/money'
import { MONEY_METHODS, type MoneyMethod } from '../../core/shop/payment-methods'
import { useT } from '../../i18n/use-t'
import { tick } from '../../platform/haptics'
import { changeDraft, type PaymentDraft } from '../../sales/payment/payment-draft'
import type { PaymentFigures } from '../../sales/payment/payment-figures'
import { isTendered, partAmount } from '../../sales/payment/tendering'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Card } from '../../ui/cards/card'
import { KeyValueRow } from '../../ui/cards/key-value-row'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { methodLook } from '../../ui/feedback/method-look'
import { MessageLine } from '../../ui/feedback/notice'
import { MoneyField } from '../../ui/fields/money-field'
import { Box, Row } from '../../ui/layout/box'
import { IconBadge } from '../../ui/pictures/icon-badge'
import { AppText } from '../../ui/text/app-text'

interface SplitEditorProps {
  draft: PaymentDraft
  figures: PaymentFigures
  /**
   * The amount that the fill button puts into the field of this method.
   */
  restFor: (method: MoneyMethod) => number
}

/** How much is paid by each method. */
export function SplitEditor({ draft: { splitTexts, splitCash }, figures, restFor }: SplitEditorProps) {
  const t = useT()
  const styles = useStyles()
  const { cashDue, cashTyped } = figures
  // The other parts are copied along, since changeDraft gets the whole splitTexts object; passing
  // just the one method would leave the others out of it.
  const setPart = (method: MoneyMethod, text: string) =>
    changeDraft({ splitTexts: { ...splitTexts, [method]: text } })

  // The cash field appears only when some part is due in cash. With 50000 due, typing 20000 shows
  // the error, while a cashTyped of 0 shows none because the field is optional. Typing 100000
  // gives a change of 50000, shown once isTendered accepts the two amounts.
  return (
    <Card>
      {MONEY_METHODS.map((method) => (
        <Row key={method} style={PART}>
          <Box style={styles.besideField}>
            <IconBadge {...methodLook(method)} size={32} />
          </Box>
          <Box style={FIELD}>
            <MoneyField
              label={t(`payment.${method}`)}
              value={splitTexts[method] ?? ''}
              onChangeValue={(digits) => setPart(method, digits)}
            />
          </Box>
          <PressableScale
            aria-label={`${t('split.fill')} ${t(`payment.${method}`)}`}
            style={[styles.besideField, styles.fill]}
            onPress={() => {
              tick()
              // A rest of 0 empties the field instead of writing "0" into it; a rest of 25000
              // becomes "25000".
              setPart(method, String(restFor(method) || ''))
            }}
          >
            <AppText variant="label" tone="accent">
              {t('split.fill')}
            </AppText>
          </PressableScale>
        </Row>
      ))}
      <SplitStatus figures={figures} />
      {cashDue > 0 && (
        <MoneyField
          label={t('split.cashReceived')}
          hint={t('common.optional')}
          value={splitCash}
          error={cashTyped > 0 && cashTyped < cashDue && t('payment.cashShort')}
          onChangeValue={(digits) => changeDraft({ splitCash: digits })}
        />
      )}
      {isTendered(cashTyped, cashDue) && (
        <KeyValueRow
          strong
          tone="success"
          label={t('payment.change')}
          value={formatRupiah(cashTyped - cashDue)}
        />
      )}
    </Card>
  )
}

/** What is left to pay, or that it is exact, and by which parts the container deposit is paid. */
function SplitStatus({ figures }: { figures: PaymentFigures }) {
  // The sign of remaining picks the wording. At 10000 the row says that this much is left; at
  // -10000 it turns to the danger tone, says that it is too much and shows 10000 without the
  // minus, through Math.abs.
  const t = useT()
  const { parts, remaining, divided } = figures
  if (remaining !== 0) {
    return (
      <Row role="status" style={STATUS}>
        <AppText variant="label" tone={remaining > 0 ? 'secondary' : 'danger'}>
          {t(remaining > 0 ? 'split.remaining' : 'split.over')}
        </AppText>
        <AppText variant="label" tone={remaining > 0 ? 'default' : 'danger'}>
          {formatRupiah(Math.abs(remaining))}
        </AppText>
      </Row>
    )
  }
  // Reached only when remaining is exactly 0. Without divided no deposit rows follow; otherwise
  // ofDeposit names the methods, and the amount of each is looked up in parts.
  return (
    <>
      <MessageLine message={{ tone: 'success', text: t('split.complete') }} />
      {divided?.ofDeposit.map(({ method }) => (
        <KeyValueRow
          key={method}
          label={t('agen.depositPart', { method: t(`payment.${method}`) })}
          value={formatRupiah(partAmount(parts ?? [], method))}
        />
      ))}
    </>
  )
}

/**
 * Aligned at the bottom, so that the badge and the button stand beside the input and not beside
 * the label above it.
 */
const PART: Style = { gap: 8, alignItems: 'flex-end' }
const FIELD: Style = { flex: 1 }
const STATUS: Style = { gap: 12, justifyContent: 'space-between' }

const useStyles = makeStyles(({ c, r, look }) => ({
  besideField: { minHeight: look.touch, justifyContent: 'center', flexShrink: 0 },
  fill: { paddingInline: 10, borderRadius: r.md, backgroundColor: c.accentSoft },
}))
