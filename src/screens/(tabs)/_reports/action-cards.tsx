/*
 * Renders the closing part of the report: the edition's own blocks, a way to the shift screen, the
 * customer debt of the report, and the ways to share it. Its figures come from one loaded
 * overview, and the CSV export alone goes back to the database, when it is pressed. The text, the
 * PDF and the CSV take their period from that same overview, so a shared file matches the screen.
 */
import { untilLock } from '../../../core/access/until-lock'
import { useDatabase } from '../../../core/database/database-context'
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { useAppStore } from '../../../core/shop/app-store'
import { shareReceiptText, shareReportPdf, shareTextFile } from '../../../core/support/file-sharing'
import { useLocale, useT } from '../../../i18n/use-t'
import { ReportNote, ReportSection } from '../../../reports/cards/report-section'
import { listOrdersForExport } from '../../../reports/overview/export-order-store'
import type { Overview } from '../../../reports/overview/load-overview'
import { ordersToCsv } from '../../../reports/overview/orders-csv'
import type { EditionBlock } from '../../../reports/overview/overview-slots'
import { reportToHtml } from '../../../reports/overview/report-page'
import { reportToText } from '../../../reports/overview/report-text'
import type { Style } from '../../../theme/style'
import { makeStyles } from '../../../theme/tokens'
import { Button } from '../../../ui/controls/button'
import { useShare } from '../../../ui/controls/use-share'
import { Box, Row } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'

/** The trade's own figures, and what there is to do at the end of a day. */
export function ActionCards({ overview, canShare }: { overview: Overview; canShare: boolean }) {
  const t = useT()
  const styles = useStyles()
  const navigate = useNavigate()
  // The edition's block may be absent, and a block without rows is skipped, so no bare heading
  // appears. Titles serve as React keys below, which means two blocks in one overview must not
  // share a title.
  const { edition, cards, report } = overview
  return (
    <>
      {[edition, ...cards].map(
        (block) => block && block.rows.length > 0 && <EditionCard key={block.title} {...block} />,
      )}
      <Button label={t('more.shift')} variant="secondary" onPress={() => navigate.push('shift')} />
      {report.kasbon.total > 0 && (
        <Box style={styles.kasbon}>
          <ReportNote
            tone="secondary"
            text={`${t('report.kasbon')} · ${t('report.kasbonCustomers', { count: report.kasbon.customers })}`}
          />
          <AppText variant="title">{formatRupiah(report.kasbon.total)}</AppText>
          <Button
            label={t('report.viewCustomers')}
            variant="secondary"
            onPress={() => navigate.push('customers')}
          />
        </Box>
      )}
      {canShare && <ShareCard overview={overview} />}
    </>
  )
}

/**
 * A row is read out as one group. With label "A" and note "B" the spoken label is "A, B" followed
 * by the value; without a note it is just "A". A held row takes the secondary tone for both its
 * note and its value, which sets it apart from the ordinary figures.
 */
function EditionCard({ title, rows }: EditionBlock) {
  const t = useT()
  return (
    <ReportSection title={title}>
      {rows.map(({ key, label, value, note, held }) => (
        <Row
          key={key}
          role="group"
          aria-label={t('polish.summary.a11y', { label: note ? `${label}, ${note}` : label, value })}
          style={LINE}
        >
          <Box style={TEXTS}>
            <AppText variant="label">{label}</AppText>
            {note && <ReportNote text={note} tone={held ? 'secondary' : 'muted'} />}
          </Box>
          <AppText variant="label" tone={held ? 'secondary' : 'default'}>
            {value}
          </AppText>
        </Row>
      ))}
    </ReportSection>
  )
}

/** Everything is shared for the period of the figures in sight. */
function ShareCard({ overview: { report, periodLabel, edition, extras } }: { overview: Overview }) {
  const t = useT()
  const db = useDatabase()
  const locale = useLocale()
  const shopName = useAppStore(({ settings }) => settings.shopName)
  // The text and the PDF are built from this same context, so shop name, period label, language
  // and extra profit figures agree between them. The extras go in under the name pl.
  const context = { shopName, periodLabel, locale, edition, pl: extras }
  const title = t('report.title')
  // The text is composed inside the callback, so nothing is built until the button is pressed.
  const text = useShare(
    () => shareReceiptText(reportToText(report, context), 'ringkasan.txt', title),
    ON_FAILURE,
  )
  const pdf = useShare(() => shareReportPdf(reportToHtml(report, context), title), ON_FAILURE)
  // The report holds totals and not single orders, so the orders are read here for the exact range
  // of the report. The read goes through untilLock and must finish before the CSV is built; a
  // rejection at either step rejects the whole action, which carries the shared failure text.
  const csv = useShare(async () => {
    const orders = await untilLock(listOrdersForExport(db, report.range.from, report.range.to))
    return shareTextFile('transaksi.csv', ordersToCsv(orders), title)
  }, ON_FAILURE)
  return (
    <ReportSection title={t('report.share')}>
      <Button label={t('report.shareText')} variant="secondary" action={text} />
      <Button label={t('report.sharePdf')} variant="secondary" action={pdf} />
      <Button label={t('report.exportCsv')} variant="secondary" action={csv} />
    </ReportSection>
  )
}

/**
 * The const assertion keeps the literal text key, where a plain object would widen it to string.
 * Living outside the component, the object is also the same one on each render.
 */
const ON_FAILURE = { failureText: 'report.exportFailed' } as const

const LINE: Style = { gap: 8 }
const TEXTS: Style = { flex: 1 }
const useStyles = makeStyles(({ c, r }) => ({
  kasbon: { gap: 8, padding: 16, borderRadius: r.lg, backgroundColor: c.warningSoft },
}))
