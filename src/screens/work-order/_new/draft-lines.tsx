import { formatRupiah } from '../../../core/format/money'
import { ShortParts, WorkLineRow } from '../../../editions/workorder/orders/work-line-rows'
import { servisSplit } from '../../../editions/workorder/orders/work-lines'
import { useTermT } from '../../../i18n/use-t'
import { Card } from '../../../ui/cards/card'
import { Divider } from '../../../ui/cards/divider'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { IconButton } from '../../../ui/controls/icon-button'
import { Box } from '../../../ui/layout/box'
import { showAfterTap } from '../../../ui/layout/bring-into-view'
import { AppText } from '../../../ui/text/app-text'
import type { DraftLine } from './work-order-draft'

interface DraftLinesProps {
  value: readonly DraftLine[]
  onChange: (lines: readonly DraftLine[]) => void
  isWorkshop: boolean
  /** Saving was tried without a line. */
  isMissed: boolean
}

export function DraftLines({ value: lines, onChange, isWorkshop, isMissed }: DraftLinesProps) {
  const t = useTermT()
  const { jasa, parts, total } = servisSplit(lines)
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
      <Box key={lines.at(-1)?.key} ref={showAfterTap}>
        <KeyValueRow strong label={t('wo.total')} value={formatRupiah(total)} />
      </Box>
    </Card>
  )
}
