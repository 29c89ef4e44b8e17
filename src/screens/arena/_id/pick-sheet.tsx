/*
 * Shows the given options as rows in a sheet and hands the whole option back when its row is
 * pressed. It keeps no state of its own: the caller decides when it is visible.
 */
import type { Style } from '../../../theme/style'
import { EmptyState } from '../../../ui/feedback/empty-state'
import { RecordRow } from '../../../ui/lists/record-row'
import { Sheet } from '../../../ui/overlays/sheet'
import type { IconName } from '../../../ui/pictures/icon'

interface PickSheetProps<Option> {
  visible: boolean
  title: string
  options: readonly Option[]
  icon: IconName
  subOf: (option: Option) => string
  /** What it says without options. */
  empty: string
  /** The caller closes the sheet. */
  onPick: (option: Option) => void
  onClose: () => void
}

/** A plain choice of one station or one package. */
export function PickSheet<Option extends { id: string; name: string }>({
  options,
  icon,
  subOf,
  empty,
  onPick,
  ...sheet
}: PickSheetProps<Option>) {
  // What isn't taken out above, namely visible, title and onClose, goes on to Sheet unchanged. The
  // ids serve as React keys, so they must be unique within the options.
  return (
    <Sheet {...sheet} style={ROWS}>
      {options.length === 0 && <EmptyState compact art="empty" title={empty} />}
      {options.map((option) => (
        <RecordRow
          key={option.id}
          icon={icon}
          title={option.name}
          subtitle={subOf(option)}
          onPress={() => onPick(option)}
        />
      ))}
    </Sheet>
  )
}

const ROWS: Style = { gap: 8 }
