/*
 * Lists items with an optional rank, their figure and share, and a bar below. Two measures run
 * side by side: a bar is relative to the largest item, a share to the whole. With `onPressItem`
 * each row becomes a pressable; without it the rows form a list for screen readers. Both kinds of
 * row get the same content and the same spoken label.
 */
import { useLocale } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { DescribedPressable } from '../../ui/controls/described-pressable'
import { Box, Row } from '../../ui/layout/box'
import { AnimatedBar } from '../../ui/motion/animated-bar'
import { AppText } from '../../ui/text/app-text'
import { shareText } from '../maths/number-texts'
import { NamedFigure } from './named-figure'
import { largestOf, wholeOf } from './scales'

export interface RankedItem {
  key: string
  label: string
  value: number
  sub?: string | undefined
  /** In the place of the formatted value. */
  valueText?: string | undefined
  /**
   * Goes before the colour of the whole list.
   */
  color?: string | undefined
}

interface HBarListProps<Item> {
  /** In the order of their ranks: the list neither sorts nor cuts. */
  items: readonly Item[]
  format: (value: number) => string
  /** What the shares are taken of, where that is more than the items. */
  total?: number | undefined
  color?: string | undefined
  showRank?: boolean
  showShare?: boolean
  /**
   * Gets the caller's own item type back, with whatever fields it has beyond `RankedItem`.
   */
  onPressItem?: (item: Item) => void
}

/** A ranking: each row's bar compares it with the largest. */
export function HBarList<Item extends RankedItem>({
  items,
  format,
  total,
  color,
  showRank = true,
  showShare = true,
  onPressItem,
}: HBarListProps<Item>) {
  const locale = useLocale()
  const values = items.map(({ value }) => value)
  const largest = largestOf(values)
  // A given total of 0 is kept, since `??` replaces only a missing one.
  const whole = total ?? wholeOf(values)
  return (
    <Box role={onPressItem ? undefined : 'list'} style={LIST}>
      {items.map((item, index) => {
        // The text replaces only what is shown and spoken; bar and share still come from `value`.
        const value = item.valueText ?? format(item.value)
        const share = showShare ? shareText(item.value, whole, locale) : undefined
        // The rank is spoken even where `showRank` hides it, and it is the place in the list, so
        // equal values get different ranks.
        const spoken = `${index + 1}. ${item.label}, ${value}${share ? `, ${share}` : ''}`
        const content = (
          <>
            <Row style={TEXTS}>
              {showRank && (
                <AppText variant="label" tone="muted" style={RANK}>
                  {index + 1}
                </AppText>
              )}
              <NamedFigure label={item.label} sub={item.sub} value={value} share={share} />
            </Row>
            <Box aria-hidden style={showRank && UNDER_THE_NAME}>
              <AnimatedBar
                value={largest > 0 ? Math.max(item.value / largest, LEAST_SHARE) : 0}
                color={item.color ?? color}
              />
            </Box>
          </>
        )
        // The `list` role above depends on the same condition, because its children are `listitem`
        // only in the second branch.
        return onPressItem ? (
          <DescribedPressable key={item.key} label={spoken} onPress={() => onPressItem(item)} style={ITEM}>
            {content}
          </DescribedPressable>
        ) : (
          <Box key={item.key} role="listitem" aria-label={spoken} style={ITEM}>
            {content}
          </Box>
        )
      })}
    </Box>
  )
}

/**
 * The shortest bar as a part of the full width: 1 beside a largest of 1000 would be 0.001 and is
 * drawn as 0.02. Once the largest is above 0, this holds for a value of 0 as well.
 */
const LEAST_SHARE = 0.02

const LIST: Style = { gap: 12 }
const ITEM: Style = { gap: 6 }
const TEXTS: Style = { gap: 8 }
const RANK: Style = { minWidth: 22, flexShrink: 0, textAlign: 'center' }
/**
 * The width of the rank, 22, plus the gap of 8, so the bar begins under the name. Change the three
 * together.
 */
const UNDER_THE_NAME: Style = { paddingLeft: 30 }
