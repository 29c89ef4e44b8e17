/*
 * Plays 1000 random moves of sales and counter work on a simulated clock, with a fixed seed.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { playShop } from '../../../sales/testing/play-shop'
import { playKonter } from './play-konter'

// Gives later tests the real clock back.
afterEach(() => void vi.useRealTimers())

test('drawer and accounts balance through counter work between sales', async () => {
  runAs('konter')
  vi.setSystemTime(new Date('2026-03-30T09:00'))
  const wait = (time: number) => void vi.setSystemTime(Date.now() + time)
  const report = await playShop(await openTestShop(), { seed: 1, moves: 1000, wait, join: playKonter })
  for (const move of [
    'record at the counter',
    'void at the counter',
    'top up an account',
    'match a balance',
    'replace an account',
  ]) {
    // Each move must both succeed and be refused at least once, or the run would leave one of its
    // paths untried.
    expect(report[move]?.done, move).toBeGreaterThan(0)
    expect(report[move]?.refused, move).toBeGreaterThan(0)
  }
}, 120_000)
