/*
 * Draws the variants and addon groups of a product as blocks of chips. Both kinds share one frame
 * with a heading and one chip component, and differ in what they pass to it: variants are radio
 * chips with a stock caption, addons are radio or check chips that may hold a stepper. Nothing
 * chosen is kept here. The selection comes in through props and taps go out through callbacks, so
 * a chip changes only once the parent passes new props.
 */
import type { ReactNode } from 'react'
import { selectionLimits } from '../../catalog/options/addon-limits'
import type { AddonGroupOffer, ProductVariant } from '../../catalog/options/option-types'
import { formatQty } from '../../catalog/products/quantities'
import { blocksSale } from '../../catalog/stock/stock-rules'
import { formatRupiah } from '../../core/format/money'
import { useLocale, useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { chooseByArrows } from '../../ui/controls/choose-by-arrows'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { StatusChip } from '../../ui/feedback/status-chip'
import { Box, Row } from '../../ui/layout/box'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'
import { isSingleChoice } from './addon-selection'

interface VariantBlockProps {
  variants: readonly ProductVariant[]
  /**
   * Null leaves all chips unselected.
   */
  chosenId: string | null
  trackStock: boolean
  allowSoldOutSale: boolean
  onChoose: (id: string) => void
}

/**
 * The frame is fixed to a required single choice. The stock caption and the lock are decided
 * apart: a variant may read as out of stock and still be tapped when sold-out sales are allowed.
 */
export function VariantBlock({
  variants,
  chosenId,
  trackStock,
  allowSoldOutSale,
  onChoose,
}: VariantBlockProps) {
  const t = useT()
  const locale = useLocale()
  // Stock below zero reads the same as zero, so no negative count is shown.
  const stockText = (stock: number) =>
    stock <= 0 ? t('picker.outOfStock') : t('picker.stock', { qty: formatQty(stock, locale) })
  return (
    <Block title={t('picker.variant')} isRequired isSingle>
      {variants.map(({ id, name, price, stock }) => (
        <OptionRow
          key={id}
          kind="radio"
          selected={id === chosenId}
          title={name}
          price={formatRupiah(price)}
          caption={trackStock ? stockText(stock) : undefined}
          captionDanger={stock <= 0}
          disabled={blocksSale({ trackStock, stock }, allowSoldOutSale)}
          onPress={() => onChoose(id)}
        />
      ))}
    </Block>
  )
}

interface GroupBlockProps {
  group: AddonGroupOffer
  picked: readonly string[]
  /**
   * By option id; a picked option without an entry shows 1.
   */
  quantities: Readonly<Record<string, number>>
  onToggle: (optionId: string) => void
  /**
   * Gets the new quantity and not the step. Minus on 1 passes 0, which the handler has to take as
   * removing the option.
   */
  onQty: (optionId: string, qty: number) => void
}

export function GroupBlock({ group, picked, quantities, onToggle, onQty }: GroupBlockProps) {
  const t = useT()
  // The group's own fields are not read directly, so that the badge, role and caption follow the
  // same limits as toggleOption.
  const { min, max } = selectionLimits(group)
  const isSingle = isSingleChoice(group)
  // The limit can exceed what is on offer: with a max of 5 and 3 options the caption says up to 3.
  const count = Math.min(max, group.options.length)
  return (
    <Block
      title={group.name}
      isRequired={min > 0}
      isSingle={isSingle}
      caption={isSingle ? t('picker.chooseOne') : t('picker.chooseUpTo', { count })}
    >
      {group.options.map(({ id, name, price }) => (
        <OptionRow
          key={id}
          kind={isSingle ? 'radio' : 'check'}
          selected={picked.includes(id)}
          title={name}
          price={price > 0 ? `+${formatRupiah(price)}` : undefined}
          qty={group.allowQty && picked.includes(id) ? (quantities[id] ?? 1) : undefined}
          onQty={(qty) => onQty(id, qty)}
          onPress={() => onToggle(id)}
        />
      ))}
    </Block>
  )
}

interface BlockProps {
  title: string
  caption?: string
  isRequired: boolean
  isSingle: boolean
  children: ReactNode
}

/**
 * `isSingle` sets the ARIA role and has to match the kind of the chips inside, as radios belong in
 * a radiogroup and checkboxes in a group.
 */
function Block({ title, caption, isRequired, isSingle, children }: BlockProps) {
  const t = useT()
  return (
    <Box style={BLOCK}>
      <Row style={HEADING}>
        <AppText as="h3" variant="label">
          {title}
        </AppText>
        <StatusChip
          label={t(isRequired ? 'picker.required' : 'picker.optional')}
          tone={isRequired ? 'danger' : 'neutral'}
          dot={false}
        />
        {caption && (
          <AppText variant="caption" tone="muted" style={LAST}>
            {caption}
          </AppText>
        )}
      </Row>
      <Box
        role={isSingle ? 'radiogroup' : 'group'}
        aria-label={title}
        onKeyDown={chooseByArrows}
        style={CHIPS}
      >
        {children}
      </Box>
    </Box>
  )
}

interface OptionRowProps {
  kind: 'radio' | 'check'
  selected: boolean
  title: string
  price: string | undefined
  caption?: string | undefined
  /**
   * May be true without a caption, as when stock is not tracked, and then has no effect.
   */
  captionDanger?: boolean
  disabled?: boolean
  /** With both, the chip holds a stepper. */
  qty?: number | undefined
  /**
   * Plus passes qty + 1 without an upper bound; setAddonQty is what cuts 100 back to 99.
   */
  onQty?: (qty: number) => void
  onPress: () => void
}

/**
 * The face and the stepper are siblings within the chip and not nested, so a press on minus or
 * plus does not reach the face and toggle the option too.
 */
function OptionRow(props: OptionRowProps) {
  const { kind, selected, title, price, caption, captionDanger, disabled, qty, onQty, onPress } = props
  const styles = useStyles()
  // The label replaces the text inside the face for screen readers, so price and caption are given
  // again as the description.
  return (
    <Box style={[styles.chip, selected && styles.selected, disabled && INACTIVE]}>
      <PressableScale
        role={kind === 'radio' ? 'radio' : 'checkbox'}
        aria-checked={selected}
        aria-label={title}
        aria-description={[price, caption].filter(Boolean).join(', ')}
        disabled={disabled}
        onPress={onPress}
        style={FACE}
      >
        <AppText variant="label" numberOfLines={2} style={selected && styles.selectedText}>
          {title}
        </AppText>
        {price && (
          <AppText variant="caption" tone="secondary" style={selected && styles.selectedText}>
            {price}
          </AppText>
        )}
        {caption && (
          <AppText
            variant="caption"
            tone={captionDanger ? 'danger' : 'muted'}
            style={selected && !captionDanger && styles.selectedText}
          >
            {caption}
          </AppText>
        )}
        {selected && (
          <Box style={styles.tick}>
            <Icon name="checkmark" size={11} />
          </Box>
        )}
      </PressableScale>
      {qty !== undefined && onQty && (
        <Row style={STEPPER}>
          <PressableScale aria-label="-" hitSlop={6} onPress={() => onQty(qty - 1)} style={styles.step}>
            <Icon name="remove" size={16} />
          </PressableScale>
          <AppText variant="label" role="status" style={styles.selectedText}>
            {qty}
          </AppText>
          <PressableScale aria-label="+" hitSlop={6} onPress={() => onQty(qty + 1)} style={styles.step}>
            <Icon name="add" size={16} />
          </PressableScale>
        </Row>
      )}
    </Box>
  )
}

const BLOCK: Style = { gap: 8, flexShrink: 0 }
const HEADING: Style = { columnGap: 8, flexWrap: 'wrap' }
/**
 * The auto margin takes up the free space of the row and pushes the caption to its far end.
 */
const LAST: Style = { marginLeft: 'auto' }
// Equal columns: a chip that is picked must not move its neighbours away from under the finger.
const CHIPS: Style = {
  display: 'grid',
  gridTemplateColumns: 'repeat(auto-fill, minmax(min(8.5rem, 48%), 1fr))',
  gap: 8,
}
/**
 * The 24px on the right keep the text clear of the tick, which is 16px wide and 6px from the edge,
 * so 22px in all.
 */
const FACE: Style = { flex: 1, justifyContent: 'center', minHeight: 48, padding: '8px 24px 8px 12px' }
const STEPPER: Style = { justifyContent: 'space-between', padding: '0 12px 10px' }
/**
 * Only the look: it is the `disabled` prop on the face that stops taps.
 */
const INACTIVE: Style = { opacity: 0.45 }
const CENTERED: Style = { alignItems: 'center', justifyContent: 'center', borderRadius: '50%' }

/**
 * The border is at least 1px even when the theme's input border is 0. A selected chip changes only
 * its colours, so it needs that line to show its border and keeps its size when tapped.
 */
const useStyles = makeStyles(({ c, r, bw }) => ({
  chip: {
    borderRadius: r.md,
    border: `${Math.max(bw.input, 1)}px solid ${c.border}`,
    backgroundColor: c.backgroundElement,
  },
  selected: { backgroundColor: c.select, borderColor: c.selectBorder },
  selectedText: { color: c.selectText },
  tick: {
    ...CENTERED,
    position: 'absolute',
    top: 6,
    right: 6,
    width: 16,
    height: 16,
    color: c.onAccent,
    backgroundColor: c.accent,
  },
  step: {
    ...CENTERED,
    width: 26,
    height: 26,
    color: c.onAccent,
    backgroundColor: c.accent,
    // The chip may be filled with the accent too.
    border: `1px solid ${c.onAccent}`,
  },
}))
