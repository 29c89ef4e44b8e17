import { useMemo } from 'react'
import { create } from 'zustand'
import { type DateRange, startOfMonth, toIsoDate } from '../../core/format/dates'
import { useToday } from '../../core/format/use-today'
import {
  DEFAULT_PERIOD,
  type PeriodChoice,
  type PeriodKey,
  type PeriodProblem,
  previousRange,
  resolvePeriod,
} from './report-period'

interface PeriodSetters {
  setKey: (key: PeriodKey) => void
  setCustomFrom: (text: string) => void
  setCustomTo: (text: string) => void
}

export interface ReportPeriod extends PeriodSetters {
  choice: PeriodChoice
  /** Null, like `previous`, while typed dates have a problem. */
  range: DateRange | null
  previous: DateRange | null
  problem: PeriodProblem | null
}

/** The period that all reports share. A named one moves on with the calendar, typed dates stay. */
export function useReportPeriod(): ReportPeriod {
  const { key, setKey, setCustomFrom, setCustomTo, ...typed } = useReportPeriodStore()
  const today = useToday()
  const { customFrom, customTo } = customDates(typed, today)
  const period = useMemo(() => {
    const now = new Date(today)
    const choice = { key, customFrom, customTo }
    const { range, problem } = resolvePeriod(choice, now)
    return { choice, range, problem, previous: range && previousRange(key, range, now) }
  }, [key, customFrom, customTo, today])
  return { ...period, setKey, setCustomFrom, setCustomTo }
}

/** What was typed into the date fields; null for a field that nobody touched. */
export interface TypedDates {
  customFrom: string | null
  customTo: string | null
}

/** An untouched field reads the first of this month, or today. */
export function customDates({ customFrom, customTo }: TypedDates, today: number) {
  return {
    customFrom: customFrom ?? toIsoDate(new Date(startOfMonth(today))),
    customTo: customTo ?? toIsoDate(new Date(today)),
  }
}

const useReportPeriodStore = create<{ key: PeriodKey } & TypedDates & PeriodSetters>((set) => ({
  key: DEFAULT_PERIOD,
  customFrom: null,
  customTo: null,
  setKey: (key) => set({ key }),
  setCustomFrom: (customFrom) => set({ customFrom }),
  setCustomTo: (customTo) => set({ customTo }),
}))
