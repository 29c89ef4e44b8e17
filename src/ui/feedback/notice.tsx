import { type ReactNode, useState } from 'react'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { DescribedPressable } from '../controls/described-pressable'
import { Box, Row } from '../layout/box'
import { showAfterTap } from '../layout/bring-into-view'
import { colorStyle } from '../layout/color-style'
import { type Tone, useTonePair } from '../layout/tone'
import { Icon, type IconName } from '../pictures/icon'
import { AppText } from '../text/app-text'

interface NoticeBaseProps {
  tone?: Tone
  /** In place of the symbol of the tone. */
  icon?: IconName
  title?: string | undefined
  text: string
  /** Where there is little room: in small letters, or only its title until it is tapped. */
  compact?: boolean
  style?: StyleInput
}

/** It leads somewhere as a whole, or it holds buttons under its text. */
type NoticeProps = NoticeBaseProps &
  (
    | { onPress: () => void; label?: string; children?: undefined }
    | { onPress?: undefined; label?: undefined; children?: ReactNode }
  )

/** A tinted box for what the user should know before going on. */
export function Notice({
  tone = 'info',
  icon,
  title,
  text,
  compact = false,
  onPress,
  label,
  children,
  style,
}: NoticeProps) {
  const styles = useStyles()
  const [isOpen, setOpen] = useState(false)
  const { fg, bg } = useTonePair(tone)
  const ink = colorStyle(fg)
  const toggle = compact && title && !onPress ? () => setOpen(!isOpen) : undefined
  const isFolded = toggle !== undefined && !isOpen
  const press = onPress ?? toggle
  const box = (
    <Row
      role={press ? undefined : roleOf(tone)}
      style={[styles.box, compact && COMPACT, ink, !press && style]}
      frame={{ backgroundColor: bg }}
    >
      <Icon name={icon ?? iconOf(tone)} size={20} />
      <Box style={TEXTS}>
        {title && (
          <AppText variant={compact ? 'caption' : 'label'} style={[ink, compact && SMALL_TITLE]}>
            {title}
          </AppText>
        )}
        {!isFolded && (
          <AppText variant={title || compact ? 'caption' : 'label'} style={[ink, !title && PLAIN]}>
            {text}
          </AppText>
        )}
        {children && <Box style={ACTIONS}>{children}</Box>}
      </Box>
      {onPress && <Icon name="chevron-forward" size={18} style={CHEVRON} />}
      {toggle && <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} />}
    </Row>
  )
  if (!press) return box
  const surface = (
    <DescribedPressable
      label={label}
      aria-expanded={toggle && isOpen}
      onPress={press}
      style={[styles.surface, style]}
    >
      {box}
    </DescribedPressable>
  )
  return compact ? <Box role={roleOf(tone)}>{surface}</Box> : surface
}

/** How the last action ended. */
export interface Message {
  tone: 'success' | 'warning' | 'danger'
  text: string
}

/** Says how an action ended, in sight and to a screen reader. Draws nothing without a message. */
export function MessageLine({ message }: { message: Message | null | undefined | false }) {
  const ink = colorStyle(useTonePair(message ? message.tone : 'neutral').fg)
  if (!message) return null
  return (
    <Row key={message.text} ref={showAfterTap} role={roleOf(message.tone)} style={[LINE, ink]}>
      <Icon name={iconOf(message.tone)} size={20} />
      <AppText variant="label" style={[ink, PLAIN]}>
        {message.text}
      </AppText>
    </Row>
  )
}

const roleOf = (tone: Tone) => (tone === 'danger' ? 'alert' : 'status')
const iconOf = (tone: Tone) => ICONS[tone] ?? 'information-circle-outline'

const ICONS: Partial<Record<Tone, IconName>> = {
  success: 'checkmark-circle-outline',
  warning: 'warning-outline',
  danger: 'alert-circle-outline',
}

const TEXTS: Style = { flex: 1, gap: 2 }
const COMPACT: Style = { gap: 8, padding: '8px 12px' }
const SMALL_TITLE: Style = { fontWeight: '700' }
const PLAIN: Style = { fontWeight: '500' }
const ACTIONS: Style = { gap: 8, paddingTop: 8 }
const CHEVRON: Style = { alignSelf: 'center' }
const LINE: Style = { gap: 8, alignItems: 'flex-start', flexShrink: 0 }

const useStyles = makeStyles(({ r }) => ({
  box: { gap: 12, padding: '12px 16px', borderRadius: r.md, alignItems: 'flex-start', flexShrink: 0 },
  surface: { borderRadius: r.md, flexShrink: 0 },
}))
