import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { IconButton } from '../controls/icon-button'
import { PressableScale } from '../controls/pressable-scale'
import { Box, Row } from '../layout/box'
import { Icon, type IconName } from '../pictures/icon'
import { AppText } from '../text/app-text'
import { Field } from './field'

interface PickerRowProps {
  label: string
  hint?: string | undefined
  error?: string | null | false | undefined
  icon?: IconName
  /** The name of what is chosen. */
  value: string | null | undefined
  /** A small line under the choice, such as a phone number. */
  detail?: string | null | undefined
  /** Stands in while nothing is chosen. */
  placeholder: string
  /** Opens the sheet to choose from. */
  onPress: () => void
  /** A button that takes the choice back. */
  clear?: { label: string; onPress: () => void }
  disabled?: boolean
}

/** A field whose value is chosen in a sheet: a customer, a product, a room. */
export function PickerRow(props: PickerRowProps) {
  const { label, hint, error, icon, value, detail, placeholder, onPress, clear, disabled } = props
  const styles = useStyles()
  const canClear = Boolean(value) && !disabled
  return (
    <Field label={label} hint={hint} error={error}>
      <Row style={[styles.frame, error ? styles.wrong : null, disabled && INACTIVE]}>
        <PressableScale aria-haspopup="dialog" disabled={disabled} onPress={onPress} style={styles.choice}>
          {icon && <Icon name={icon} size={20} />}
          <Box style={TEXTS}>
            <AppText tone={value ? 'default' : 'muted'} numberOfLines={1} style={VALUE}>
              {value || placeholder}
            </AppText>
            {value && detail && (
              <AppText variant="caption" tone="secondary" numberOfLines={1}>
                {detail}
              </AppText>
            )}
          </Box>
          {!(clear && canClear) && <Icon name="chevron-down" size={18} />}
        </PressableScale>
        {clear && canClear && <IconButton icon="close" {...clear} style={CLEAR} />}
      </Row>
    </Field>
  )
}

const TEXTS: Style = { flex: 1 }
const VALUE: Style = { fontWeight: '500' }
const CLEAR: Style = { marginRight: 3 }
const INACTIVE: Style = { opacity: 0.5 }

const useStyles = makeStyles(({ c, r, bw, look }) => ({
  frame: {
    minHeight: look.touch,
    borderRadius: r.md,
    borderWidth: Math.max(bw.input, 1),
    borderColor: bw.input === 0 ? c.cardBorder : c.border,
    backgroundColor: c.surface,
  },
  wrong: { borderColor: c.danger },
  choice: {
    flex: 1,
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: '6px 16px',
    borderRadius: 'inherit',
    color: c.textMuted,
  },
}))
