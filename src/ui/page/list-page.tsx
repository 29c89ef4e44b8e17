import { type ComponentProps, type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import type { Load } from '../../core/database/use-focus-load'
import type { Style } from '../../theme/style'
import { FAB_SPACE, Fab } from '../controls/fab'
import { EmptyState } from '../feedback/empty-state'
import { Loaded } from '../feedback/loaded'
import { SearchField } from '../fields/search-field'
import type { Search } from '../fields/use-search'
import { Box } from '../layout/box'
import { useFieldTypedLow } from '../layout/use-is-typing-low'
import { GridList } from '../lists/grid-list'
import { useScrollReport } from './page-header-store'
import { Screen } from './screen'

interface ListPageProps<Data, Item> {
  load: Load<Data>
  /** Picks, sorts or narrows the rows. Without it the answer itself is the list. */
  rowsOf?: (data: Data) => readonly Item[]
  renderRow: (item: NoInfer<Item>, index: number) => ReactNode
  /** Where there are no rows, and nothing is searched for; false while the page has other things to show. */
  empty: false | ComponentProps<typeof EmptyState>
  /** `{ ...useSearch(), placeholder, noMatch }` */
  search?: Search & { placeholder: string; noMatch: string; autoCapitalize?: 'characters' | 'words' }
  /** Below the search box and, like it, always in sight: as a rule a `ChipGroup`. */
  filters?: ReactNode
  /** Before and after the rows; they scroll along. */
  above?: (data: Data) => ReactNode
  below?: (data: Data) => ReactNode
  /** The floating button. */
  add?: false | ComponentProps<typeof Fab>
  /** A change of it leads back to the first row, as another search does. */
  top?: unknown
  /** 1 keeps the rows below each other in a wide window too. */
  maxColumns?: number
  skeleton?: readonly number[]
  /** As on a `Screen`: the `TabHeader` of a tab, and what is pinned below the list. */
  header?: ReactNode
  footer?: ReactNode
}

type Keyed = { id: string }
type ItemOf<Data> = Data extends readonly (infer Item extends Keyed)[] ? Item : never

/** A page that is one list, however long, with all its states. */
export function ListPage<Data, Item extends Keyed = ItemOf<Data>>(props: ListPageProps<Data, Item>) {
  const { load, search, filters, add, skeleton, header, footer } = props
  // Above the keyboard there is room for the tools or for the rows, and this row is being filled in.
  const typedLow = useFieldTypedLow()
  const isRowTyped = Boolean(typedLow?.closest('[data-rows]'))
  // There the button would cover what a search has found; where it found nothing, the button is what is wanted.
  const hidesAdd = typedLow !== null && load.data !== undefined && itemsOf(load.data, props).length > 0
  return (
    <Screen padded={false} edges={[header ? 'top' : 'bottom']} header={header} footer={footer}>
      {(search || filters) && (
        <Box style={[TOOLS, isRowTyped && GONE]}>
          {search && (
            <SearchField
              aria-label={search.placeholder}
              placeholder={search.placeholder}
              autoCapitalize={search.autoCapitalize}
              value={search.text}
              onChangeText={search.setText}
            />
          )}
          {filters}
        </Box>
      )}
      <Loaded load={load} skeleton={skeleton} keepEarlier frame={padded}>
        {(data) => <Rows {...props} data={data} />}
      </Loaded>
      {add && !hidesAdd && <Fab {...add} />}
    </Screen>
  )
}

function Rows<Data, Item extends Keyed>(props: ListPageProps<Data, Item> & { data: Data }) {
  const { load, data, renderRow, empty, search, above, below, add, top, maxColumns = 3 } = props
  const reportScroll = useScrollReport()
  const isEarlier = load.data === undefined
  // The search that the rows in sight answer: an empty list must not change its reason before its rows do.
  const [query, setQuery] = useState(search?.query)
  if (!isEarlier && query !== search?.query) setQuery(search?.query)

  // Another list starts at its top; the same one, read again or uncovered, stays where it is.
  const scrolled = useRef<{ list: HTMLElement; query: typeof query; top: unknown }>(null)
  useLayoutEffect(() => {
    const last = scrolled.current
    if (last && (isEarlier || last.query !== query || last.top !== top)) last.list.scrollTop = 0
  }, [isEarlier, query, top])

  return (
    <Box data-rows aria-busy={isEarlier} style={[LIST, isEarlier && WAITING]}>
      <GridList<Item>
        data={itemsOf(data, props)}
        keyExtractor={idOf}
        renderItem={renderRow}
        maxColumns={maxColumns}
        header={above && <Box style={ABOVE}>{above(data)}</Box>}
        footer={below?.(data)}
        empty={
          search && query ? (
            <EmptyState art="search" title={search.noMatch} />
          ) : (
            empty && <EmptyState {...empty} />
          )
        }
        onScroll={(event) => {
          scrolled.current = { list: event.currentTarget, query, top }
          reportScroll(event)
        }}
        contentStyle={[CONTENT, add && UNDER_BUTTON]}
      />
    </Box>
  )
}

function itemsOf<Data, Item extends Keyed>(
  data: Data,
  { rowsOf }: ListPageProps<Data, Item>,
): readonly Item[] {
  return rowsOf ? rowsOf(data) : Array.isArray(data) ? data : []
}

const idOf = (item: Keyed) => item.id
const padded = (standIn: ReactNode) => <Box style={[LIST, CONTENT]}>{standIn}</Box>

const TOOLS: Style = { gap: 12, padding: '16px 16px 4px', flexShrink: 0 }
const GONE: Style = { display: 'none' }
const LIST: Style = { flex: 1, minHeight: 0 }
// Only an answer that keeps people waiting dims the rows; a quick one would make them flicker.
const WAITING: Style = { opacity: 0.5, transition: 'opacity 150ms 200ms' }
const CONTENT: Style = { paddingTop: 16, paddingInline: 16, paddingBottom: 16 }
const UNDER_BUTTON: Style = { paddingBottom: FAB_SPACE }
const ABOVE: Style = { gap: 12, marginBottom: 12, flexShrink: 0 }
