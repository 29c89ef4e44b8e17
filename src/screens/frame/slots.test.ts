import { expect, test, vi } from 'vitest'
import { EDITION_FOLDERS, plugFeaturesOf } from '../../core/edition/edition-folders'
import type { FeatureName } from '../../core/edition/editions'
import type { EditionPlug, Plugged } from '../../editions/edition-plug'
import { loadSlots } from './slots'

test('entries keep their order however they arrive, and one that is switched off is never fetched', async () => {
  const [Slow, Quick, Off] = [() => 'slow', () => 'quick', () => 'off']
  const loadOff = vi.fn(async () => Off)
  const loadSlow = () => new Promise<typeof Slow>((resolve) => setTimeout(resolve, 0, Slow))
  const plugs: EditionPlug[] = [
    { cart: { cards: [{ anyOf: ['tables', 'barcode'], load: loadSlow }] } },
    {},
    {
      cart: {
        cards: [
          { anyOf: ['tables'], load: loadOff },
          { anyOf: ['labels'], load: async () => Quick },
        ],
      },
    },
  ]
  expect(await loadSlots(plugs, 'cart')).toEqual({ cards: [Slow, Quick] })
  expect(await loadSlots(plugs, 'payment')).toEqual({})
  expect(loadOff).not.toHaveBeenCalled()
})

// The build with all editions would show such an entry, and the shop's own build would lack it.
test.each(EDITION_FOLDERS)('the plug of %s names only features for which a build carries it', (folder) => {
  const files = import.meta.glob<EditionPlug>('../../editions/*/plug.ts', { eager: true, import: 'plug' })
  const plug = files[`../../editions/${folder}/plug.ts`]
  expect(plug).toBeDefined()
  const entries: Plugged<unknown>[] = Object.values(plug ?? {})
    .flatMap(Object.values)
    .flat()
  const named: FeatureName[] = entries.flatMap(({ anyOf }) => anyOf)
  expect(plugFeaturesOf(folder)).toEqual(expect.arrayContaining(named))
})
