/*
 * Drives each way into the cart, by scan, tap, return key and minus, against a test database and
 * the real cart store. openCounter builds the shop and a counter whose callbacks write down what
 * they were asked to do. Each test then compares the cart lines, followed by those events, with
 * what it expects. The cart and the settings live outside the tests, so they have to be put back
 * between them.
 */
import { expect, onTestFinished, test } from 'vitest'
import { ean13 } from '../../catalog/codes/barcodes'
import { saveAddonGroup } from '../../catalog/options/addon-store'
import { lineName } from '../../catalog/products/line-name'
import { listProducts } from '../../catalog/products/product-store'
import { addProduct } from '../../catalog/testing/catalog-fixtures'
import { holdSettings } from '../../core/shop/app-store'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { useCartStore } from '../cart/cart-store'
import { addPlain, type Counter, handleAdd, removeOne, scanCode, submitSearch } from './adding-products'

/** A shop with one product of every sort, and a list of all that happens at its counter. */
async function openCounter() {
  // Grosir is not among these features, so addPlain strips the grosir price that Gula is given
  // below.
  runWith('barcode', 'rentals', 'containers', 'multiUnit')
  // The cart store is shared by all tests here; lines left by an earlier one would show up in
  // happened().
  useCartStore.getState().clear()
  const db = await openTestShop()
  const toppings = await saveAddonGroup(db, {
    ...{ id: null, name: 'Topping', isRequired: false, multiple: true, allowQty: false },
    options: [{ id: null, name: 'Keju', price: 2000, isDefault: false, isAvailable: true }],
  })
  const sizes = (code: string) => [
    { name: 'M', barcode: `${code}-M`, stock: 2 },
    { name: 'L', barcode: `${code}-L`, stock: 0 },
  ]
  for (const product of [
    { name: 'Gula', barcode: 'GULA-100', grosirPrice: 1, grosirMinQty: 1 },
    { name: 'Garam', barcode: 'GARAM', stock: 0 },
    { name: 'Jeruk', sku: '42', unit: 'kg' },
    { name: 'Kaos', barcode: 'KAOS', trackStock: true, variants: sizes('KAOS') },
    { name: 'Roti', trackStock: true, variants: sizes('ROTI'), addonGroupIds: [toppings] },
    { name: 'Telur', sku: '43', unit: 'ons', trackStock: true, variants: sizes('TELUR') },
    { name: 'Semen', barcode: 'SEMEN', units: [{ name: 'sak', barcode: 'SAK' }] },
    { name: 'Paku', barcode: 'PAKU', units: [{ name: 'dus', barcode: 'DUS' }], addonGroupIds: [toppings] },
    { name: 'Galon', barcode: 'GALON', container: { deposit: 30_000, emptyStock: 0 } },
    {
      name: 'Tenda',
      barcode: 'TENDA',
      stock: 0,
      rental: { unit: 'DAY', stock: 1, deposit: 0, lateFee: 0 } as const,
    },
    { name: 'Cincin', barcode: 'CINCIN' },
  ]) {
    await addProduct(db, product)
  }
  // A name that finds nothing fails the test at once instead of passing undefined on.
  const named = async (name: string) => (await listProducts(db, { search: name }))[0] ?? expect.unreachable()
  const ring = await named('Cincin')

  const events: string[] = []
  const counter: Counter = {
    db,
    // Answers with the key and its parameter values, so the expected texts show which message was
    // chosen and what was put into it.
    t: (key, params) => [key, ...Object.values(params ?? {})].join(' '),
    pieceIds: new Set([ring.id]),
    sellers: [
      {
        listProductIds: async () => new Set([ring.id]),
        // A tap asks the sellers only about products in pieceIds, but a scan asks them about every
        // product that gets that far. The null for all others lets those scans carry on to the
        // cart.
        add: async (_, { id }) => (id === ring.id ? { text: 'no rate', tone: 'danger' } : null),
      },
    ],
    openSheet(sheet) {
      // Notes only what the scan had settled before the sheet opened. Empty parts are filtered
      // out, so a bare "options" means that the cashier still has everything to choose.
      const said = sheet.kind === 'options' && [sheet.variantId && 'variant', sheet.unit?.name, sheet.weight]
      events.push([sheet.kind, ...(said || [])].filter(Boolean).join(' '))
    },
    openRental: () => events.push('rental form'),
    countScan: () => events.push('counted'),
  }
  const happened = () => [
    ...useCartStore.getState().cart.lines.map((line) => `${line.qty} ${line.unit} ${lineName(line)}`),
    ...events,
  ]
  return { counter, named, happened }
}

