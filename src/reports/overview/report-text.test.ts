/*
 * Checks the shared text message line by line, using the report of an empty shop with a few
 * figures replaced.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { loadTexts } from '../../i18n/translate'
import { loadReport } from './load-report'
import { reportToText } from './report-text'

test('the message takes tax, cost and extras off the profit, and leaves out what is empty', async () => {
  // Has to come first, because reportToText returns its text at once and cannot wait for the
  // dictionary.
  await loadTexts('id')
  const empty = await loadReport(await openTestShop(), 0, 1)
  const report = {
    ...empty,
    orders: 3,
    revenue: 111_000,
    tax: 11_000,
    cogs: 60_000,
    expenses: 5000,
    products: [{ name: 'Beras', unit: 'kg', qty: 2.5, revenue: 111_000 }],
  }
  const edition = { title: 'Sewa', rows: [{ label: 'Deposit', value: 'Rp 5', note: 'titipan', held: true }] }
  // Gross profit is 111,000 - 11,000 - 60,000 = 40,000; less 2,000 stock loss and 5,000 expenses,
  // 33,000 remain. The whole list is compared, so an extra line for an empty figure would fail
  // too.
  expect(
    reportToText(report, {
      shopName: 'Toko',
      periodLabel: 'Hari ini',
      locale: 'id',
      pl: { stockLoss: 2000 },
      edition,
    }).split('\n'),
  ).toEqual([
    '*Laporan Toko*',
    'Periode: Hari ini',
    '',
    'Omzet: Rp 111.000',
    'Transaksi: 3',
    'Laba kotor: Rp 40.000',
    'Kerugian stok kedaluwarsa/rusak: Rp 2.000',
    'Pengeluaran: Rp 5.000',
    '*Laba bersih: Rp 33.000*',
    '',
    expect.stringMatching(/:$/),
    '1. Beras - 2,5 kg',
    '',
    '*Sewa*',
    'Deposit: Rp 5 (titipan)',
  ])
})
