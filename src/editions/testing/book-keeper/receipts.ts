import type { Statements } from '../../../core/database/database'
import { DEFAULT_SETTINGS } from '../../../core/shop/settings-store'
import { loadReceiptLines } from '../../../print/receipt/print-loaders'

/** Gives a text for each sale whose receipt does not add up. */
export async function receiptFaults(db: Statements): Promise<string[]> {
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
