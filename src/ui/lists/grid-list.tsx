import {
  memo,
  type ReactNode,
  type UIEvent,
  useInsertionEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import type { Style, StyleInput } from '../../theme/style'
import { Box } from '../layout/box'
import { columnsFor } from '../layout/layout'
import { createRowObserver, GridRow } from './grid-row'
import { nextView, runAfter, type View } from './grid-view'
import { RowOffsets } from './row-offsets'

interface GridListProps<Item> {
  /** To start at the top with the results of another search, give the list the search as its `key`. */
  data: readonly Item[]
  keyExtractor: (item: Item) => string
  /** Keep it the same function between draws: only then do the cells that stay rest. */
  renderItem: (item: Item, index: number) => ReactNode
  /** A fixed number of columns, in place of the two limits below it. */
  columns?: number
  minColumnWidth?: number
  maxColumns?: number
  gap?: number
  /** Before and after the cells; they scroll along. */
  header?: ReactNode
  footer?: ReactNode
  /** In the place of the cells when there are none. */
  empty?: ReactNode
  onScroll?: (event: UIEvent<HTMLElement>) => void
  /** Laid over everything that scrolls: as a rule the padding of the page. */
  contentStyle?: StyleInput
}

/** A long list in columns. Only the cells near the window are drawn. */
export function GridList<Item>({
  data,
  keyExtractor,
  renderItem,
  columns: fixedColumns,
  minColumnWidth = 340,
  maxColumns = 3,
  gap = 12,
  header,
  footer,
  empty,
  onScroll,
  contentStyle,
}: GridListProps<Item>) {
  const scroller = useRef<HTMLDivElement>(null)
  const grid = useRef<HTMLDivElement>(null)
  const [offsets] = useState(() => new RowOffsets(GUESSED_HEIGHT, gap))
  const [view, setView] = useState<View>({ columns: fixedColumns ?? 1, from: 0, to: 0, before: 0, after: 0 })
  // Known at once, not only with the next draw: else a second look would move the list a second time.
  const latestView = useRef(view)
  const scrolled = useRef({ top: 0, run: 0 })

  const update = () => {
    const [frame, cells] = [scroller.current, grid.current]
    // A covered page has no size; it must come back as it was.
    if (!frame || !cells || frame.clientWidth === 0) return
    const columns = fixedColumns ?? columnsFor(cells.clientWidth, minColumnWidth, maxColumns, gap)
    const distance = () => frame.scrollTop - cells.offsetTop
    const lastColumns = latestView.current.columns
    if (columns !== lastColumns) {
      const firstItem = offsets.rowAt(distance(), Math.ceil(data.length / lastColumns)) * lastColumns
      offsets.reset()
      if (distance() > 0) frame.scrollTop = cells.offsetTop + offsets.topOf(Math.floor(firstItem / columns))
    }
    const rowCount = Math.ceil(data.length / columns)
    const { scrollTop, clientHeight: height } = frame
    const run = runAfter(scrolled.current.run, scrollTop - scrolled.current.top, height)
    scrolled.current = { top: scrollTop, run }
    const sight = { columns, rowCount, top: distance(), height, run }
    const next = nextView(latestView.current, sight, offsets)
    if (next === latestView.current) return
    latestView.current = next
    setView(next)
  }
  const latestUpdate = useRef(update)
  useInsertionEffect(() => {
    latestUpdate.current = update
  })

  const [observer] = useState(() => createRowObserver(offsets, () => latestUpdate.current()))
  // biome-ignore lint/correctness/useExhaustiveDependencies: other items or limits may need other rows
  useLayoutEffect(() => latestUpdate.current(), [data, fixedColumns, minColumnWidth, maxColumns, gap])
  useLayoutEffect(() => {
    if (!scroller.current) return
    const resizes = new ResizeObserver(() => latestUpdate.current())
    resizes.observe(scroller.current)
    return () => resizes.disconnect()
  }, [])

  const rows = []
  for (let row = view.from; row < view.to; row += 1) {
    const items = data.slice(row * view.columns, (row + 1) * view.columns)
    const [first] = items
    if (first === undefined) break
    rows.push(
      <GridRow
        key={keyExtractor(first)}
        row={row}
        records={items.map(keyExtractor).join(' ')}
        columns={view.columns}
        gap={gap}
        observer={observer}
        heightAhead={row === view.ahead?.row ? view.ahead.height : undefined}
      >
        {items.map((item, column) => (
          <Cell
            key={keyExtractor(item)}
            item={item}
            index={row * view.columns + column}
            renderItem={renderItem}
          />
        ))}
      </GridRow>,
    )
  }

  return (
    <Box
      ref={scroller}
      style={SCROLLER}
      onScroll={(event) => {
        update()
        onScroll?.(event)
      }}
    >
      <Box style={[CONTENT, contentStyle]}>
        {header}
        {data.length === 0 && empty}
        <Box ref={grid}>
          {/* No padding: the browser keeps the rows in sight still only while their frame stays the same. */}
          <Box style={SPACE} frame={{ height: view.before }} />
          {rows}
          <Box style={SPACE} frame={{ height: view.after }} />
        </Box>
        {footer}
      </Box>
    </Box>
  )
}

// Heights are only guessed until the first rows have been drawn.
const GUESSED_HEIGHT = 88

interface CellProps<Item> {
  item: Item
  index: number
  renderItem: (item: Item, index: number) => ReactNode
}

function CellContent<Item>({ item, index, renderItem }: CellProps<Item>) {
  return renderItem(item, index)
}

// `memo` forgets that the component has a type parameter.
const Cell = memo(CellContent) as typeof CellContent

const SCROLLER: Style = {
  display: 'block',
  position: 'relative',
  flex: 1,
  minHeight: 0,
  overflowY: 'auto',
  overscrollBehavior: 'contain',
  // What takes the focus comes out from under a button or a bar that floats over the foot, but for the low window
  // above a keyboard, where those give way.
  scrollPaddingBlock: '12px clamp(12px, (100dvh - 520px) * 8, 96px)',
  // Else a screen of low density paints the whole list again for every step of a scroll.
  willChange: 'scroll-position',
}
const CONTENT: Style = { minHeight: '100%' }
const SPACE: Style = { flexShrink: 0 }
