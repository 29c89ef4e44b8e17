import { expect, test, vi } from 'vitest'
import { openTestShop } from '../core/testing'
import { playShop } from './play-shop'

const FEATURES = ['grosir', 'expiry', 'containers', 'multiUnit', 'tables', 'orderType', 'queue']
vi.mock('../core/features', () => ({ hasFeature: (name: string) => FEATURES.includes(name) }))

test('the books balance after every move of a busy shop', async () => {
  const report = await playShop(await openTestShop(), { seed: 20_260_310, moves: 1500 })
  for (const [name, { done }] of Object.entries(report)) expect(done, name).toBeGreaterThan(0)
}, 60_000)
