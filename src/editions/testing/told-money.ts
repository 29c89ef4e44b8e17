import type { Statements } from '../../core/database/database'
import { DEFAULT_SETTINGS } from '../../core/shop/settings-store'
import { loadReceiptLines } from '../../print/receipt/print-loaders'
import { loadMethodSales } from '../../reports/general/sales/sales-store'

/** Holds what reports and receipts say of payments against the payments themselves; gives a text for each fault. */
export async function toldMoneyFaults(db: Statements): Promise<string[]> {
  return [...(await methodFaults(db)), ...(await receiptFaults(db))]
}

async function methodFaults(db: Statements): Promise<string[]> {
  const paid = await db.getAll<{ method: string; revenue: number }>(PAID_BY_METHOD_SQL)
  const told = new Map(
    (await loadMethodSales(db, 0, Date.now() + 1)).map(({ method, revenue }) => [method, revenue]),
  )
  return paid
    .filter(({ method, revenue }) => Math.abs(revenue - (told.get(method) ?? 0)) > 1)
    .map(({ method, revenue }) => `${method} paid ${revenue}, the report says ${told.get(method)}`)
}

/** Each payment of what was kept of the sales, and what nobody paid as debt. */
const PAID_BY_METHOD_SQL = `
  WITH sold AS (
    SELECT id, grand_total, 1 - refunded_amount * 1.0 / grand_total AS kept FROM orders
    WHERE status = 'PAID' AND grand_total > refunded_amount),
  paid AS (SELECT order_id, method, amount FROM payments WHERE type = 'SALE')
  SELECT method, SUM(amount * kept) AS revenue FROM (
    SELECT method, amount, kept FROM sold JOIN paid ON order_id = id
    UNION ALL SELECT 'KASBON', grand_total - (SELECT TOTAL(amount) FROM paid WHERE order_id = id), kept FROM sold)
  GROUP BY method`

async function receiptFaults(db: Statements): Promise<string[]> {
  const sales = await db.getAll<{ id: string; isSplit: number }>(
    "SELECT id, is_split AS isSplit FROM orders WHERE status <> 'HELD'",
  )
  const faults: string[] = []
  for (const { id, isSplit } of sales) {
    const receipt = await loadReceiptLines(db, id, DEFAULT_SETTINGS)
    const lines = receipt?.lines.map(({ text }) => text) ?? []
    if (!addsUp(lines, isSplit === 1)) faults.push(`This receipt does not add up:\n${lines.join('\n')}`)
  }
  return faults
}

/** The payments named on a receipt come to its total, or leave a rest to the one that is named without an amount. */
function addsUp(lines: readonly string[], isSplit: boolean): boolean {
  const sumOf = (...labels: string[]) =>
    lines.reduce((sum, line) => {
      const [, label = '', amount = ''] = /^(\S.*?) +(?:Rp )?(-?[\d.]+)$/.exec(line) ?? []
      return labels.includes(label) ? sum + Number(amount.replaceAll('.', '')) : sum
    }, 0)
  const total = sumOf('Total bayar') || sumOf('TOTAL')
  // These stand as what they take off.
  const rest = total + sumOf('Dari DP', 'Dari deposit', 'Dari jaminan', 'Tukar tambah')
  const taken = sumOf('Tunai', 'QRIS', 'Transfer') - (isSplit ? 0 : sumOf('Kembali'))
  return lines.some((line) => line.startsWith('Bayar '))
    ? taken === 0 && (rest > 0 || total === 0)
    : taken === rest
}
