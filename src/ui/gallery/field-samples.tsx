/*
 * Shows the input fields in a small product form that can really be checked, next to a search
 * field and a field fixed in its error state. Values live here as strings and go down to the
 * fields, whose change handlers write them back. The form check is rebuilt from the current values
 * on each render, and its errors return to the fields through their error props.
 */
import { useState } from 'react'
import { Button } from '../controls/button'
import { ChipGroup } from '../controls/chips'
import { DateField } from '../fields/date-field'
import { Field } from '../fields/field'
import { MoneyField } from '../fields/money-field'
import { SearchField } from '../fields/search-field'
import { TextField } from '../fields/text-field'
import { useFormCheck } from '../fields/use-form-check'
import { FormSection } from '../page/screen'
import { Sample } from './sample'

export function FieldSamples() {
  const [search, setSearch] = useState('')
  const [name, setName] = useState('')
  // Money is held as plain digits without separators, so the empty string means that no price was
  // entered.
  const [price, setPrice] = useState('1250000')
  const [cost, setCost] = useState('')
  const [date, setDate] = useState('2026-03-05')
  const [note, setNote] = useState('')
  // Starts undefined, so no chip is chosen and the unit check has something to report.
  const [unit, setUnit] = useState<string>()
  // An entry is a message when the value is wrong and false when it is fine. A name of three
  // spaces fails because it is trimmed first. Cost, date and note have no entry, so they never
  // hold the form back.
  const form = useFormCheck({
    name: !name.trim() && 'Isi nama produk.',
    price: !price && 'Isi harga jual.',
    unit: !unit && 'Pilih satuan.',
  })
  return (
    <>
      <SearchField
        aria-label="Cari produk"
        placeholder="Cari produk"
        value={search}
        onChangeText={setSearch}
      />
      <Sample title="A form">
        <FormSection>
          <TextField
            label="Nama produk"
            placeholder="Contoh: Kopi susu"
            value={name}
            onChangeText={setName}
            error={form.errors.name}
          />
          <MoneyField label="Harga jual" value={price} onChangeValue={setPrice} error={form.errors.price} />
          <MoneyField label="Harga modal" hint="opsional" value={cost} onChangeValue={setCost} />
          <Field label="Satuan" error={form.errors.unit}>
            <ChipGroup
              options={['pcs', 'kg', 'liter'].map((value) => ({ value, label: value }))}
              value={unit}
              onChange={setUnit}
            />
          </Field>
          <DateField label="Tanggal" value={date} onChangeText={setDate} />
          <TextField multiline label="Catatan" hint="opsional" value={note} onChangeText={setNote} />
        </FormSection>
        <Button label="Simpan" onPress={() => void form.check()} />
      </Sample>
      <Sample title="Wrong">
        <TextField label="Nomor telepon" value="0812" error="Nomor terlalu pendek." inputMode="tel" />
      </Sample>
    </>
  )
}
