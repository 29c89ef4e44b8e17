/*
 * Lists the price items of one product type and lets the user add, edit or delete them. The items
 * are loaded together and filtered on the screen, so changing type needs no new query. Two pieces
 * of state steer the overlays: `task` says which one is open and `item` says what it is about. A
 * tap opens the sheet, a long press the question, and the button below opens the sheet without an
 * item.
 */
import { useState } from 'react'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah } from '../../core/format/money'
import { typeOptions } from '../../editions/konter/konter-looks'
import { PPOB_TYPES, type PpobType } from '../../editions/konter/konter-types'
import {
  deletePriceItem,
  itemCost,
  type KonterPriceItem,
  listPriceItems,
} from '../../editions/konter/tariffs/tariff-store'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { RecordRow } from '../../ui/lists/record-row'
import { ConfirmDialog } from '../../ui/overlays/confirm-dialog'
import { ListPage } from '../../ui/page/list-page'
import { AppText } from '../../ui/text/app-text'
import { PriceItemSheet } from './_prices/price-item-sheet'

/** The products that the counter's form offers with one tap. */
export function KonterPricesScreen() {
  const t = useT()
  const db = useDatabase()
  const items = useFocusLoad(listPriceItems)
  const [type, setType] = useState<PpobType>('PULSA')
  // The item outlasts its sheet and its question, which keep their words while they slide away.
  const [item, setItem] = useState<KonterPriceItem | null>(null)
  // At most one of the sheet and the question is open, as both read this one value; null closes
  // them.
  const [task, setTask] = useState<'edit' | 'delete' | null>(null)
  // Sets the item and the task together, so an overlay never opens on the item of an earlier one.
  // A null item with 'edit' means a new product, which gets the type that is chosen on the screen.
  const begin = (next: typeof task, chosen: KonterPriceItem | null) => {
    setItem(chosen)
    setTask(next)
  }
  // Leaves `item` alone on purpose: clearing it would also remove the question at once, since that
  // is rendered only while there is a deletion.
  const end = () => setTask(null)
  const ofType = (all: readonly KonterPriceItem[]) => all.filter((each) => each.type === type)
  // Shared by the sheet and the question, so both use the same words and the same delete. Without
  // an item it is null, which the sheet receives as false: a product not yet stored has nothing to
  // delete.
  const deletion = item && {
    label: t('konter.prices.delete'),
    message: t('konter.prices.deleteBody', { name: item.name }),
    // Resolves once the list has been reloaded. The question closes after that, so the deleted row
    // is gone by then; if the delete or the reload fails, `end` is not reached.
    onDelete: () => deletePriceItem(db, item.id).then(items.reload),
  }
  // A row's margin is its price less `itemCost`: a price of 12,000 with a cost of 10,500 shows
  // 1,500. The hint below goes by the filtered items, so it is absent when the chosen type has
  // none, even if other types do.
  return (
    <>
      <ListPage
        load={items}
        rowsOf={ofType}
        maxColumns={1}
        filters={
          <ChipGroup
            scroll
            bleed={16}
            label={t('konter.typeLabel')}
            options={typeOptions(t, PPOB_TYPES)}
            value={type}
            onChange={setType}
          />
        }
        above={() => <AppText tone="secondary">{t('konter.prices.body')}</AppText>}
        renderRow={(row) => (
          <RecordRow
            title={row.name}
            subtitle={t('konter.prices.rowSub', {
              cost: formatRupiah(itemCost(row)),
              margin: formatRupiah(row.price - itemCost(row)),
            })}
            amount={formatRupiah(row.price)}
            onPress={() => begin('edit', row)}
            onLongPress={() => begin('delete', row)}
          />
        )}
        below={(all) =>
          ofType(all).length > 0 && (
            <AppText variant="caption" tone="muted" style={HINT}>
              {t('konter.prices.hint')}
            </AppText>
          )
        }
        empty={{ icon: 'list-outline', title: t('konter.prices.empty'), compact: true }}
        footer={<Button label={t('konter.prices.add')} icon="add" onPress={() => begin('edit', null)} />}
      />
      <PriceItemSheet
        visible={task === 'edit'}
        type={type}
        item={item}
        deletion={deletion ?? false}
        onClose={end}
        reload={items.reload}
      />
      {deletion && (
        <ConfirmDialog
          visible={task === 'delete'}
          title={deletion.label}
          message={deletion.message}
          confirmLabel={t('common.delete')}
          destructive
          onConfirm={() => deletion.onDelete().then(end)}
          onCancel={end}
        />
      )}
    </>
  )
}

const HINT: Style = { textAlign: 'center', paddingTop: 12 }
