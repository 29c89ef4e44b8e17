import { AppText, type AppTextProps } from './app-text'
import { FitText } from './fit-text'
import { formatWhole } from './money'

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
