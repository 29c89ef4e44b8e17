/*
 * Draws symbols from the image strings of the ionicons package as inline SVG that takes the colour
 * of its place. On the first use of a name its string is searched for shapes, whose attributes are
 * rewritten for React, and the resulting elements are kept for later uses. Size and colour stay on
 * the surrounding `svg`, so one set of shapes serves every size.
 */
import {
  alarm,
  alarmOutline,
  basketOutline,
  businessOutline,
  carOutline,
  carSportOutline,
  cogOutline,
  constructOutline,
  diamondOutline,
  fastFoodOutline,
  gameControllerOutline,
  hourglassOutline,
  lockClosed,
  medkitOutline,
  pause,
  pieChartOutline,
  play,
  playOutline,
  returnDownBackOutline,
  shirtOutline,
  speedometerOutline,
  statsChartOutline,
  stopCircleOutline,
  swapHorizontal,
  syncOutline,
  warningOutline,
  waterOutline,
} from 'ionicons/icons'
import { createElement, type ReactNode, type SVGProps } from 'react'

/** The symbols that the line set has no name for: filled or outlined. */
export const GLYPHS = {
  alarm,
  'alarm-outline': alarmOutline,
  'basket-outline': basketOutline,
  'business-outline': businessOutline,
  'car-outline': carOutline,
  'car-sport-outline': carSportOutline,
  'cog-outline': cogOutline,
  'construct-outline': constructOutline,
  'diamond-outline': diamondOutline,
  'fast-food-outline': fastFoodOutline,
  'game-controller-outline': gameControllerOutline,
  'hourglass-outline': hourglassOutline,
  'lock-closed': lockClosed,
  'medkit-outline': medkitOutline,
  pause,
  'pie-chart-outline': pieChartOutline,
  play,
  'play-outline': playOutline,
  'return-down-back-outline': returnDownBackOutline,
  'shirt-outline': shirtOutline,
  'speedometer-outline': speedometerOutline,
  'stats-chart-outline': statsChartOutline,
  'stop-circle-outline': stopCircleOutline,
  'swap-horizontal': swapHorizontal,
  'sync-outline': syncOutline,
  'warning-outline': warningOutline,
  'water-outline': waterOutline,
}

export type GlyphName = keyof typeof GLYPHS

interface GlyphProps extends Omit<SVGProps<SVGSVGElement>, 'name'> {
  name: GlyphName
  size: number
}

/**
 * `rest` comes last, so a caller can replace the defaults above it. A `color` passed this way is
 * what `currentColor` resolves to.
 */
export function Glyph({ name, size, ...rest }: GlyphProps) {
  return (
    <svg
      viewBox="0 0 512 512"
      width={size}
      height={size}
      fill="currentColor"
      stroke="currentColor"
      strokeWidth={ADDED_WEIGHT}
      aria-hidden="true"
      {...rest}
    >
      {shapesOf(name)}
    </svg>
  )
}

// The package draws lines of 32 in 512; this much more makes them the 1.8 in 24 of the line set.
const ADDED_WEIGHT = 6.4

/**
 * Grows to one entry for each name in `GLYPHS` at most, and is never emptied because the strings
 * do not change.
 */
const drawn = new Map<GlyphName, ReactNode>()

// The package hands out whole images, which would keep their own colour.
function shapesOf(name: GlyphName): ReactNode {
  const known = drawn.get(name)
  if (known) return known
  // Only these four self-closing tags are taken over; other elements in the string are dropped.
  // The index will do as a key, as the order in a string is fixed.
  const shapes = [...GLYPHS[name].matchAll(/<(path|circle|ellipse|rect)\b([^>]*)\/>/g)].map((match, index) =>
    createElement(match[1] ?? 'path', { key: index, ...attributesOf(match[2] ?? '') }),
  )
  drawn.set(name, shapes)
  return shapes
}

function attributesOf(text: string): Record<string, string> {
  const attributes: Record<string, string> = {}
  // Reads only values in single quotes. A name such as `stroke-linecap` becomes `strokeLinecap`,
  // the form that React expects.
  for (const [, name = '', value = ''] of text.matchAll(/([\w-]+)='([^']*)'/g)) {
    if (name !== 'class') attributes[name.replace(/-./g, (part) => part.charAt(1).toUpperCase())] = value
    // The class itself is left out, so its meaning is kept as attributes. Without this one an
    // outlined shape would inherit the fill of the `svg` and turn solid.
    if (value.includes('ionicon-fill-none')) attributes.fill = 'none'
    if (value.includes('ionicon-stroke-width')) attributes.strokeWidth = '32'
  }
  // A width of its own hides the one inherited from the `svg`, so the added weight goes in here
  // too: 32 becomes 38.4, and 38.4 × 24 / 512 is 1.8.
  if (attributes.strokeWidth)
    attributes.strokeWidth = String(Number.parseFloat(attributes.strokeWidth) + ADDED_WEIGHT)
  return attributes
}
