/*
 * Lists the commission per cashier with the sales and the rate behind it, then the total, then a
 * CSV export. The rows on screen, the total and the file are all made from the same array in the
 * overview, so they cannot drift apart. No query is run here.
 */
import { rateText } from '../../../core/access/commission-rate'
import { formatRupiah } from '../../../core/format/money'
import { shareTextFile } from '../../../core/support/file-sharing'
import { useLocale, useT } from '../../../i18n/use-t'
import { ReportNote, ReportSection } from '../../../reports/cards/report-section'
import { ValueRow } from '../../../reports/cards/value-row'
import { commissionToCsv, commissionTotal } from '../../../reports/overview/commission'
import { namedDays, type Overview } from '../../../reports/overview/load-overview'
import type { Style } from '../../../theme/style'
import { Button } from '../../../ui/controls/button'
import { useShare } from '../../../ui/controls/use-share'
import { Box, Row } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'

/** What each cashier has earned in the period. */
export function CommissionCard({ overview }: { overview: Overview }) {
  const t = useT()
  const locale = useLocale()
  // An empty array would still leave a title, a total and an export button. AnalysisCards avoids
  // that by rendering this card only when there is at least one row.
  const rows = overview.commission
  // The current date is taken when the button is pressed, not when the card is drawn, so a screen
  // left open overnight names its days by the new date. A rate above 0 is spelled out with its
  // basis in the rows below, and a rate of 0 gets the text for no commission.
  const share = useShare(
    () =>
      shareTextFile(
        'komisi.csv',
        commissionToCsv(rows, namedDays(overview, new Date())),
        t('commission.fileTitle'),
      ),
    { failureText: 'report.exportFailed' },
  )
  return (
    <ReportSection title={t('commission.title')}>
      {rows.map(({ userId, name, orders, base, rateBp, basis, amount }) => (
        <Row key={userId} role="group" aria-label={`${name} ${formatRupiah(amount)}`} style={LINE}>
          <Box style={TEXTS}>
            <AppText variant="label">{name}</AppText>
            <ReportNote
              tone="secondary"
              text={t('commission.row', { count: orders, base: formatRupiah(base) })}
            />
            <ReportNote
              text={
                rateBp > 0
                  ? t('commission.rate', { rate: rateText(rateBp, locale), basis: t(`staff.basis.${basis}`) })
                  : t('commission.none')
              }
            />
          </Box>
          <AppText variant="label">{formatRupiah(amount)}</AppText>
        </Row>
      ))}
      <ValueRow strong label={t('commission.total')} value={formatRupiah(commissionTotal(rows))} />
      <Button label={t('commission.export')} variant="secondary" action={share} />
    </ReportSection>
  )
}

const LINE: Style = { gap: 8 }
/**
 * The texts take the free width, so the amounts line up at the far edge.
 */
const TEXTS: Style = { flex: 1 }
