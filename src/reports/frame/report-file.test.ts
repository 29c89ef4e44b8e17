/*
 * Checks that the file name shows the last day inside a period, although the range ends at the
 * midnight after it.
 */
import { expect, test } from 'vitest'
import { reportFileName } from './report-file'

/**
 * Months count from 1 here and from 0 in `Date`; the time is local.
 */
const midnight = (month: number, day: number) => new Date(2026, month - 1, day).getTime()

test('a report file names the first and the last day of its period', () => {
  const march = { from: midnight(3, 1), to: midnight(4, 1) }
  expect(reportFileName('laba-rugi', march)).toBe('laporan-laba-rugi-2026-03-01_2026-03-31.csv')
  const oneDay = { from: midnight(3, 9), to: midnight(3, 10) }
  expect(reportFileName('kasir', oneDay, 'pdf')).toBe('laporan-kasir-2026-03-09_2026-03-09.pdf')
})
