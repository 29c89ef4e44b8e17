/*
 * Runs each read of customer data against a test shop and inspects how SQLite plans it. The
 * `reads` table brings the functions to one signature, and its keys become the names of the tests.
 * A wrapped database explains every statement before passing it on, so the collected plan steps
 * show which index served the tables that grow.
 */
import { expect, test } from 'vitest'
import type { Statements } from '../core/database/database'
import { openTestShop } from '../core/testing/test-shop'
import type { SqlValue } from '../platform/sqlite/statement'
import { checkCoupon, listUsableCoupons } from './coupons/coupon-store'
import {
  customerBalance,
  kasbonCreditCheck,
  listCustomersWithBalance,
  listKasbonPayments,
  listOpenDebts,
} from './kasbon/kasbon-store'
import { getMemberSummary, listMembers, tierCounts } from './membership/membership-store'
import { listLedger, pointsBalance } from './membership/point-ledger-store'
import { addCoupon, addCustomer } from './testing/customer-fixtures'

const reads: Record<string, (db: Statements, customer: string) => Promise<unknown>> = {
  customerBalance,
  listOpenDebts,
  listKasbonPayments,
  // Mode OFF returns before any query, which would leave no plan to look at.
  kasbonCreditCheck: (db, customer) => kasbonCreditCheck(db, customer, 1, 'BLOCK'),
  listCustomersWithBalance: (db) => listCustomersWithBalance(db),
  getMemberSummary,
  listMembers: (db) => listMembers(db),
  tierCounts,
  pointsBalance,
  listLedger,
  listUsableCoupons,
  checkCoupon: (db, customerId) => checkCoupon(db, { code: 'HEMAT' }, { subtotal: 1, customerId }),
}

// What grows for years: sales, payments and points. Reading one customer may not mean reading them all.
test.each(Object.keys(reads))('%s finds its rows through an index', async (name) => {
  const db = await openTestShop()
  const customer = await addCustomer(db)
  await addCoupon(db)
  const plans: string[] = []
  const explain = async (sql: string, params?: readonly SqlValue[]) => {
    const steps = await db.getAll<{ detail: string }>(`EXPLAIN QUERY PLAN ${sql}`, params)
    plans.push(...steps.map((step) => step.detail))
  }
  const watched: Statements = {
    ...db,
    getAll: async (sql, params) => {
      await explain(sql, params)
      return db.getAll(sql, params)
    },
    getFirst: async (sql, params) => {
      await explain(sql, params)
      return db.getFirst(sql, params)
    },
  }
  await reads[name]?.(watched, customer.id)
  // Steps on other tables, such as `customers`, are ignored. `o` and `l` are aliases, and `\b`
  // keeps them from matching a longer table name.
  const large = plans.filter((step) => /^(SCAN|SEARCH) (orders|o|payments|point_ledger|l)\b/.test(step))
  // Without this, a read that never touched these tables would pass, since the loop below would
  // have nothing to test.
  expect(large.length).toBeGreaterThan(0)
  for (const step of large) {
    expect(step).toMatch(
      /idx_(orders_(customer|coupon|open_debt|member_spend)|payments_customer|point_ledger_customer)|autoindex_orders_1/,
    )
  }
})
