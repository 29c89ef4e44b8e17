/*
 * Saves the same draft under three editions and reads it back: the address is kept in agen and
 * devuveruv, while retail, which does not keep addresses, gives an empty one.
 */
import { expect, test } from 'vitest'
import { runAs } from '../core/testing/test-edition'
import { openTestShop } from '../core/testing/test-shop'
import { getCustomerDraft, saveCustomerDraft } from './customer-draft'

test.each([
  { edition: 'agen', address: 'Jl. Mawar 3' },
  { edition: 'devuveruv', address: 'Jl. Mawar 3' },
  { edition: 'retail', address: '' },
] as const)('$edition keeps "$address" as the address', async ({ edition, address }) => {
  runAs(edition)
  const db = await openTestShop()
  const id = await saveCustomerDraft(db, null, { name: 'Sari', phone: '', address: 'Jl. Mawar 3', limit: '' })
  expect(await getCustomerDraft(db, id)).toMatchObject({ address })
})
