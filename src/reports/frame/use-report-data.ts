import type { Statements } from '../../core/database/database'
import { type Load, useEveryFocusLoad } from '../../core/database/use-focus-load'
import type { DateRange } from '../../core/format/dates'
import { localOffsetMs } from '../../core/format/day'
import { upToSameTime } from './report-period'
import { readSteadily } from './steady-reading'
import { type ReportPeriod, useReportPeriod } from './use-report-period'

/** When a report was read. */
export interface Moment {
  now: number
  /** Added to a stored time, it gives the local day and hour. */
  offsetMs: number
}

/** When, and for which days, a period report was read. */
export interface PeriodMoment extends Moment {
  range: DateRange
  /** What sales are compared with: the period before, of a running one only up to the same time. */
  previous: DateRange
  /** The same without that end, for bookings, which lie ahead too. */
  wholePrevious: DateRange
}

export type SnapshotLoaderContext = Moment & { db: Statements }
export type ReportLoaderContext = PeriodMoment & { db: Statements }

/** Figures never travel without what they were read for. */
export interface Reading<Data, When> {
  data: Data
  when: When
}

export type SnapshotState<Data> = Load<Reading<Data, Moment>>

export interface ReportDataState<Data> extends Load<Reading<Data, PeriodMoment> | null> {
  period: ReportPeriod
}

/**
 * Reads a report for the shared period, steadily, whenever its page comes into view and when the period or
 * one of the further arguments changes. Hand the result to `ReportScaffold`.
 */
export function useReportData<Args extends readonly unknown[], Data>(
  loader: (context: ReportLoaderContext, ...args: Args) => Promise<Data>,
  ...args: NoInfer<Args>
): ReportDataState<Data> {
  const period = useReportPeriod()
  const load = useEveryFocusLoad(
    async (
      db,
      range: DateRange | null,
      wholePrevious: DateRange | null,
      load: typeof loader,
      given: Args,
    ) => {
      if (!range || !wholePrevious) return null
      const moment = momentNow()
      const previous = upToSameTime(wholePrevious, range, moment.now)
      return read(db, { ...moment, range, previous, wholePrevious }, (context) => load(context, ...given))
    },
    period.range,
    period.previous,
    loader,
    args,
  )
  return { ...load, period }
}

/** The same for a report of how things stand now. Hand the result to `SnapshotScaffold`. */
export function useSnapshot<Args extends readonly unknown[], Data>(
  loader: (context: SnapshotLoaderContext, ...args: Args) => Promise<Data>,
  ...args: NoInfer<Args>
): SnapshotState<Data> {
  return useEveryFocusLoad(
    (db, load: typeof loader, given: Args) => read(db, momentNow(), (context) => load(context, ...given)),
    loader,
    args,
  )
}

const momentNow = (): Moment => ({ now: Date.now(), offsetMs: localOffsetMs() })

async function read<Data, When extends Moment>(
  db: Statements,
  when: When,
  loader: (context: When & { db: Statements }) => Promise<Data>,
): Promise<Reading<Data, When>> {
  return { data: await readSteadily(db, () => loader({ ...when, db })), when }
}
