// Draws the brand's pictures into assets/: the mark, the wordmark of every edition and the icons of the
// installed app. Run it after a change of the mark, of an edition's name or of its palette:
//   node scripts/draw-brand.mjs
import { mkdir, readFile, writeFile } from 'node:fs/promises'
import opentype from 'opentype.js'
import { chromium } from 'playwright-core'
import { runnerImport } from 'vite'
import { findChromium } from './chromium.mjs'

const load = async (path) => (await runnerImport(path)).module
const { EDITIONS } = await load('./src/core/edition/editions.ts')
const { paletteColors } = await load('./src/theme/colors/palettes.ts')
const { LOGO_RATIOS, MARK, markTones } = await load('./src/ui/pictures/brand-mark.ts')

const HEIGHT = 100
const GAP = 22
const NAME = 'Tokova Pocko'
const WHITE = { awning: '#fff', walls: '#fff' }

const font = await readFont(
  'node_modules/@fontsource/plus-jakarta-sans/files/plus-jakarta-sans-latin-800-normal.woff',
)
const browser = await chromium.launch({ executablePath: await findChromium() })
const page = await browser.newPage()

await writeFile('assets/tokova-mark.svg', svg(48, 48, mark(markTones('indigo'))))
for (const edition of Object.values(EDITIONS)) {
  const folder = `assets/editions/${edition.id}`
  const { accent, textStrong } = paletteColors(edition.palette, 'light')
  await mkdir(folder, { recursive: true })
  await writeFile(`${folder}/logo.svg`, wordmark(edition, markTones(edition.palette), textStrong, accent))
  await writeFile(`${folder}/logo-white.svg`, wordmark(edition, WHITE, '#fff', '#fff'))
  await drawIcon(`${folder}/icon-192.png`, 192, accent, { corner: 0.22, share: 0.62 })
  await drawIcon(`${folder}/icon-512.png`, 512, accent, { corner: 0.22, share: 0.62 })
  // The system cuts this one to its own shape: only the middle four fifths are sure to stay.
  await drawIcon(`${folder}/icon-maskable-512.png`, 512, accent, { corner: 0, share: 0.5 })
}
await browser.close()

function wordmark({ id, appName }, tones, nameColor, labelColor) {
  const width = HEIGHT * LOGO_RATIOS[id]
  const start = HEIGHT + GAP
  const size = (width - start) / lineOf(appName, 1).width
  // Capitals stand in the middle of the mark's height.
  const baseline = (HEIGHT + font.tables.os2.sCapHeight * (size / font.unitsPerEm)) / 2
  const line = lineOf(appName, size)
  const pathOf = (glyphs) =>
    glyphs.flatMap(({ glyph, x }) => glyph.getPath(start + x, baseline, size).commands.map(written)).join('')
  return svg(
    width,
    HEIGHT,
    `<g transform="scale(${HEIGHT / 48})">${mark(tones)}</g>` +
      `<path fill="${nameColor}" d="${pathOf(line.glyphs.slice(0, NAME.length))}"/>` +
      `<path fill="${labelColor}" d="${pathOf(line.glyphs.slice(NAME.length))}"/>`,
  )
}

/** A step of an outline as text; the typeface knows only straight lines and quadratic curves. */
function written({ type, x1, y1, x, y }) {
  const points = { M: [x, y], L: [x, y], Q: [x1, y1, x, y], Z: [] }[type]
  return type + points.map((value) => +value.toFixed(1)).join(' ')
}

/** Where each letter of a line stands, the pairs drawn together as the typeface wants them. */
function lineOf(text, size) {
  const scale = size / font.unitsPerEm
  const letters = [...text].map((letter) => font.charToGlyph(letter))
  let x = 0
  const glyphs = letters.map((glyph, index) => {
    const place = { glyph, x: x * scale }
    const next = letters[index + 1]
    x += glyph.advanceWidth + (next ? kerning(glyph, next) : 0)
    return place
  })
  return { glyphs, width: x * scale }
}

function kerning(left, right) {
  return font.position.getKerningValue(font.position.defaultKerningTables, left.index, right.index)
}

async function drawIcon(path, size, ground, { corner, share }) {
  const side = 48 / share
  const edge = (side - 48) / 2
  const picture = svg(
    side,
    side,
    `<rect width="${side}" height="${side}" rx="${side * corner}" fill="${ground}"/>` +
      `<g transform="translate(${edge} ${edge})">${mark(WHITE)}</g>`,
  )
  await page.setViewportSize({ width: size, height: size })
  await page.setContent(`<style>body{margin:0}svg{display:block;width:100vw;height:100vh}</style>${picture}`)
  await page.screenshot({ path, omitBackground: true })
}

function mark({ awning, walls }) {
  return `<path fill="${awning}" d="${MARK.awning}"/><path fill="${walls}" d="${MARK.walls}"/>`
}

function svg(width, height, content) {
  const box = `${+width.toFixed(2)} ${+height.toFixed(2)}`
  const [w, h] = box.split(' ')
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${w}" height="${h}" viewBox="0 0 ${box}">${content}</svg>\n`
}

async function readFont(path) {
  const bytes = await readFile(path)
  return opentype.parse(bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + bytes.byteLength))
}
