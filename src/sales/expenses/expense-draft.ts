import type { Statements } from '../../core/database/database'
import { noonOf, parseIsoDate, toIsoDate } from '../../core/format/dates'
import { parseRupiah } from '../../core/format/money'
import { openShiftId } from '../../core/shop/open-shift-store'
import { type ExpenseCategory, type ExpenseInput, type ExpenseSource, getExpense } from './expense-store'

/** An expense as its form holds it: amount and date are the texts in their fields. */
export interface ExpenseDraft {
  name: string
  amount: string
  category: ExpenseCategory
  paySource: ExpenseSource
  date: string
  notes: string
}

/** What the form starts from: an empty one without an id, null for an expense that is gone. */
export async function getExpenseDraft(db: Statements, id: string | null): Promise<ExpenseDraft | null> {
  if (id === null) {
    const paySource = (await openShiftId(db)) ? 'CASH' : 'OTHER'
    return { name: '', amount: '', category: 'SUPPLIES', paySource, date: toIsoDate(new Date()), notes: '' }
  }
  const expense = await getExpense(db, id)
  if (!expense) return null
  const { name, amount, category, paySource, spentAt, notes } = expense
  const date = toIsoDate(new Date(spentAt))
  return { name, amount: String(amount), category, paySource, date, notes: notes ?? '' }
}

/** For a draft that has passed the form's check. */
export function expenseInputOf({ amount, date, ...rest }: ExpenseDraft): ExpenseInput {
  const day = parseIsoDate(date)
  if (!day) throw new RangeError(`No such day: ${date}`)
  return { ...rest, amount: parseRupiah(amount) ?? 0, spentAt: noonOf(day) }
}
