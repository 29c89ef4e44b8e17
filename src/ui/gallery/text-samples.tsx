/*
 * Sets sample text in the listed variants and tones, followed by amounts and long text that strain
 * the space they are given. Everything is fixed, so differences on screen come from the theme, the
 * font size or the text components themselves.
 */
import { formatRupiah } from '../../core/format/money'
import { Box } from '../layout/box'
import { AnimatedNumber } from '../motion/animated-number'
import { AppText } from '../text/app-text'
import { FitText } from '../text/fit-text'
import { Sample } from './sample'

/**
 * Typed as literals by the const assertion, so a name that AppText does not know fails to compile.
 */
const VARIANTS = ['display', 'title', 'heading', 'body', 'label', 'caption'] as const
const TONES = ['default', 'secondary', 'muted', 'accent', 'danger', 'success'] as const

/**
 * The two amounts in the 120 px box differ by a factor of a million but share a minScale of 0.7,
 * to compare a moderate squeeze with an extreme one.
 */
export function TextSamples() {
  return (
    <>
      <Sample title="AppText variant">
        {VARIANTS.map((variant) => (
          <AppText key={variant} variant={variant}>
            Kopi susu gula aren {variant}
          </AppText>
        ))}
      </Sample>
      <Sample title="AppText tone">
        {TONES.map((tone) => (
          <AppText key={tone} tone={tone}>
            Stok tinggal 3 bungkus, {tone}
          </AppText>
        ))}
      </Sample>
      <Sample title="AnimatedNumber, FitText in 120 px">
        <AnimatedNumber variant="display" value={1_250_000} format={formatRupiah} />
        <Box frame={{ width: 120 }}>
          <FitText variant="heading" minScale={0.7} text={formatRupiah(98_750_000)} />
          <FitText variant="heading" minScale={0.7} text={formatRupiah(98_750_000_000_000)} />
        </Box>
      </Sample>
      <Sample title="numberOfLines 1 and 2">
        <AppText numberOfLines={1}>{LONG}</AppText>
        <AppText numberOfLines={2}>{LONG}</AppText>
      </Sample>
    </>
  )
}

/**
 * Long enough to need cutting at one line on a phone, and used for both limits so that they can be
 * compared.
 */
const LONG =
  'Beras premium Pandan Wangi Cianjur 5 kg, kemasan baru dengan penutup rapat yang bisa dipakai berulang kali di dapur'
