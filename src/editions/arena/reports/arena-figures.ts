/*
 * Turns the rows of the report queries into figures for use, revenue, busy hours and the mix of
 * rent and snacks. Nothing here reads the database or the clock. Figures on use first clip the
 * stints to the period and then cut them at local hours or days, while the money figures group and
 * sum rows that the queries already limited to paid sales.
 */
import type { DateRange } from '../../../core/format/dates'
import { DAY, HOUR, MINUTE } from '../../../core/format/day'
import { byNumberedName } from '../../../core/format/name-order'
import { groupRows, roundSum, sumOf } from '../../../reports/frame/row-sums'
import { averageOf } from '../../../reports/maths/number-texts'
import type { PaidSegmentRow, PaidSessionRow, PlaySpanRow } from './arena-report-store'

interface StationUsageRow {
  id: string
  name: string
  usedMs: number
  sessions: number
  /** Of the shop's active time, from 0 to 1; null where there was none. */
  pct: number | null
}

interface StationUsage {
  rows: StationUsageRow[]
  usedMs: number
  windowMs: number
  pct: number | null
}

/** Every station, the most used first. One that was deleted since keeps its time, but is no capacity. */
export function stationUsage(
  stations: readonly { id: string; name: string }[],
  spans: readonly PlaySpanRow[],
  range: DateRange,
  offsetMs: number,
): StationUsage {
  const windowMs = activeWindowMs(spans, range, offsetMs)
  // Without capacity there is no share, which is not the same as 0. The cap at 1 matters for the
  // total, where time on deleted stations counts as used but adds no capacity.
  const shareOf = (ms: number, capacity: number) => (capacity > 0 ? Math.min(ms / capacity, 1) : null)
  const played = new Map(groupRows(clip(spans, range), ({ stationId }) => stationId))
  const names = new Map(stations.map(({ id, name }) => [id, name]))
  // Listed stations keep their present name; for an unknown id the name noted in its first stint
  // is used. Stations without play stay in the list with 0.
  for (const [id, [first]] of played) if (first && !names.has(id)) names.set(id, first.stationName)

  const rows = [...names].map(([id, name]) => {
    const own = played.get(id) ?? []
    const usedMs = own.reduce((sum, { startedAt, endedAt }) => sum + (endedAt - startedAt), 0)
    return { id, name, usedMs, sessions: countSessions(own), pct: shareOf(usedMs, windowMs) }
  })
  rows.sort((a, b) => b.usedMs - a.usedMs || byNumberedName(a, b))
  const usedMs = sumOf(rows, 'usedMs')
  // At least one station is assumed, so that play on stations that are all deleted by now still
  // gives a share.
  return { rows, usedMs, windowMs, pct: shareOf(usedMs, windowMs * Math.max(stations.length, 1)) }
}

interface StationRevenueRow {
  id: string
  name: string
  rent: number
  snacks: number
  total: number
  sessions: number
}

/** The rent of a session that moved is split by its stints; its snacks count where it stopped. */
export function stationRevenue(
  segments: readonly PaidSegmentRow[],
  sessions: readonly PaidSessionRow[],
): StationRevenueRow[] {
  // Both kinds of row get a 0 in the other's column, so one grouping can sum them. Stints come
  // first, so a station's name is taken from a stint if it has one.
  const earnings = [
    ...segments.map((segment) => ({ ...segment, snacks: 0 })),
    ...sessions.map((session) => ({ ...session, charge: 0 })),
  ]
  return groupRows(earnings, ({ stationId }) => stationId)
    .map(([id, own]) => {
      const [rent, snacks] = [roundSum(sumOf(own, 'charge')), roundSum(sumOf(own, 'snacks'))]
      const name = own[0]?.stationName ?? id
      // A session appears in both lists but counts once per station. One that moved counts at each
      // station, so this column can add up to more than the number of sessions.
      return { id, name, rent, snacks, total: rent + snacks, sessions: countSessions(own) }
    })
    .sort((a, b) => b.total - a.total || byNumberedName(a, b))
}

interface BusyHourSlot {
  /** The hour of the local day. */
  index: number
  minutes: number
  starts: number
}

