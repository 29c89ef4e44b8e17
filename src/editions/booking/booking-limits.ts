import { parseCount } from '../../core/format/numbers'

/** Customers served at the same time: chairs or bays. */
const DEFAULT_CAPACITY = 1
const MAX_CAPACITY = 20

/** The length of a service that has none of its own. */
export const DEFAULT_SERVICE_MIN = 30

/** The capacity that a stored setting stands for, whatever it holds. */
export function capacityOf(stored: number): number {
  return Number.isInteger(stored) && stored >= 1 ? Math.min(stored, MAX_CAPACITY) : DEFAULT_CAPACITY
}

export function parseCapacity(typed: string): number | null {
  return parseCount(typed, 1, MAX_CAPACITY)
}
