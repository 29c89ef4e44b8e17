import type { Style, StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Icon, type IconName } from '../pictures/icon'
import { AppText } from '../text/app-text'
import { PressableScale } from './pressable-scale'

interface TextLinkProps {
  label: string
  onPress: () => void
  icon?: IconName
  tone?: 'accent' | 'danger'
  disabled?: boolean
  style?: StyleInput
}

/** A small step aside, such as "Today" under a date: only a text, yet high enough for a thumb. */
export function TextLink({ label, onPress, icon, tone = 'accent', disabled, style }: TextLinkProps) {
  const tones = useTones()
  return (
    <PressableScale
      onPress={onPress}
      disabled={disabled}
      style={[LINK, tones[tone], disabled && INACTIVE, style]}
    >
      {icon && <Icon name={icon} size={18} />}
      <AppText variant="label" tone={tone}>
        {label}
      </AppText>
    </PressableScale>
  )
}

const LINK: Style = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 6,
  width: 'fit-content',
  minWidth: 44,
  minHeight: 44,
}
const INACTIVE: Style = { opacity: 0.5 }

const useTones = makeStyles(({ c }) => ({ accent: { color: c.accent }, danger: { color: c.danger } }))
