/*
 * Runs a complete list-and-edit flow on data in memory: search, add, edit, delete, a refused save
 * and a failing one. Pressing a row or an add button sets what is being edited, which opens the
 * form sheet with matching start values. Saving and deleting both build the new list from the rows
 * other than the edited one, and the page title counts the result.
 */
import { useState } from 'react'
import { formatRupiah, parseRupiah } from '../../core/format/money'
import { wait } from '../../platform/wait'
import { MoneyField } from '../fields/money-field'
import { TextField } from '../fields/text-field'
import { useSearch } from '../fields/use-search'
import { Box } from '../layout/box'
import { RecordRow } from '../lists/record-row'
import { FormSheet } from '../overlays/form-sheet'
import { PageHeader } from '../page/headers'
import { ListPage } from '../page/list-page'
import { usePageHeader } from '../page/use-page-header'

/**
 * Prices are strings because the form edits them as text. They are turned into numbers just for
 * display.
 */
const TOPPINGS = Array.from({ length: 2000 }, (_, index) => ({
  id: String(index),
  name: `Topping ${index + 1}`,
  price: String(2000 + index * 500),
}))
type Topping = (typeof TOPPINGS)[number]

/** A list page whose rows are edited in a form sheet. Saving takes a second, and fails for "Gagal". */
export function PatternSamples() {
  const search = useSearch()
  const [toppings, setToppings] = useState(TOPPINGS)
  // Null keeps the sheet closed, "new" opens it empty, and a topping opens it filled in.
  const [edited, setEdited] = useState<Topping | 'new' | null>(null)
  const known = edited === 'new' ? null : edited
  // Compares by reference, so the edited topping must be the very object from the list. For a new
  // one known is null and nothing drops out.
  const others = toppings.filter((topping) => topping !== known)
  // Shared by the list page and the page header. The header spreads it and then replaces the label
  // with a shorter one, while the sheet uses the full label as its title for a new topping.
  const add = { label: 'Topping baru', onPress: () => setEdited('new') }
  usePageHeader({ title: `${toppings.length} topping`, button: { ...add, label: 'Tambah', icon: 'add' } })

  return (
    <Box style={PAGE}>
      <PageHeader title="Topping" />
      <ListPage
        load={{ data: toppings, earlier: undefined, loading: false, failed: false, reload: async () => {} }}
        rowsOf={(all) => all.filter(({ name }) => name.includes(search.query))}
        search={{ ...search, placeholder: 'Cari topping', noMatch: 'Topping tidak ditemukan.' }}
        renderRow={(topping) => (
          <RecordRow
            title={topping.name}
            amount={formatRupiah(Number(topping.price))}
            onPress={() => setEdited(topping)}
          />
        )}
        empty={{ title: 'Belum ada topping.' }}
        add={add}
      />
      <FormSheet
        visible={edited !== null}
        onClose={() => setEdited(null)}
        title={known?.name ?? add.label}
        start={{ name: known?.name ?? '', price: known?.price ?? '' }}
        check={({ name, price }) => ({
          name: !name.trim() && 'Isi namanya',
          price: parseRupiah(price) === null && 'Isi harganya',
        })}
        onSave={async (draft, refuse) => {
          // Looks at the other rows only, so saving "Topping 5" under its own name is accepted,
          // but renaming it to "Topping 6" is refused while that row exists. This comes before the
          // wait, so the refusal shows at once.
          if (others.some(({ name }) => name === draft.name)) return refuse({ name: 'Nama sudah dipakai' })
          await wait(1000)
          // Thrown before the list is touched, so a failed save leaves the toppings as they were.
          if (draft.name === 'Gagal') throw new Error('The sample was told to fail')
          // An edit is a replacement: the old row is already missing from others, and the draft
          // goes to the top with a fresh id. An edited row thus moves to the front of the list.
          setToppings([{ id: crypto.randomUUID(), ...draft }, ...others])
        }}
        deletion={
          known !== null && {
            label: 'Hapus topping',
            message: `Hapus ${known.name}?`,
            onDelete: () => setToppings(others),
          }
        }
      >
        {(form) => (
          <>
            <TextField label="Nama" autoFocus {...form.text('name')} />
            <MoneyField label="Harga" onSubmitEditing={form.submit} {...form.money('price')} />
          </>
        )}
      </FormSheet>
    </Box>
  )
}

const PAGE = { height: 720, flexShrink: 0 } as const
