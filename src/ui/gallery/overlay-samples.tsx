/*
 * Opens dialogs, sheets and a PIN prompt from a column of buttons, and shows an undo bar and a
 * floating button in place. One state value names the open overlay, and each overlay compares it
 * with its own name to get its visible prop. Cancelling, confirming and submitting all end in the
 * same close function, which also counts, so the caption shows whether an overlay closed once or
 * more often for one action.
 */
import { useState } from 'react'
import { wait } from '../../platform/wait'
import { Button } from '../controls/button'
import { ChipGroup } from '../controls/chips'
import { Fab } from '../controls/fab'
import { TextField } from '../fields/text-field'
import { Box } from '../layout/box'
import { ConfirmDialog } from '../overlays/confirm-dialog'
import { Sheet } from '../overlays/sheet'
import { UndoBar } from '../overlays/undo-bar'
import { PinPrompt } from '../pin/pin-prompt'
import { AppText } from '../text/app-text'
import { Sample } from './sample'

/**
 * A single value and not a flag per overlay, so two of them cannot be open at once. Null means
 * that none is.
 */
type Open = 'confirm' | 'delete' | 'sheet' | 'long' | 'pin' | null

export function OverlaySamples() {
  const [open, setOpen] = useState<Open>(null)
  // The size and the note live here and not inside the sheet, so they are still there when it is
  // opened again.
  const [size, setSize] = useState('Besar')
  const [name, setName] = useState('')
  const [closings, setClosings] = useState(0)
  // The count uses the updater form because close also runs after a wait, when the number seen by
  // that render may be out of date.
  const close = () => {
    setOpen(null)
    setClosings((count) => count + 1)
  }
  return (
    <>
      <Sample title="Dialogs">
        <Button label="Tutup kas" onPress={() => setOpen('confirm')} />
        <Button variant="danger" label="Hapus produk" onPress={() => setOpen('delete')} />
        <Button variant="secondary" label="Pilihan" onPress={() => setOpen('sheet')} />
        <Button variant="secondary" label="Lembar panjang" onPress={() => setOpen('long')} />
        <Button variant="secondary" label="Minta PIN" onPress={() => setOpen('pin')} />
        <AppText variant="caption">{`Ditutup ${closings} kali`}</AppText>
      </Sample>
      <Sample title="UndoBar, Fab" style={{ position: 'relative', height: 220 }}>
        <UndoBar label="Kopi susu gula aren dihapus" onUndo={() => {}} />
        <Box style={{ position: 'relative', height: 120 }}>
          <Fab label="Tambah produk" onPress={() => {}} />
        </Box>
      </Sample>
      <ConfirmDialog
        visible={open === 'confirm'}
        title="Tutup kas sekarang?"
        confirmLabel="Tutup kas"
        onConfirm={close}
        onCancel={close}
      />
      <ConfirmDialog
        visible={open === 'delete'}
        destructive
        title="Hapus Kopi susu?"
        message="Produk hilang dari daftar. Penjualan lama tetap tercatat."
        confirmLabel="Hapus"
        onConfirm={async () => {
          // Holds the promise open for a second, so the dialog stays up while the deletion seems
          // to run. Closing comes after the wait, or there would be no busy state to see.
          await wait(1000)
          close()
        }}
        onCancel={close}
      />
      <Sheet
        visible={open === 'sheet'}
        title="Kopi susu gula aren"
        subtitle="Rp 18.000"
        onClose={close}
        footer={<Button label="Tambah · Rp 18.000" onPress={close} />}
      >
        <ChipGroup
          label="Ukuran"
          options={['Kecil', 'Sedang', 'Besar'].map((value) => ({ value, label: value }))}
          value={size}
          onChange={setSize}
        />
        <TextField label="Catatan" hint="opsional" value={name} onChangeText={setName} />
      </Sheet>
      <PinPrompt
        visible={open === 'pin'}
        title="Hapus semua data"
        prompt="PIN pemilik"
        onSubmit={async () => {
          // The handler ignores what was typed, so any PIN it is given leads to the same second of
          // waiting and the same close.
          await wait(1000)
          close()
          return null
        }}
        onCancel={close}
      />
      <Sheet visible={open === 'long'} title="Syarat" onClose={close}>
        {Array.from({ length: 30 }, (_, index) => `Baris ${index + 1}`).map((line) => (
          <AppText key={line}>{line}</AppText>
        ))}
      </Sheet>
    </>
  )
}
