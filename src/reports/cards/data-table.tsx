import { useRef } from 'react'
import type { Style } from '../../theme/style'
import { Box } from '../../ui/layout/box'
import { classNameOf } from '../../ui/layout/class-name'
import { useGrowingList } from '../../ui/lists/use-growing-list'
import { AppText } from '../../ui/text/app-text'
import { useRefit } from '../../ui/text/use-refit'
import { withWholeFacts } from '../../ui/text/whole-facts'
import { type FigureTone, useFigureTones } from './figure-tone'
import { useRowRules } from './value-row'

interface TableColumn {
  key: string
  label: string
  /** Its share of the width: 2 for the first column and 1 for the others, unless given. */
  flex?: number
  /** Left for the first column and right for the others, unless given. */
  align?: 'left' | 'center' | 'right'
}

export interface TableRow {
  key: string
  cells: readonly Cell[]
  /** Of the last cell. */
  tone?: FigureTone | undefined
}

/** What follows a line break is a small print under the first line. */
type Cell = string | number

interface DataTableProps {
  columns: readonly TableColumn[]
  rows: readonly TableRow[]
  total?: readonly Cell[] | undefined
}

/** A table of a report. No figure is broken or cut: a column takes the room that its amounts need. */
export function DataTable({ columns, rows, total }: DataTableProps) {
  const rules = useRowRules()
  const tones = useFigureTones()
  const { limit, refAt } = useGrowingList(ROWS_AT_ONCE)
  const shares = columns.map(({ flex }, index) => flex ?? (index === 0 ? 2 : 1))
  const allShares = shares.reduce((sum, share) => sum + share, 0)
  const shareOf = (index: number) => (shares[index] ?? 1) / allShares
  const fitted = useRef({ rows, limit, width: 0 })
  const frame = useRefit(rows, (box) => {
    const { current: last } = fitted
    const hasGrown = rows === last.rows && limit > last.limit && box.clientWidth === last.width
    fitted.current = { rows, limit, width: box.clientWidth }
    tighten(box, shareOf(0), hasGrown)
    markEdge(box)
    // The keys scroll it once the tab key has reached it.
    if (box.scrollWidth > box.clientWidth) box.tabIndex = 0
    else box.removeAttribute('tabindex')
  })
  const cellStyles = columns.map(({ align }, index) => [
    CELL,
    index === 0 ? ALIGNED[align ?? 'left'] : [ALIGNED[align ?? 'right'], AFTER_GAP],
  ])
  const spoken = (cells: readonly Cell[]) =>
    cells.map((cell, index) => `${columns[index]?.label ?? ''} ${cell}`).join(', ')

  return (
    <Box ref={frame} style={FRAME} onScroll={({ currentTarget }) => markEdge(currentTarget)}>
      <AppText variant="caption" style={BODY}>
        <table className={classNameOf(TABLE)}>
          <thead>
            <tr className={classNameOf(rules.head)}>
              {columns.map(({ key, label }, index) => (
                <th
                  key={key}
                  scope="col"
                  className={classNameOf(cellStyles[index], HEAD)}
                  style={{ width: `${100 * shareOf(index)}%` }}
                >
                  <AppText variant="caption" tone="muted" style={SMALL_PRINT}>
                    {label}
                  </AppText>
                </th>
              ))}
            </tr>
          </thead>
          <tbody>
            {rows.slice(0, limit).map(({ key, cells, tone = 'default' }, place) => (
              <tr key={key} ref={refAt(place)} aria-label={spoken(cells)} className={classNameOf(rules.row)}>
                {columns.map((column, index) => (
                  <td
                    key={column.key}
                    className={classNameOf(
                      cellStyles[index],
                      wrappingOf(cells[index]),
                      tone !== 'default' && index === columns.length - 1 && tones[tone],
                    )}
                  >
                    <CellText cell={cells[index]} />
                  </td>
                ))}
              </tr>
            ))}
          </tbody>
          {total && (
            <tfoot>
              <tr aria-label={spoken(total)} className={classNameOf(rules.total)}>
                {columns.map(({ key }, index) => (
                  <td key={key} className={classNameOf(cellStyles[index])}>
                    <AppText variant="label" style={[TOTAL_TEXT, wrappingOf(total[index])]}>
                      {total[index]}
                    </AppText>
                  </td>
                ))}
              </tr>
            </tfoot>
          )}
        </table>
      </AppText>
    </Box>
  )
}

