/*
 * Shows the display components with fixed values, so nothing here holds state or answers a tap. A
 * gradient card comes first, then one titled group for each family: chips, bars and loading
 * shapes. The chips begin with one for each entry of `STATUS_TONES`, so a tone added there turns
 * up here by itself.
 */
import { formatRupiah } from '../../core/format/money'
import { STATUS_TONES } from '../../theme/colors/tones'
import { Breathe, Skeleton } from '../feedback/placeholders'
import { Spinner } from '../feedback/spinner'
import { StatusChip } from '../feedback/status-chip'
import { AnimatedBar } from '../motion/animated-bar'
import { HeroGradient } from '../page/hero-gradient'
import { AppText } from '../text/app-text'
import { Sample } from './sample'

/**
 * Both texts on the gradient inherit their colour from the element around them, in place of one of
 * their own.
 */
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

/**
 * `flex-start` keeps each chip at its own height where a line holds taller ones. Without `as
 * const`, `'row'` and `'wrap'` would widen to `string`.
 */
const WRAP = { flexDirection: 'row', flexWrap: 'wrap', gap: 8, alignItems: 'flex-start' } as const
