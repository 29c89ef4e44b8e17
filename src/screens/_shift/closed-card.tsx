/*
 * Draws the card that follows a closed shift. It takes the reconciled figures and the opening
 * time, words the variance, and works out from the opening time which day the shareable report
 * covers. That report is loaded only when the share button is pressed, so showing the card costs
 * no report query. Two permissions shape it: one decides whether sharing is offered, the other
 * only which backup wording appears.
 */
import { untilLock } from '../../core/access/until-lock'
import { useDatabase } from '../../core/database/database-context'
import { hasFeature } from '../../core/edition/features'
import { dayBounds } from '../../core/format/dates'
import { useToday } from '../../core/format/use-today'
import { useAppStore, useCan } from '../../core/shop/app-store'
import { shareReceiptText } from '../../core/support/file-sharing'
import { useDates } from '../../i18n/use-dates'
import { useLocale, useT } from '../../i18n/use-t'
import { loadReport } from '../../reports/overview/load-report'
import { loadPlExtras, plExtrasFor } from '../../reports/overview/profit-extras'
import { reportToText } from '../../reports/overview/report-text'
import type { ShiftFigures } from '../../sales/shifts/drawer-reconciliation'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { Button } from '../../ui/controls/button'
import { useShare } from '../../ui/controls/use-share'
import { Notice } from '../../ui/feedback/notice'
import { Box } from '../../ui/layout/box'
import { Illustration } from '../../ui/pictures/illustration'
import { varianceText } from './variance'

interface ClosedCardProps {
  figures: ShiftFigures
  openedAt: number
  /** Tells of the backup made after the close, and asks to send one away. */
  hasNudge: boolean
}

/** How the shift ended, and the summary of its day: past midnight that is the day before. */
export function ClosedCard({ figures, openedAt, hasNudge }: ClosedCardProps) {
  const t = useT()
  const db = useDatabase()
  const locale = useLocale()
  const shopName = useAppStore(({ settings }) => settings.shopName)
  const canShare = useCan('viewReports')
  const mayBackUp = useCan('backup')
  // Taken from the opening, not from the present moment. A shift opened on Monday at 20:00 and
  // closed on Tuesday at 01:00 gives Monday's bounds, so isToday is false and both the button and
  // the report name Monday's date.
  const { from, to } = dayBounds(openedAt)
  const isToday = useToday() === from
  const day = useDates().longDate(openedAt)
  const shareDay = useShare(async () => {
    // Both loads take the same from and to, so the extras cover the same period as the report they
    // join as pl. If either fails, nothing is shared.
    const [report, pl] = await untilLock(
      Promise.all([loadReport(db, from, to), loadPlExtras(db, from, to, plExtrasFor(hasFeature))]),
    )
    const text = reportToText(report, {
      shopName,
      periodLabel: isToday ? t('report.range.today') : day,
      locale,
      pl,
    })
    await shareReceiptText(text, 'ringkasan.txt', t('report.title'))
  })

  return (
    <Card>
      <Box style={PICTURE}>
        <Illustration art="shiftClosed" tone="green" size={144} label={t('shift.closedTitle')} />
      </Box>
      <Notice
        tone="success"
        text={t('shift.closedResult', { state: varianceText(figures.variance ?? 0, t) })}
      />
      {canShare && (
        <Button
          label={isToday ? t('shift.shareToday') : t('shift.shareDay', { day })}
          variant="secondary"
          action={shareDay}
        />
      )}
      {hasNudge && (
        <Notice
          icon="cloud-upload-outline"
          text={t(mayBackUp ? 'shift.backupNudge' : 'shift.backupNudgeCashier')}
        />
      )}
    </Card>
  )
}

const PICTURE: Style = { alignItems: 'center' }
