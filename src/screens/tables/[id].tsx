/*
 * Loads one dining table, or nothing for a new one, along with the other tables, and edits it in a
 * form. The other tables are there for checking the name before a save. The seats travel through
 * the form as text and become a number on saving. Deletion and the QR card need a stored table, so
 * a new one has neither.
 */
import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useRecordId } from '../../core/routes/navigate'
import { TABLE_BILL_REFUSALS } from '../../editions/fnb/sale/table-bill-error'
import {
  deleteDiningTable,
  getDiningTable,
  listDiningTables,
  saveDiningTable,
} from '../../editions/fnb/tables/dining-table-store'
import {
  DEFAULT_SEATS,
  type DiningTable,
  parseSeats,
  tableQrPayload,
  validateTableForm,
} from '../../editions/fnb/tables/dining-tables'
import { QrButtons } from '../../editions/fnb/tables/qr-buttons'
import { QrView } from '../../editions/fnb/tables/qr-view'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { SwitchRow } from '../../ui/controls/switch-row'
import { QuantityField } from '../../ui/fields/quantity-field'
import { TextField } from '../../ui/fields/text-field'
import { Box } from '../../ui/layout/box'
import { FormPage } from '../../ui/page/form-page'
import { LoadedPage } from '../../ui/page/loaded-page'
import { usePageHeader } from '../../ui/page/use-page-header'
import { AppText } from '../../ui/text/app-text'

/** Adds, changes or deletes one dining table, and shows its QR code. */
export function TableFormScreen() {
  const t = useT()
  const db = useDatabase()
  const id = useRecordId()
  // A null id stands for a table that does not exist yet. The title, the loader and the save all
  // go by it.
  const load = useFocusLoad(loadTableForm, id)
  usePageHeader({ title: t(id ? 'tables.editTitle' : 'tables.newTitle') })

  return (
    <LoadedPage load={load} skeleton={[56, 56, 56]} closesWhenGone>
      {({ table, others }) => (
        <FormPage
          start={{
            name: table?.name ?? '',
            seats: String(table?.seats ?? DEFAULT_SEATS),
            active: table?.active ?? true,
          }}
          refusals={[TABLE_BILL_REFUSALS]}
          check={(draft) => {
            // The check gives back codes rather than sentences. A name code is looked up in
            // NAME_ERRORS, any seats code gets the same one message, and a field without a code
            // stays without an error.
            const { name, seats } = validateTableForm(draft, others)
            return { name: name && t(NAME_ERRORS[name]), seats: seats && t('tables.error.seats') }
          }}
          onSave={async (draft, _, tell) => {
            // Only a missing result falls back to the default, since ?? would let a zero through.
            const seats = parseSeats(draft.seats) ?? DEFAULT_SEATS
            // The number is placed after the spread so that it replaces the seats text of the
            // draft. The outcome of the save goes to tell along with the trimmed name.
            tell(await saveDiningTable(db, id, { ...draft, seats }), draft.name.trim())
          }}
          deletion={
            table !== null && {
              label: t('tables.delete'),
              title: t('tables.deleteTitle'),
              message: t('tables.deleteBody', { name: table.name }),
              confirmLabel: t('tables.delete'),
              // The id comes from the loaded table, which is known to be present inside this
              // branch.
              onDelete: () => deleteDiningTable(db, table.id),
            }
          }
        >
          {(form) => (
            <>
              <TextField
                label={t('tables.nameField')}
                hint={t('tables.nameHint')}
                autoCapitalize="words"
                autoComplete="off"
                {...form.text('name')}
              />
              <QuantityField
                digits={2}
                label={t('tables.seatsField')}
                {...form.text('seats')}
                onSubmitEditing={form.submit}
              />
              <SwitchRow
                label={t('tables.activeLabel')}
                body={t('tables.activeBody')}
                {...form.choice('active')}
              />
              {table && <TableCode table={table} />}
            </>
          )}
        </FormPage>
      )}
    </LoadedPage>
  )
}

/**
 * Works from the stored table and not from the draft. The code is built from the id alone, so
 * changing the name or the seats leaves a card that is already printed matching its table.
 */
function TableCode({ table }: { table: DiningTable }) {
  const t = useT()
  return (
    <Card title={t('tables.qrTitle')}>
      <Box style={CODE}>
        <QrView value={tableQrPayload(table.id)} label={t('tables.qrTitle')} />
      </Box>
      <AppText variant="caption" tone="secondary">
        {t('tables.qrNote')}
      </AppText>
      <QrButtons tables={[table]} printLabel={t('tables.qrPrint')} sheetLabel={t('tables.qrSheet')} />
    </Card>
  )
}

/**
 * Tells two kinds of absence apart. A null id gives a form with table null, for adding. An id
 * without a record gives null for the whole result, which means the table is gone.
 */
async function loadTableForm(db: Statements, id: string | null) {
  const table = id === null ? null : await getDiningTable(db, id)
  if (id !== null && !table) return null
  // The table itself is taken out of the list, otherwise keeping its own name would count as
  // taken. With a null id nothing is filtered out.
  return { table, others: (await listDiningTables(db)).filter((other) => other.id !== id) }
}

/**
 * The keys are the name codes of validateTableForm. The const assertion keeps the values as exact
 * text keys, which t needs to accept them.
 */
const NAME_ERRORS = {
  'name-required': 'tables.error.nameRequired',
  'name-plus': 'tables.error.namePlus',
  'name-taken': 'tables.error.nameTaken',
} as const

/**
 * Clipping the overflow is what makes the rounded corners show on the QR picture inside.
 */
const CODE: Style = { alignSelf: 'center', borderRadius: 12, overflow: 'hidden' }
