import { useState } from 'react'
import type { Statements } from '../core/database/database'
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
import { useUnsaved } from '../ui/fields/use-unsaved'
import { useIsTypingLow } from '../ui/layout/use-is-typing-low'
import { RecordRow } from '../ui/lists/record-row'
import { PickerDialog } from '../ui/overlays/picker-dialog'
import { Avatar } from '../ui/pictures/avatar'
import { newCustomerFrom } from './customer-search'
import { type CustomerForm, type CustomerRef, createCustomer, listCustomers } from './customer-store'

interface CustomerPickerProps {
  visible: boolean
  /** Offers a sale without a name. */
  allowNone?: boolean
  /** A name that was written down without a customer: it is searched for until something else is typed. */
  named?: string | null
  /** Null is the sale without a name. The caller clears `visible`, here and in `onClose`. */
  onPick: (customer: CustomerRef | null) => void
  onClose: () => void
}

/** Chooses a customer or adds one, over the whole window. The search is still there at the next opening. */
export function CustomerPicker({ visible, allowNone = false, named, onPick, onClose }: CustomerPickerProps) {
  const t = useT()
  const db = useDatabase()
  const [searched, setSearch] = useState<string | null>(null)
  const search = searched ?? named ?? ''
  const [typed, setTyped] = useState(NOTHING_TYPED)
  const found = useFocusLoad(findCustomers, visible, search)
  const isTypingLow = useIsTypingLow()
  // Whoever was not added after all must not stand there when the next one is.
  if (!visible && typed !== NOTHING_TYPED) setTyped(NOTHING_TYPED)
  const isUnknown = search.trim() !== '' && (found.data ?? found.earlier)?.isNobody
  // Whoever was searched for in vain need not be typed again.
  const { name, phone } = { ...newCustomerFrom(isUnknown ? search : ''), ...typed.fields }
  const add = useAction(async () => {
    if (!name.trim()) return setTyped({ ...typed, lacksName: true })
    const customer = await createCustomer(db, { name, phone })
    setTyped(NOTHING_TYPED)
    onPick(customer)
  })

  return (
    <PickerDialog
      visible={visible}
      title={t('customer.pick')}
      search={{
        placeholder: t('customer.search'),
        autoCapitalize: 'words',
        value: search,
        onChangeText: (text) => {
          setSearch(text)
          setTyped({ ...typed, fields: withoutSearched(typed.fields, text) })
        },
      }}
      busy={add.busy}
      onClose={onClose}
    >
      {/* Whoever looks for a name has no use for it, and what adds the name needs the room. */}
      {allowNone && !isUnknown && <Choice name={t('customer.none')} onPress={() => onPick(null)} />}
      <Loaded load={found} keepEarlier={found.earlier !== UNREAD} skeleton={[64, 64]}>
        {({ rows, isNobody }) =>
          isNobody && !search.trim() ? (
            <EmptyState compact art="customers" title={t('customer.empty')} />
          ) : (
            rows.map((row) => <Choice key={row.id} {...row} onPress={() => onPick(row)} />)
          )
        }
      </Loaded>
      <Card title={isTypingLow ? undefined : t('customer.newTitle')} isForm style={NEW}>
        <TextField
          label={t('customer.name')}
          autoCapitalize="words"
          autoComplete="off"
          value={name}
          error={typed.lacksName && !name.trim() && t('field.required')}
          onChangeText={(text) => setTyped({ fields: { ...typed.fields, name: text }, lacksName: false })}
        />
        <TextField
          label={t('customer.phone')}
          hint={t('common.optional')}
          inputMode="tel"
          autoComplete="off"
          value={phone}
          onChangeText={(text) => setTyped({ ...typed, fields: { ...typed.fields, phone: text } })}
          onSubmitEditing={add.run}
        />
        <Button label={t('customer.add')} action={add} />
        <Unsaved fields={typed.fields} />
      </Card>
    </PickerDialog>
  )
}

/** Inside the dialog, so that Back asks before it is left; "Cancel" is an answer itself. */
function Unsaved({ fields }: Pick<Typed, 'fields'>) {
  useUnsaved(Object.values(fields).some((text) => text.trim() !== ''))
  return null
}

interface Found {
  rows: CustomerRef[]
  isNobody: boolean
}

async function findCustomers(db: Statements, isOpen: boolean, search: string): Promise<Found> {
  if (!isOpen) return UNREAD
  const rows = await listCustomers(db, search)
  return { rows, isNobody: rows.length === 0 }
}

/** A hidden picker reads nothing. */
const UNREAD: Found = { rows: [], isNobody: false }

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

interface Typed {
  /** Only what was typed: the others follow the search. */
  fields: Partial<Pick<CustomerForm, 'name' | 'phone'>>
  lacksName: boolean
}

/** A search for a name takes the place of the name that was typed before it, and one for a number that of the number. */
function withoutSearched({ name, phone }: Typed['fields'], search: string): Typed['fields'] {
  const searched = newCustomerFrom(search)
  return {
    ...(name !== undefined && !searched.name && { name }),
    ...(phone !== undefined && !searched.phone && { phone }),
  }
}

const NOTHING_TYPED: Typed = { fields: {}, lacksName: false }

const NEW: Style = { marginTop: 8 }
