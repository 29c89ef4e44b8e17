import { expect, test, vi } from 'vitest'
import { openTestShop } from '../core/testing'
import { playShop } from './play-shop'

const features = vi.hoisted(() => new Set<string>())
vi.mock('../core/features', () => ({ hasFeature: (name: string) => features.has(name) }))

test.each([
  { seed: 20_260_310, has: ['expiry', 'grosir', 'containers'] },
  { seed: 20_260_311, has: ['multiUnit', 'tables', 'orderType', 'queue'] },
])(
  'the books balance after every move of a busy shop with $has',
  async ({ seed, has }) => {
    features.clear()
    for (const name of has) features.add(name)
    const report = await playShop(await openTestShop(), { seed, moves: 750 })
    features.clear()
    for (const [name, { done }] of Object.entries(report)) expect(done, name).toBeGreaterThan(0)
  },
  60_000,
)
