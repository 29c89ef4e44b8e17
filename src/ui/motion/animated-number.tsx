import { formatWhole } from '../../core/format/money'
import { AppText, type AppTextProps } from '../text/app-text'
import { FitText } from '../text/fit-text'

interface AnimatedNumberProps extends Omit<AppTextProps, 'children'> {
  value: number
  /** How the number reads; whole with grouped digits unless given. */
  format?: (value: number) => string
  /** Shrinks the text to its line, down to this share of its size. */
  minScale?: number
}

/** A key figure or a total. */
export function AnimatedNumber({ value, format = formatWhole, minScale, ...rest }: AnimatedNumberProps) {
  const text = format(value)
  return minScale ? (
    <FitText {...rest} minScale={minScale} text={text} />
  ) : (
    <AppText {...rest}>{text}</AppText>
  )
}
