/*
 * Shows list rows, a grid and empty states with fixed content and no state of its own. The rows
 * differ by which props they are given, so comparing neighbours shows what a subtitle, a badge, an
 * icon tone or the danger tone adds.
 */
import { Button } from '../controls/button'
import { EmptyState } from '../feedback/empty-state'
import { Box } from '../layout/box'
import { Grid } from '../layout/grid'
import { ListRow, ListSection } from '../lists/list-rows'
import { FormSection } from '../page/screen'
import { AppText } from '../text/app-text'
import { Sample } from './sample'

/**
 * Given to rows so that they count as pressable, though a press has no effect.
 */
const nothing = () => {}

/**
 * The "Cadangan" row has no onPress, which shows a row that just informs beside those that can be
 * pressed. The grid gets five cells against a maximum of four columns, so even at full width one
 * cell goes to a second row.
 */
export function ListSamples() {
  return (
    <>
      <ListSection title="Toko">
        <ListRow
          icon="storefront-outline"
          iconTone="blue"
          title="Data toko"
          subtitle="Nama, alamat dan logo di struk"
          onPress={nothing}
        />
        <ListRow
          icon="print-outline"
          iconTone="orange"
          title="Printer"
          badge="Belum dipasang"
          onPress={nothing}
        />
        <ListRow icon="people-outline" iconTone="violet" title="Karyawan" onPress={nothing} />
        <ListRow icon="cloud-upload-outline" title="Cadangan" subtitle="Hanya informasi" />
        <ListRow icon="log-out-outline" tone="danger" title="Keluar" onPress={nothing} />
      </ListSection>
      <Sample title="Grid">
        <Grid min={140} max={4}>
          {['Tunai', 'QRIS', 'Transfer', 'Kasbon', 'Lainnya'].map((name) => (
            <FormSection key={name}>
              <AppText variant="label">{name}</AppText>
            </FormSection>
          ))}
        </Grid>
      </Sample>
      <Box>
        <EmptyState
          art="search"
          title="Tidak ada hasil"
          body="Coba kata lain atau hapus penyaring."
          action={<Button variant="secondary" label="Hapus penyaring" />}
        />
      </Box>
      <FormSection>
        <EmptyState compact icon="people-outline" title="Belum ada pelanggan" />
      </FormSection>
    </>
  )
}
