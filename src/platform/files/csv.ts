/** The tables that the app exchanges with spreadsheets. */

export type CsvCell = string | number | null

const BYTE_ORDER_MARK = '\uFEFF'

/** A text that a spreadsheet would run as a formula, and any text that looks like a guarded one. */
const FORMULA = /^'*[=+\-@\t\r]/
const GUARDED_FORMULA = /^'+[=+\-@\t\r]/

/** Numbers, percentages and phone numbers begin like formulas and are harmless. */
const PLAIN_NUMBER = /^[+-]?(?=.*\d)[\d .,()-]+%?$/

type Separator = ',' | ';' | '\t'

export function toCsv(rows: readonly (readonly CsvCell[])[], separator: ';' | ',' = ';'): string {
  const lines = rows.map((row) => row.map(writeCell).join(separator))
  return `${BYTE_ORDER_MARK}${lines.join('\r\n')}\r\n`
}

export function tableToCsv(
  header: readonly string[],
  rows: readonly (readonly CsvCell[])[],
  total?: readonly CsvCell[],
): string {
  return toCsv([header, ...rows, ...(total ? [total] : [])])
}

/** Reads what a spreadsheet saved, whatever it puts between cells. Cells are not trimmed; rows may differ in length. */
export function parseCsv(text: string): string[][] {
  const body = text.startsWith(BYTE_ORDER_MARK) ? text.slice(1) : text
  const separator = separatorOf(body)
  const rows: string[][] = []
  let row: string[] = []
  let cell = ''
  let isQuoted = false
  const endCell = () => {
    row.push(GUARDED_FORMULA.test(cell) ? cell.slice(1) : cell)
    cell = ''
  }
  const endRow = () => {
    endCell()
    rows.push(row)
    row = []
  }

  let justClosed = false
  for (const [piece] of body.matchAll(/[^";,\t\r\n]+|\r\n|[";,\t\r\n]/g)) {
    if (piece === '"') {
      // A quote right after the closing one was a doubled quote inside the cell.
      if (justClosed) cell += '"'
      justClosed = isQuoted
      isQuoted = !isQuoted
      continue
    }
    justClosed = false
    if (isQuoted) cell += piece
    else if (piece === separator) endCell()
    else if (piece === '\r\n' || piece === '\r' || piece === '\n') endRow()
    else cell += piece
  }
  if (row.length > 0 || cell !== '') endRow()
  return rows
}

function writeCell(cell: CsvCell): string {
  if (cell === null) return ''
  if (typeof cell === 'number') return writeNumber(cell)
  const text = FORMULA.test(cell) && cell !== '-' && !PLAIN_NUMBER.test(cell) ? `'${cell}` : cell
  return /[",;\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text
}

/** An Indonesian spreadsheet takes 2.125 for two thousand and some, but not 2.1250. */
function writeNumber(value: number): string {
  return String(value).replace(/\.\d{3}$/, '$&0')
}

/** The mark that the first line has most of. */
function separatorOf(text: string): Separator {
  const [firstLine = ''] = text.trimStart().split('\n', 1)
  const count = (mark: string) => firstLine.split(mark).length
  return (['\t', ';'] as const).reduce<Separator>(
    (best, mark) => (count(mark) > count(best) ? mark : best),
    ',',
  )
}
