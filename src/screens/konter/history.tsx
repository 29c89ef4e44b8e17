/*
 * Shows the counter's transactions for one chosen day, with a summary above them. The stepper
 * changes the day, which reloads the rows and the totals together, so that both belong to the same
 * day. Stepping forward ends at today.
 */
import type { Statements } from '../../core/database/database'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { addDays } from '../../core/format/dates'
import { formatRupiah, signedRupiah } from '../../core/format/money'
import { useShownPeriod, useToday } from '../../core/format/use-today'
import { useCan } from '../../core/shop/app-store'
import { KonterTxnRow } from '../../editions/konter/ledger/konter-txn-row'
import { konterDay, listKonterTxns } from '../../editions/konter/ledger/txn-store'
import { useDates } from '../../i18n/use-dates'
import { useT } from '../../i18n/use-t'
import { Card } from '../../ui/cards/card'
import { KeyValueRow } from '../../ui/cards/key-value-row'
import { PeriodStepper } from '../../ui/controls/period-stepper'
import { ListPage } from '../../ui/page/list-page'
import { AppText } from '../../ui/text/app-text'

/** The counter's transactions, one day at a time. */
export function KonterHistoryScreen() {
  const t = useT()
  const dates = useDates()
  // Hides the income row from users without this right. The count and the cash stay visible to
  // them, and the profit is still loaded.
  const seesIncome = useCan('viewReports')
  const today = useToday()
  const [day, setDay] = useShownPeriod(today)
  // The neighbouring days have two uses: they label and drive the stepper, and `next` is also the
  // upper bound of the load.
  const [previous, next] = [addDays(day, -1), addDays(day, 1)]
  // `day` and `next` are passed on to `loadDay` as `from` and `to`.
  const history = useFocusLoad(loadDay, day, next)
  return (
    <ListPage
      load={history}
      rowsOf={({ txns }) => txns}
      maxColumns={1}
      filters={
        <PeriodStepper
          title={dates.shortWeekdayLongDate(day)}
          previousLabel={dates.longDate(previous)}
          nextLabel={dates.longDate(next)}
          onPrevious={() => setDay(previous)}
          onNext={() => setDay(next)}
          canNext={day < today}
        />
      }
      above={({ totals: { count, cash, profit } }) => (
        <Card>
          <AppText tone="secondary">
            {t('konter.historySummary', { count, cash: signedRupiah(cash) })}
          </AppText>
          {seesIncome && <KeyValueRow strong label={t('konter.income')} value={formatRupiah(profit)} />}
        </Card>
      )}
      renderRow={(txn) => <KonterTxnRow txn={txn} />}
      empty={{ art: 'receipt', title: t('konter.noTxnsDay'), compact: true }}
    />
  )
}

/**
 * Both queries get the same bounds, which keeps the summary in step with the rows. They are
 * started together, and if either fails the whole load fails, so a list never appears without its
 * totals.
 */
async function loadDay(db: Statements, from: number, to: number) {
  const [txns, totals] = await Promise.all([listKonterTxns(db, from, to), konterDay(db, from, to)])
  return { txns, totals }
}
