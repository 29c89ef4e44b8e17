/*
 * Checks the rules for add-on groups against a shop database opened anew for each test. Drafts go
 * in through saveAddonGroup and are read back as drafts, as summaries or as the offer of a
 * product, so the tests cover what is stored as well as how it is read.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { archiveProduct } from '../products/product-store'
import { addProduct } from '../testing/catalog-fixtures'
import {
  type AddonOptionDraft,
  deleteAddonGroup,
  EMPTY_GROUP,
  getAddonGroupDraft,
  getProductOptions,
  listAddonGroups,
  listProductAddonGroupIds,
  saveAddonGroup,
} from './addon-store'

/**
 * The null id makes saveAddonGroup insert the option as a new one.
 */
function option(name: string, fields: Partial<AddonOptionDraft> = {}): AddonOptionDraft {
  return { id: null, name, price: 2000, isDefault: false, isAvailable: true, ...fields }
}

// A blank name with the price 2000 is refused, because the price shows that the row was meant.
// With the price 0 the row is dropped instead, which leaves the group without options.
test.each([
  { draft: { name: ' ', options: [option('Keju')] }, reason: 'name' },
  { draft: { name: 'Topping', options: [option(' ')] }, reason: 'option-name' },
  { draft: { name: 'Topping', options: [option('', { price: 0 })] }, reason: 'no-options' },
])('a group is refused for $reason', async ({ draft, reason }) => {
  const db = await openTestShop()
  await expect(saveAddonGroup(db, { ...EMPTY_GROUP, ...draft })).rejects.toMatchObject({ reason })
  expect(await listAddonGroups(db)).toEqual([])
})

test('a single choice keeps one default and no quantities', async () => {
  const db = await openTestShop()
  // The blank first row is dropped before the first default is looked for. Otherwise it would take
  // the default with it, and A would not have it.
  const options = [
    option('', { price: 0, isDefault: true }),
    option('A', { isDefault: true }),
    option('B', { isDefault: true }),
  ]
  const draft = { ...EMPTY_GROUP, name: ' Level ', isRequired: true, allowQty: true, options }
  const single = await getAddonGroupDraft(db, await saveAddonGroup(db, draft))
  expect(single).toMatchObject({
    name: 'Level',
    allowQty: false,
    options: [{ isDefault: true }, { isDefault: false }],
  })
  const multiple = await getAddonGroupDraft(db, await saveAddonGroup(db, { ...draft, multiple: true }))
  expect(multiple).toMatchObject({ allowQty: true, options: [{ isDefault: true }, { isDefault: true }] })
  expect(await listAddonGroups(db)).toMatchObject([{ maxSelect: 1, optionCount: 2 }, { maxSelect: 99 }])
})

test('options keep their ids through an edit', async () => {
  const db = await openTestShop()
  const options = [option('A'), option('B'), option('C')]
  const id = await saveAddonGroup(db, { ...EMPTY_GROUP, name: 'Topping', options })
  const draft = await getAddonGroupDraft(db, id)
  const b = draft?.options[1]
  if (!draft || !b) throw new Error('The group was saved')
  // A and C are missing from this draft and so are removed, B moves up under its old id, and D
  // gets a new one.
  await saveAddonGroup(db, { ...draft, options: [b, option('D')] })
  expect((await getAddonGroupDraft(db, id))?.options).toMatchObject([{ id: b.id, name: 'B' }, { name: 'D' }])

  await deleteAddonGroup(db, id)
  // The old draft still carries the id of the deleted group. Saving it must not bring the group
  // back.
  await expect(saveAddonGroup(db, draft)).rejects.toMatchObject({ reason: 'addon-group-not-found' })
})

test('a product offers what its groups have to offer', async () => {
  const db = await openTestShop()
  const group = { ...EMPTY_GROUP, isRequired: true, multiple: true }
  const toppings = await saveAddonGroup(db, {
    ...group,
    name: 'Topping',
    options: [option('Keju'), option('Habis', { isAvailable: false }), option('Susu')],
  })
  const soldOut = await saveAddonGroup(db, {
    ...group,
    name: 'X',
    options: [option('Y', { isAvailable: false })],
  })
  // saveAddonGroup writes a minimum of 0 or 1 only, so a higher one has to be set directly.
  await db.run('UPDATE addon_groups SET min_select = 3 WHERE id = ?', [toppings])
  // The repeated id counts once, hence an addonCount of 2.
  const product = await addProduct(db, {
    addonGroupIds: [toppings, soldOut, toppings],
    variants: [{ name: 'L' }],
  })
  expect(product).toMatchObject({ addonCount: 2, hasOptions: true })
  // Three toppings are required but two are available, so the minimum drops to 2. The other group
  // has nothing available and is missing.
  expect(await getProductOptions(db, product.id)).toMatchObject({
    variants: [{ name: 'L' }],
    groups: [
      { name: 'Topping', isRequired: true, minSelect: 2, options: [{ name: 'Keju' }, { name: 'Susu' }] },
    ],
  })

  await deleteAddonGroup(db, toppings)
  expect(await getProductOptions(db, product.id)).toMatchObject({ groups: [] })
  // The sold-out group is still linked to the product, though it is not offered.
  expect(await listProductAddonGroupIds(db, product.id)).toEqual([soldOut])
  await archiveProduct(db, product.id)
  // An archived product no longer counts, but an unavailable option does.
  expect(await listAddonGroups(db)).toMatchObject([{ productCount: 0, optionCount: 1 }])
})
