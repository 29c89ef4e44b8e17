/*
 * Lists one month's expenses under their total, with a stepper to move between months. The shown
 * month is the only state: changing it changes the arguments of the load, which brings the rows
 * for the list and the total alike.
 */
import { useFocusLoad } from '../core/database/use-focus-load'
import { shiftMonth, startOfMonth } from '../core/format/dates'
import { formatRupiah } from '../core/format/money'
import { useShownPeriod, useToday } from '../core/format/use-today'
import { useNavigate } from '../core/routes/navigate'
import { useDates } from '../i18n/use-dates'
import { useT } from '../i18n/use-t'
import { listExpenses } from '../sales/expenses/expense-store'
import { HeroCard } from '../ui/cards/hero-card'
import { PeriodStepper } from '../ui/controls/period-stepper'
import { RecordRow } from '../ui/lists/record-row'
import { ListPage } from '../ui/page/list-page'

/** What the shop has spent, month by month. */
export function ExpensesScreen() {
  const t = useT()
  const dates = useDates()
  const navigate = useNavigate()
  // Holds the start of a month, and opens on the month that today falls in.
  const [month, setMonth] = useShownPeriod(startOfMonth(useToday()))
  // The start of the next month does two jobs: it is where the stepper goes forward and the second
  // limit of the load. With March shown, the steps lead to February and April, and the loader
  // receives the starts of March and April.
  const [previous, next] = [shiftMonth(month, -1), shiftMonth(month, 1)]
  const expenses = useFocusLoad(listExpenses, month, next)

  // The total is summed from the loaded rows, so it agrees with the list below it, and a month
  // without expenses gives 0. Adding opens the same form as a row does, with "new" in place of an
  // id.
  return (
    <ListPage
      load={expenses}
      skeleton={[112, 72, 72, 72]}
      above={(rows) => (
        <>
          <PeriodStepper
            title={dates.monthYear(month)}
            previousLabel={dates.monthYear(previous)}
            nextLabel={dates.monthYear(next)}
            onPrevious={() => setMonth(previous)}
            onNext={() => setMonth(next)}
          />
          <HeroCard
            label={t('expenses.monthTotal')}
            value={formatRupiah(rows.reduce((total, { amount }) => total + amount, 0))}
          />
        </>
      )}
      renderRow={(expense) => (
        <RecordRow
          icon="wallet-outline"
          iconTone="orange"
          title={expense.name}
          subtitle={[t(`expense.category.${expense.category}`), dates.dayMonth(expense.spentAt)]}
          amount={formatRupiah(expense.amount)}
          amountTone="orange"
          onPress={() => navigate.push('expense/[id]', { id: expense.id })}
        />
      )}
      empty={{ art: 'expenses', title: t('expenses.empty'), compact: true }}
      add={{ label: t('expenses.add'), onPress: () => navigate.push('expense/[id]', { id: 'new' }) }}
    />
  )
}
