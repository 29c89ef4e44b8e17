/*
 * Lists the dining tables and leads to the form for each of them or for a new one. Below the list
 * it offers printing the QR cards of all active tables at once, worked out from the same loaded
 * rows. Tables out of use stay in the list, with a duller icon and a chip.
 */
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useNavigate } from '../../core/routes/navigate'
import { listDiningTables } from '../../editions/fnb/tables/dining-table-store'
import { QrButtons } from '../../editions/fnb/tables/qr-buttons'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { StatusChip } from '../../ui/feedback/status-chip'
import { Box } from '../../ui/layout/box'
import { RecordRow } from '../../ui/lists/record-row'
import { ListPage } from '../../ui/page/list-page'

/** The restaurant's dining tables, and the QR cards of those in use. */
export function TablesScreen() {
  const t = useT()
  const navigate = useNavigate()
  const tables = useFocusLoad(listDiningTables)
  // For a new table the word new takes the place of the id on the same route, so the add button
  // and the rows can share this helper.
  const open = (id: string) => navigate.push('tables/[id]', { id })

  return (
    <ListPage
      load={tables}
      skeleton={[56, 56, 56]}
      maxColumns={5}
      above={() => <Button label={t('tables.add')} icon="add" onPress={() => open('new')} />}
      renderRow={({ id, name, seats, active }) => (
        <RecordRow
          icon="restaurant-outline"
          iconTone={active ? 'amber' : 'slate'}
          title={name}
          subtitle={t('tables.seats', { count: seats })}
          trailing={!active && <StatusChip label={t('tables.inactive')} dot={false} />}
          onPress={() => open(id)}
        />
      )}
      below={(rows) => {
        // Inactive tables get no card here. With eight tables of which two are inactive, the label
        // counts six and six are handed to the buttons. With none active the whole block is left
        // out.
        const active = rows.filter((table) => table.active)
        return (
          active.length > 0 && (
            <Box style={PRINTING}>
              <QrButtons
                tables={active}
                printLabel={t('tables.qrPrintAll', { count: active.length })}
                sheetLabel={t('tables.qrSheetAll')}
              />
            </Box>
          )
        )
      }}
      empty={{ art: 'table', title: t('tables.emptyTitle'), body: t('tables.emptyBody') }}
    />
  )
}

const PRINTING: Style = { gap: 8, marginTop: 16, flexShrink: 0 }
