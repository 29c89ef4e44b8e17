/*
 * Pins the exact CSS that the builders return for one set of colours, so a change to the indigo
 * palette fails here as well as one to the builders.
 */
import { expect, test } from 'vitest'
import { composeColors } from './colors/compose-colors'
import { gradientStyle, heroStyle, shadowOf } from './style-builders'

const colors = composeColors('indigo', 'classic', 'light')

// Hard shadows are offset by 2 × level + 1, so level 3 gives 7px. Glow multiplies 4 and 14 by the
// level: 8px and 28px at level 2.
test.each([
  ['hard', 1, '3px 3px 0px #eeeae2'],
  ['hard', 3, '7px 7px 0px #eeeae2'],
  ['glow', 1, '0px 4px 14px #4945ff33'],
  ['glow', 2, '0px 8px 28px #4945ff55'],
  ['soft', 1, '0px 1px 2px rgba(0,0,0,0.05), 0px 3px 10px rgba(0,0,0,0.06)'],
  ['soft', 3, '0px 1px 2px rgba(0,0,0,0.05), 0px 9px 30px rgba(0,0,0,0.2)'],
] as const)('a %s shadow at level %d', (shadow, level, boxShadow) => {
  expect(shadowOf({ shadow }, colors, level)).toEqual({ boxShadow })
})

test('no shadow and no gradient add nothing to a style', () => {
  expect(shadowOf({ shadow: 'none' }, colors)).toEqual({})
  expect(gradientStyle('')).toBeNull()
})

test('the hero band lays its glows over the diagonal', () => {
  // CSS paints the first image on top, so the diagonal must come last.
  expect(heroStyle(colors)).toEqual({
    backgroundColor: '#4945ff',
    backgroundImage:
      'radial-gradient(circle at 92% 0%, rgba(73, 69, 255, 0.38) 0%, rgba(73, 69, 255, 0) 42%), ' +
      'radial-gradient(circle at 0% 110%, rgba(255, 255, 255, 0.14) 0%, rgba(255, 255, 255, 0) 45%), ' +
      'linear-gradient(135deg, #211f73 0%, #4945ff 100%)',
  })
})
