import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import type { Style } from '../../theme/style'
import { Box } from '../layout/box'
import type { RowOffsets } from './row-offsets'

interface GridRowProps {
  row: number
  /** The keys of its cells, by which a page finds a record that was just saved. */
  records: string
  columns: number
  gap: number
  observer: ResizeObserver | null
  /** Only for a row out of sight: it fills cell by cell, and is this high until it is whole. */
  heightAhead: number | undefined
  children: readonly ReactNode[]
}

/** A row of a `GridList`. A slow phone cannot draw several cells within one frame of a scroll. */
export function GridRow({ row, records, columns, gap, observer, heightAhead, children }: GridRowProps) {
  const ref = useRef<HTMLDivElement>(null)
  const [drawn, setDrawn] = useState(heightAhead === undefined ? Number.POSITIVE_INFINITY : 1)
  const isWhole = heightAhead === undefined || drawn >= children.length
  useEffect(() => {
    if (isWhole) return
    return afterFrames(FRAMES_A_CELL, () => setDrawn(drawn + 1))
  }, [isWhole, drawn])

  // biome-ignore lint/correctness/useExhaustiveDependencies: a row that moved up or down is measured for its new place
  useLayoutEffect(() => {
    const element = ref.current
    if (!element || !observer || !isWhole) return
    observer.observe(element)
    return () => observer.unobserve(element)
  }, [observer, row, isWhole])

  const gridTemplateColumns = `repeat(${columns}, minmax(0, 1fr))`
  return (
    <Box
      ref={ref}
      data-row={row}
      data-records={records}
      style={ROW}
      frame={{ gap, marginBottom: gap, gridTemplateColumns, height: isWhole ? undefined : heightAhead }}
    >
      {isWhole ? children : children.slice(0, drawn)}
    </Box>
  )
}

/** Tells `offsets` the height of each row that it is given to observe. */
export function createRowObserver(offsets: RowOffsets, onChange: () => void): ResizeObserver | null {
  if (typeof ResizeObserver === 'undefined') return null
  return new ResizeObserver((entries) => {
    const heights = entries.flatMap(({ target, borderBoxSize }) => {
      const height = borderBoxSize[0]?.blockSize ?? 0
      return height > 0 && target instanceof HTMLElement
        ? [[Number(target.dataset.row), height] as const]
        : []
    })
    if (offsets.measure(heights)) onChange()
  })
}

/** Gives the function that calls it off. */
function afterFrames(count: number, task: () => void): () => void {
  let left = count
  let frame = requestAnimationFrame(function step() {
    left -= 1
    if (left > 0) frame = requestAnimationFrame(step)
    else task()
  })
  return () => cancelAnimationFrame(frame)
}

// One for the cell, one for what it has fetched, such as its photo, and one to catch up: busy frames in a row add up.
const FRAMES_A_CELL = 3

const ROW: Style = { display: 'grid', contain: 'layout style' }
