/*
 * Draws a miniature product grid for a look on offer, using that look's own colours and shapes
 * instead of those of the running theme. The tile kind decides three things in turn: the number of
 * columns, the number of tiles and the component that draws them. Lengths of the look are shrunk
 * through scaledLook, while most tile sizes are fixed pixels. The tile at index 0 is marked as
 * picked, in a manner that differs by kind.
 */
import type { CSSProperties } from 'react'
import { hueAt, readableOn } from '../colors/color-math'
import type { PosTheme } from '../look'
import { shadowOf } from '../style-builders'
import { Block, lineStyleOf, type PreviewProps, scaledLook, TextBar } from './preview-blocks'

/** The products of the preview; the first one is drawn as if it were in the cart. */
export function PreviewTiles({ look, c }: PreviewProps) {
  const { tile: kind, columns: extra } = look.cashier
  const columns = columnsOf(kind, extra)
  // Rows show four lines and photos a single line of two. The other kinds fill two lines, so a
  // card look gives 6 tiles, or 8 with an extra column.
  const count = kind === 'row' ? 4 : kind === 'photo' ? 2 : columns * 2
  const Tile =
    kind === 'row' ? RowTile : kind === 'photo' ? PhotoTile : kind === 'swatch' ? SwatchTile : CardTile
  // Three percent is taken off each share to leave room for the 3 pixel gaps: three columns give
  // about 30.3% a tile, four give 22%. The hue is also the React key, so the hues of one preview
  // have to differ.
  const tiles = Array.from({ length: count }, (_, index) => (
    <Tile key={hueAt(index)} index={index} width={`${100 / columns - 3}%`} look={look} c={c} />
  ))
  return kind === 'row' ? (
    <Block style={{ overflow: 'hidden', borderRadius: scaledLook(look).radius.sm }}>{tiles}</Block>
  ) : (
    <Block style={{ flexDirection: 'row', flexWrap: 'wrap', alignContent: 'flex-start', gap: 3 }}>
      {tiles}
    </Block>
  )
}

/**
 * An extra of -1 or 0 gives three columns and 1 gives four; the row, photo, big and bold kinds
 * ignore it.
 */
function columnsOf(kind: PosTheme['cashier']['tile'], extra: number): number {
  if (kind === 'row') return 1
  if (kind === 'photo' || kind === 'big' || kind === 'bold') return 2
  return extra > 0 ? 4 : 3
}

interface TileProps extends PreviewProps {
  index: number
  width: string
}

/**
 * Leaves the passed width unused, since a row stretches over the whole list. Odd rows get the
 * surface colour, which makes the stripes.
 */
function RowTile({ index, look, c }: TileProps) {
  const isPicked = index === 0
  return (
    <Block
      style={{
        height: 13,
        flexDirection: 'row',
        alignItems: 'center',
        gap: 4,
        paddingInline: 4,
        backgroundColor: index % 2 === 1 ? c.surface : c.backgroundElement,
      }}
    >
      <TextBar width={34} color={c.text} />
      <TextBar width={14} height={2} color={c.textMuted} />
      <Block style={{ flex: 1 }} />
      <TextBar width={16} color={c.accent} />
      <Block
        style={{
          width: 8,
          height: 8,
          borderRadius: scaledLook(look).radius.sm,
          border: isPicked ? `1px solid ${c.selectBorder}` : 'none',
          backgroundColor: isPicked ? c.select : c.accentSoft,
        }}
      />
    </Block>
  )
}

