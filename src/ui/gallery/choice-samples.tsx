/*
 * Shows the fields, choices, notices and icon buttons, with the state that makes some of them
 * react. Each bound control gets its value from a `useState` here and hands the new one back to
 * the setter, while samples that need no reaction share one empty handler. The button inside the
 * red notice reaches further: it copies a number and then changes the message at the end of that
 * group.
 */
import { useState } from 'react'
import { copyText } from '../../platform/clipboard'
import { Button } from '../controls/button'
import { CheckRow, RadioRows } from '../controls/choice-rows'
import { IconButton } from '../controls/icon-button'
import { FoldingNotice, type Message, MessageLine, Notice, PressableNotice } from '../feedback/notice'
import { PickerRow } from '../fields/picker-row'
import { QuantityField } from '../fields/quantity-field'
import { TimeField } from '../fields/time-field'
import { IconBadge } from '../pictures/icon-badge'
import { Sample } from './sample'

export function ChoiceSamples() {
  // Text, not a number: a half-typed amount must be able to stand in the field.
  const [quantity, setQuantity] = useState('2,5')
  // `TimeField` passes what is typed through `typedClock` first, so this holds the result and not
  // the raw keys.
  const [time, setTime] = useState('')
  // Null means that no one is picked. Clearing the row leads there, and pressing it sets the
  // second name whatever stood before. The type is spelled out because the first value alone would
  // rule null out.
  const [customer, setCustomer] = useState<string | null>('Bu Ratna')
  // Must equal the `value` of an entry in `MODES`. It is inferred as a plain string, so a misspelt
  // one would still compile here.
  const [mode, setMode] = useState('queue')
  const [isSpicy, setSpicy] = useState(false)
  // Starts as an error, so that a successful copy shows the other tone too. Without the type
  // argument `tone` would widen to `string`.
  const [message, setMessage] = useState<Message>({ tone: 'danger', text: 'Isi nomor HP pelanggan.' })
  // The message changes only once `copyText` has resolved; if it rejects, the earlier message
  // stays.
  const copy = async () => {
    await copyText('1234567890')
    setMessage({ tone: 'success', text: 'Nomor disalin.' })
  }
  return (
    <>
      <Sample title="QuantityField, TimeField, PickerRow">
        <QuantityField label="Jumlah" unit="karung" value={quantity} onChangeText={setQuantity} />
        <TimeField label="Jam" hint="JJ:MM" value={time} onChangeText={setTime} />
        <PickerRow
          label="Pelanggan"
          icon="person-outline"
          value={customer}
          detail="0812 0000 1111"
          placeholder="Pilih pelanggan"
          onPress={() => setCustomer('Pak Dedi')}
          clear={{ label: 'Lepas pelanggan', onPress: () => setCustomer(null) }}
        />
        <PickerRow
          label="Kamar"
          value={null}
          placeholder="Pilih kamar"
          error="Wajib diisi"
          onPress={nothing}
        />
      </Sample>
      <Sample title="RadioRows, CheckRow, IconBadge">
        <RadioRows label="Cara melayani" options={MODES} value={mode} onChange={setMode} />
        <CheckRow label="Level pedas" checked={isSpicy} onChange={setSpicy} />
      </Sample>
      <Sample title="Notice, PressableNotice, FoldingNotice, MessageLine">
        <Notice text="Uang laci mengurangi uang yang seharusnya ada di laci." />
        <PressableNotice
          tone="warning"
          title="3 barang hampir kedaluwarsa"
          text="Lihat daftarnya."
          onPress={nothing}
        />
        <FoldingNotice title="Ada obat keras di keranjang" text="Minta resep dokter." />
        <Notice tone="danger" text="Transfer belum diterima.">
          <Button variant="secondary" label="Salin nomor rekening" onPress={copy} />
        </Notice>
        <MessageLine message={message} />
      </Sample>
      <Sample title="IconButton" style={LINE}>
        <IconButton icon="create-outline" label="Ubah" onPress={nothing} />
        <IconButton variant="soft" icon="add" label="Tambah" onPress={nothing} />
        <IconButton variant="outlined" icon="print-outline" label="Cetak" onPress={nothing} />
        <IconButton variant="danger" icon="trash-outline" label="Hapus" onPress={nothing} />
        <IconButton variant="soft" icon="add" label="Tambah" disabled onPress={nothing} />
        <IconButton variant="soft" icon="add" label="Tambah" loading onPress={nothing} />
      </Sample>
    </>
  )
}

/**
 * Built once when the module loads, so every draw passes the same array and the same badge
 * elements.
 */
const MODES = [
  {
    value: 'queue',
    label: 'Antrean',
    body: 'Dilayani menurut nomor.',
    leading: <IconBadge icon="people-outline" tone="blue" />,
  },
  {
    value: 'appointment',
    label: 'Janji temu',
    body: 'Pelanggan memilih jam.',
    leading: <IconBadge icon="calendar-outline" tone="pink" />,
  },
]
const LINE = { flexDirection: 'row' } as const
/**
 * For samples that show only their look, such as the disabled and the loading button.
 */
const nothing = () => {}
