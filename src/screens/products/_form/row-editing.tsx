import { type ReactNode, useEffect, useRef } from 'react'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { Button } from '../../../ui/controls/button'
import { ButtonRow } from '../../../ui/controls/button-row'
import { useTapGuard } from '../../../ui/controls/use-tap-guard'
import { Row } from '../../../ui/layout/box'
import type { Tone } from '../../../ui/layout/tone'
import { EditableRow } from '../../../ui/lists/editable-row'
import { Rise } from '../../../ui/motion/entrances'
import type { IconName } from '../../../ui/pictures/icon'
import { IconBadge } from '../../../ui/pictures/icon-badge'
import { AppText } from '../../../ui/text/app-text'

interface EditedRowsProps {
  rows: readonly { title: string; subtitle: readonly (string | false)[] }[]
  /** The editor, and the row in whose place it stands; null for a new one. */
  open: { row: number | null; editor: ReactNode } | null
  addLabel: string
  onOpen: (row: number | null) => void
  onDelete: (row: number) => void
}

/** The rows of a card, of which one at a time is edited in its place. */
export function EditedRows({ rows, open, addLabel, onOpen, onDelete }: EditedRowsProps) {
  const { once } = useTapGuard()
  const remove = (at: number) => void once(() => onDelete(at))
  return (
    <>
      {rows.map((row, at) =>
        open?.row === at ? (
          // biome-ignore lint/suspicious/noArrayIndexKey: a row that is not saved yet has nothing but its place
          <Rise key={at} data-editor>
            {open.editor}
          </Rise>
        ) : (
          // biome-ignore lint/suspicious/noArrayIndexKey: as above
          <EditableRow key={at} plain {...row} onEdit={() => onOpen(at)} onDelete={() => remove(at)} />
        ),
      )}
      {open?.row === null ? (
        <Rise data-editor>{open.editor}</Rise>
      ) : (
        <Button label={addLabel} icon="add" variant="secondary" onPress={() => onOpen(null)} />
      )}
    </>
  )
}

/** Whether the cursor stands in a field of the form itself, not in that of a row. */
export function isTypingOutside(): boolean {
  const field = document.activeElement
  return Boolean(field?.matches('input, textarea') && !field.closest('[data-editor]'))
}

interface EditorCardProps {
  title: string
  icon: IconName
  tone: Tone
  doneLabel: string
  onDone: () => void
  onCancel: () => void
  children: ReactNode
}

export function EditorCard({ title, icon, tone, doneLabel, onDone, onCancel, children }: EditorCardProps) {
  const t = useT()
  const head = useRef<HTMLDivElement>(null)
  const isShown = useRef(false)
  // Once, not each time that the page is uncovered.
  useEffect(() => {
    if (!isShown.current)
      head.current?.parentElement?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
    isShown.current = true
  }, [])
  return (
    <Card outline="accent" style={CARD}>
      <Row ref={head} style={HEAD}>
        <IconBadge icon={icon} tone={tone} size={32} />
        <AppText as="h3" variant="label">
          {title}
        </AppText>
      </Row>
      {children}
      <ButtonRow>
        <Button label={t('common.cancel')} variant="ghost" onPress={onCancel} />
        <Button label={doneLabel} style={NARROW} onPress={onDone} />
      </ButtonRow>
    </Card>
  )
}

const CARD: Style = { padding: 12 }
const HEAD: Style = { gap: 10 }
const NARROW: Style = { padding: '4px 8px' }
