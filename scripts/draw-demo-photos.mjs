// Draws the pictures of the retail demo's products into assets/demo/, each under its product's key:
//   node scripts/draw-demo-photos.mjs
import { readFile, writeFile } from 'node:fs/promises'
import { chromium } from 'playwright-core'
import { findChromium } from './chromium.mjs'

/**
 * The side of a picture in pixels. The drawing itself is laid out on 0 to 100, so one of its units
 * comes out as 3.2 pixels.
 */
const SIZE = 320

/** The outline of each kind of pack on a square of 100, what stands on it, and the place of its label. */
const PACKS = {
  sack: {
    outline: 'M27 14h46l-2 9q9 30 6 58q0 7-7 7H30q-7 0-7-7q-3-28 6-58z',
    details: seam(21, 30),
    label: [42, 44],
  },
  pouch: {
    outline: 'M28 14h44q-2 36 3 69q0 5-5 5H30q-5 0-5-5q5-33 3-69z',
    details: seam(19, 29),
    label: [40, 42],
  },
  bag: {
    outline: 'M22 16h56q-4 8-1 20q2 16 0 32q-3 12 1 20H22q4-8 1-20q-2-16 0-32q3-12-1-20z',
    details: seam(21, 25) + seam(83, 25),
    label: [38, 46],
  },
  packet: {
    outline: 'M10 38q10 3 18 0h44q8 3 18 0v50q-10-3-18 0H28q-8-3-18 0z',
    details: '<path d="M15 42v42M85 42v42" class="seam"/>',
    label: [50, 56],
  },
  box: {
    outline: 'M32 28l5-10h26l5 10v58q0 2-2 2H34q-2 0-2-2z',
    details: '<path d="M32 28h36l-5-10H37z" fill="#fff" opacity=".3"/>',
    label: [44, 31],
  },
  bottle: {
    outline: 'M45 16h10v6q11 7 11 18v43q0 5-5 5H39q-5 0-5-5V40q0-11 11-18z',
    details: '<rect x="43.5" y="10" width="13" height="8" rx="1.5" fill="currentColor"/>',
    label: [46, 32],
  },
  cup: {
    outline: 'M25 30h50l-7 55q0 3-4 3H36q-4 0-4-3z',
    details: '<rect x="22" y="25" width="56" height="6" rx="3" fill="#fff"/>',
    label: [44, 35],
  },
}

// kind of pack, its colour, the colour of the print, the ground, name, second line
const PRODUCTS = {
  beras: ['sack', '#f4ecd8', '#1f7a45', '#d3e8d2', 'BERAS', 'premium 5 kg'],
  minyak: ['bottle', '#f6bd26', '#b3410e', '#fdf0c9', 'MINYAK', 'goreng 1 L'],
  gula: ['pouch', '#fbfaf5', '#2d8a3e', '#cfe7df', 'GULA', 'pasir 1 kg'],
  terigu: ['sack', '#3a6fc4', '#1f4a94', '#dbe7f8', 'TERIGU', 'serbaguna 1 kg'],
  air: ['bottle', '#9fd6f2', '#1467b3', '#e3f3fb', 'AIR', 'mineral 600 ml'],
  teh: ['bottle', '#a8571b', '#2f7d32', '#e6f1d5', 'TEH', 'melati 450 ml'],
  kopi: ['bag', '#5d3a24', '#5d3a24', '#efe0cf', 'KOPI', 'susu instan'],
  susu: ['box', '#8a5234', '#6b3a20', '#f6e3d6', 'SUSU', 'cokelat 250 ml'],
  kola: ['bottle', '#33201b', '#7a2fa0', '#ebdff3', 'KOLA', 'soda 390 ml'],
  keripik: ['bag', '#f2a516', '#b8430f', '#fdecc8', 'KERIPIK', 'kentang 68 g'],
  biskuit: ['packet', '#1c8c94', '#11626a', '#d5eff0', 'BISKUIT', 'isi krim 133 g'],
  wafer: ['packet', '#a03a2c', '#6b2a18', '#f8dfd7', 'WAFER', 'cokelat 130 g'],
  permen: ['bag', '#c58a4a', '#5d3a24', '#f5ead9', 'PERMEN', 'rasa kopi'],
  migoreng: ['packet', '#ee6c1e', '#b8330f', '#fde5cf', 'MI GORENG', 'instan'],
  mikuah: ['packet', '#4d9e3a', '#2c6e20', '#e1f1d7', 'MI KUAH', 'rasa soto'],
  micup: ['cup', '#e0402f', '#b32618', '#fde0d6', 'MI CUP', 'rasa ayam'],
  cucipiring: ['pouch', '#7cc22e', '#2c7a1f', '#e9f6d3', 'SABUN', 'cuci piring'],
  deterjen: ['bag', '#4a5fd0', '#2c3da0', '#e0e4fa', 'DETERJEN', 'bubuk 770 g'],
  sabun: ['packet', '#ee8fb0', '#b03468', '#fce5ee', 'SABUN', 'mandi 70 g'],
}

/**
 * As base64, because the page is made from a string and carries the typeface inside a data URL.
 * The path is relative: start the script in the project's root.
 */
