import { cleanAmount } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import { tick } from '../../../platform/haptics'
import type { Style } from '../../../theme/style'
import { makeStyles } from '../../../theme/tokens'
import { PressableScale } from '../../../ui/controls/pressable-scale'
import { Box } from '../../../ui/layout/box'
import { Icon } from '../../../ui/pictures/icon'
import { type PadKey, useTypedKeys } from '../../../ui/pin/pin-keypad'
import { AppText } from '../../../ui/text/app-text'

type AmountKey = PadKey | '000'

const DIGIT_KEYS: readonly AmountKey[] = ['1', '2', '3', '4', '5', '6', '7', '8', '9', '000', '0']

interface AmountKeypadProps {
  /** Digits; empty for no amount. */
  value: string
  onChange: (digits: string) => void
}

/** Types an amount without the phone's keyboard covering the page. A real keyboard works as well. */
export function AmountKeypad({ value, onChange }: AmountKeypadProps) {
  const t = useT()
  const styles = useStyles()
  const press = (key: AmountKey) => {
    tick()
    onChange(afterKey(value, key))
  }
  return (
    <Box ref={useTypedKeys(press)} style={KEYS}>
      {DIGIT_KEYS.map((key) => (
        <PressableScale key={key} onPress={() => press(key)} style={styles.key} pressedStyle={styles.held}>
          <AppText variant="heading">{key}</AppText>
        </PressableScale>
      ))}
      <PressableScale
        aria-label={t('konter.keyDelete')}
        onPress={() => press('delete')}
        onLongPress={() => press('clear')}
        style={styles.key}
        pressedStyle={styles.held}
      >
        <Icon name="backspace-outline" />
      </PressableScale>
    </Box>
  )
}

/** Never a leading zero, and no more digits than a money field takes. */
export function afterKey(digits: string, key: AmountKey): string {
  if (key === 'clear') return ''
  if (key === 'delete') return digits.slice(0, -1)
  return cleanAmount(digits + key).replace(/^0$/, '')
}

const KEYS: Style = { display: 'grid', gridTemplateColumns: 'repeat(3, 1fr)', gridAutoRows: '56px', gap: 8 }

const useStyles = makeStyles(({ c, r, card }) => ({
  key: {
    ...card,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: r.md,
    color: c.text,
    touchAction: 'manipulation',
  },
  held: { backgroundColor: c.select },
}))
