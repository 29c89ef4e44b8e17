/*
 * Checks what the options sheet opens with and how an addon's quantity changes. Picks and
 * quantities are separate maps in the choice, so the second test follows one addon through both.
 */
import { expect, test } from 'vitest'
import type { AddonGroupOffer } from '../../catalog/options/option-types'
import { variantDraft } from '../../catalog/testing/catalog-fixtures'
import { missingGroups, pickedAddons } from './addon-selection'
import { firstChoice, setAddonQty, toggleAddon } from './option-choice'

/**
 * The strictest sale: stock is tracked, sold-out variants are held back and none was scanned.
 */
const SALE = { trackStock: true, allowSoldOutSale: false, initialVariantId: null }

test.each([
  { stocks: [3], chosen: 'v0' },
  { stocks: [0], chosen: null },
  { stocks: [0], allowSoldOutSale: true, chosen: 'v0' },
  { stocks: [0, 3], chosen: null },
  { stocks: [0, 3], initialVariantId: 'v1', chosen: 'v1' },
  { stocks: [0, 3], initialVariantId: 'v0', chosen: null },
])('the sheet opens with the variant $chosen for stocks $stocks', ({ stocks, chosen, ...sale }) => {
  // Stocks [0, 3] give v0 sold out and v1 with 3. v1 is still not chosen unasked, because the
  // sold-out variant counts as an alternative.
  const variants = stocks.map((stock, index) => ({
    ...variantDraft({ stock }),
    id: `v${index}`,
    productId: 'p',
  }))
  expect(firstChoice({ variants, groups: [] }, { ...SALE, ...sale }).variantId).toBe(chosen)
})

test('an addon counts up to 99, leaves below 1 even when it is required, and comes back as one', () => {
  const group: AddonGroupOffer = {
    ...{ id: 'g', name: 'Topping', isRequired: true, minSelect: 1, maxSelect: 2, allowQty: true },
    options: [{ id: 'keju', name: 'Keju', price: 2000, isDefault: true }],
  }
  const many = setAddonQty(firstChoice({ variants: [], groups: [group] }, SALE), 'g', 'keju', 100)
  expect(many.quantities).toEqual({ keju: 99 })
  // Zero takes the pick away but leaves 99 among the quantities; the toggle below is what sets it
  // back to 1.
  const none = setAddonQty(many, 'g', 'keju', 0)
  expect(missingGroups([group], none.picks)).toEqual([group])
  const again = toggleAddon(none, group, 'keju')
  expect(pickedAddons([group], again.picks, again.quantities)).toMatchObject([{ id: 'keju', qty: 1 }])
})
