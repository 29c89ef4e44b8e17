import { useState } from 'react'
import type { Statements } from '../../../core/database/database'
import { isSameValue } from '../../../core/database/same-value'
import { type Load, useFocusLoad } from '../../../core/database/use-focus-load'
import { rangeFor } from '../../../core/format/dates'
import { hasAnySale, listOrders, type OrderListRow, todaySummary } from '../../../sales/orders/order-store'
import type { OrderView } from '../../../sales/orders/order-view'

interface SalesList extends OrderView {
  period: 'today' | 'week' | 'month' | 'all'
  search: string
}

interface Sales {
  orders: OrderListRow[]
  today: { orders: number; revenue: number }
  anySale: boolean
}

const ROWS_AT_FIRST = 100

/** The sales of a list, and a way to read more of them: years of sales are too many at once. */
export function useSales(list: SalesList): { sales: Load<Sales>; readMore: (() => void) | null } {
  const [depth, setDepth] = useState({ list, limit: ROWS_AT_FIRST })
  if (!isSameValue(depth.list, list)) setDepth({ list, limit: ROWS_AT_FIRST })
  const { limit } = depth
  const load = useFocusLoad(loadSales, list, limit)
  // What is there stays the answer while more of it is read, and in its place.
  const isGrowing = limit > ROWS_AT_FIRST && load.data === undefined
  return {
    sales: isGrowing ? { ...load, data: load.earlier, earlier: undefined } : load,
    readMore: load.data?.orders.length === limit ? () => setDepth({ list, limit: limit * 4 }) : null,
  }
}

async function loadSales(db: Statements, { period, ...list }: SalesList, limit: number): Promise<Sales> {
  const [orders, today, anySale] = await Promise.all([
    listOrders(db, { ...rangeFor(period, new Date()), ...list, limit }),
    todaySummary(db),
    hasAnySale(db),
  ])
  return { orders, today, anySale }
}