export function busyHours(spans: readonly PlaySpanRow[], range: DateRange, offsetMs: number): BusyHourSlot[] {
  const slots = Array.from({ length: 24 }, (_, index) => ({ index, ms: 0, starts: 0 }))
  // Keyed by session, so one with several stints starts once. The unclipped start is used, and a
  // session that began before the period adds no start to any hour.
  for (const start of new Map(spans.map(({ sessionId, begunAt }) => [sessionId, begunAt])).values()) {
    const slot = slots[Math.floor((start + offsetMs) / HOUR) % 24]
    if (slot && start >= range.from && start < range.to) slot.starts++
  }
  for (const { index, start, end } of cutBy(HOUR, clip(spans, range), offsetMs)) {
    const slot = slots[index % 24]
    if (slot) slot.ms += end - start
  }
  // Rounded after summing, so that short pieces do not each lose their seconds.
  return slots.map(({ ms, ...slot }) => ({ ...slot, minutes: Math.round(ms / MINUTE) }))
}

interface RentSnackMix {
  rent: number
  snacks: number
  sessions: number
  /** With the sessions' own snacks only. */
  perSession: number
  rentShare: number | null
}

/**
 * productSales covers snacks sold without a session too, so it serves the share, while the average
 * takes the snacks of the sessions themselves.
 */
export function rentVsSnacks(sessions: readonly PaidSessionRow[], productSales: number): RentSnackMix {
  const rent = roundSum(sumOf(sessions, 'timeCharge'))
  return {
    rent,
    snacks: productSales,
    sessions: sessions.length,
    perSession: averageOf(rent + sumOf(sessions, 'snacks'), sessions.length),
    rentShare: rent + productSales > 0 ? rent / (rent + productSales) : null,
  }
}

/** "45m", "2j", "1j 30m" */
export function hoursText(ms: number): string {
  // Rounding comes before the split: 59 minutes and 40 seconds become 60 and read "1j", not "60m".
  const minutes = Math.round(ms / MINUTE)
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60]
  if (hours === 0) return `${rest}m`
  return rest === 0 ? `${hours}j` : `${hours}j ${rest}m`
}

/** Each local day counts from its first play to its last, the gaps included. */
function activeWindowMs(spans: readonly PlaySpanRow[], range: DateRange, offsetMs: number): number {
  const days = new Map<number, { start: number; end: number }>()
  for (const { index, start, end } of cutBy(DAY, clip(spans, range), offsetMs)) {
    // Play from 10:00 to 12:00 and from 15:00 to 18:00 makes one window of 8 hours, whichever
    // stations it was on.
    const day = days.get(index) ?? { start, end }
    days.set(index, { start: Math.min(day.start, start), end: Math.max(day.end, end) })
  }
  return [...days.values()].reduce((sum, { start, end }) => sum + end - start, 0)
}

/**
 * Works on copies, as busyHours still needs the original spans. A stint with no time left inside
 * the period is dropped, so it adds no session either.
 */
function clip(spans: readonly PlaySpanRow[], { from, to }: DateRange): PlaySpanRow[] {
  return spans
    .map((span) => ({
      ...span,
      startedAt: Math.max(span.startedAt, from),
      endedAt: Math.min(span.endedAt, to),
    }))
    .filter(({ startedAt, endedAt }) => endedAt > startedAt)
}

/** Cuts the spans at each local hour or day; `index` counts those from 1970 on. */
function* cutBy(unitMs: number, spans: readonly PlaySpanRow[], offsetMs: number) {
  for (const { startedAt, endedAt } of spans) {
    for (let start = startedAt; start < endedAt; ) {
      // The offset shifts the time to local before dividing and is taken off again for the end.
      // One offset serves the whole period.
      const index = Math.floor((start + offsetMs) / unitMs)
      const end = Math.min((index + 1) * unitMs - offsetMs, endedAt)
      yield { index, start, end }
      // The end lies past the start in every round, so the loop finishes. By the hour, 13:40 to
      // 15:10 gives pieces of 20, 60 and 10 minutes.
      start = end
    }
  }
}

const countSessions = (rows: readonly { sessionId: string }[]) =>
  new Set(rows.map((row) => row.sessionId)).size
