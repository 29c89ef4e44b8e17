/*
 * Builds the preview from nested blocks whose shapes and colours all come from the look and the
 * colours passed down, with no state. ThemePreview decides whether the category marks stand beside
 * the product tiles or above them. CategoryMarks takes the hues and treats the first as chosen,
 * and CategoryMark draws one in the manner the look asks for. PreviewTiles draws the products, and
 * CartBar comes last, outside the padded area, so that it can reach the edges.
 */
import { memo } from 'react'
import { CATEGORY_HUES } from '../colors/color-math'
import type { PosTheme } from '../look'
import { gradientStyle, shadowOf } from '../style-builders'
import { Block, lineStyleOf, type PreviewProps, scaledLook, TextBar } from './preview-blocks'
import { PreviewTiles } from './preview-tiles'

/** A small model of the cashier screen in one look and one set of colours, without texts. */
export const ThemePreview = memo(function ThemePreview({ look, c }: PreviewProps) {
  // The scaled hairline can be 0, as it is for boutique. The bar at the top therefore takes at
  // least 1px and keeps its edge there, while contrast gives it 2px.
  const { radius, hair } = scaledLook(look)
  // Exactly one of the two conditions below holds, so the marks are drawn once: in a column of 24%
  // beside the tiles, or in a row over them.
  const hasSidebar = look.cashier.categories === 'sidebar'
  return (
    <Block
      aria-hidden
      style={{
        height: 132,
        overflow: 'hidden',
        borderRadius: 8,
        border: `1px solid ${c.cardBorder}`,
        backgroundColor: c.background,
      }}
    >
      <Block style={{ flex: 1, minHeight: 0, padding: 6, gap: 5 }}>
        <Block
          style={{
            height: 11,
            justifyContent: 'center',
            paddingInline: 4,
            borderRadius: radius.md,
            border: `${Math.max(1, hair)}px solid ${c.border}`,
            backgroundColor: c.backgroundElement,
          }}
        >
          <TextBar width={40} height={2} color={c.textMuted} />
        </Block>
        <Block style={{ flex: 1, minHeight: 0, flexDirection: 'row', gap: 4 }}>
          {hasSidebar && (
            <Block style={{ width: '24%', gap: 3 }}>
              <CategoryMarks look={look} c={c} />
            </Block>
          )}
          <Block style={{ flex: 1, minWidth: 0, gap: 4 }}>
            {!hasSidebar && (
              <Block style={{ flexDirection: 'row', gap: look.cashier.categories === 'tabs' ? 6 : 3 }}>
                <CategoryMarks look={look} c={c} />
              </Block>
            )}
            <PreviewTiles look={look} c={c} />
          </Block>
        </Block>
      </Block>
      <CartBar look={look} c={c} />
    </Block>
  )
})

function CategoryMarks({ look, c }: PreviewProps) {
  // The hue is also the key, so the first three must differ. Only swatches are painted with it;
  // the other kinds take their colours from the theme.
  return CATEGORY_HUES.slice(0, 3).map((hue, index) => (
    <CategoryMark
      key={hue}
      kind={look.cashier.categories}
      hue={hue}
      isPicked={index === 0}
      look={look}
      c={c}
    />
  ))
}

interface CategoryMarkProps extends PreviewProps {
  kind: PosTheme['cashier']['categories']
  hue: string
  isPicked: boolean
}

function CategoryMark({ kind, hue, isPicked, look, c }: CategoryMarkProps) {
  const { radius, hair } = scaledLook(look)
  switch (kind) {
    case 'tabs':
      return (
        <Block style={{ width: 16, height: 6, borderBottom: isPicked ? `2px solid ${c.accent}` : 'none' }}>
          <TextBar width={100} height={2} color={isPicked ? c.text : c.textMuted} />
        </Block>
      )
    // The fill is the hue itself, so only the border can tell the chosen swatch from the rest.
    case 'swatch':
      return (
        <Block
          style={{
            width: 20,
            height: 9,
            borderRadius: radius.sm,
            border: isPicked ? `1.5px solid ${c.textStrong}` : 'none',
            backgroundColor: hue,
          }}
        />
      )
    // It sets no width, unlike the other kinds, because the sidebar column already limits it.
    case 'sidebar':
      return (
        <Block
          style={{
            height: 9,
            justifyContent: 'center',
            paddingInline: 3,
            borderRadius: radius.sm,
            backgroundColor: isPicked ? c.select : 'transparent',
          }}
        >
          <TextBar width={80} height={2} color={isPicked ? c.selectText : c.textMuted} />
        </Block>
      )
    // Whatever kind is not named above is drawn as a pill, and so would be one added to the looks
    // later, without a type error. The border is at least 1px: a hairline of 0 gives 1px, one of 2
    // gives 2px.
    default:
      return (
        <Block
          style={{
            width: 20,
            height: 9,
            borderRadius: radius.pill,
            border: `${Math.max(1, hair)}px ${lineStyleOf(look)} ${isPicked ? c.selectBorder : c.border}`,
            backgroundColor: isPicked ? c.select : c.backgroundElement,
          }}
        />
      )
  }
}

function CartBar({ look, c }: PreviewProps) {
  const kind = look.cashier.cartBar
  const isFloating = kind === 'floating'
  // The order of the spreads matters. The gradient adds only an image, so the fill stays beneath
  // it; an empty gradient gives null, which spreads to nothing, as does false for a bar of another
  // kind.
  return (
    <Block
      style={{
        height: 16,
        flexDirection: 'row',
        alignItems: 'center',
        justifyContent: 'space-between',
        paddingInline: 6,
        backgroundColor: c.strongFill,
        ...gradientStyle(c.gradient),
        ...(isFloating && {
          marginInline: 6,
          marginBottom: 5,
          borderRadius: scaledLook(look).radius.lg,
          ...shadowOf(look, c),
        }),
        ...(kind === 'printed' && { borderTop: `2px dashed ${c.backgroundElement}` }),
      }}
    >
      <TextBar width={22} color={c.strongText} />
      <TextBar width={28} color={c.strongText} />
    </Block>
  )
}
