/** In CSS pixels of the laid-out page. */
export interface Area {
  x: number
  y: number
  width: number
  height: number
}

/** What there is to see on a page, in the order of painting. */
export type Mark =
  | { kind: 'fill'; area: Area; color: string; parts: Area[] }
  | { kind: 'dashes'; area: Area; color: string }
  | TextMark

/** The text of one line. */
export interface TextMark {
  kind: 'text'
  area: Area
  color: string
  text: string
  /** As a canvas takes it. */
  font: string
  /**
   * In CSS pixels, like the letter spacing; the PDF side converts both to points.
   */
  fontSize: number
  isBold: boolean
  letterSpacing: number
  /** From the top of the area down to the baseline. */
  ascent: number
}

/** Reads backgrounds, borders, lines of text and the rectangles of drawings from the layout. */
export function* marksOf(element: Element, ruler: CanvasRenderingContext2D): Generator<Mark> {
  const style = getComputedStyle(element)
  if (style.display === 'none') return
  // An inline element that wraps has one rectangle per line, and each gets its own background and
  // borders. They come before the children, so that text is painted on top of them.
  for (const area of element.getClientRects()) yield* boxMarks(area, style)
  if (isDrawing(element)) return yield* drawingMarks(element)
  for (const child of element.childNodes) {
    if (isElement(child)) yield* marksOf(child, ruler)
    else if (isText(child) && child.data.trim()) yield* textMarks(child, element, style, ruler)
  }
}

// The nodes belong to another frame, where `instanceof` does not reach.
const isElement = (node: Node): node is Element => node.nodeType === Node.ELEMENT_NODE
const isText = (node: Node): node is Text => node.nodeType === Node.TEXT_NODE
const isDrawing = (element: Element): element is SVGSVGElement => element.localName === 'svg'

/**
 * Computed colours read `rgb(…)` or `rgba(…)`. `rgba(0, 0, 0, 0)` is dropped as invisible,
 * `rgba(0, 0, 0, 0.5)` passes, and a fill of `none` fails the first test.
 */
const isPainted = (color: string) => color.startsWith('rgb') && !/^rgba\(.*, 0\)$/.test(color)

function* boxMarks(box: DOMRect, style: CSSStyleDeclaration): Generator<Mark> {
  if (isPainted(style.backgroundColor))
    yield { kind: 'fill', area: box, color: style.backgroundColor, parts: [box] }
  // This holds only when all four sides are without a border. In a mixed box the bare sides have a
  // computed width of 0 and are skipped below.
  if (style.borderStyle === 'none') return
  const { x, y, width, height } = box
  for (const side of ['Top', 'Right', 'Bottom', 'Left'] as const) {
    const thickness = Number.parseFloat(style[`border${side}Width`])
    const color = style[`border${side}Color`]
    if (!thickness || !isPainted(color)) continue
    // The box includes its borders, so each strip lies inside it: with x 10, width 100 and a right
    // border of 2, that strip starts at 108.
    const area = {
      Top: { x, y, width, height: thickness },
      Right: { x: x + width - thickness, y, width: thickness, height },
      Bottom: { x, y: y + height - thickness, width, height: thickness },
      Left: { x, y, width: thickness, height },
    }[side]
    const isBroken = ['dashed', 'dotted'].includes(style[`border${side}Style`])
    yield isBroken ? { kind: 'dashes', area, color } : { kind: 'fill', area, color, parts: [area] }
  }
}

/** Neighbours of one colour become one mark: painted one by one, the rows of a QR code show seams. */
function* drawingMarks(drawing: SVGSVGElement): Generator<Mark> {
  // The matrix turns the drawing's own units into page pixels by scale (a, d) and offset (e, f).
  // With a = 2 and e = 10, a rect at x 3 of width 1 lands at 16, 2 wide.
  const matrix = drawing.getScreenCTM()
  if (!matrix) return
  // The area is that of the whole drawing: the painter picks the sheet by its middle, so all parts
  // land on the same one.
  const area = drawing.getBoundingClientRect()
  let mark: Extract<Mark, { kind: 'fill' }> | undefined
  for (const rect of drawing.querySelectorAll('rect')) {
    const color = getComputedStyle(rect).fill
    if (!isPainted(color)) continue
    // Only rects that follow each other are joined: red, red, blue, red gives three marks, which
    // keeps the order of painting.
    if (mark?.color !== color) {
      if (mark) yield mark
      mark = { kind: 'fill', area, color, parts: [] }
    }
    mark.parts.push({
      x: matrix.e + matrix.a * rect.x.baseVal.value,
      y: matrix.f + matrix.d * rect.y.baseVal.value,
      width: matrix.a * rect.width.baseVal.value,
      height: matrix.d * rect.height.baseVal.value,
    })
  }
  // The last run has no successor that would hand it out.
  if (mark) yield mark
}

