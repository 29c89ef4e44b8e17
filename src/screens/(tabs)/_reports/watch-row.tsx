/*
 * Draws one pressable card line with a name and an optional caption on the left, and whatever the
 * caller passes as children on the right.
 */
import type { ReactNode } from 'react'
import type { Style } from '../../../theme/style'
import { useCardStyles } from '../../../ui/cards/card'
import { PressableScale } from '../../../ui/controls/pressable-scale'
import { Box, Row } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'

interface WatchRowProps {
  name: string
  caption?: string
  onPress: () => void
  children: ReactNode
}

/** A product or a customer that needs looking at, on one low line. */
export function WatchRow({ name, caption, onPress, children }: WatchRowProps) {
  const { card } = useCardStyles()
  return (
    <PressableScale onPress={onPress} style={[card, LINE]}>
      <Box style={TEXTS}>
        <AppText variant="label" numberOfLines={2}>
          {name}
        </AppText>
        {caption && (
          <AppText variant="caption" tone="secondary">
            {caption}
          </AppText>
        )}
      </Box>
      <Row style={END}>{children}</Row>
    </PressableScale>
  )
}

const LINE: Style = { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 48, paddingBlock: 8 }
/**
 * The texts take the free width while END refuses to shrink, so a long name breaks into a second
 * line, and is cut after that, instead of squeezing the chips.
 */
const TEXTS: Style = { flex: 1 }
const END: Style = { gap: 8, flexShrink: 0 }