function CellText({ cell = '' }: { cell: Cell | undefined }) {
  const [first, ...rest] = String(cell).split('\n')
  return (
    <>
      {withWholeFacts(first)}
      {rest.length > 0 && (
        <AppText variant="caption" tone="muted" style={SMALL_PRINT}>
          {rest.join(' ')}
        </AppText>
      )}
    </>
  )
}

// A catalogue of ten thousand rows is drawn as the reader gets there.
const ROWS_AT_ONCE = 200

const SCALES = ['1', '0.93', '0.86']

/**
 * Smaller type while the amounts crowd out the first column; then, if the table is still too wide, the numbers
 * of documents break. What is left scrolls sideways. Where only more rows were drawn, larger type than they came in
 * is not tried again: each try lays out the whole table.
 */
function tighten(frame: HTMLElement, firstShare: number, hasGrown: boolean) {
  const isTooWide = () => frame.scrollWidth > frame.clientWidth
  const firstWidth = () => frame.querySelector('th')?.offsetWidth ?? 0
  if (!hasGrown) frame.style.setProperty('--table-numbers', 'nowrap')
  const present = hasGrown ? SCALES.indexOf(frame.style.getPropertyValue('--table-scale')) : 0
  for (const scale of SCALES.slice(present)) {
    frame.style.setProperty('--table-scale', scale)
    if (!isTooWide() && firstWidth() >= 0.8 * firstShare * frame.clientWidth) return
  }
  if (isTooWide()) frame.style.setProperty('--table-numbers', 'normal')
}

/** Money, a quantity with its unit, and the number of a document stay on one line. */
function wrappingOf(cell: Cell | undefined) {
  if (/^[A-Z]+-\d{8}-\d+$/.test(String(cell))) return DOCUMENT_NUMBER
  return /^[-−+]? ?(Rp [\d.]+|[\d.,]+ \p{L}+)$/u.test(String(cell)) && AMOUNT
}

/** A phone shows no scroll bar, and the cut may fall between two columns: a shadow tells that more follow. */
function markEdge(frame: HTMLElement) {
  const hasMore = frame.scrollWidth - frame.scrollLeft - frame.clientWidth > 1
  frame.style.boxShadow = hasMore ? 'inset -14px 0 10px -10px rgb(128 128 128 / 55%)' : ''
}

const scaled = (pixels: number) => `calc(${pixels / 16}rem * var(--table-scale, 1))`

const FRAME: Style = { overflowX: 'auto' }
const BODY: Style = { fontSize: scaled(14), lineHeight: scaled(20) }
const TABLE: Style = { width: '100%', borderCollapse: 'collapse' }
const CELL: Style = { padding: '8px 0' }
const AFTER_GAP: Style = { paddingLeft: 12 }
const HEAD: Style = { paddingTop: 0, verticalAlign: 'bottom' }
const SMALL_PRINT: Style = { display: 'block', fontSize: scaled(13) }
const TOTAL_TEXT: Style = { fontSize: scaled(15) }
const AMOUNT: Style = { whiteSpace: 'nowrap' }
const DOCUMENT_NUMBER: Style = { whiteSpace: 'var(--table-numbers, nowrap)' }
const ALIGNED = {
  left: { textAlign: 'left' },
  center: { textAlign: 'center' },
  right: { textAlign: 'right' },
} as const
