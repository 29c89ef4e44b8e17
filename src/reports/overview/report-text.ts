/*
 * Turns a loaded overview report into chat text in the locale of the context. Blocks of lines are
 * built in a fixed order first; then the empty blocks are dropped and the others joined with a
 * blank line between them. Gross and net profit come from `derive`, which gets the same `pl`
 * extras that are printed between the two, so the text and the sums rest on one input.
 */
import { formatQty } from '../../catalog/products/quantities'
import { formatRupiah } from '../../core/format/money'
import type { TextKey } from '../../i18n/dictionaries'
import type { Locale } from '../../i18n/locale'
import { translate } from '../../i18n/translate'
import type { OverviewReport } from './load-report'
import { derive } from './overview-figures'
import type { PlExtras } from './profit-extras'

export interface OverviewShareContext {
  shopName: string
  periodLabel: string
  locale: Locale
  /** The figures of the shop's own trade. Only money that is held for others is given its note. */
  edition?: {
    title: string
    rows: readonly { label: string; value: string; note?: string; held?: boolean }[]
  }
  /**
   * Without it the three extra income and loss lines are left out.
   */
  pl?: PlExtras
}

/** The overview of a period as a chat message; stars make a line bold there. */
export function reportToText(report: OverviewReport, context: OverviewShareContext): string {
  const { shopName, periodLabel, locale, edition, pl } = context
  const { grossProfit, netProfit } = derive(report, pl)
  // An undefined amount gives an empty list, which leaves no line once it is spread; an amount of
  // 0 is still printed.
  const money = (label: TextKey, amount: number | undefined) =>
    amount === undefined ? [] : [`${translate(locale, label)}: ${formatRupiah(amount)}`]
  // A heading with no lines under it gives an empty block, which is filtered out below.
  const headed = (heading: string, lines: readonly string[]) => (lines.length > 0 ? [heading, ...lines] : [])

  const blocks = [
    [
      bold(translate(locale, 'report.textTitle', { shop: shopName })),
      translate(locale, 'report.textPeriod', { period: periodLabel }),
    ],
    [
      ...money('report.revenue', report.revenue),
      `${translate(locale, 'report.orders')}: ${report.orders}`,
      ...money('report.grossProfit', grossProfit),
      ...money('rc.pl.step.konterIncome', pl?.konterIncome),
      ...money('rc.pl.step.forfeitedDeposits', pl?.forfeitedDeposits),
      ...money('rc.pl.step.stockLoss', pl?.stockLoss),
      ...money('report.expenses', report.expenses),
      ...money('report.netProfit', netProfit).map(bold),
    ],
    report.kasbon.total > 0 ? money('report.kasbon', report.kasbon.total) : [],
    headed(
      `${translate(locale, 'report.topProducts')}:`,
      report.products
        .slice(0, 5)
        .map(({ name, qty, unit }, index) => `${index + 1}. ${name} - ${formatQty(qty, locale)} ${unit}`),
    ),
    edition
      ? headed(
          bold(edition.title),
          edition.rows.map(
            ({ label, value, note, held }) => `${label}: ${value}${held && note ? ` (${note})` : ''}`,
          ),
        )
      : [],
  ]
  // Empty blocks have to go before the join, or each would leave a second blank line in the
  // message.
  return blocks
    .filter((lines) => lines.length > 0)
    .map((lines) => lines.join('\n'))
    .join('\n\n')
}

/**
 * Not usable until this module has been evaluated, so `reportToText` must not be called while it
 * is still loading.
 */
const bold = (text: string) => `*${text}*`
