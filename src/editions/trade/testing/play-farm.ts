/*
 * Buys produce from farmers and pays off what is owed to them, with a tally of the debts kept
 * under one clean spelling of each name. The store gets the name in a varied spelling, so its
 * debts match the tally only if it brings the spellings together. Both moves change the tally by
 * what the store answers, not by what was asked of it.
 */
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import type { EditionPlay } from '../../../sales/testing/play-shop'
import type { PlayedShop } from '../../../sales/testing/played-shop'
import { listFarmerDebts, payFarmer } from '../purchases/purchase-store'
import { buy, FARM_BOOKS } from './farm-fixtures'

/** Produce bought from farmers on account, whose names are typed anyhow. */
export async function playFarm(shop: PlayedShop): Promise<EditionPlay> {
  const { db, random, userId, purse } = shop
  const commodities = [
    await addProduct(db, { name: 'Gabah', unit: 'kg', trackStock: true }),
    await addProduct(db, { name: 'Jagung', unit: 'ton', trackStock: true }),
  ]
  const owed = new Map<string, number>()
  const someFarmer = () => {
    const key = random.pick(['pak budi', 'bu éni', ''])
    // "pak budi" may also arrive as "PAK BUDI" or as " pak  budi", and "bu éni" has a capital
    // outside ASCII.
    const supplier = random.pick([key, key.toUpperCase(), ` ${key.replace(' ', '  ')}`])
    return { key, supplier, method: random.pick(['CASH', 'TRANSFER'] as const) }
  }
  const owe = (key: string, amount: number) => void owed.set(key, (owed.get(key) ?? 0) + amount)

  async function buyLoad() {
    const { key, supplier, method } = someFarmer()
    const product = random.pick(commodities)
    const paidNow = random.pick([null, 0, random.int(1, 90_000)])
    const weighed = { grossKg: random.int(1000, 30_000) / 1000, deductionPct: random.int(0, 5000) / 100 }
    const { total } = await buy(db, product, { ...weighed, supplier, method, paidNow, userId })
    // Null means paid in full and 0 means all on account. With a total of 50,000, a payment of
    // 80,000 counts as 50,000 and leaves no debt.
    const paid = Math.min(paidNow ?? total, total)
    shop.touched.products.push(product.id)
    owe(key, total - paid)
    purse.give(paid, method)
  }

  async function pay() {
    const { key, supplier, method } = someFarmer()
    // Either the exact debt by the tally or a random sum, which may be more than is owed. Only the
    // applied part is booked below.
    const amount = random.pick([owed.get(key) ?? 0, random.int(1, 60_000)])
    const taps = Array.from({ length: random.pick([1, 1, 2]) }, async () => {
      const { applied } = await payFarmer(db, { supplier, amount, method, userId })
      owe(key, -applied)
      purse.give(applied, method)
    })
    await Promise.all(taps)
  }

  return {
    ...FARM_BOOKS,
    moves: [
      ['buy', 60, buyLoad],
      ['pay a farmer', 40, pay],
    ],
    async checkReckoning() {
      const shown = new Map(
        (await listFarmerDebts(db)).map((debt) => [debt.supplier.toLowerCase(), debt.owed]),
      )
      // A farmer whom the store does not list counts as owed 0, so a debt that was paid off raises
      // no message.
      return [...owed]
        .filter(([key, debt]) => (shown.get(key) ?? 0) !== debt)
        .map(([key, debt]) => `"${key}" is owed ${debt}`)
    },
  }
}
