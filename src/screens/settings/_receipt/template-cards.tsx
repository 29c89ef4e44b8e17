/*
 * Shows the receipt templates as a row of radio cards, each with a small drawing of the same
 * sample receipt. The fixed templates get their layouts once, when the module loads, and one more
 * card draws the layout in use. Tapping a template only reports its id through onApply; the card
 * becomes the chosen one when the caller passes a layout that carries this id.
 */
import { memo } from 'react'
import { useT } from '../../../i18n/use-t'
import { PAPER_WHITE } from '../../../print/paper/paper-measures'
import { ReceiptPaper } from '../../../print/paper/receipt-paper'
import { buildReceipt } from '../../../print/receipt/build-receipt'
import { layoutColumns } from '../../../print/receipt/receipt-layout'
import {
  type ReceiptLayout,
  TEMPLATE_IDS,
  type TemplateId,
  templateLayout,
} from '../../../print/receipt/receipt-templates'
import type { ReceiptData } from '../../../sales/receipt/receipt-data'
import { Radius } from '../../../theme/scales'
import type { Style } from '../../../theme/style'
import { makeStyles } from '../../../theme/tokens'
import { PressableScale } from '../../../ui/controls/pressable-scale'
import { Box } from '../../../ui/layout/box'
import { ScrollRow } from '../../../ui/layout/scroll-row'
import { AppText } from '../../../ui/text/app-text'

interface ThumbProps {
  layout: ReceiptLayout
  sample: ReceiptData
}

/** The templates side by side, each with the top of its receipt; the last card stands for the shop's own layout. */
export function TemplateCards({
  layout,
  sample,
  onApply,
}: ThumbProps & { onApply: (id: TemplateId) => void }) {
  const t = useT()
  const styles = useStyles()
  return (
    <ScrollRow role="radiogroup" aria-label={t('rl.templates')} bleed={16}>
      {[...TEMPLATES, { id: 'kustom' as const, shown: layout }].map(({ id, shown }) => {
        // The template field of the layout decides which card is chosen, not a comparison of
        // contents.
        const isChosen = layout.template === id
        // The last card cannot be applied, since there is nothing stored to go back to: it is
        // reached by editing. Until then it is faint and disabled, though its drawing already
        // shows the layout in use.
        const isOutOfReach = id === 'kustom' && !isChosen
        return (
          <PressableScale
            key={id}
            role="radio"
            aria-checked={isChosen}
            aria-label={t(`rl.t.${id}`)}
            aria-description={t(`rl.t.${id}.d`)}
            disabled={isOutOfReach}
            onPress={id === 'kustom' ? undefined : () => onApply(id)}
            style={[styles.card, isChosen && styles.chosen, isOutOfReach && FAINT]}
            pressedStyle={HELD}
          >
            <TemplateThumb layout={shown} sample={sample} />
            <AppText variant="label" tone={isChosen ? 'accent' : 'default'}>
              {t(`rl.t.${id}`)}
            </AppText>
            <AppText variant="caption" tone="secondary" numberOfLines={2}>
              {t(`rl.t.${id}.d`)}
            </AppText>
          </PressableScale>
        )
      })}
    </ScrollRow>
  )
}

/**
 * Building a receipt for every card is the costly part, so memo skips it while layout and sample
 * are the same objects. After an edit only the last card is drawn anew, as long as the caller
 * keeps the sample stable.
 */
const TemplateThumb = memo(({ layout, sample }: ThumbProps) => {
  // The column count depends on the layout as well as on the 58 mm paper, and the same count must
  // go to the builder and to the paper, or the lines would not fit the width drawn.
  const columns = layoutColumns(58, layout)
  // Twelve lines are kept, as the box below clips the paper at a fixed height anyway.
  const lines = buildReceipt(sample, columns, layout).slice(0, 12)
  return (
    <Box aria-hidden style={THUMB}>
      <ReceiptPaper lines={lines} columns={columns} paperMm={58} scale={0.38} label="" />
    </Box>
  )
})

/**
 * Made once outside the component so that each layout keeps its identity between renders, which
 * the memo of the drawing relies on.
 */
const TEMPLATES = TEMPLATE_IDS.map((id) => ({ id, shown: templateLayout(id) }))

const THUMB: Style = {
  height: 112,
  marginBottom: 4,
  alignItems: 'center',
  overflow: 'hidden',
  borderRadius: Radius.sm,
  backgroundColor: PAPER_WHITE,
}
const FAINT: Style = { opacity: 0.55 }
const HELD: Style = { opacity: 0.7 }

/**
 * The border is at least 1 wide: with bw.input at 0 it becomes 1, with 2 it stays 2. Otherwise the
 * accent border of the chosen card could vanish in a look without input borders.
 */
const useStyles = makeStyles(({ c, r, bw }) => ({
  card: {
    width: 128,
    flexShrink: 0,
    padding: 8,
    gap: 2,
    borderRadius: r.md,
    borderWidth: Math.max(bw.input, 1),
    borderStyle: 'solid',
    borderColor: c.cardBorder,
    backgroundColor: c.backgroundElement,
  },
  chosen: { borderColor: c.accent, backgroundColor: c.accentSoft },
}))
