import { useState } from 'react'
import { Row } from '../box'
import { Button } from '../button'
import { ChipGroup } from '../chips'
import { TabHeader } from '../headers'
import { ListRow, ListSection } from '../list-rows'
import { MoneyField } from '../money-field'
import { FormSection } from '../screen'
import { StatusChip } from '../status-chip'
import { SwitchRow } from '../switch-row'

const PERIODS = ['Hari ini', '7 hari', 'Bulan ini'].map((label) => ({ value: label, label }))

/** One of each, to judge a look at a glance. */
export function LookSamples() {
  const [period, setPeriod] = useState('7 hari')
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
