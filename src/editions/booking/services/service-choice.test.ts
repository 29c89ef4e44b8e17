import { expect, test } from 'vitest'
import { cartWith } from '../../../cashier/testing/cart-fixtures'
import type { Product } from '../../../catalog/products/product-types'
import { useAppStore } from '../../../core/shop/app-store'
import { askOptions, useServiceChoiceStore } from './service-choice'

test('the options of a booked service are no longer asked for once the app has locked', async () => {
  const chosen = askOptions({ prepared: cartWith([{}]), product: { id: 'cut' } as Product })
  useAppStore.setState({ locked: true })
  expect(useServiceChoiceStore.getState().asked).toBeNull()
  expect(await chosen).toBeNull()
})
