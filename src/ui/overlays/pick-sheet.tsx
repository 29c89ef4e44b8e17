import type { Style } from '../../theme/style'
import { EmptyState } from '../feedback/empty-state'
import { RecordRow } from '../lists/record-row'
import type { IconName } from '../pictures/icon'
import { Sheet } from './sheet'

interface PickSheetProps<Option> {
  visible: boolean
  title: string
  options: readonly Option[]
  icon: IconName
  subOf: (option: Option) => string
  /** What it says without options, where there may be none. */
  empty?: string
  /** The caller closes the sheet. */
  onPick: (option: Option) => void
  onClose: () => void
}

/** A plain choice, made with one tap. */
export function PickSheet<Option extends { id: string; name: string }>({
  options,
  icon,
  subOf,
  empty,
  onPick,
  ...sheet
}: PickSheetProps<Option>) {
  return (
    <Sheet {...sheet} style={ROWS}>
      {empty && options.length === 0 && <EmptyState compact art="empty" title={empty} />}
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
