import { cleanAmount } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import { tick } from '../../../platform/haptics'
import type { Style } from '../../../theme/style'
import { makeStyles } from '../../../theme/tokens'
import { type AmountKey, AmountKeys, type useAmountTyping } from '../../../ui/fields/amount-keys'

interface AmountKeypadProps {
  /** Digits; empty for no amount. */
  value: string
  onChange: (digits: string) => void
  /** Gives what brings back all that `onChange` changes, as it is now. */
  remember: () => () => void
  typing: ReturnType<typeof useAmountTyping>
  /** Lower keys, for a low window. */
  size: keyof typeof SIZES
}

/** Types an amount without the phone's keyboard covering the page. A real keyboard works as well. */
export function AmountKeypad({ value, onChange, remember, typing, size }: AmountKeypadProps) {
  const t = useT()
  const styles = useStyles()
  const press = (key: AmountKey) => {
    tick()
    onChange(afterKey(typing.baseFor(value, key), key))
  }
  return (
    <AmountKeys
      value={value}
      onPress={press}
      remember={() => typing.remember(remember())}
      deleteLabel={t('konter.keyDelete')}
      style={SIZES[size]}
      keyStyle={styles.key}
      heldStyle={styles.held}
    />
  )
}

/** Never a leading zero, and no more digits than a money field takes. */
export function afterKey(digits: string, key: AmountKey): string {
  if (key === 'clear') return ''
  if (key === 'delete') return digits.slice(0, -1)
  return cleanAmount(digits + key).replace(/^0$/, '')
}

const SIZES = {
  full: { gridAutoRows: '56px', gap: 8 },
  low: { gridAutoRows: '48px', gap: 6 },
  lowest: { gridAutoRows: '40px', gap: 4 },
} satisfies Record<string, Style>

const useStyles = makeStyles(({ c, r, card }) => ({
  key: {
    ...card,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: r.md,
    color: c.text,
  },
  held: { backgroundColor: c.select },
}))
