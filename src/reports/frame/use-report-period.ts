import { useMemo } from 'react'
import { create } from 'zustand'
import { type DateRange, startOfMonth, toIsoDate } from '../../core/format/dates'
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

/** The period that all reports share. An open report keeps its days over midnight. */
export function useReportPeriod(): ReportPeriod {
  const { key, customFrom, customTo, ...setters } = useReportPeriodStore()
  const period = useMemo(() => {
    const now = new Date()
    const choice = { key, customFrom, customTo }
    const { range, problem } = resolvePeriod(choice, now)
    return { choice, range, problem, previous: range && previousRange(key, range, now) }
  }, [key, customFrom, customTo])
  return { ...period, ...setters }
}

const useReportPeriodStore = create<PeriodChoice & PeriodSetters>((set) => ({
  key: DEFAULT_PERIOD,
  customFrom: toIsoDate(new Date(startOfMonth(new Date()))),
  customTo: toIsoDate(new Date()),
  setKey: (key) => set({ key }),
  setCustomFrom: (customFrom) => set({ customFrom }),
  setCustomTo: (customTo) => set({ customTo }),
}))
