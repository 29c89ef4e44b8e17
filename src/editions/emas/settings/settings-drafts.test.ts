/*
 * Checks which typed percentages the settings and kadar forms reject, and what a draft turns into
 * when it is saved.
 */
import { expect, test } from 'vitest'
import { DEFAULT_GOLD_SETTINGS } from '../sale/gold-settings'
import { kadarFaults, settingsDraftOf, settingsFaults, settingsOf } from './settings-drafts'

const DRAFT = settingsDraftOf(DEFAULT_GOLD_SETTINGS)

// A 0 is wrong for a buyback percentage but fine for a cut. A blank is wrong for both, yet allowed
// for a kadar, where it means no percentage of its own.
test.each([
  { typed: '92,5', asPercent: false, asCut: false, asKadarPercent: false },
  { typed: '100', asPercent: false, asCut: false, asKadarPercent: false },
  { typed: '0', asPercent: true, asCut: false, asKadarPercent: true },
  { typed: ' ', asPercent: true, asCut: true, asKadarPercent: false },
  { typed: '100,1', asPercent: true, asCut: true, asKadarPercent: true },
  { typed: '-1', asPercent: true, asCut: true, asKadarPercent: true },
])('where "$typed" is a wrong percentage', ({ typed, asPercent, asCut, asKadarPercent }) => {
  expect(settingsFaults({ ...DRAFT, buybackPercent: typed, ownCutPercent: typed })).toEqual({
    buybackPercent: asPercent,
    ownCutPercent: asCut,
    outsideCutPercent: false,
  })
  // A purity with a leading zero still reads as 916.
  expect(kadarFaults({ name: '22K', purity: '0916', percent: typed })).toEqual({
    name: false,
    purity: false,
    percent: asKadarPercent,
  })
})

test('an emptied fee is 0, and blank terms are none', () => {
  // A comma works as the decimal mark, so '92,5' is saved as 92.5.
  expect(settingsOf({ ...DRAFT, buybackPercent: '92,5', secondMakingFee: '', terms: '  ' })).toEqual({
    ...DEFAULT_GOLD_SETTINGS,
    buybackPercent: 92.5,
    secondMakingFee: 0,
    terms: '',
  })
})
