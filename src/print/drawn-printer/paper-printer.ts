/*
 * Runs through the bytes of a print once, drawing on a `PaperRoll` and recording the same output
 * as lines. All handlers read their parameters through one shared position, so each must take
 * exactly the bytes of its command, or the next ones are misread. Modes stay in the shared state
 * until a command changes or resets them. Text gathers there too, until a line feed or a full row
 * sends it to both paper and lines.
 */
import qrcode from 'qrcode-generator'
import { barcodeModules } from '../images/barcode'
import type { Raster } from '../images/raster'
import type { ReceiptLine } from '../receipt/receipt-lines'
import { PaperRoll } from './paper-roll'

/** A line as it came out of the printer; `barcode` holds what a scanner reads from it. */
interface PaperLine extends ReceiptLine {
  barcode?: string
}

export interface Printout {
  lines: PaperLine[]
  picture: Raster
  isCut: boolean
}

/**
 * A small thermal printer: it takes the bytes of a receipt and gives back its lines and a picture of the
 * paper. A command that it does not know fails, as a real printer would print its bytes as garbage.
 */
export function printOnPaper(bytes: Uint8Array, paperWidthMm = 58): Printout {
  // Any width but 80 counts as the narrow paper. Both numbers divide by eight, as the roll's
  // packed rows require.
  const roll = new PaperRoll(paperWidthMm === 80 ? 576 : 384)
  const lines: PaperLine[] = []
  let isCut = false
  let state = initialState()
  let at = 0

  const next = () => {
    const byte = bytes[at++]
    if (byte === undefined) throw new Error('The print ends within a command')
    return byte
  }
  // The low byte comes first: 44 and then 1 make 300.
  const word = () => next() + next() * 256
  const take = (count: number) => Uint8Array.from({ length: count }, next)

  while (at < bytes.length) {
    const byte = next()
    if (byte === ESC) runEscape(next())
    else if (byte === GS) runGroup(next())
    else if (byte === LF) endLine()
    else if (byte >= 32 && byte <= 126) print(String.fromCharCode(byte))
    else throw new Error(`Garbage on the paper: byte ${byte}`)
  }
  if (state.text) throw new Error(`Never printed for want of a line feed: ${state.text}`)
  return { lines, picture: roll.picture(), isCut }

  function runEscape(command: number) {
    // The whole state is replaced, so text still waiting for its line feed goes with the modes.
    if (command === 0x40) state = initialState()
    else if (command === 0x4d) state.isSmall = next() === 1
    else if (command === 0x61) state.isCentered = next() === 1
    else if (command === 0x45) state.isBold = next() === 1
    else if (command === 0x64) roll.feed(next())
    else throw new Error(`Unknown command ESC ${command}`)
  }

  function runGroup(command: number) {
    if (command === 0x21) state.isDouble = next() === 0x11
    else if (command === 0x76) printRaster()
    else if (command === 0x28) runQr()
    else if (command === 0x68) state.barHeight = next()
    else if (command === 0x77) state.barWidth = next()
    else if (command === 0x48) next()
    else if (command === 0x6b) printBarcode(next(), take(next()))
    else if (command === 0x56) isCut = take(2)[0] === 66
    else throw new Error(`Unknown command GS ${command}`)
  }

  function print(character: string) {
    const room = roll.columns(state.isSmall) / (state.isDouble ? 2 : 1)
    // Wraps before adding: on 384 dots the 33rd normal character, or the 17th double one, first
    // sends off the full row.
    if (state.text.length >= Math.floor(room)) endLine()
    state.text += character
  }

  function endLine() {
    // The modes that hold when the line ends apply to all of it, whenever its characters came.
    roll.printText(state.text, state)
    addLine({ text: state.text })
    state.text = ''
  }

  function printRaster() {
    take(2)
    const width = word() * 8
    const height = word()
    const band: Raster = { width, height, data: take((width / 8) * height) }
    roll.printRaster(band, state.isCentered)
    const last = lines.at(-1)
    // A picture may come in several bands: those of equal width that follow each other become one
    // entry in `lines`, though each is drawn as it arrives.
    if (last?.raster?.width === width) last.raster = joined(last.raster, band)
    else addLine({ text: '', raster: band })
  }

  function runQr() {
    take(1)
    const data = take(word())
    // The second byte selects the function. Since the length was read first, functions not handled
    // below are skipped whole.
    const [, name, value = 0] = data
    if (name === 67) state.qrSize = value
    // Gives one character per byte, so text beyond ASCII stays as its single bytes.
    if (name === 80) state.qrText = String.fromCharCode(...data.subarray(3))
    if (name !== 81) return
    // Type 0 lets the library choose the smallest code that holds the text.
    const code = qrcode(0, 'L')
    code.addData(state.qrText, 'Byte')
    code.make()
    const side = code.getModuleCount()
    // The library asks for the row first, the roll for the column.
    roll.printModules(side, side, state.qrSize, state.qrSize, state.isCentered, (x, y) => code.isDark(y, x))
    addLine({ text: state.qrText, qr: state.qrText })
  }

  function printBarcode(system: number, data: Uint8Array) {
    const text = String.fromCharCode(...data)
    if (system !== 67 && !text.startsWith('{B')) throw new Error(`Code 128 without a code set: ${text}`)
    // The code set mark goes before doubled braces become single: "{Ba{{b" is read as "a{b".
    const barcode = system === 67 ? text : text.slice(2).replaceAll('{{', '{')
    const modules = barcodeModules(barcode)
    roll.printModules(modules.length, 1, state.barWidth, state.barHeight, state.isCentered, (x) => {
      return modules[x] === '1'
    })
    addLine({ text: '', barcode })
  }

  function addLine(line: PaperLine) {
    lines.push({
      ...line,
      ...(state.isCentered && { align: 'center' }),
      ...(state.isBold && { bold: true }),
      ...(state.isDouble && { size: 'double' }),
    })
  }
}

const ESC = 0x1b
const GS = 0x1d
const LF = 0x0a

/**
 * A function, because the handlers change the object: each reset needs a fresh one.
 */
const initialState = () => ({
  text: '',
  isCentered: false,
  isBold: false,
  isDouble: false,
  isSmall: false,
  qrSize: 3,
  qrText: '',
  barHeight: 162,
  barWidth: 3,
})

/**
 * Rows can simply follow each other because the caller has checked that the widths are equal.
 */
const joined = (top: Raster, bottom: Raster): Raster => ({
  width: top.width,
  height: top.height + bottom.height,
  data: Uint8Array.from([...top.data, ...bottom.data]),
})
