/*
 * Draws one room of the board as a pressable card. Two things steer it: the contract id picks the
 * destination and the icon, while the state from `roomState` picks the chip, its colour and the
 * card's danger look. The last line shows what is owed, or the monthly price when nothing is.
 */
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { type KosBoardRow, type RoomState, roomState } from '../../../editions/kos/rooms/room-board'
import { useT } from '../../../i18n/use-t'
import type { StatusTone } from '../../../theme/colors/tones'
import type { Style } from '../../../theme/style'
import { useTheme } from '../../../theme/tokens'
import { useCardStyles } from '../../../ui/cards/card'
import { DescribedPressable } from '../../../ui/controls/described-pressable'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { Row } from '../../../ui/layout/box'
import { Icon } from '../../../ui/pictures/icon'
import { AppText } from '../../../ui/text/app-text'

/** A room on the board. It leads to its tenant, or without one to the room itself. */
export function RoomCard({ room }: { room: KosBoardRow }) {
  const t = useT()
  const navigate = useNavigate()
  const colors = useTheme()
  const surface = useCardStyles()
  const { id, name, contractId, tenantName, owed, rate, monthlyPrice } = room
  // Worked out once, so that the chip, the spoken label and the card's colour agree.
  const state = roomState(room)
  const stateText = t(`kos.room.state.${state}`)
  // The danger style comes last, so it overrides the plain card where the two overlap. Without a
  // tenant's name the card says that the room is under repair or vacant. The contract's `rate`
  // goes before the room's own price, and as only null or undefined falls back, a rate of 0 is
  // shown as 0.
  return (
    <DescribedPressable
      label={`${name} · ${stateText}`}
      onPress={() =>
        contractId
          ? navigate.push('kos/contract/[id]', { id: contractId })
          : navigate.push('kos/room/[id]', { id })
      }
      style={[surface.card, CARD, state === 'LATE' && surface.danger]}
    >
      <Row style={TITLE}>
        <AppText variant="label" numberOfLines={2} style={NAME}>
          {name}
        </AppText>
        <Icon name={contractId ? 'person-outline' : 'home-outline'} size={18} color={colors.textSecondary} />
      </Row>
      <StatusChip label={stateText} tone={ROOM_TONE[state]} style={CHIP} />
      <AppText variant="caption" tone="secondary" numberOfLines={1}>
        {tenantName ?? t(state === 'REPAIR' ? 'kos.room.repairShort' : 'kos.room.vacantShort')}
      </AppText>
      <AppText variant="caption" tone={owed > 0 ? 'danger' : 'muted'}>
        {owed > 0
          ? t('kos.room.owes', { amount: formatRupiah(owed) })
          : t('kos.room.perMonth', { amount: formatRupiah(rate ?? monthlyPrice) })}
      </AppText>
    </DescribedPressable>
  )
}

/**
 * Typed by RoomState, so a new state does not compile until it has a tone here.
 */
const ROOM_TONE: Record<RoomState, StatusTone> = {
  OCCUPIED: 'teal',
  LATE: 'danger',
  VACANT: 'success',
  REPAIR: 'warning',
}

/**
 * `flexGrow` lets the card fill the space its row leaves over, and `stretch` gives its lines the
 * full width.
 */
const CARD: Style = { flexGrow: 1, gap: 6, padding: 12, alignItems: 'stretch', textAlign: 'start' }
const TITLE: Style = { gap: 8 }
/**
 * Takes the width that the icon leaves, so a long name wraps instead of pushing the icon out.
 */
const NAME: Style = { flex: 1 }
/**
 * Keeps the chip as wide as its text, against the card's `stretch`.
 */
const CHIP: Style = { alignSelf: 'flex-start' }
