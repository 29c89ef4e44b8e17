import { parseCount } from '../../core/format/numbers'

/** The typed seats of one class session. */
export const parseSessionSeats = (typed: string) => parseCount(typed, 1, 999)
