/*
 * Counts the stock of many products on one page and saves all counts together, then shows a result
 * in place of the list. Typed texts come from useCountInputs, and countsOf turns them into
 * quantities and differences on every render. Search, filter and scans decide only which rows are
 * drawn, so a count on a hidden row is still saved. Saving goes through a confirmation, and the
 * kept texts are forgotten only after the database has taken the counts.
 */
import { useMemo, useState } from 'react'
import { findScanTarget } from '../../catalog/codes/scan-lookup'
import { unknownCode } from '../../catalog/codes/scan-note'
import { useScannedCodes } from '../../catalog/codes/scanned-codes'
import { searchProducts } from '../../catalog/products/product-search'
import { listCountableProducts } from '../../catalog/stock/stock-list-store'
import { saveStockCount } from '../../catalog/stock/stock-store'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { dateFormat } from '../../core/format/date-format'
import { useNavigate } from '../../core/routes/navigate'
import { useUserId } from '../../core/shop/app-store'
import { LOCALE_TAGS } from '../../i18n/locale'
import { useLocale, useTermT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { useAction } from '../../ui/controls/use-action'
import { ResultView } from '../../ui/feedback/result-view'
import { StatusChip } from '../../ui/feedback/status-chip'
import { useSearch } from '../../ui/fields/use-search'
import { Row } from '../../ui/layout/box'
import { ConfirmDialog } from '../../ui/overlays/confirm-dialog'
import { ListPage } from '../../ui/page/list-page'
import { Screen } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'
import { CountRow } from './_opname/count-row'
import { COUNT_FILTERS, type CountFilter, countsOf, passesFilter } from './_opname/counts'
import { forgetCountInputs, useCountInputs } from './_opname/use-count-inputs'

/**
 * The number of products with a readable count, and what saveStockCount returned for them.
 */
interface Outcome {
  counted: number
  changed: number
}

/** The count of the whole shelf, saved at once. */
export function StockOpnameScreen() {
  const t = useTermT()
  const { back } = useNavigate()
  const [outcome, setOutcome] = useState<Outcome | null>(null)
  // Setting the outcome unmounts Counting, and its filter, search and scan state go with it.
  if (!outcome) return <Counting onSaved={setOutcome} />
  return (
    <Screen edges={['bottom']} footer={<Button label={t('opname.back')} onPress={back} />}>
      <ResultView art="saved" title={t('opname.doneTitle')} body={t('opname.doneBody', { ...outcome })} />
    </Screen>
  )
}

function Counting({ onSaved }: { onSaved: (outcome: Outcome) => void }) {
  const t = useTermT()
  const db = useDatabase()
  const locale = useLocale()
  const userId = useUserId()
  const { push } = useNavigate()
  const products = useFocusLoad(listCountableProducts)
  const search = useSearch()
  const [inputs, setInput] = useCountInputs(products.data ?? [])
  const [filter, setFilter] = useState<CountFilter>('all')
  // Rows stay while people type, whatever the filter says: else the 1 of a 12 would take its row away.
  const [held, setHeld] = useState(NONE)
  const [isAsking, setAsking] = useState(false)
  // The last scan puts its product first, whatever the filter says, and the cursor into its count.
  const [scanned, setScanned] = useState<{ id: string } | null>(null)
  // Apart from scanned, because the row stays on top after the cursor has arrived, while this
  // falls back to false at once.
  const [isSought, setSought] = useState(false)

  const all = products.data
  // Every keystroke in a count redraws the page; the memo spares a new search unless the list or
  // the query changed.
  const found = useMemo(() => searchProducts(all ?? [], search.query), [all, search.query])
  // Taken from all products and not from the found ones, so the totals and the save do not shrink
  // with a search.
  const counts = countsOf(all ?? [], inputs)
  const count = counts.size
  const diffs = [...counts.values()].filter(({ diff }) => diff !== 0).length
  // False while the list is still loading, since undefined is not 0.
  const isEmpty = all?.length === 0

  const save = useAction(async () => {
    const note = t('opname.note', { date: dateFormat(LOCALE_TAGS[locale]).format(Date.now()) })
    const changed = await saveStockCount(db, { counts: [...counts.values()], note, userId })
    // Must follow the write: if saving fails, the typed counts are still there. Left out, the
    // texts of products whose stock did not change would come back on the next visit.
    forgetCountInputs()
    onSaved({ counted: count, changed })
  })

  useScannedCodes(async (code) => {
    const target = await findScanTarget(db, code)
    if (!target) return unknownCode(t, code)
    const { variantId, unitId } = target
    const { id } = target.product
    // A code for a unit goes to the product's own page, and so does a product that is not in this
    // list. While the list is still loading, that holds for every known product.
    if (!unitId && all?.some((product) => product.id === id)) {
      // A new object for each scan, so the list gets a changed top even when the same product is
      // scanned twice.
      setScanned({ id })
      setSought(true)
    } else {
      // Its own page counts its variants and cartons, or says that it has no stock.
      push('stock/[id]', { id, variantId: variantId ?? undefined, unitId, mode: 'COUNT' })
    }
    return null
  })

  const tools = {
    search: {
      ...search,
      // A new search lets go of the held rows and the scanned one, which would otherwise stand
      // among the results without matching.
      setText(text: string) {
        search.setText(text)
        setHeld(NONE)
        setScanned(null)
      },
      placeholder: t('opname.search'),
      noMatch: t('opname.noMatch'),
    },
    filters: (
      <ChipGroup
        scroll
        bleed={16}
        label={t('opname.title')}
        options={COUNT_FILTERS.map((value) => ({ value, label: t(`opname.filter.${value}`) }))}
        value={filter}
        onChange={(value) => {
          setFilter(value)
          setHeld(NONE)
          setScanned(null)
        }}
      />
    ),
    above: ({ length: total }: readonly unknown[]) => (
      <>
        <AppText tone="secondary">{t('opname.intro')}</AppText>
        <Row style={CHIPS}>
          <StatusChip tone="info" dot={false} label={t('opname.progress', { done: count, total })} />
          {diffs > 0 && <StatusChip tone="warning" dot={false} label={t('opname.diffs', { count: diffs })} />}
        </Row>
      </>
    ),
    footer: (
      <Button
        label={count > 0 ? t('opname.save', { count }) : t('opname.saveNone')}
        disabled={count === 0}
        onPress={() => setAsking(true)}
      />
    ),
  }

  // The scanned product is taken from the whole list, so a search cannot hide it, and is left out
  // of the second part so that it does not appear twice. An empty list gets no search, filters or
  // save button.
  return (
    <>
      <ListPage
        load={products}
        skeleton={[64, 64, 64]}
        {...(!isEmpty && tools)}
        rowsOf={(countable) => [
          ...countable.filter(({ id }) => id === scanned?.id),
          ...found.filter(
            ({ id }) => id !== scanned?.id && (passesFilter(filter, counts.get(id)) || held.has(id)),
          ),
        ]}
        top={scanned}
        renderRow={(product) => (
          <CountRow
            product={product}
            text={inputs.get(product.id) ?? ''}
            diff={counts.get(product.id)?.diff}
            onChangeText={(text) => {
              // The whole product is passed because its present stock is stored beside the text.
              setInput(product, text)
              // With 12 in stock and the diff filter on, typing 1 differs by 11 but 12 matches;
              // holding the row keeps it there until the focus leaves the counts. The set is
              // copied because React ignores a state that is the same object.
              setHeld(new Set(held).add(product.id))
            }}
            onTypingEnd={() => setHeld(NONE)}
            isSought={isSought && product.id === scanned?.id}
            onFound={() => setSought(false)}
          />
        )}
        empty={
          isEmpty
            ? { art: 'products', title: t('opname.emptyTitle'), body: t('opname.emptyBody') }
            : { art: 'search', title: t('opname.noMatch'), compact: true }
        }
      />
      <ConfirmDialog
        visible={isAsking}
        title={t('opname.confirmTitle')}
        message={t('opname.confirmBody', { count, diffs })}
        confirmLabel={t('opname.confirm')}
        action={save}
        onCancel={() => setAsking(false)}
      />
    </>
  )
}

/**
 * One shared object: resetting to it when nothing is held is no change of state.
 */
const NONE: ReadonlySet<string> = new Set()
const CHIPS: Style = { flexWrap: 'wrap', gap: 4 }
