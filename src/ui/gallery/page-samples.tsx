/*
 * Sets a short form page and a very long list page next to each other, each in a box of fixed
 * height that plays the part of a phone screen. The form page has a footer button and the list
 * page a search field as list header and a floating button. Typed text is kept here, while the
 * list items are built once when the module loads.
 */
import { useState } from 'react'
import { formatRupiah } from '../../core/format/money'
import { Button } from '../controls/button'
import { Fab } from '../controls/fab'
import { SearchField } from '../fields/search-field'
import { TextField } from '../fields/text-field'
import { Box } from '../layout/box'
import { GridList } from '../lists/grid-list'
import { PageHeader, TabHeader } from '../page/headers'
import { FormSection, Screen } from '../page/screen'
import { AppText } from '../text/app-text'

interface Item {
  id: string
  name: string
  price: number
}

/**
 * Ten thousand rows put the list's handling of long data to the test. Every seventh name is long,
 * starting with "Produk 1" and then "Produk 8", so rows of unequal height mix. Prices rise by 250,
 * from 1000 for the first to 2,500,750 for the last.
 */
const ITEMS: readonly Item[] = Array.from({ length: 10_000 }, (_, index) => ({
  id: String(index),
  name: `Produk ${index + 1}${index % 7 === 0 ? ', nama panjang yang butuh lebih dari satu baris di layar kecil' : ''}`,
  price: 1000 + index * 250,
}))

/** A form page and a list page, side by side where there is room. */
export function PageSamples() {
  const [search, setSearch] = useState('')
  // Both fields of the form share this text, so typing in one shows in the other.
  const [name, setName] = useState('')
  return (
    <Box style={PAGES}>
      <Box style={PAGE}>
        <PageHeader title="Pelanggan baru" />
        <Screen scroll edges={['bottom']} footer={<Button label="Simpan" />}>
          <FormSection>
            <TextField label="Nama" value={name} onChangeText={setName} />
            <TextField label="Telepon" hint="opsional" inputMode="tel" value={name} onChangeText={setName} />
          </FormSection>
        </Screen>
      </Box>
      <Box style={PAGE}>
        <Screen padded={false} edges={['top']} header={<TabHeader title="Produk" />}>
          <GridList
            data={ITEMS}
            keyExtractor={(item) => item.id}
            renderItem={drawItem}
            contentStyle={{ padding: 16, paddingBottom: 88 }}
            header={
              <SearchField
                aria-label="Cari produk"
                placeholder="Cari produk"
                value={search}
                onChangeText={setSearch}
                style={{ marginBottom: 12 }}
              />
            }
          />
          <Fab label="Tambah" onPress={() => {}} />
        </Screen>
      </Box>
    </Box>
  )
}

/**
 * Defined outside the component, so the list gets the same function on each render.
 */
const drawItem = (item: Item) => (
  <FormSection>
    <AppText variant="label">{item.name}</AppText>
    <AppText tone="accent">{formatRupiah(item.price)}</AppText>
  </FormSection>
)

/**
 * Two pages stand side by side from 696 px on, which is 340 + 340 + 16 for the gap. Below that the
 * second one wraps under the first.
 */
const PAGES = { flexDirection: 'row', flexWrap: 'wrap', gap: 16 } as const
/**
 * The relative position makes this box the reference for absolutely placed children, so they stay
 * inside their own page.
 */
const PAGE = { flex: '1 1 340px', height: 720, position: 'relative' } as const
