/*
 * Renders rows to static markup and checks the text or the tags in it, without a browser. The
 * cases cover facts left out of a subtitle, buttons kept apart, and empty children that must add
 * nothing to their holder.
 */
import { renderToStaticMarkup as draw } from 'react-dom/server'
import { expect, test } from 'vitest'
import { Card } from '../cards/card'
import { IconButton } from '../controls/icon-button'
import { wordsOf } from '../testing/words-of'
import { ListSection } from './list-rows'
import { RecordRow } from './record-row'

const nothing = () => {}

test('facts that are missing leave no dot behind', () => {
  const markup = draw(<RecordRow title="Gula" subtitle={[null, 'Bahan', '', false, 'Toko']} />)
  expect(wordsOf(markup).replace('| |', ' ')).toBe('Gula|Bahan · Toko')
})

test("a row's own button does not stand inside the button of the row", () => {
  const remove = <IconButton icon="close" label="Hapus" onPress={nothing} />
  const markup = draw(<RecordRow title="Gula" onPress={nothing} trailing={remove} />)
  // Tags are matched in the order of the markup: a nested button would show as two openings in a
  // row.
  expect(markup.match(/<\/?button/g)).toEqual(['<button', '</button', '<button', '</button'])
})

test.each([
  { name: 'ListSection', Holder: ListSection },
  { name: 'a divided Card', Holder: (props: { children: React.ReactNode }) => <Card divided {...props} /> },
])('an empty text is no row of $name', ({ Holder }) => {
  const row = <RecordRow title="Gula" />
  // Comparing whole markups also catches a stray divider or wrapper.
  expect(
    draw(
      <Holder>
        {''}
        {row}
        {''}
      </Holder>,
    ),
  ).toBe(draw(<Holder>{row}</Holder>))
})