function PhotoTile({ index, width, look, c }: TileProps) {
  // The picture height follows the aspect, which counts as at least 0.8 so that a tall photo can't
  // outgrow the preview. An aspect of 1.35 gives 24 / 1.35 * 1.1, rounded to 20 pixels; anything
  // up to 0.8 gives 33.
  const { aspect, align, add } = look.photo
  // Must be a six-digit hex colour, because the picture area appends "33" to it as the alpha,
  // which is 20 percent.
  const hue = hueAt(index)
  const isCentered = align === 'center'
  return (
    <Block
      style={{
        ...surfaceOf({ look, c }),
        width,
        overflow: 'hidden',
        borderRadius: scaledLook(look).radius.lg,
        ...(index === 0 && { borderColor: c.accent }),
      }}
    >
      <Block
        style={{
          height: Math.round((24 / Math.max(0.8, aspect)) * 1.1),
          alignItems: 'center',
          justifyContent: 'center',
          backgroundColor: `${hue}33`,
        }}
      >
        <Block style={{ width: 12, height: 5, borderRadius: 2, backgroundColor: hue }} />
      </Block>
      <Block
        style={{
          flexDirection: 'row',
          alignItems: 'center',
          justifyContent: isCentered ? 'center' : 'space-between',
          gap: 3,
          padding: 3,
        }}
      >
        <TextBar width={isCentered ? 55 : 45} color={c.text} />
        {!isCentered && add === 'dot' && (
          <Block style={{ width: 9, height: 9, borderRadius: 99, backgroundColor: c.strongFill }} />
        )}
      </Block>
    </Block>
  )
}

function SwatchTile({ index, width, look, c }: TileProps) {
  const hue = hueAt(index)
  // The hue fills the whole tile here, so the bars take a colour chosen against it and not the
  // text colour of the theme.
  const text = readableOn(hue)
  return (
    <Block
      style={{
        width,
        height: 26,
        justifyContent: 'space-between',
        padding: 3,
        borderRadius: scaledLook(look).radius.md,
        border: index === 0 ? `2px solid ${c.textStrong}` : 'none',
        backgroundColor: hue,
      }}
    >
      <TextBar width={70} color={text} />
      <TextBar width={45} height={2} color={text} />
    </Block>
  )
}

/**
 * Draws all kinds without a component of their own: card, big, tag, bold and wash. The order of
 * the style spreads matters, since later ones win. A wash tile first loses its border, then gets
 * one of at least 1 pixel back if it is picked. A picked bold tile is filled with the selection
 * colour instead and keeps the border width of the look.
 */
function CardTile({ index, width, look, c }: TileProps) {
  const { tile: kind, images } = look.cashier
  const { radius, hair } = scaledLook(look)
  return (
    <Block
      style={{
        ...surfaceOf({ look, c }),
        position: 'relative',
        width,
        height: kind === 'big' || kind === 'bold' ? 34 : 26,
        justifyContent: 'flex-end',
        gap: 2,
        padding: 3,
        borderRadius: radius.md,
        ...(kind === 'wash' && {
          borderWidth: 0,
          backgroundColor: index % 3 === 1 ? c.surfaceHigh : c.accentSoft,
        }),
        ...(kind === 'tag' && { borderWidth: 1, borderStyle: 'dashed', borderColor: c.border }),
        ...(index === 0 && { borderColor: c.selectBorder }),
        ...(index === 0 &&
          (kind === 'bold' ? { backgroundColor: c.select } : { borderWidth: Math.max(1, hair) })),
      }}
    >
      {kind === 'tag' && (
        <Block
          style={{
            position: 'absolute',
            top: 3,
            left: 3,
            width: 4,
            height: 4,
            borderRadius: 99,
            border: `1px solid ${c.border}`,
          }}
        />
      )}
      {images && kind !== 'bold' && (
        <Block style={{ flex: 1, minHeight: 0, borderRadius: radius.sm, backgroundColor: c.surfaceHigh }} />
      )}
      <TextBar width={75} color={c.text} />
      <TextBar width={45} height={2} color={kind === 'tag' ? c.text : c.accent} />
      {kind === 'bold' && (
        <Block style={{ height: 5, marginTop: 1, borderRadius: radius.sm, backgroundColor: c.strongFill }} />
      )}
    </Block>
  )
}

/**
 * The common base of photo and card tiles. It sets the border as separate width, style and colour
 * so that a tile can override one of them, and it has to be spread before those overrides. A look
 * without a hairline keeps width 0 here, so a changed border colour alone stays invisible.
 */
function surfaceOf({ look, c }: PreviewProps): CSSProperties {
  return {
    borderWidth: scaledLook(look).hair,
    borderStyle: lineStyleOf(look),
    borderColor: c.cardBorder,
    backgroundColor: c.backgroundElement,
    ...shadowOf(look, c),
  }
}
