/*
 * Runs all page readers for a period, merges what they tell into one record and has it compared
 * with plain SQL over the same rows. Readers for features that the edition lacks add nothing, so
 * one list serves every edition.
 */
import type { Statements } from '../../../core/database/database'
import { DAY, localOffsetMs, startOfDay } from '../../../core/format/day'
import {
  readDueRentals,
  readKitchen,
  readQueue,
  readSessions,
  readSlots,
  readStations,
  readWorkFlow,
} from './count-pages'
import { type PageReader, type Pages, type Period, wrongFigures } from './figures'
import { readDebtsAndPoints, readDrawers, readProfitLoss, readRecaps } from './money-pages'
import {
  readCommission,
  readCustomers,
  readReportsTab,
  readSales,
  readTopProducts,
  readTransactions,
} from './sales-pages'
import {
  readAppointments,
  readRentals,
  readServices,
  readStaff,
  readWorkOrders,
  readWorkshop,
} from './service-pages'
import { readPharmacy, readStock } from './stock-pages'
import {
  readContainerSummary,
  readDiningSummary,
  readRentalSummary,
  readServicesSummary,
} from './summary-pages'
import {
  readArena,
  readBoardingHouse,
  readBuildingTrade,
  readContainers,
  readCounter,
  readDeliveries,
  readGold,
  readPurchases,
  readRestaurant,
} from './trade-pages'

const PAGE_READERS: readonly PageReader[] = [
  readReportsTab,
  readCommission,
  readSales,
  readTopProducts,
  readCustomers,
  readTransactions,
  readProfitLoss,
  readRecaps,
  readDrawers,
  readDebtsAndPoints,
  readStock,
  readPharmacy,
  readRestaurant,
  readServices,
  readStaff,
  readAppointments,
  readWorkOrders,
  readWorkshop,
  readRentals,
  readBoardingHouse,
  readArena,
  readGold,
  readCounter,
  readContainers,
  readDeliveries,
  readBuildingTrade,
  readPurchases,
  readDiningSummary,
  readServicesSummary,
  readRentalSummary,
  readContainerSummary,
  readQueue,
  readSessions,
  readWorkFlow,
  readKitchen,
  readStations,
  readDueRentals,
  readSlots,
]

/**
 * Holds what the pages of this edition tell the owner against the bare rows: all that ever happened, and two days
 * from the middle of it. Gives a text for each figure that is not what the books say.
 */
export async function figureFaults(db: Statements): Promise<string[]> {
  // The end of a period is exclusive, so the extra millisecond takes in what was saved just now.
  const now = Date.now() + 1
  const first = await db.getFirst<{ at: number | null }>('SELECT MIN(created_at) AS at FROM orders')
  // With sales over the last 30 days this is the start of the day about 15 days ago. Without
  // orders both ends are now, which gives the start of today.
  const middle = startOfDay(((first?.at ?? now) + now) / 2)
  const offsetMs = localOffsetMs()
  const faults: string[] = []
  for (const period of [
    { from: 0, to: now, offsetMs },
    { from: middle, to: Math.min(middle + 2 * DAY, now), offsetMs },
  ]) {
    faults.push(...(await wrongFigures(db, period, await readPages(db, period))))
  }
  return faults
}

/** Everything that the pages of this edition tell of that period. */
export async function readPages(db: Statements, period: Period): Promise<Pages> {
  const pages: Pages[] = []
  // One reader after the other, in the order of the list.
  for (const read of PAGE_READERS) pages.push(await read(db, period))
  // Merged by page id, and not deeper: if two readers told of the same page, the later would
  // replace all figures of the earlier.
  return Object.assign({}, ...pages)
}
