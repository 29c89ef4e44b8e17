/*
 * Keeps the shop's expenses in the expenses table: lists them by period, reads one, saves and
 * deletes. Reading goes through one shared SELECT that leaves out deleted rows. Saving creates or
 * updates depending on whether an id is given, and ties money from the drawer to a shift inside
 * the same transaction.
 */
import { insertColumns, updateColumns } from '../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { openShiftId } from '../../core/shop/open-shift-store'

export const EXPENSE_CATEGORIES = ['SUPPLIES', 'RENT', 'SALARIES', 'UTILITIES', 'MARKETING', 'OTHER'] as const
export type ExpenseCategory = (typeof EXPENSE_CATEGORIES)[number]

/** Where the money came from: the drawer, or anywhere else. */
export const EXPENSE_SOURCES = ['CASH', 'OTHER'] as const
export type ExpenseSource = (typeof EXPENSE_SOURCES)[number]

interface ExpenseRecord {
  id: string
  name: string
  category: ExpenseCategory
  amount: number
  notes: string | null
  spentAt: number
  paySource: ExpenseSource
}

export interface ExpenseInput {
  name: string
  category: ExpenseCategory
  /** Whole rupiah. */
  amount: number
  notes: string
  /**
   * In milliseconds, as Date takes them.
   */
  spentAt: number
  paySource?: ExpenseSource
}

/**
 * The range includes from and leaves out to, so periods that follow each other share no expense.
 * Equal times fall back to the newest entry first.
 */
export function listExpenses(db: Statements, from: number, to: number): Promise<ExpenseRecord[]> {
  return db.getAll<ExpenseRecord>(
    `${EXPENSE_SELECT} AND spent_at >= ? AND spent_at < ? ORDER BY spent_at DESC, created_at DESC, rowid DESC`,
    [from, to],
  )
}

export function getExpense(db: Statements, id: string): Promise<ExpenseRecord | null> {
  return db.getFirst<ExpenseRecord>(`${EXPENSE_SELECT} AND id = ?`, [id])
}

/** An expense from the drawer belongs to the shift in which it was first saved as such. */
export async function saveExpense(
  db: ShopDatabase,
  id: string | null,
  { name, category, amount, notes, spentAt, paySource = 'OTHER' }: ExpenseInput,
  userId: string | null,
): Promise<string> {
  return inTransaction(db, async (tx) => {
    const now = Date.now()
    const known = id
      ? await tx.getFirst<{ shiftId: string | null }>(
          'SELECT shift_id AS shiftId FROM expenses WHERE id = ?',
          [id],
        )
      : null
    // An expense saved from the drawer in one shift and corrected during the next stays with the
    // first. Switching it to OTHER clears the shift, so a later switch back to CASH takes the
    // shift open at that time.
    const shiftId = paySource === 'CASH' ? (known?.shiftId ?? (await openShiftId(tx))) : null
    const columns = {
      name: name.trim(),
      category,
      amount,
      notes: notes.trim() || null,
      spent_at: spentAt,
      pay_source: paySource,
      shift_id: shiftId,
      updated_at: now,
    }
    if (id) {
      await updateColumns(tx, 'expenses', id, columns)
      return id
    }
    const created = newId()
    // The user and the time of creation are written only here, so a later edit leaves them as they
    // were.
    await insertColumns(tx, 'expenses', { id: created, ...columns, user_id: userId, created_at: now })
    return created
  })
}

/**
 * The row stays and is only marked, which hides it from the reads above.
 */
export async function deleteExpense(db: Statements, id: string): Promise<void> {
  await db.run('UPDATE expenses SET deleted_at = ?1, updated_at = ?1 WHERE id = ?2', [Date.now(), id])
}

/**
 * Ends inside its WHERE clause, so what is appended has to go on with AND.
 */
const EXPENSE_SELECT = `
  SELECT id, name, category, amount, notes, spent_at AS spentAt, pay_source AS paySource FROM expenses
  WHERE deleted_at IS NULL`
