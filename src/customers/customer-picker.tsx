import { useState } from 'react'
import { useDatabase } from '../core/database/database-context'
import { useFocusLoad } from '../core/database/use-focus-load'
import { useT } from '../i18n/use-t'
import type { Style } from '../theme/style'
import { Card } from '../ui/cards/card'
import { Button } from '../ui/controls/button'
import { useAction } from '../ui/controls/use-action'
import { EmptyState } from '../ui/feedback/empty-state'
import { Loaded } from '../ui/feedback/loaded'
import { TextField } from '../ui/fields/text-field'
import { RecordRow } from '../ui/lists/record-row'
import { PickerDialog } from '../ui/overlays/picker-dialog'
import { Avatar } from '../ui/pictures/avatar'
import { type CustomerRef, createCustomer, listCustomers } from './customer-store'

interface CustomerPickerProps {
  visible: boolean
  /** Offers a sale without a name. */
  allowNone?: boolean
  /** Null is the sale without a name. The caller clears `visible`, here and in `onClose`. */
  onPick: (customer: CustomerRef | null) => void
  onClose: () => void
}

/** Chooses a customer or adds one, over the whole window. What was typed is still there at the next opening. */
export function CustomerPicker({ visible, allowNone = false, onPick, onClose }: CustomerPickerProps) {
  const t = useT()
  const db = useDatabase()
  const [search, setSearch] = useState('')
  const [draft, setDraft] = useState(NOBODY)
  const add = useAction(async () => {
    if (!draft.name.trim()) return setDraft({ ...draft, lacksName: true })
    const customer = await createCustomer(db, draft)
    setDraft(NOBODY)
    onPick(customer)
  })

  return (
    <PickerDialog
      visible={visible}
      title={t('customer.pick')}
      search={{ placeholder: t('customer.search'), value: search, onChangeText: setSearch }}
      busy={add.busy}
      onClose={onClose}
    >
      {allowNone && <Choice name={t('customer.none')} onPress={() => onPick(null)} />}
      <Matches search={search} onPick={onPick} />
      <Card title={t('customer.newTitle')} style={NEW}>
        <TextField
          label={t('customer.name')}
          autoCapitalize="words"
          autoComplete="off"
          value={draft.name}
          error={draft.lacksName && t('field.required')}
          onChangeText={(name) => setDraft({ ...draft, name, lacksName: false })}
        />
        <TextField
          label={t('customer.phone')}
          hint={t('common.optional')}
          inputMode="tel"
          autoComplete="off"
          value={draft.phone}
          onChangeText={(phone) => setDraft({ ...draft, phone })}
          onSubmitEditing={add.run}
        />
        <Button label={t('customer.add')} action={add} />
      </Card>
    </PickerDialog>
  )
}

/** Exists only while the picker is open, so a hidden one reads nothing. */
function Matches({ search, onPick }: { search: string; onPick: (customer: CustomerRef) => void }) {
  const t = useT()
  const customers = useFocusLoad(listCustomers, search)
  return (
    <Loaded load={customers} keepEarlier skeleton={[64, 64]}>
      {(rows) =>
        rows.length === 0 && customers.data && !search.trim() ? (
          <EmptyState compact art="customers" title={t('customer.empty')} />
        ) : (
          rows.map((row) => <Choice key={row.id} {...row} onPress={() => onPick(row)} />)
        )
      }
    </Loaded>
  )
}

function Choice({ name, phone, onPress }: { name: string; phone?: string | null; onPress: () => void }) {
  const [letter = '?'] = name.trim()
  return (
    <RecordRow
      leading={<Avatar letters={letter.toUpperCase()} tone="pink" size={36} />}
      title={name}
      subtitle={phone}
      onPress={onPress}
    />
  )
}

const NOBODY = { name: '', phone: '', lacksName: false }

const NEW: Style = { marginTop: 8 }
