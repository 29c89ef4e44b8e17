/*
 * Puts a header, chips, form controls, status chips, list rows and buttons on one short page. The
 * chips, the price and the switch keep their state here and can be changed, while the buttons and
 * rows do nothing. That lets selected, filled and switched-on states be compared across themes
 * without setting anything up first.
 */
import { useState } from 'react'
import { Button } from '../controls/button'
import { ChipGroup } from '../controls/chips'
import { SwitchRow } from '../controls/switch-row'
import { StatusChip } from '../feedback/status-chip'
import { MoneyField } from '../fields/money-field'
import { Row } from '../layout/box'
import { ListRow, ListSection } from '../lists/list-rows'
import { TabHeader } from '../page/headers'
import { FormSection } from '../page/screen'

/**
 * Label and value are equal, so the starting period below must be spelled exactly like one of
 * these entries to show as selected.
 */
const PERIODS = ['Hari ini', '7 hari', 'Bulan ini'].map((label) => ({ value: label, label }))

/** One of each, to judge a look at a glance. */
export function LookSamples() {
  const [period, setPeriod] = useState('7 hari')
  // Digits without separators, held as a string, as the money field takes and reports its value.
  const [price, setPrice] = useState('125000')
  const [isOn, setOn] = useState(true)
  return (
    <>
      <TabHeader title="Produk" />
      <ChipGroup label="Periode" options={PERIODS} value={period} onChange={setPeriod} />
      <FormSection>
        <MoneyField label="Harga jual" hint="per pcs" value={price} onChangeValue={setPrice} />
        <SwitchRow label="Lacak stok" value={isOn} onChange={setOn} />
        <Row style={{ gap: 8 }}>
          <StatusChip tone="success" label="Lunas" />
          <StatusChip tone="warning" label="Menipis" />
          <StatusChip tone="danger" label="Batal" />
        </Row>
      </FormSection>
      <ListSection title="Toko">
        <ListRow icon="print-outline" iconTone="orange" title="Printer" badge="Baru" onPress={() => {}} />
        <ListRow icon="log-out-outline" tone="danger" title="Keluar" onPress={() => {}} />
      </ListSection>
      <Button label="Simpan" />
      <Button variant="secondary" label="Nanti saja" />
    </>
  )
}
