import { expect, test } from 'vitest'
import { archiveProduct } from '../../../catalog/products/product-store'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import { openTestShop } from '../../../core/testing/test-shop'
import { addService } from '../testing/booking-fixtures'
import { serviceName } from './service-options'
import { bookedServiceLine, listServices } from './service-store'

test('services are the active products, or their live variants, by name', async () => {
  const db = await openTestShop()
  const variants = ['Dewasa', 'Anak', 'Lama'].map((name, index) => ({ name, price: 30_000 + index }))
  await addProduct(db, { name: 'Potong', variants })
  await addProduct(db, { name: 'cuci', price: 20_000, discountPrice: 15_000 })
  for (const name of ['Libur', 'Hapus', 'Sewa']) await addProduct(db, { name })
  await db.exec(`
    UPDATE product_variants SET deleted_at = 1 WHERE name = 'Lama';
    UPDATE products SET discount_price = 1 WHERE name = 'Potong';
    UPDATE products SET status = 0 WHERE name = 'Libur';
    UPDATE products SET deleted_at = 1 WHERE name = 'Hapus';
    UPDATE products SET rental_unit = 'DAY' WHERE name = 'Sewa'`)

  const services = await listServices(db)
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

  await archiveProduct(db, productId)
  expect(await bookedServiceLine(db, booked)).toMatchObject({
    productId: null,
    name: 'Potong · Anak',
    price: 30_000,
  })
})
