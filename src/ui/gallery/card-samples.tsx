import { STATUS_TONES } from '../../theme/tones'
import { AnimatedBar } from '../animated-bar'
import { AppText } from '../app-text'
import { Row } from '../box'
import { GrosirPill } from '../grosir-pill'
import { HeroGradient } from '../hero-gradient'
import { formatRupiah } from '../money'
import { Breathe, Skeleton } from '../placeholders'
import { PriceTag } from '../price-tag'
import { Spinner } from '../spinner'
import { StatusChip } from '../status-chip'
import { Sample } from './sample'

export function CardSamples() {
  return (
    <>
      <HeroGradient style={{ borderRadius: 18, padding: 20, gap: 4 }}>
        <AppText variant="label" style={{ color: 'inherit' }}>
          Penjualan hari ini
        </AppText>
        <AppText variant="display" style={{ color: 'inherit' }}>
          {formatRupiah(4_385_000)}
        </AppText>
      </HeroGradient>
      <Sample title="StatusChip" style={WRAP}>
        {STATUS_TONES.map((tone) => (
          <StatusChip key={tone} tone={tone} label={tone} />
        ))}
        <StatusChip tone="success" solid label="Lunas" />
        <StatusChip tone="warning" icon="time-outline" label="Menunggu" />
        <StatusChip dot={false} label="+12%" />
      </Sample>
      <Sample title="GrosirPill" style={WRAP}>
        <GrosirPill text="Grosir ≥ 10" price="Rp 9.000" />
        <GrosirPill stacked text="Grosir ≥ 10" price="Rp 9.000" />
        <GrosirPill icon qty="10" text="Grosir ≥ 10" price="Rp 9.000" />
        <GrosirPill icon qty="10" text="Grosir ≥ 10" color="#c0266d" />
      </Sample>
      <Sample title="PriceTag">
        <Row style={{ gap: 24, alignItems: 'flex-start' }}>
          <PriceTag product={{ price: 10_000 }} />
          <PriceTag product={{ price: 10_000, discountPrice: 8000 }} />
          <PriceTag product={{ price: 10_000 }} format={(price) => `Mulai ${price}`} tone="accent" />
        </Row>
      </Sample>
      <Sample title="AnimatedBar">
        <AnimatedBar value={0.6} />
        <AnimatedBar value={0.04} height={12} color="#c0266d" />
      </Sample>
      <Sample title="Skeleton, Breathe, Spinner">
        <Skeleton />
        <Skeleton height={72} radius={14} />
        <Breathe style={{ height: 40, backgroundColor: 'rgba(127,127,127,0.3)' }} />
        <Spinner />
      </Sample>
    </>
  )
}

const WRAP = { flexDirection: 'row', flexWrap: 'wrap', gap: 8, alignItems: 'flex-start' } as const
