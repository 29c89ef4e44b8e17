/*
 * Checks the form for a table, works out which tables are taken, and builds the text of a table's
 * QR code. A table does not store whether it is taken: pickerTables derives that from the labels
 * of the open bills on each call, and freeTableNames filters its result. Tables and bills meet by
 * name and label, not by id, so two tables with one name would share their bills.
 */
import { wholeDigits } from '../../../core/format/numbers'
import type { OpenTableBill } from '../bills/table-strip'
import { normalizeTableLabel, sameTable, tablesOverlap } from '../sale/table-labels'

export interface DiningTable {
  id: string
  name: string
  seats: number
  active: boolean
}

export interface PickerTable extends DiningTable {
  /** On the cart's own label, under another open bill, or neither. */
  state: 'current' | 'busy' | 'free'
  /** Of the bill that makes it busy. */
  total: number | null
}

interface TableFormErrors {
  name?: 'name-required' | 'name-plus' | 'name-taken'
  seats?: 'seats-invalid'
}

export const DEFAULT_SEATS = 4
const MAX_SEATS = 99
const TABLE_QR_SCHEME = 'tokova://table/'

export function parseSeats(text: string): number | null {
  const seats = Number(wholeDigits(text))
  // NaN fails both comparisons, so text that is no number gives null, just as 0 and 100 do.
  return seats >= 1 && seats <= MAX_SEATS ? seats : null
}

/** `others` are the live tables beside the one being edited. */
export function validateTableForm(
  form: { name: string; seats: string },
  others: readonly Pick<DiningTable, 'name'>[],
): TableFormErrors {
  const errors: TableFormErrors = {}
  // Only the first fault of the name is reported. A plus joins tables in a bill's label, as in
  // 3+7, so a name may not hold one.
  if (!normalizeTableLabel(form.name)) errors.name = 'name-required'
  else if (form.name.includes('+')) errors.name = 'name-plus'
  else if (others.some((other) => sameTable(other.name, form.name))) errors.name = 'name-taken'
  if (parseSeats(form.seats) === null) errors.seats = 'seats-invalid'
  return errors
}

/** The active tables as a picker offers them. The excluded bill makes no table busy. */
export function pickerTables(
  tables: readonly DiningTable[],
  bills: readonly OpenTableBill[],
  currentLabel: string | null,
  excludedOrderId: string | null = null,
): PickerTable[] {
  const others = bills.filter(({ orderId }) => orderId !== excludedOrderId)
  return tables
    .filter(({ active }) => active)
    .map((table) => {
      // The cart's own label is tested first, so a table that also lies under another bill is
      // still current and shows no total.
      if (tablesOverlap(table.name, currentLabel)) return { ...table, state: 'current', total: null }
      const bill = openBillOn(table.name, others)
      return { ...table, state: bill ? 'busy' : 'free', total: bill?.total ?? null }
    })
}

export function freeTableNames(tables: readonly PickerTable[]): string[] {
  return tables.filter(({ state }) => state === 'free').map(({ name }) => name)
}

export function openBillOn(name: string, bills: readonly OpenTableBill[]): OpenTableBill | null {
  return bills.find((bill) => tablesOverlap(bill.label, name)) ?? null
}

export function tableQrPayload(tableId: string): string {
  // The code holds the id, so a printed card keeps its text when the table is renamed.
  return TABLE_QR_SCHEME + tableId
}