// The same digits 01250 give 1.25 on Jeruk, sold by kg, and 12.5 on Telur, sold by ons. KAOS-M
// goes straight into the cart, but ROTI-M opens the options because Roti has toppings as well.
// Tenda has a stock of 0 and still opens its form, since rentals are handled before the stock
// check. "counted" appears only where the scan itself filled the cart.
test.each([
  ['GULA-100', 'scan.added Gula', ['1 pcs Gula', 'counted']],
  ['GARAM', 'cashier.soldOut Garam term.products.retail', []],
  [ean13('210004201250'), 'scan.added Jeruk · 1,25 kg', ['1.25 kg Jeruk', 'counted']],
  ['KAOS', 'Kaos', ['options']],
  ['KAOS-M', 'scan.added Kaos', ['1 pcs Kaos · M', 'counted']],
  ['KAOS-L', 'cashier.soldOut Kaos · L term.products.retail', []],
  ['ROTI-M', 'Roti', ['options variant']],
  [ean13('210004301250'), 'Telur', ['options 12.5']],
  ['SEMEN', 'scan.added Semen', ['1 pcs Semen', 'counted']],
  ['SAK', 'scan.added Semen · sak', ['1 sak Semen', 'counted']],
  ['PAKU', 'Paku', ['options']],
  ['DUS', 'Paku', ['options dus']],
  ['GALON', 'Galon', ['container']],
  ['TENDA', 'Tenda', ['rental form']],
  ['CINCIN', 'no rate', []],
  ['GULA-10', 'scan.unknown GULA-10', []],
])('a scan of %s answers "%s"', async (code, text, events) => {
  const { counter, happened } = await openCounter()
  expect((await scanCode(counter, code)).text).toBe(text)
  expect(happened()).toEqual(events)
})

// Semen asks for a unit here, while a scan of its own code sells a piece directly. Cincin leaves
// no trace because its seller's note ends the tap.
test.each([
  ['Gula', ['1 pcs Gula']],
  ['Garam', []],
  ['Kaos', ['options']],
  ['Semen', ['units']],
  ['Galon', ['container']],
  ['Tenda', ['rental form']],
  ['Cincin', []],
])('a tap on %s leads to %j', async (name, events) => {
  const { counter, named, happened } = await openCounter()
  await handleAdd(counter, await named(name))
  expect(happened()).toEqual(events)
})

// A scanned text that finds one product by search is accepted only if it is part of the name:
// "jeru" sells Jeruk, but "GULA-10" is merely part of a barcode. Typed, both sell. "ga" does not
// narrow the list to one product, so nothing is chosen, and only scanner mode reports it as
// unknown.
test.each([
  { text: 'jeru', isUsed: true, sold: ['1 kg Jeruk'] },
  { text: 'jeru', isScanned: true, isUsed: true, sold: ['1 kg Jeruk'] },
  { text: 'GULA-10', isUsed: true, sold: ['1 pcs Gula'] },
  { text: 'GULA-10', isScanned: true, note: 'scan.unknown GULA-10' },
  { text: 'ga' },
  { text: 'ga', isScanned: true, note: 'scan.unknown ga' },
  { text: 'xyz', note: 'scan.unknown xyz' },
  { text: 'gara', note: 'cashier.soldOut Garam term.products.retail' },
  { text: 'gara', allowSoldOutSale: 1, isUsed: true, sold: ['1 pcs Garam'] },
])('Enter after $text (scanned: $isScanned) sells $sold', async (given) => {
  const { text, isScanned = false, allowSoldOutSale = 0, isUsed = false, note, sold = [] } = given
  const { counter, happened } = await openCounter()
  holdSettings({ allowSoldOutSale })
  // The setting outlasts the test, and resetting it here also works when an expectation fails.
  // Otherwise Garam could be sold in later tests.
  onTestFinished(() => holdSettings({ allowSoldOutSale: 0 }))
  const listMatches = () => listProducts(counter.db, { search: text })
  const outcome = await submitSearch(counter, { text, isScanned, isScannerMode: isScanned, listMatches })
  // A row without a note expects undefined, which is what the optional chaining makes of a null
  // note.
  expect([outcome.isUsed, outcome.note?.text, happened()]).toEqual([isUsed, note, sold])
})

test('minus lowers the line that was added last, and an edition without grosir sells without it', async () => {
  const { named, happened } = await openCounter()
  const gula = await named('Gula')
  addPlain(gula, undefined, 2)
  addPlain(gula, { addons: [{ id: 'a', name: 'Kantong', price: 0 }] })
  // The line with the add-on came last, so it drops from 1 to 0 and leaves the cart, while the
  // first line keeps its 2.
  removeOne(gula)
  expect(happened()).toEqual(['2 pcs Gula'])
  expect(useCartStore.getState().cart.lines[0]?.pricing.grosirPrice).toBeNull()
})
