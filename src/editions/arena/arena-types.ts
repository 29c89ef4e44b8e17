import type { HeldDeposit } from '../booking/deposits/deposit-rules'
import type { BillingRule } from './billing/billing-rule'
import type { RateRule } from './billing/rate-windows'

export type StationStatus = 'READY' | 'BROKEN'

export interface StationInput extends RateRule {
  name: string
  /** Empty for a station without a group. */
  group: string
}

export interface ArenaStation extends StationInput {
  id: string
  status: StationStatus
  sort: number
}

export interface PackageInput {
  name: string
  minutes: number
  price: number
  /** Empty for a package that every station offers. */
  group: string
}

export interface ArenaPackage extends PackageInput {
  id: string
  sort: number
}

export type SessionStatus = 'RESERVED' | 'RUNNING' | 'PAUSED' | 'STOPPED' | 'PAID' | 'CANCELED' | 'NO_SHOW'

/** The session keeps its station busy. */
export const ON_STATION: readonly SessionStatus[] = ['RUNNING', 'PAUSED']

/** The session has begun and is not paid yet. */
export const UNPAID_STATUSES: readonly SessionStatus[] = [...ON_STATION, 'STOPPED']

export const LIVE_STATUSES: readonly SessionStatus[] = ['RESERVED', ...UNPAID_STATUSES]

/** One stint on one station, with the name and the rates that the station had when it began. */
export interface PlaySegment {
  stationId: string
  stationName: string
  rule: RateRule
  startedAt: number
  endedAt: number | null
}

export interface PlaySession extends HeldDeposit {
  id: string
  stationId: string
  stationName: string
  customerId: string | null
  customerName: string | null
  status: SessionStatus
  reservedAt: number | null
  reservedMinutes: number | null
  startedAt: number | null
  endedAt: number | null
  packageName: string | null
  /** 0 for open play. */
  packageMinutes: number
  packagePrice: number
  /** The shop's step and minimum when the session started. */
  rule: BillingRule
  timeCharge: number
  /** The held order with its snacks. */
  billId: string | null
  orderId: string | null
  note: string | null
  segments: PlaySegment[]
}