const font = await readFile(
  'node_modules/@fontsource/plus-jakarta-sans/files/plus-jakarta-sans-latin-800-normal.woff2',
  'base64',
)
const browser = await chromium.launch({ executablePath: await findChromium() })
/**
 * All pictures share this page and each replaces the contents of the last, so they have to be
 * drawn one after another, never at the same time.
 */
const page = await browser.newPage({ viewport: { width: SIZE, height: SIZE } })
// The first four values go by their position; what follows is gathered as the label's two lines,
// for beras "BERAS" and "premium 5 kg".
for (const [key, [kind, color, print, ground, ...words]] of Object.entries(PRODUCTS)) {
  await draw(key, ground, pack(PACKS[kind], color, print, words))
}
// Eggs have neither pack nor label, so they pass by PACKS and PRODUCTS and hand their markup
// straight to draw.
await draw('telur', '#fbe9d5', eggs())
await browser.close()

/**
 * Puts the goods on their ground and shadow and saves the picture under the key. The goods rely on
 * what this page defines: the "light" gradient and the "seam" class. Rename either here and pack,
 * eggs and seam have to follow.
 */
async function draw(key, ground, goods) {
  await page.setContent(`
    <style>
      @font-face { font-family: Label; src: url(data:font/woff2;base64,${font}) }
      body { margin: 0; background: radial-gradient(circle at 50% 35%, #fff -40%, ${ground} 70%) }
      text { font-family: Label; text-anchor: middle; fill: currentColor }
      .seam { stroke: #000; opacity: .2; stroke-width: .8; stroke-dasharray: 1.5 1 }
    </style>
    <svg viewBox="0 0 100 100" display="block">
      <filter id="soft" y="-100%" height="300%"><feGaussianBlur stdDeviation="1.8"/></filter>
      <linearGradient id="light">
        <stop stop-opacity=".14"/><stop offset=".22" stop-color="#fff" stop-opacity=".32"/>
        <stop offset=".5" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-opacity=".22"/>
      </linearGradient>
      <ellipse cx="51" cy="88" rx="29" ry="3" opacity=".3" filter="url(#soft)"/>
      ${goods}
    </svg>`)
  // A picture taken before the typeface is ready could show the label in a substitute.
  await page.evaluate(() => document.fonts.ready)
  await writeFile(`assets/demo/${key}.jpg`, await page.screenshot({ type: 'jpeg', quality: 82 }))
}

/**
 * Draws a pack with its label centred on x = 50. For a sack, whose label is [42, 44], the label
 * runs from x 28 to 72, the name stands on y 57 and the second line on y 63.5.
 */
function pack({ outline, details, label: [top, width] }, color, print, [name, line]) {
  // Letters are as large as the label allows, with 3 units free at either side, but never above
  // the given most; perLetter is the assumed width of a letter as a share of the type size.
  // DETERJEN on a bag gets 40 / (8 * 0.68), about 7.4; TEH on a bottle could have 12.7 and is held
  // at 11.
  const fitting = (text, most, perLetter) => Math.min(most, (width - 6) / (text.length * perLetter))
  // The order makes the layers: the light lies over the label too, so that both look curved alike,
  // and the details come last, above the light. The group's colour is what currentColor means
  // inside it, for the print as for a bottle's cap.
  return `<g color="${print}">
    <path d="${outline}" fill="${color}"/>
    <rect x="${50 - width / 2}" y="${top}" width="${width}" height="26" rx="3" fill="#fffdf8"/>
    <path d="M${54 - width / 2} ${top + 3}h${width - 8}" stroke="currentColor"/>
    <text x="50" y="${top + 15}" font-size="${fitting(name, 11, 0.68)}">${name}</text>
    <text x="50" y="${top + 21.5}" font-size="${fitting(line, 5, 0.54)}">${line}</text>
    <path d="${outline}" fill="url(#light)"/>${details}
  </g>`
}

/**
 * Later shapes cover earlier ones, so the back eggs come first and the basket last. The front eggs
 * reach down to y 73 (45 + 28), and the basket, which starts at y 60, hides their lower ends.
 */
function eggs() {
  // Here x is the middle of the egg and y its top; it is 22 wide and 28 high. The outline is drawn
  // in its colour and then again in the light, which fits itself to each egg.
  const egg = (x, y, color) =>
    [color, 'url(#light)']
      .map((fill) => `<path d="M${x} ${y}c7 0 11 11 11 17a11 11 0 0 1-22 0c0-6 4-17 11-17z" fill="${fill}"/>`)
      .join('')
  return `${egg(50, 22, '#e9b583')}${egg(38, 33, '#dfa26b')}${egg(62, 33, '#f0c79e')}
    ${egg(28, 44, '#edbf92')}${egg(72, 44, '#e2a872')}${egg(50, 45, '#e9b583')}
    <path d="M13 63h74q-3 20-18 25H31q-15-5-18-25z" fill="#a9713a"/>
    <path d="M16 70h68M20 77h60M26 83h48" class="seam"/><rect x="11" y="60" width="78" height="5" rx="2.5" fill="#c08a4d"/>`
}

/**
 * A dashed line that keeps the same distance from both sides: an inset of 30 runs from x 30 to 70.
 * It must stay a function declaration, since PACKS calls it further up, before this line is
 * reached.
 */
function seam(y, inset) {
  return `<path d="M${inset} ${y}H${100 - inset}" class="seam"/>`
}
