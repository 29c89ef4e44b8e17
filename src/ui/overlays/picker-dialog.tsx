import { type ComponentProps, type ReactNode, useRef } from 'react'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { SectionTitle } from '../cards/section-title'
import { Button } from '../controls/button'
import { SearchField } from '../fields/search-field'
import { useTypedInto } from '../fields/use-typed-into'
import { Box } from '../layout/box'
import { CONTENT_MAX_WIDTH } from '../layout/layout'
import { useIsTypingLow } from '../layout/use-is-typing-low'
import { Dialog } from './dialog'

interface PickerDialogProps {
  visible: boolean
  title: string
  search: PickerSearchProps
  /** While a new record is being saved. */
  busy: boolean
  onClose: () => void
  children: ReactNode
}

/** Over the whole window: a search, and under it the records to choose from and the form for a new one. */
export function PickerDialog({ visible, title, search, busy, onClose, children }: PickerDialogProps) {
  const t = useT()
  const styles = useStyles()
  // Above the keyboard of a small phone the room belongs to what the search found, or to the form.
  const isTypingLow = useIsTypingLow()
  return (
    <Dialog visible={visible} onClose={onClose} label={title} panelStyle={styles.page}>
      <Box style={HEAD}>
        {!isTypingLow && (
          <SectionTitle
            title={title}
            trailing={<Button label={t('common.cancel')} variant="ghost" disabled={busy} onPress={onClose} />}
          />
        )}
        <PickerSearch {...search} />
      </Box>
      <Box style={SCROLLING}>
        <Box style={BODY}>{children}</Box>
      </Box>
    </Dialog>
  )
}

type PickerSearchProps = Omit<ComponentProps<typeof SearchField>, 'aria-label' | 'ref'> & {
  placeholder: string
}

/** It does not take the focus by itself: on a touch screen the keyboard would cover the records. */
function PickerSearch(search: PickerSearchProps) {
  const field = useRef<HTMLInputElement>(null)
  useTypedInto(field)
  return <SearchField ref={field} aria-label={search.placeholder} {...search} />
}

const COLUMN: Style = { width: '100%', maxWidth: CONTENT_MAX_WIDTH, marginInline: 'auto', flexShrink: 0 }
const HEAD: Style = { ...COLUMN, gap: 8, padding: '12px 16px' }
const SCROLLING: Style = {
  flex: 1,
  minHeight: 0,
  overflowY: 'auto',
  overscrollBehavior: 'contain',
  scrollPaddingBlock: 12,
}
const BODY: Style = { ...COLUMN, gap: 8, padding: '4px 16px 16px' }

const useStyles = makeStyles(({ c }) => ({
  page: {
    flex: 1,
    minHeight: 0,
    backgroundColor: c.background,
    paddingBlock: 'env(safe-area-inset-top) env(safe-area-inset-bottom)',
    animation: 'slide-up 260ms cubic-bezier(0.16, 1, 0.3, 1)',
  },
}))
