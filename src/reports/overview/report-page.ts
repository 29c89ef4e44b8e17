/*
 * Lays out a loaded report as one HTML document with its styles inside. reportToHtml gathers
 * sections of plain text and amount pairs, summaryLines supplies those of the first one with the
 * profits from derive, and section turns each list into a table. Escaping happens where text
 * enters the markup, so the pairs have to be passed on unescaped, or an ampersand would show up as
 * its entity.
 */
import { formatQty } from '../../catalog/products/quantities'
import { formatRupiah } from '../../core/format/money'
import type { TextKey } from '../../i18n/dictionaries'
import { type Translator, translate } from '../../i18n/translate'
import { escapeHtml } from '../../platform/pdf/escape-html'
import { methodName } from '../../sales/payment/method-name'
import type { OverviewReport } from './load-report'
import { derive } from './overview-figures'
import type { OverviewShareContext } from './report-text'

/** The overview of a period as a page for A4 paper. */
export function reportToHtml(report: OverviewReport, context: OverviewShareContext): string {
  const { shopName, periodLabel, locale, edition } = context
  const t: Translator = (key, params) => translate(locale, key, params)
  // Escaped here because the title goes straight into the page, past section.
  const title = escapeHtml(t('report.textTitle', { shop: shopName }))
  const sold = (text: string, revenue: number) => ({ text, amount: formatRupiah(revenue) })
  // The counts, quantities and units are put into the text, so that each table has just two
  // columns. Values of the edition come already formatted and are taken as they are.
  const sections = [
    section(t('report.summary'), summaryLines(report, context, t)),
    section(
      t('report.methods'),
      report.methods.map(({ method, orders, revenue }) =>
        sold(`${method ? methodName(method, t) : '-'} (${orders})`, revenue),
      ),
    ),
    section(
      t('report.topProducts'),
      report.products.map(({ name, qty, unit, revenue }) =>
        sold(`${name} - ${formatQty(qty, locale)} ${unit}`, revenue),
      ),
    ),
    section(
      t('report.categories'),
      report.categories.map(({ name, revenue }) => sold(name ?? t('report.noCategory'), revenue)),
    ),
    edition
      ? section(
          edition.title,
          edition.rows.map(({ label, note, value }) => ({
            text: note ? `${label} (${note})` : label,
            amount: value,
          })),
        )
      : '',
  ]
  // The sections are finished markup by now and must not be escaped again.
  return `<!doctype html>
<html lang="${locale}"><head><meta charset="utf-8"><title>${title}</title><style>${STYLE}</style></head>
<body><h1>${title}</h1><p>${escapeHtml(t('report.textPeriod', { period: periodLabel }))}</p>
${sections.join('\n')}</body></html>`
}

/**
 * The look becomes the class of the table row, so its values have to match the .result and .note
 * rules of STYLE.
 */
interface Line {
  text: string
  amount: string
  look?: 'result' | 'note'
}

/**
 * Runs from the revenue down to the net profit. Costs, stock loss and expenses are printed as
 * positive amounts although they are subtracted. derive gets the same extras that are listed, so
 * the printed steps lead to the printed result.
 */
function summaryLines(report: OverviewReport, { pl }: OverviewShareContext, t: Translator): Line[] {
  const { average, grossProfit, netProfit } = derive(report, pl)
  // An undefined amount gives no line, while 0 still gives one: an edition with counter work shows
  // its income even when nothing was earned, and other editions do not show the line at all.
  const money = (label: TextKey, amount: number | undefined, look?: Line['look']): Line[] =>
    amount === undefined ? [] : [{ text: t(label), amount: formatRupiah(amount), look }]
  const taxNote: Line = {
    text: t('report.taxNote', { amount: formatRupiah(report.tax) }),
    amount: '',
    look: 'note',
  }
  // The tax note and the open debts appear only above zero.
  return [
    ...money('report.revenue', report.revenue),
    ...(report.tax > 0 ? [taxNote] : []),
    { text: t('report.orders'), amount: String(report.orders) },
    ...money('report.avg', average),
    ...money('report.cogs', report.cogs),
    ...money('report.grossProfit', grossProfit),
    ...money('rc.pl.step.konterIncome', pl?.konterIncome),
    ...money('rc.pl.step.forfeitedDeposits', pl?.forfeitedDeposits),
    ...money('rc.pl.step.stockLoss', pl?.stockLoss),
    ...money('report.expenses', report.expenses),
    ...money('report.netProfit', netProfit, 'result'),
    ...money('report.cashIn', report.cashIn),
    ...(report.kasbon.total > 0 ? money('report.kasbon', report.kasbon.total) : []),
  ]
}

/**
 * A section without lines vanishes together with its heading.
 */
function section(title: string, lines: readonly Line[]): string {
  if (lines.length === 0) return ''
  // The default also covers a look that is present but undefined, as money passes it on; otherwise
  // the class would read "undefined".
  const rows = lines.map(
    ({ text, amount, look = '' }) =>
      `<tr class="${look}"><td>${escapeHtml(text)}</td><td class="amount">${escapeHtml(amount)}</td></tr>`,
  )
  return `<h2>${escapeHtml(title)}</h2><table>${rows.join('')}</table>`
}

/**
 * Long names may break anywhere, but amounts never wrap. In print a row is not cut by a page
 * break, and a heading stays with the table that follows it.
 */
const STYLE = `
  @page { size: A4; margin: 16mm 18mm }
  body { max-width: 760px; margin: 0 auto; color: #1a1d21; font: 13px/18px Helvetica, Arial, sans-serif; overflow-wrap: anywhere }
  h1 { margin: 0 0 4px; font-size: 22px; line-height: 28px }
  p { margin: 0; color: #667085 }
  h2 { margin: 20px 0 4px; padding-bottom: 4px; border-bottom: 1px solid #c8cdd4; font-size: 15px; break-after: avoid }
  table { width: 100%; border-spacing: 0 }
  tr { break-inside: avoid }
  td { padding: 3px 0; vertical-align: top }
  .amount { padding-left: 16px; text-align: right; white-space: nowrap }
  .note td { padding-top: 0; color: #667085; font-size: 12px }
  .result td { border-bottom: 2px solid #1a1d21; font-weight: bold }`
