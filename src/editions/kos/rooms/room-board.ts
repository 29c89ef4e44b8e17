import type { KosRoom } from './room-store'

/** A room with whoever lives in it. */
export interface KosBoardRow extends KosRoom {
  contractId: string | null
  tenantName: string | null
  since: number | null
  /** The rent in force. */
  rate: number | null
  owed: number
  /** Bills past their due day. */
  lateCount: number
}

export type RoomState = 'OCCUPIED' | 'LATE' | 'VACANT' | 'REPAIR'

export interface KosBoardSummary {
  /** All rooms but those under repair. */
  rentable: number
  /** The late ones included. */
  occupied: number
  vacant: number
  repair: number
  late: number
  occupancyPct: number
  monthlyIncome: number
}

export function roomState({ contractId, lateCount, status }: KosBoardRow): RoomState {
  if (contractId) return lateCount > 0 ? 'LATE' : 'OCCUPIED'
  return status === 'REPAIR' ? 'REPAIR' : 'VACANT'
}

export function boardSummary(rows: readonly KosBoardRow[]): KosBoardSummary {
  const count: Record<RoomState, number> = { OCCUPIED: 0, LATE: 0, VACANT: 0, REPAIR: 0 }
  for (const row of rows) count[roomState(row)]++
  const occupied = count.OCCUPIED + count.LATE
  const rentable = occupied + count.VACANT
  return {
    rentable,
    occupied,
    vacant: count.VACANT,
    repair: count.REPAIR,
    late: count.LATE,
    occupancyPct: rentable > 0 ? Math.round((occupied * 100) / rentable) : 0,
    monthlyIncome: rows.reduce((sum, { rate }) => sum + (rate ?? 0), 0),
  }
}
