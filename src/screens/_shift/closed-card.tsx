import { untilLock } from '../../core/access/until-lock'
import { useDatabase } from '../../core/database/database-context'
import { hasFeature } from '../../core/edition/features'
import { rangeFor } from '../../core/format/dates'
import { useAppStore, useCan } from '../../core/shop/app-store'
import { shareReceiptText } from '../../core/support/file-sharing'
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

/** How the shift ended. `hasNudge` tells of the backup made after it, and asks to send one away. */
export function ClosedCard({ figures, hasNudge }: { figures: ShiftFigures; hasNudge: boolean }) {
  const t = useT()
  const db = useDatabase()
  const locale = useLocale()
  const shopName = useAppStore(({ settings }) => settings.shopName)
  const canShare = useCan('viewReports')
  const shareToday = useShare(async () => {
    const { from, to } = rangeFor('today', new Date())
    const [report, pl] = await untilLock(
      Promise.all([loadReport(db, from, to), loadPlExtras(db, from, to, plExtrasFor(hasFeature))]),
    )
    const text = reportToText(report, { shopName, periodLabel: t('report.range.today'), locale, pl })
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
      {canShare && <Button label={t('shift.shareToday')} variant="secondary" action={shareToday} />}
      {hasNudge && <Notice icon="cloud-upload-outline" text={t('shift.backupNudge')} />}
    </Card>
  )
}

const PICTURE: Style = { alignItems: 'center' }