function* textMarks(
  node: Text,
  parent: Element,
  style: CSSStyleDeclaration,
  ruler: CanvasRenderingContext2D,
): Generator<Mark> {
  const fontSize = Number.parseFloat(style.fontSize)
  // `normal` parses to NaN and becomes 0.
  const letterSpacing = Number.parseFloat(style.letterSpacing) || 0
  const font = `${style.fontWeight} ${fontSize}px ${style.fontFamily}`
  // Font and spacing must be set before `cutLine` runs, because it measures with this same ruler.
  ruler.font = font
  ruler.letterSpacing = `${letterSpacing}px`
  const ascent = ruler.measureText('').fontBoundingBoxAscent
  const look = {
    color: style.color,
    font,
    fontSize,
    letterSpacing,
    ascent,
    isBold: Number(style.fontWeight) >= 600,
  }
  const isCut = style.textOverflow === 'ellipsis' && parent.scrollWidth > parent.clientWidth
  for (const line of isCut ? cutLine(node, parent, ruler) : linesOf(node))
    yield { kind: 'text', ...look, ...line }
}

type Line = Pick<TextMark, 'text' | 'area'>

function linesOf(node: Text): Line[] {
  const range = node.ownerDocument.createRange()
  range.selectNodeContents(node)
  const [area, ...others] = range.getClientRects()
  // One rectangle and no white space that the layout could collapse: the text is shown as it
  // stands, and the walk over its characters is spared.
  if (area && others.length === 0 && !/^\s|\s$|\s\s|\n/.test(node.data)) return [{ text: node.data, area }]

  const lines: Line[] = []
  let hasGap = false
  // The `u` flag keeps a surrogate pair in one match, while `index` and `length` count UTF-16
  // units, as range offsets do.
  for (const { 0: character, index } of node.data.matchAll(/./gsu)) {
    if (/\s/.test(character)) {
      hasGap = true
      continue
    }
    range.setStart(node, index)
    range.setEnd(node, index + character.length)
    const box = [...range.getClientRects()].at(-1)
    if (!box) continue
    const line = lines.at(-1)
    // Tops less than a pixel apart are one line: 20 and 20.4 join, 20 and 38 do not.
    if (line && Math.abs(line.area.y - box.y) < 1) {
      // A run of white space counts as one space, and only between characters of the same line; at
      // the start of a new line it is dropped.
      line.text += hasGap ? ` ${character}` : character
      line.area.width = Math.max(line.area.width, box.right - line.area.x)
    } else {
      lines.push({ text: character, area: { x: box.x, y: box.y, width: box.width, height: box.height } })
    }
    hasGap = false
  }
  return lines
}

/** The layout does not tell where it put its ellipsis, so the text is measured anew. */
function cutLine(node: Text, parent: Element, ruler: CanvasRenderingContext2D): Line[] {
  const range = node.ownerDocument.createRange()
  range.selectNodeContents(node)
  const { x, y, height } = range.getBoundingClientRect()
  const room = parent.getBoundingClientRect().right - x
  // Split by code points, so that no pop leaves half a surrogate pair.
  const kept = [...node.data.trim().replace(/\s+/g, ' ')]
  const shown = () => `${kept.join('')}…`
  // The ellipsis is measured along. At 10 pixels a character and a room of 45, `abcdef` shrinks to
  // `abc…`, 40 wide. If nothing fits, the ellipsis stays alone.
  while (kept.length > 0 && ruler.measureText(shown()).width > room) kept.pop()
  return [{ text: shown(), area: { x, y, height, width: ruler.measureText(shown()).width } }]
}
