/*
 * Shows the lines of an order that is being written, with a button to remove each, and the bill
 * they add up to. It keeps no lines of its own: they come in as `value`, and a removal goes out
 * through `onChange` as a new list. The bill is worked out anew at each render from the lines, the
 * member's percentage and the tax settings.
 */
import { useState } from 'react'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { formatRupiah } from '../../../core/format/money'
import { useAppStore } from '../../../core/shop/app-store'
import { taxConfigFrom } from '../../../core/shop/settings-store'
import { membershipFrom } from '../../../customers/membership/membership-rules'
import { listMemberPercents } from '../../../customers/membership/membership-store'
import { BillRows } from '../../../editions/workorder/orders/bill-rows'
import { ShortParts, WorkLineRow } from '../../../editions/workorder/orders/work-line-rows'
import { servisSplit, workOrderBill } from '../../../editions/workorder/orders/work-lines'
import { useTermT } from '../../../i18n/use-t'
import { Card } from '../../../ui/cards/card'
import { Divider } from '../../../ui/cards/divider'
import { IconButton } from '../../../ui/controls/icon-button'
import { Box } from '../../../ui/layout/box'
import { showAfterTap } from '../../../ui/layout/bring-into-view'
import { AppText } from '../../../ui/text/app-text'
import type { DraftLine } from './work-order-draft'

interface DraftLinesProps {
  value: readonly DraftLine[]
  onChange: (lines: readonly DraftLine[]) => void
  customerId: string | null
  isWorkshop: boolean
  /** Saving was tried without a line. */
  isMissed: boolean
}

/**
 * All hooks run before the early return for an empty list, so their order stays the same when the
 * first line is added or the last one removed.
 */
export function DraftLines({ value: lines, onChange, customerId, isWorkshop, isMissed }: DraftLinesProps) {
  const t = useTermT()
  const { jasa, parts } = servisSplit(lines)
  // Serves as the key of the bill's box. A new last line changes it, the box is mounted anew, and
  // only then does its ref run and bring it into sight. Say an order is found again with lines a
  // and b: `foundKey` stays b and nothing moves at the opening. Adding c makes the key c, and the
  // bill is shown. Removing a leaves the key alone.
  const lastKey = lines.at(-1)?.key
  // Those of an order that is found again: the notice above them says whose page this is.
  const [foundKey] = useState(lastKey)
  const settings = useAppStore((state) => state.settings)
  const members = useFocusLoad(listMemberPercents, [customerId], membershipFrom(settings))
  // Until the percentages are loaded, and for anybody who is not among them, the bill is worked
  // out without a member's discount.
  const memberPercent = members.data?.get(customerId) ?? 0
  if (lines.length === 0) {
    return (
      <Card title={t('wo.lines')} outline={isMissed && 'danger'}>
        <AppText aria-invalid={isMissed} tone={isMissed ? 'danger' : 'secondary'}>
          {t('wo.noLines')}
        </AppText>
      </Card>
    )
  }
  return (
    <Card title={t('wo.lines')}>
      {lines.map((line) => (
        <WorkLineRow
          key={line.key}
          line={line}
          trailing={
            <IconButton
              icon="trash-outline"
              label={`${t('wo.remove')} ${line.name}`}
              onPress={() => onChange(lines.filter((other) => other !== line))}
            />
          }
        />
      ))}
      <Divider />
      {isWorkshop && (
        <>
          <AppText variant="caption" tone="secondary">
            {t('servis.splitLine', { jasa: formatRupiah(jasa), parts: formatRupiah(parts) })}
          </AppText>
          <ShortParts lines={lines} />
        </>
      )}
      {/* On a phone the list lies below the button that adds to it: each new line comes into sight, and the total. */}
      <Box key={lastKey} ref={lastKey === foundKey ? undefined : showAfterTap}>
        <BillRows bill={workOrderBill({ items: lines, memberPercent }, taxConfigFrom(settings))} />
      </Box>
    </Card>
  )
}
