import { type ReactNode, useState } from 'react'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { DescribedPressable } from '../controls/described-pressable'
import { PressableScale } from '../controls/pressable-scale'
import { Box, Row } from '../layout/box'
import { showAfterTap } from '../layout/bring-into-view'
import { colorStyle } from '../layout/color-style'
import { type Tone, useTonePair } from '../layout/tone'
import { Icon, type IconName } from '../pictures/icon'
import { AppText } from '../text/app-text'

interface NoticeProps {
  tone?: Tone
  /** In place of the symbol of the tone. */
  icon?: IconName
  title?: string | undefined
  text: string
}

/** A tinted box for what the user should know before going on, with any buttons under its text. */
export function Notice({
  style,
  children,
  ...content
}: NoticeProps & { style?: StyleInput; children?: ReactNode }) {
  return (
    <NoticeBox {...content} role={roleOf(content.tone)} style={style}>
      {children && <Box style={ACTIONS}>{children}</Box>}
    </NoticeBox>
  )
}

interface PressableNoticeProps extends NoticeProps {
  onPress: () => void
  /** Its short name, made of words that it shows. */
  label?: string
  /** In small letters, where there is little room. */
  small?: boolean
}

/** A notice that leads to what it speaks of. */
export function PressableNotice({ onPress, label, ...content }: PressableNoticeProps) {
  return (
    <DescribedPressable label={label} onPress={onPress} style={useStyles().surface}>
      <NoticeBox {...content} end={<Icon name="chevron-forward" size={18} style={CENTERED} />} />
    </DescribedPressable>
  )
}

/** A notice for where there is little room: only its title, until it is tapped. */
export function FoldingNotice({ text, ...content }: NoticeProps & { title: string }) {
  const [isOpen, setOpen] = useState(false)
  return (
    <Box role={roleOf(content.tone)}>
      <PressableScale aria-expanded={isOpen} onPress={() => setOpen(!isOpen)} style={useStyles().surface}>
        <NoticeBox
          {...content}
          small
          text={isOpen ? text : undefined}
          end={<Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} />}
        />
      </PressableScale>
    </Box>
  )
}

interface NoticeBoxProps extends Omit<NoticeProps, 'text'> {
  text: string | undefined
  small?: boolean
  end?: ReactNode
  role?: string
  style?: StyleInput
  children?: ReactNode
}

/** How every notice looks. */
function NoticeBox({ tone = 'info', icon, title, text, small, end, role, style, children }: NoticeBoxProps) {
  const { fg, bg } = useTonePair(tone)
  const ink = colorStyle(fg)
  return (
    <Row role={role} style={[useStyles().box, small && SMALL, ink, style]} frame={{ backgroundColor: bg }}>
      <Icon name={icon ?? iconOf(tone)} size={20} />
      <Box style={TEXTS}>
        {title && (
          <AppText variant={small ? 'caption' : 'label'} style={[ink, small && SMALL_TITLE]}>
            {title}
          </AppText>
        )}
        {text && (
          <AppText variant={title || small ? 'caption' : 'label'} style={[ink, !title && PLAIN]}>
            {text}
          </AppText>
        )}
        {children}
      </Box>
      {end}
    </Row>
  )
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

const roleOf = (tone: Tone = 'info') => (tone === 'danger' ? 'alert' : 'status')
const iconOf = (tone: Tone) => ICONS[tone] ?? 'information-circle-outline'

const ICONS: Partial<Record<Tone, IconName>> = {
  success: 'checkmark-circle-outline',
  warning: 'warning-outline',
  danger: 'alert-circle-outline',
}

const TEXTS: Style = { flex: 1, gap: 2 }
const SMALL: Style = { gap: 8, padding: '8px 12px' }
const SMALL_TITLE: Style = { fontWeight: '700' }
const PLAIN: Style = { fontWeight: '500' }
const ACTIONS: Style = { gap: 8, paddingTop: 8 }
const CENTERED: Style = { alignSelf: 'center' }
const LINE: Style = { gap: 8, alignItems: 'flex-start', flexShrink: 0 }

const useStyles = makeStyles(({ r }) => ({
  box: { gap: 12, padding: '12px 16px', borderRadius: r.md, alignItems: 'flex-start', flexShrink: 0 },
  surface: { borderRadius: r.md, flexShrink: 0 },
}))
