import type { ReactNode } from 'react'
import type { Load } from '../../../core/database/use-focus-load'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { PressableNotice } from '../../../ui/feedback/notice'
import { Rise } from '../../../ui/motion/entrances'

interface SideLoadProps<Data> {
  load: Load<Data>
  /** Says what could not be read. */
  title: string
  children: (data: Data) => ReactNode
}

/**
 * A block that takes no room unless it has something to show. What follows it is shown once that is known, so
 * that it is not pushed away. A failure must not look like "all is well".
 */
export function SideLoad<Data>({ load, title, children }: SideLoadProps<Data>) {
  const t = useT()
  if (load.failed)
    return <PressableNotice tone="danger" title={title} text={t('common.error')} onPress={load.reload} />
  if (load.data === undefined) return <div hidden data-awaited />
  const content = load.data && children(load.data)
  return content ? <Rise style={BLOCK}>{content}</Rise> : null
}

const BLOCK: Style = { gap: 8 }
