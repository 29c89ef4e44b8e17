/*
 * Shows cards, figures and record rows as they would appear around a sale, with amounts that agree
 * with one another. The month stepper is the one live part: it keeps a timestamp, derives its
 * neighbours from it and writes one of them back on a press. All other dates come from a fixed
 * moment, so the samples do not change from day to day.
 */
import { useState } from 'react'
import { shiftMonth } from '../../core/format/dates'
import { formatRupiah } from '../../core/format/money'
import { useDates } from '../../i18n/use-dates'
import { Card } from '../cards/card'
import { Divider } from '../cards/divider'
import { HeroCard } from '../cards/hero-card'
import { KeyValueRow } from '../cards/key-value-row'
import { SectionTitle } from '../cards/section-title'
import { StatTiles } from '../cards/stat-tiles'
import { IconButton } from '../controls/icon-button'
import { PeriodStepper } from '../controls/period-stepper'
import { TextLink } from '../controls/text-link'
import { StatusChip } from '../feedback/status-chip'
import { RecordRow } from '../lists/record-row'
import { Sample } from './sample'

export function RecordSamples() {
  const dates = useDates()
  // A shift of zero months passes the sale moment through the same function as later steps, so the
  // starting value is of the same kind as the ones set by the stepper.
  const [month, setMonth] = useState(shiftMonth(SOLD_AT, 0))
  // Used for the labels and for the handlers alike, so a button always leads to the month that it
  // names.
  const [before, after] = [shiftMonth(month, -1), shiftMonth(month, 1)]
  // The figures add up, so keep them in step when changing one. In the hero card 385,000 +
  // 4,000,000 makes 4,385,000. In the last cards 2 × 18,000 = 36,000, and with 15,000 for the
  // toast and 5,000 off the total is 46,000. The null in a subtitle list shows a row with one of
  // its parts absent.
  return (
    <>
      <Sample title="PeriodStepper, HeroCard, StatTiles">
        <PeriodStepper
          title={dates.monthYear(month)}
          previousLabel={dates.monthYear(before)}
          nextLabel={dates.monthYear(after)}
          onPrevious={() => setMonth(before)}
          onNext={() => setMonth(after)}
        />
        <HeroCard
          label="S-20260305-00012"
          value={formatRupiah(4_385_000)}
          caption={dates.longDateTime(SOLD_AT)}
          trailing={<StatusChip tone="success" solid label="Dibayar" />}
          figures={[
            { label: 'Tunai', value: formatRupiah(385_000) },
            { label: 'Transfer', value: formatRupiah(4_000_000) },
          ]}
        />
        <StatTiles
          stats={[
            { label: 'Tagihan', value: formatRupiah(1_212_500_000), caption: '8 kamar' },
            { label: 'Terlambat', value: '3', icon: 'time-outline', tone: 'danger' },
          ]}
        />
      </Sample>
      <Sample title="SectionTitle, RecordRow">
        <SectionTitle title="Riwayat" trailing={<TextLink label="Lihat semua" onPress={nothing} />} />
        <RecordRow
          icon="wallet-outline"
          iconTone="orange"
          title="Belanja stok di pasar induk untuk akhir pekan"
          subtitle={['Bahan', null, dates.dayMonth(SOLD_AT)]}
          amount={formatRupiah(12_450_000)}
          amountTone="orange"
          onPress={nothing}
        />
        <RecordRow
          title="Bu Ratna"
          subtitle={dates.dateTime(SOLD_AT)}
          chips={<StatusChip tone="danger" label="Lewat 3 hari" />}
          outline="danger"
          onPress={nothing}
        />
        <RecordRow
          icon="cube-outline"
          title="Gula pasir"
          subtitle="2 kg"
          onPress={nothing}
          trailing={<IconButton variant="danger" icon="trash-outline" label="Hapus" onPress={nothing} />}
        />
      </Sample>
      <Sample title="Card, KeyValueRow, Divider">
        <Card divided>
          <RecordRow plain title="Kopi susu" subtitle="2 × Rp 18.000" amount={formatRupiah(36_000)} />
          <RecordRow plain title="Roti bakar" amount={formatRupiah(15_000)} amountCaption="diretur 1" />
        </Card>
        <Card title="Ringkasan">
          <KeyValueRow label="Pelanggan" value="Koperasi Karyawan Sejahtera Bersama Abadi" />
          <KeyValueRow label="Diskon" caption="Kupon HEMAT" value={formatRupiah(-5000)} tone="success" />
          <Divider />
          <KeyValueRow strong label="Total" value={formatRupiah(46_000)} />
        </Card>
      </Sample>
    </>
  )
}

/**
 * Months count from zero, so 2 is March: 5 March 2026, 14:05 in the time zone of the device. The
 * day matches the one written in the sale number on the hero card.
 */
const SOLD_AT = new Date(2026, 2, 5, 14, 5).getTime()
const nothing = () => {}
