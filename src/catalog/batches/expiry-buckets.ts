/*
 * Sorts stock by how soon it expires and adds up count, quantity and value for each bucket.
 * `bucketLots` asks `expiryBucket` about each item, and that compares the days left with the
 * shop's horizon and the fixed borders of 30, 60 and 90 days. Nothing here reads the clock: the
 * caller passes `now`, so one moment serves the whole list.
 */
import { twoDigits } from '../../core/format/dates'
import { roundQty } from '../products/quantities'
import { daysLeft } from './batch-rules'

export type ExpiryBucket = 'expired' | 'd30' | 'd60' | 'd90'

export const EXPIRY_BUCKETS: readonly ExpiryBucket[] = ['expired', 'd30', 'd60', 'd90']

/** The alert horizons that a shop can choose, in days. */
export const EXPIRY_ALERT_DAYS: readonly number[] = [30, 60, 90]

export function resolveExpiryAlertDays(setting: unknown): number {
  // A stored setting may come as text. An empty one becomes 0, which is no choice and so ends at
  // 90, as 45 does.
  const days = typeof setting === 'string' ? Number(setting) : setting
  return EXPIRY_ALERT_DAYS.find((choice) => choice === days) ?? 90
}

export function expiryBucket(expiryAt: number | null, now: number, horizonDays = 90): ExpiryBucket | null {
  if (expiryAt === null) return null
  const days = daysLeft(expiryAt, now)
  if (days < 0) return 'expired'
  // The horizon hides buckets but does not move their borders: 45 days are null within 30 and d60
  // within 60. Past 90 days there is no bucket, even with a horizon of 365.
  if (days > horizonDays || days > 90) return null
  return days <= 30 ? 'd30' : days <= 60 ? 'd60' : 'd90'
}

/** The short expiry date of labels and lists, like ED 03/2026. */
export function edLabel(expiryAt: number): string {
  const date = new Date(expiryAt)
  return `ED ${twoDigits(date.getMonth() + 1)}/${String(date.getFullYear()).padStart(4, '0')}`
}

interface BucketItem {
  /** Breaks the tie between equal dates. */
  key: string
  expiryAt: number | null
  qty: number
  unitCost: number | null
}

interface BucketTotal {
  count: number
  qty: number
  value: number
}

type BucketRow<Item> = Item & { bucket: ExpiryBucket; days: number; value: number }

export function bucketLots<Item extends BucketItem>(
  items: readonly Item[],
  now: number,
  horizonDays: number,
): { rows: BucketRow<Item>[]; totals: Record<ExpiryBucket, BucketTotal> } {
  const totals = { expired: noTotal(), d30: noTotal(), d60: noTotal(), d90: noTotal() }
  const rows: BucketRow<Item>[] = []
  for (const item of items) {
    const bucket = expiryBucket(item.expiryAt, now, horizonDays)
    if (item.qty <= 0 || item.expiryAt === null || !bucket) continue
    // Without a cost the row still counts, with value 0. Rounding comes before adding, so the
    // total equals the sum of the row values: 167 + 1000 = 1167.
    const value = Math.round(item.qty * (item.unitCost ?? 0))
    const total = totals[bucket]
    total.count += 1
    total.qty = roundQty(total.qty + item.qty)
    total.value += value
    rows.push({ ...item, bucket, days: daysLeft(item.expiryAt, now), value })
  }
  // Undated items were skipped above, so the 0 only satisfies the type.
  rows.sort((a, b) => (a.expiryAt ?? 0) - (b.expiryAt ?? 0) || (a.key < b.key ? -1 : a.key > b.key ? 1 : 0))
  return { rows, totals }
}

function noTotal(): BucketTotal {
  return { count: 0, qty: 0, value: 0 }
}
