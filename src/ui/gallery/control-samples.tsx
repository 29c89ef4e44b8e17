/*
 * Shows buttons, chip groups, a stepper and switches, with state kept here so that the controls
 * respond to use. Handlers passed as props write to that state, and the new values flow back into
 * the controls on the next render. Several controls share one value on purpose, so changing one of
 * them moves its neighbours. Two async actions stand in for slow and failing work, and a button is
 * given the whole action object instead of a press handler.
 */
import { useState } from 'react'
import { wait } from '../../platform/wait'
import { Button, type ButtonVariant } from '../controls/button'
import { ButtonRow } from '../controls/button-row'
import { ChipGroup, MultiChipGroup } from '../controls/chips'
import { Stepper } from '../controls/stepper'
import { SwitchRow } from '../controls/switch-row'
import { useAction } from '../controls/use-action'
import { AppText } from '../text/app-text'
import { Sample } from './sample'

const VARIANTS: readonly ButtonVariant[] = ['primary', 'secondary', 'ghost', 'danger']
/**
 * Value and label are the same text, so the period state holds exactly what the chip shows.
 */
const PERIODS = ['Hari ini', '7 hari', 'Bulan ini', 'Bulan lalu', 'Semua', 'Pilih tanggal'].map((label) => ({
  value: label,
  label,
}))

export function ControlSamples() {
  // Shared by three chip groups. The filled one gets just the first three options, so picking
  // "Semua" in another group leaves it with a value that is not among its own chips.
  const [period, setPeriod] = useState('7 hari')
  // A toggle removes a day that is present and appends one that is not, so the order is that of
  // tapping: ["Senin"] becomes ["Senin", "Rabu"], and tapping "Senin" again leaves ["Rabu"].
  const [days, setDays] = useState<string[]>(['Senin'])
  const [isOn, setOn] = useState(true)
  // The stepper's lower limit is canLess, which is false at the starting value of 1. There is no
  // upper limit.
  const [quantity, setQuantity] = useState(1)
  // Raised before the wait, so the caption counts runs that have started and shows at once if a
  // second press during the 1.5 seconds got through.
  const [runs, setRuns] = useState(0)
  const slow = useAction(async () => {
    setRuns((count) => count + 1)
    await wait(1500)
  })
  // Waits before it throws, so the busy state can be seen ahead of the failure.
  const failing = useAction(async () => {
    await wait(600)
    throw new Error('Sample')
  })
  // The second switch shows the opposite of isOn and negates what it reports, so switching it on
  // turns the first one off.
  return (
    <>
      <Sample title="Button">
        {VARIANTS.map((variant) => (
          <Button key={variant} variant={variant} label={`Simpan (${variant})`} />
        ))}
      </Sample>
      <Sample title="Button: icon, disabled, loading, action">
        <Button icon="print-outline" label="Cetak struk" />
        <ButtonRow>
          <Button variant="secondary" disabled label="Nonaktif" />
          <Button loading label="Memuat" />
        </ButtonRow>
        <Button action={slow} label="Lama (1,5 detik)" />
        <AppText variant="caption">{`Dijalankan ${runs} kali`}</AppText>
        <ButtonRow>
          <Button action={failing} variant="secondary" label="Gagal" />
          <Button variant="secondary" label="Bagikan" />
        </ButtonRow>
      </Sample>
      <Sample title="ChipGroup">
        <ChipGroup label="Periode" options={PERIODS} value={period} onChange={setPeriod} />
        <ChipGroup scroll bleed={16} label="Periode" options={PERIODS} value={period} onChange={setPeriod} />
        <ChipGroup filled label="Periode" options={PERIODS.slice(0, 3)} value={period} onChange={setPeriod} />
      </Sample>
      <Sample title="MultiChipGroup">
        <MultiChipGroup
          options={['Senin', 'Selasa', 'Rabu'].map((label) => ({ value: label, label }))}
          selected={days}
          onToggle={(day) =>
            setDays(days.includes(day) ? days.filter((known) => known !== day) : [...days, day])
          }
        />
      </Sample>
      <Sample title="Stepper">
        <Stepper
          value={String(quantity)}
          canLess={quantity > 1}
          onLess={() => setQuantity(quantity - 1)}
          onMore={() => setQuantity(quantity + 1)}
          lessLabel="Kurangi"
          moreLabel="Tambah"
        />
      </Sample>
      <Sample title="SwitchRow" style={{ gap: 0 }}>
        <SwitchRow
          label="Cetak otomatis"
          body="Struk dicetak begitu pembayaran selesai."
          value={isOn}
          onChange={setOn}
        />
        <SwitchRow label="Bunyi" value={!isOn} onChange={(value) => setOn(!value)} />
        <SwitchRow disabled label="Tidak tersedia" value onChange={setOn} />
      </Sample>
    </>
  )
}
