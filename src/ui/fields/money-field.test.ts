import { expect, test } from 'vitest'
import { regroup } from './money-field'

// "|" is the caret in the edited text and in the text that the field then shows.
test.each([
  ['12.9|50.000', '12.9|50.000'],
  ['1234|', '1.234|'],
  ['1|250.000', '1|.250.000'],
  ['9|1.250', '9|1.250'],
  ['05|', '5|'],
  ['0|5', '|5'],
  ['Rp 1.250.000,50|', '1.250.000,|'],
  ['15.000,|', '15.000,|'],
  ['15.00|0,', '15.00|0,'],
  ['1234567890123|', '123.456.789.012|'],
  ['|', '|'],
])('%s becomes %s', (edited, shown) => {
  const caret = edited.indexOf('|')
  const { digits, position } = regroup(edited.replace('|', ''), caret)
  const grouped = digits.replace(/\B(?=(\d{3})+$)/g, '.') + (edited.includes(',') ? ',' : '')
  expect(`${grouped.slice(0, position)}|${grouped.slice(position)}`).toBe(shown)
})
