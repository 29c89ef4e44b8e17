/*
 * Shows one entry of the label batch and offers what its code allows: creating a code if it has
 * none, setting a quantity if the code can be printed, or just a warning if it can't. The card
 * keeps no state; quantity and progress come in as props, and changes go back through the two
 * callbacks.
 */
import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import { useT } from '../../../i18n/use-t'
import type { LabelEntry } from '../../../print/labels/label-entries'
import { isPrintable, quickFillQty } from '../../../print/labels/label-jobs'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { Button } from '../../../ui/controls/button'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { Box, Row } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'

interface EntryCardProps {
  entry: LabelEntry
  /**
   * Text, not a number, so the field can be empty while the user is typing.
   */
  qty: string
  /**
   * Gets the complete new text, whether it was typed or filled in from the stock.
   */
  onChangeQty: (qty: string) => void
  isGenerating: boolean
  onGenerate: () => void
}

/** One product, variant or unit: its code, and how many labels it gets. */
export function EntryCard({
  entry: { item, stock },
  qty,
  onChangeQty,
  isGenerating,
  onGenerate,
}: EntryCardProps) {
  const t = useT()
  // The same title is the visible heading and the accessible name of the group, which tells apart
  // the otherwise identical buttons of several cards.
  const title = joinPresent([item.name, item.variantName, item.unitName])
  // The empty code is tested first, so the danger chip is left for codes that exist but can't be
  // printed. The price is shown for unit entries that have one. With a null stock there is nothing
  // to fill in, and that button is left out.
  return (
    <Box role="group" aria-label={title}>
      <Card>
        <Box style={TEXTS}>
          <AppText variant="label">{title}</AppText>
          {item.unitName && item.price !== null && (
            <AppText
              variant="caption"
              tone="secondary"
            >{`${formatRupiah(item.price)} / ${item.unitName}`}</AppText>
          )}
          {isPrintable(item) && (
            <AppText variant="caption" tone="secondary" selectable>
              {item.code}
            </AppText>
          )}
        </Box>
        {item.code === '' ? (
          <>
            <StatusChip tone="warning" label={t('labels.noCode')} />
            <Button
              label={t('labels.generate')}
              variant="secondary"
              loading={isGenerating}
              onPress={onGenerate}
            />
          </>
        ) : isPrintable(item) ? (
          <Row style={QUANTITY}>
            <Box style={FIELD}>
              <QuantityField digits={6} label={t('labels.qty')} value={qty} onChangeText={onChangeQty} />
            </Box>
            {stock !== null && (
              <Button
                label={t('labels.useStock')}
                variant="secondary"
                onPress={() => onChangeQty(String(quickFillQty(stock)))}
              />
            )}
          </Row>
        ) : (
          <StatusChip tone="danger" label={t('labels.badCode')} />
        )}
      </Card>
    </Box>
  )
}

const TEXTS: Style = { gap: 2 }
/**
 * Aligned to the bottom so the stock button lines up with the input and not with the label above
 * it.
 */
const QUANTITY: Style = { alignItems: 'flex-end', gap: 8 }
const FIELD: Style = { flex: 1, minWidth: 80 }
