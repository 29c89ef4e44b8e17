/*
 * Draws a text, with an icon if one is given, as a button without a ground of its own. The
 * caller's style comes last in the list, after the layout and the tone.
 */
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
  style?: StyleInput
}

/** A small step aside, such as "Today" under a date: only a text, yet high enough for a thumb. */
export function TextLink({ label, onPress, icon, tone = 'accent', style }: TextLinkProps) {
  const tones = useTones()
  return (
    <PressableScale onPress={onPress} style={[LINK, tones[tone], style]}>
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

/**
 * The keys match the values of `tone`, which picks the entry directly; a new tone needs one here
 * too.
 */
const useTones = makeStyles(({ c }) => ({ accent: { color: c.accent }, danger: { color: c.danger } }))
