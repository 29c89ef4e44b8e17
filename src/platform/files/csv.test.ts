/*
 * Pins down the CSV format from both sides: the exact text that is written, and the rows that are
 * read back from it or from files of other programs. Cells that a spreadsheet could take for a
 * formula or a wrong number get the most cases.
 */
import { expect, test } from 'vitest'
import { parseCsv, tableToCsv, toCsv } from './csv'

test('rows end alike, and only cells that need it are quoted', () => {
  // Even without rows there is a byte-order mark and one line end.
  expect(toCsv([])).toBe('\uFEFF\r\n')
  const rows = [
    ['nama', 'harga', null],
    ['1,5 kg "super"', 12.5, ''],
    ['dua\nbaris', -300, ' 007 '],
  ]
  // Null and the empty string both become an empty cell. A line break inside a cell stays `\n`,
  // while rows end in `\r\n`.
  expect(toCsv(rows)).toBe('\uFEFFnama;harga;\r\n"1,5 kg ""super""";12.5;\r\n"dua\nbaris";-300; 007 \r\n')
  expect(toCsv([['a;b', 1]], ',')).toBe('\uFEFF"a;b",1\r\n')
  expect(tableToCsv(['a'], [[1]], ['=x'])).toBe("\uFEFFa\r\n1\r\n'=x\r\n")
})

// Exactly three decimals are the risk: where a point groups thousands, 2.125 would read as 2125,
// so a zero is added. 33.3 and 0.333333 cannot be mistaken and stay.
test.each([
  { value: 2.125, text: '2.1250' },
  { value: -0.001, text: '-0.0010' },
  { value: 33.3, text: '33.3' },
  { value: 0.333333, text: '0.333333' },
  { value: 1500, text: '1500' },
  { value: 1e-7, text: '1e-7' },
])('the number $value is written as $text, which no spreadsheet takes for thousands', ({ value, text }) => {
  expect(toCsv([[value]])).toBe(`\uFEFF${text}\r\n`)
})

// Some of these begin with an apostrophe of their own, so reading back must tell it from an added
// one.
test.each(['=HYPERLINK("http://x")', '+SUM(A1)', '-2+3+cmd', '@SUM(1)', '\t=1', '\r=1', "'=1", "''-x", '--'])(
  '%j never runs as a formula and reads back as it was',
  (text) => {
    const file = toCsv([
      ['nama', 'x'],
      [text, 'y'],
    ])
    const written = file.split('\r\n').slice(1).join('\r\n')
    // The apostrophe comes after the opening quote where the cell is quoted.
    expect(written).toMatch(/^"?'/)
    expect(parseCsv(file)).toEqual([
      ['nama', 'x'],
      [text, 'y'],
    ])
  },
)

test.each(['-', '-5', '+62 812-3456', '-12,5%', "'quoted", '(021) 555', "'", '1-2'])(
  '%j is written as it is',
  (text) => {
    // Quotes are taken out before comparing, because only an added apostrophe would matter here.
    expect(toCsv([[text]]).replaceAll('"', '')).toBe(`\uFEFF${text}\r\n`)
    expect(parseCsv(toCsv([[text]]))).toEqual([[text]])
  },
)

// A blank line is a row with one empty cell, and a separator at the very end opens another cell.
// An unclosed quote takes in the rest of the file, line breaks included. Empty input gives no rows
// at all.
test.each([
  {
    file: 'a byte-order mark and semicolons',
    text: '\uFEFFa;b\r\n1,5;2\r\n',
    rows: [
      ['a', 'b'],
      ['1,5', '2'],
    ],
  },
  {
    file: 'commas',
    text: 'a,b\n1,2',
    rows: [
      ['a', 'b'],
      ['1', '2'],
    ],
  },
  {
    file: 'tabs',
    text: 'a\tb\n"1\t2"\t3;4',
    rows: [
      ['a', 'b'],
      ['1\t2', '3;4'],
    ],
  },
  {
    file: 'lone carriage returns',
    text: 'a;b\r1;2\r',
    rows: [
      ['a', 'b'],
      ['1', '2'],
    ],
  },
  {
    file: 'more quoted commas than semicolons',
    text: '"a,b,c";d\n1;2',
    rows: [['a,b,c;d'], ['1;2']],
  },
  { file: 'a blank line and an open last cell', text: 'a\n\nb;c,', rows: [['a'], [''], ['b;c', '']] },
  {
    file: 'quotes inside a cell',
    text: 'a;b;c\nx"y;z"w;""""',
    rows: [
      ['a', 'b', 'c'],
      ['xy;zw', '"'],
    ],
  },
  {
    file: 'an open quote',
    text: 'a;b\n1;"2\n3;4\n',
    rows: [
      ['a', 'b'],
      ['1', '2\n3;4\n'],
    ],
  },
  { file: 'an empty quoted last line', text: 'a\n""', rows: [['a']] },
  { file: 'nothing', text: '', rows: [] },
  { file: 'only a byte-order mark', text: '\uFEFF', rows: [] },
])('reads a file with $file', ({ text, rows }) => {
  expect(parseCsv(text)).toEqual(rows)
})
