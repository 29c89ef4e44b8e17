import type { Statements } from '../../../core/database/database'
import { MONEY_METHODS } from '../../../core/shop/payment-methods'
import { DEFAULT_SETTINGS } from '../../../core/shop/settings-store'
import { loadReceiptLines } from '../../../print/receipt/print-loaders'
import { METHOD_LABELS } from '../../../print/receipt/receipt-money'

/** Gives a text for each sale whose receipt does not add up. */
export async function receiptFaults(db: Statements): Promise<string[]> {
  const sales = await db.getAll<{ id: string; isSplit: number }>(
    "SELECT id, is_split AS isSplit FROM orders WHERE status <> 'HELD'",
  )
  const faults: string[] = []
  for (const { id, isSplit } of sales) {
    const receipt = await loadReceiptLines(db, id, DEFAULT_SETTINGS)
    const lines = receipt?.lines.map(({ text }) => text) ?? []
    if (!isReckonedWell(lines) || !isPaidAsNamed(lines, isSplit === 1)) {
      faults.push(`This receipt does not add up:\n${lines.join('\n')}`)
    }
  }
  return faults
}

/** The goods come to the subtotal, and what stands below it to the total. */
function isReckonedWell(lines: readonly string[]): boolean {
  const start = lines.findIndex((line) => line.startsWith('Subtotal'))
  const end = lines.findIndex((line) => line.startsWith('TOTAL'))
  const goods = lines.slice(0, start).filter((line) => / x [\d.]+ +[\d.]+$|^ {2}Diskon /.test(line))
  const sumOf = (rows: readonly string[]) => rows.reduce((sum, row) => sum + amountOf(row), 0)
  const subtotal = amountOf(lines[start] ?? '')
  return sumOf(goods) === subtotal && sumOf(lines.slice(start, end)) === amountOf(lines[end] ?? '')
}

const MONEY_LABELS = MONEY_METHODS.map((method) => METHOD_LABELS[method])

/** The payments named on a receipt come to its total, or leave a rest to the one that is named without an amount. */
function isPaidAsNamed(lines: readonly string[], isSplit: boolean): boolean {
  const sumOf = (...labels: (string | undefined)[]) =>
    lines
      .filter((line) => labels.includes(/^(\S.*?) +(?:Rp )?-?[\d.]+$/.exec(line)?.[1] ?? ''))
      .reduce((sum, line) => sum + amountOf(line), 0)
  const total = sumOf('Total bayar') || sumOf('TOTAL')
  // These stand as what they take off.
  const rest = total + sumOf('Dari DP', 'Dari deposit', 'Dari jaminan', 'Tukar tambah')
  const owed = sumOf('KASBON')
  if (owed > 0 && owed !== rest + sumOf('Dibayar', 'Diretur')) return false
  const taken = sumOf(...MONEY_LABELS) - (isSplit ? 0 : sumOf('Kembali'))
  return lines.some((line) => line.startsWith('Bayar '))
    ? taken === 0 && (rest > 0 || total === 0)
    : taken === rest
}

const amountOf = (line: string) => Number(/[-+]?[\d.]+$/.exec(line)?.[0].replaceAll('.', '') ?? 0)
