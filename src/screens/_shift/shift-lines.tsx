/*
 * Draws the parts of the shift page that only show data: what the drawer's cash is made of, the
 * movements of a shift, and past shifts with their variance. Figures and movements share the
 * private Line, whose coloured dot marks an amount as part of the drawer. Plus and minus signs are
 * put in front of the formatted text according to the kind of line, not taken from the number.
 * Nothing here loads or writes data.
 */
import { hasFeature } from '../../core/edition/features'
import { formatRupiah } from '../../core/format/money'
import { useDates } from '../../i18n/use-dates'
import { useT, useTermT } from '../../i18n/use-t'
import type { ShiftFigures } from '../../sales/shifts/drawer-reconciliation'
import { movementLabel } from '../../sales/shifts/movement-label'
import type { CashShift, DrawerMovement } from '../../sales/shifts/shift-store'
import type { Style } from '../../theme/style'
import { useTheme } from '../../theme/tokens'
import { Card } from '../../ui/cards/card'
import { KeyValueRow } from '../../ui/cards/key-value-row'
import { Box, Row } from '../../ui/layout/box'
import { RecordRow } from '../../ui/lists/record-row'
import { AppText } from '../../ui/text/app-text'
import { VarianceChip } from './variance'

/** What the cash in the drawer is made of. */
export function FigureLines({ figures }: { figures: ShiftFigures }) {
  const t = useT()
  // Money that leaves the drawer gets a fixed minus, so a payOut of 20,000 reads as a deduction
  // although the number is positive. Non-cash sales come last and without a dot, as they add
  // nothing to the cash.
  return (
    <Card>
      <Line dot="accent" label={t('shift.opening')} value={formatRupiah(figures.openingBalance)} />
      <Line dot="success" label={t('shift.cashSales')} value={formatRupiah(figures.cashSales)} />
      <AppText variant="caption" tone="muted" style={HINT}>
        {t('shift.cashSalesHint')}
      </AppText>
      <Line dot="success" label={t('shift.payIn')} value={formatRupiah(figures.payIn)} />
      <Line dot="danger" label={t('shift.payOut')} value={`− ${formatRupiah(figures.payOut)}`} />
      <Line dot="warning" label={t('shift.cashExpenses')} value={`− ${formatRupiah(figures.cashExpenses)}`} />
      {hasFeature('konterLedger') && (
        <Line dot="accent" label={t('konter.shiftLine')} value={formatRupiah(figures.konterCash)} />
      )}
      <Line label={t('shift.nonCashSales')} value={formatRupiah(figures.nonCashSales)} />
    </Card>
  )
}

/**
 * PAY_IN is what earns the green dot and the plus; a movement of another type falls to red and a
 * minus.
 */
export function MovementLines({ movements }: { movements: readonly DrawerMovement[] }) {
  const t = useTermT()
  const dates = useDates()
  return (
    <Card title={t('shift.movements')}>
      {movements.length === 0 && <AppText tone="secondary">{t('shift.movementsEmpty')}</AppText>}
      {movements.map((movement) => (
        <Line
          key={movement.id}
          dot={movement.type === 'PAY_IN' ? 'success' : 'danger'}
          label={movementLabel(movement, t)}
          caption={dates.dayMonthTime(movement.createdAt)}
          value={`${movement.type === 'PAY_IN' ? '+' : '−'} ${formatRupiah(movement.amount)}`}
        />
      ))}
    </Card>
  )
}

/**
 * A row is dated by its closing; openedAt steps in only when there is no closedAt. The order is
 * the caller's, as nothing is sorted here.
 */
export function ShiftHistory({ shifts }: { shifts: readonly CashShift[] }) {
  const t = useT()
  const dates = useDates()
  return (
    <Card divided title={t('shift.history')}>
      {shifts.length === 0 && <AppText tone="secondary">{t('shift.historyEmpty')}</AppText>}
      {shifts.map(({ id, openedAt, closedAt, variance, countedCash, expectedCash }) => (
        <RecordRow
          key={id}
          plain
          title={dates.dayMonthTime(closedAt ?? openedAt)}
          trailing={<VarianceChip variance={variance ?? 0} />}
          style={CLOSE}
        >
          <AppText variant="caption" tone="secondary">
            {t('shift.historyRow', {
              counted: formatRupiah(countedCash ?? 0),
              expected: formatRupiah(expectedCash ?? 0),
            })}
          </AppText>
        </RecordRow>
      ))}
    </Card>
  )
}

interface LineProps {
  /** Without one, the figure is not part of the drawer. */
  dot?: 'accent' | 'success' | 'warning' | 'danger'
  label: string
  caption?: string
  value: string
}

/**
 * Everything but the dot goes straight on to KeyValueRow. Without a dot the box keeps its width
 * but gets no colour, so the labels stay aligned, and the text turns muted.
 */
function Line({ dot, ...fact }: LineProps) {
  const colors = useTheme()
  return (
    <Row style={LINE}>
      <Box style={DOT} frame={{ backgroundColor: dot && colors[dot] }} />
      <Box style={FACT}>
        <KeyValueRow {...fact} tone={dot ? 'default' : 'muted'} />
      </Box>
    </Row>
  )
}

const LINE: Style = { gap: 10, alignItems: 'flex-start' }
const DOT: Style = { width: 8, height: 8, marginTop: 7, borderRadius: 4, flexShrink: 0 }
const FACT: Style = { flex: 1 }
/**
 * The left margin is the dot's width plus the row's gap, 8 + 10 = 18, so the hint starts under the
 * label above it. A change to DOT or LINE has to be carried over here.
 */
const HINT: Style = { margin: '-10px 0 0 18px' }
const CLOSE: Style = { gap: 2 }
