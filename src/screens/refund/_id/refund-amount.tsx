import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import { useT } from '../../../i18n/use-t'
import type { MoneyBack } from '../../../sales/orders/refund-rules'
import type { Style } from '../../../theme/style'
import { makeStyles } from '../../../theme/tokens'
import { Box } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'
import { FitText } from '../../../ui/text/fit-text'

interface RefundAmountProps {
  amount: number
  /** The part that lowers what the buyer owes instead of being paid back. */
  debt: number
  /** Of containers that come back with the goods. */
  deposit: number
  handBack: readonly MoneyBack[]
  /** Containers that the buyer had swapped. */
  empties: number
}

export function RefundAmount({ amount, debt, deposit, handBack, empties }: RefundAmountProps) {
  const t = useT()
  const styles = useStyles()
  return (
    <Box style={styles.amount}>
      <AppText variant="label" tone="secondary">
        {t('refund.amount')}
      </AppText>
      <FitText variant="display" minScale={0.5} text={formatRupiah(amount)} style={styles.figure} />
      <DebtNote amount={amount} debt={debt} />
      {deposit > 0 && (
        <>
          <AppText variant="caption">{t('agen.refundDeposit', { amount: formatRupiah(deposit) })}</AppText>
          <HandBack ways={handBack} />
        </>
      )}
      <EmptiesBack count={empties} />
    </Box>
  )
}

interface DebtNoteProps {
  amount: number
  debt: number
  /** For the page on which nothing else is left to do. */
  large?: boolean
}

/** Of a refund that lowers a debt, less is paid back than its amount, or nothing. */
export function DebtNote({ amount, debt, large = false }: DebtNoteProps) {
  const t = useT()
  if (debt === 0) return null
  return (
    <AppText variant={large ? 'body' : 'caption'} style={CENTERED}>
      {t('refund.debtNote', { debt: formatRupiah(debt), paid: formatRupiah(amount - debt) })}
    </AppText>
  )
}

/** The buyer goes home with as many empties as were swapped for what comes back full. */
export function EmptiesBack({ count }: { count: number }) {
  const t = useT()
  return count > 0 && <AppText variant="caption">{t('agen.emptiesBack', { count })}</AppText>
}

interface HandBackProps {
  ways: readonly MoneyBack[]
  /** For the page on which nothing else is left to do. */
  large?: boolean
}

/** How much the buyer gets in all, and how. */
export function HandBack({ ways, large = false }: HandBackProps) {
  const t = useT()
  if (ways.length === 0) return null
  const total = formatRupiah(ways.reduce((sum, { amount }) => sum + amount, 0))
  const nameOf = ({ method }: MoneyBack) =>
    method === 'QRIS_STATIC' ? t('payment.QRIS_STATIC') : t(`refund.method.${method}`)
  return (
    <Box style={CENTERED}>
      <AppText variant={large ? 'heading' : 'label'}>{t('refund.handBack', { total })}</AppText>
      <AppText variant={large ? 'body' : 'caption'}>
        {joinPresent(
          ways.map((way) => (ways.length > 1 ? `${nameOf(way)} ${formatRupiah(way.amount)}` : nameOf(way))),
        )}
      </AppText>
    </Box>
  )
}

const CENTERED: Style = { textAlign: 'center' }

const useStyles = makeStyles(({ c, r }) => ({
  amount: { gap: 4, padding: 16, borderRadius: r.lg, textAlign: 'center', backgroundColor: c.warningSoft },
  figure: { color: c.warningText },
}))
