/*
 * Gives the sections of the import page one common look: a card with an icon and heading in a row,
 * an explaining text below, and under that whatever controls the caller puts in as children.
 */
import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { Row } from '../../ui/layout/box'
import type { IconName } from '../../ui/pictures/icon'
import { IconBadge } from '../../ui/pictures/icon-badge'
import { AppText } from '../../ui/text/app-text'

interface PanelProps {
  icon: IconName
  title: string
  body: string
  children: ReactNode
}

export function Panel({ icon, title, body, children }: PanelProps) {
  return (
    <Card>
      <Row style={HEAD}>
        <IconBadge icon={icon} />
        <AppText as="h2" variant="heading">
          {title}
        </AppText>
      </Row>
      <AppText tone="secondary">{body}</AppText>
      {children}
    </Card>
  )
}

const HEAD: Style = { gap: 12 }
