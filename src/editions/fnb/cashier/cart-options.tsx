/*
 * Puts the order type and the table of a bill into the cart panel. The order type goes straight to
 * the cart store, and the table row shows itself when the order is eaten in. That row unfolds the
 * table picker, the button that closes a held table and the actions on its bill. It also unfolds
 * by itself when holding the cart is refused because the table is taken.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useCartStore } from '../../../cashier/cart/cart-store'
import type { PanelControls } from '../../../cashier/cart-panel/cart-slots'
import { OptionRow } from '../../../cashier/cart-panel/option-row'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Divider } from '../../../ui/cards/divider'
import { ChipGroup } from '../../../ui/controls/chips'
import { Box } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'
import { DEFAULT_ORDER_TYPE, ORDER_TYPES } from '../sale/order-types'
import { CloseTableButton } from './close-table-button'
import { TableActions } from './table-actions'
import { TablePicker } from './table-picker'
import { useTypedTable } from './use-typed-table'

export function OrderTypeChips({ cart }: PanelControls) {
  const t = useT()
  return (
    <>
      <Box style={TYPES}>
        <AppText variant="caption" tone="muted">
          {t('fnb.orderType')}
        </AppText>
        <ChipGroup
          label={t('fnb.orderType')}
          options={ORDER_TYPES.map((value) => ({ value, label: t(`fnb.orderType.${value}`) }))}
          value={cart.orderType ?? DEFAULT_ORDER_TYPE}
          onChange={useCartStore.getState().setOrderType}
        />
      </Box>
      <Divider />
    </>
  )
}

/** The cart's table, and all that can be done with its bill. */
export function TableRow(controls: PanelControls) {
  const { cart, heldOrderId, openSection, setOpenSection, hold, onTablesChanged } = controls
  const t = useT()
  const label = cart.tableLabel ?? ''
  // It stays open for one label, so another bill finds it closed. The bill's id cannot tell: every save changes it.
  const [opening, setOpening] = useState<{ label: string; takenAt?: number } | null>(null)
  // The panel must have this section open and the label must be the one it was opened for. When
  // the picker applies a label and stays open, onApplied stores the new one, or the row would fold
  // up.
  const isOpen = openSection === 'table' && opening?.label === label
  const open = (takenAt?: number) => {
    setOpening({ label, ...(takenAt && { takenAt }) })
    setOpenSection('table')
  }

  const typed = useTypedTable(cart, heldOrderId)

  const isTaken = hold.refusal?.reason === 'table-taken'
  // An effect event sees the latest controls without being a dependency, so the effect below runs
  // on a change of isTaken alone. Clearing the refusal lets the next one open the row again.
  const showTaken = useEffectEvent(() => {
    hold.clearError()
    // The time becomes the picker's key, so each refusal mounts a new picker with fresh state.
    open(Date.now())
  })
  useEffect(() => {
    if (isTaken) showTaken()
  }, [isTaken])

  // This return has to stay below the hooks, which must run in the same order on each render.
  if (!typed.isDineIn) return null
  return (
    <>
      <OptionRow
        icon="restaurant-outline"
        tone="amber"
        label={t('fnb.table')}
        value={label || t('fnb.noTable')}
        expanded={isOpen}
        onPress={() => (isOpen ? setOpenSection(null) : open())}
      >
        <TablePicker
          key={opening?.takenAt}
          label={label}
          typed={typed}
          heldOrderId={heldOrderId}
          wasTaken={opening?.takenAt !== undefined}
          onApplied={(next, keepOpen) =>
            keepOpen ? setOpening({ ...opening, label: next }) : setOpenSection(null)
          }
        />
        {heldOrderId && label && <CloseTableButton {...controls} orderId={heldOrderId} />}
        {cart.lines.length > 0 && <TableActions onChanged={onTablesChanged} />}
      </OptionRow>
      <Divider />
    </>
  )
}

const TYPES: Style = { gap: 8, padding: '12px 16px' }
