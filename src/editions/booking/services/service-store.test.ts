/*
 * Checks which products are offered as services, what a booked one costs later, and how its price
 * reads. The first two tests run the real queries on a test shop: a booking follows today's price
 * while its service is listed, and falls back to its own noted name and price after that.
 */
import { expect, test } from 'vitest'
import { archiveProduct } from '../../../catalog/products/product-store'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import { openTestShop } from '../../../core/testing/test-shop'
import { loadTexts, translate } from '../../../i18n/translate'
import { addService } from '../testing/booking-fixtures'
import { serviceName, servicePriceText } from './service-options'
import { bookedServiceLine, listServices, withTodaysPrice } from './service-store'

test('services are the active products, or their live variants, by name', async () => {
  const db = await openTestShop()
  const variants = ['Dewasa', 'Anak', 'Lama'].map((name, index) => ({ name, price: 30_000 + index }))
  await addProduct(db, { name: 'Potong', variants })
  await addProduct(db, { name: 'cuci', price: 20_000, discountPrice: 15_000 })
  for (const name of ['Libur', 'Hapus', 'Sewa']) await addProduct(db, { name })
  // One reason each to be left out: a deleted variant, an inactive product, a deleted one and one
  // for rent. The promo price on Potong must not reach its variants, which are sold at their own
  // price.
  await db.exec(`
    UPDATE product_variants SET deleted_at = 1 WHERE name = 'Lama';
    UPDATE products SET discount_price = 1 WHERE name = 'Potong';
    UPDATE products SET status = 0 WHERE name = 'Libur';
    UPDATE products SET deleted_at = 1 WHERE name = 'Hapus';
    UPDATE products SET rental_unit = 'DAY' WHERE name = 'Sewa'`)

  const services = await listServices(db)
  // Case does not count, so cuci comes before Potong; variants keep their own order, so Dewasa
  // stays ahead of Anak.
  expect(services.map((service) => [serviceName(service), service.price, service.discountPrice])).toEqual([
    ['cuci', 20_000, 15_000],
    ['Potong · Dewasa', 30_000, null],
    ['Potong · Anak', 30_001, null],
  ])
})

test('a booked service sells at the price of today, and as it was booked once it is gone', async () => {
  const db = await openTestShop()
  const { productId, variantId } = await addService(db, { variants: [{ name: 'Anak', price: 35_000 }] })
  const booked = { productId, variantId, serviceName: 'Potong · Anak', price: 30_000 }
  expect(await bookedServiceLine(db, booked, 2)).toMatchObject({
    productId,
    variantId,
    price: 35_000,
    qty: 2,
  })

  // A function, because the same booking is priced again after the product is archived.
  const told = async () =>
    (await withTodaysPrice(db, [booked])).map(({ price, today }) => [price, today.price])
  expect(await told()).toEqual([[30_000, 35_000]])

  await archiveProduct(db, productId)
  // No listed service matches any more, so the booked 30,000 also stands as today's price.
  expect(await told()).toEqual([[30_000, 30_000]])
  expect(await bookedServiceLine(db, booked)).toMatchObject({
    productId: null,
    name: 'Potong · Anak',
    price: 30_000,
  })
})

test.each([
  { price: { price: 80_000, discountPrice: 60_000 }, text: 'Rp 60.000' },
  { price: { price: 80_000, discountPrice: null }, text: 'Rp 80.000' },
  { price: { price: 80_000, discountPrice: null, isOpen: true }, text: 'Mulai Rp 80.000' },
])('a service is offered at the price that is charged: $text', async ({ price, text }) => {
  // The texts must be loaded before translate can give the wording for an open price.
  await loadTexts('id')
  expect(servicePriceText(price, (key, params) => translate('id', key, params))).toBe(text)
})
