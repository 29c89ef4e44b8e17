/*
 * Checks how `loadSlots` filters and orders entries, with made-up plugs, and then that the plug
 * files on disk and `EDITION_FOLDERS` name the same folders.
 */
import { expect, test, vi } from 'vitest'
import { EDITION_FOLDERS } from '../../core/edition/edition-folders'
import type { EditionPlug } from '../../editions/edition-plug'
import { loadSlots } from './slots'

test('entries keep their order however they arrive, and one that is switched off is never fetched', async () => {
  const [Slow, Quick, Off] = [() => 'slow', () => 'quick', () => 'off']
  // The expected result needs `tables` off and `barcode` and `labels` on. The first card is still
  // fetched, because one feature of its list is enough.
  const loadOff = vi.fn(async () => Off)
  // Resolves on a later timer turn, after `Quick`; sorted by arrival, the cards would come out as
  // Quick, Slow.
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

test('every plug has its place in the order of the slots', () => {
  const files = Object.keys(import.meta.glob('../../editions/*/plug.ts'))
  expect(files.sort()).toEqual(EDITION_FOLDERS.map((folder) => `../../editions/${folder}/plug.ts`).sort())
})
