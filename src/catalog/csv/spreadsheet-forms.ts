/** What a spreadsheet makes of texts that it takes for numbers or dates, or has no letters for. */

/** 8991234567890 as 8,99123E+12: the code itself is lost. */
const SHORTENED = /^\d+([.,]\d+)?E\+\d+$/i

export const isShortened = (text: string) => SHORTENED.test(text)

/** Alike for a code and for what is left of it without its leading zeros. */
export const codeKey = (code: string) => (/^\d+$/.test(code) ? code.replace(/^0+(?=\d)/, '') : code)

/** Alike for a name, in any letters, and for the form in which a file holds it. */
export const nameKey = (name: string) => codeKey(inWindows1252(name.toLowerCase()))

/** The stored text where the cell holds only another form of it; else the cell's own. */
export function keepStored(cell: string, stored: string | null | undefined): string {
  return stored && isFormOf(cell, stored) ? stored : cell
}

export function isFormOf(cell: string, stored: string): boolean {
  return isSameNumber(cell, stored) || isSameDate(cell, stored) || cell === inWindows1252(stored)
}

/** A number as a spreadsheet shows it, which never has zeros in front. */
const SHOWN = /^(0|[1-9]\d*)(?:[.,](\d+))?(E\+\d+)?$/i
const NUMBER = /^\d+([.,]\d+)?(E[+-]?\d+)?$/i
const GROUPED = /^\d{1,3}([.,]\d{3})+$/

/** Spreadsheets keep fifteen digits, and show fewer of a number that they shorten. */
const KEPT_DIGITS = 15

function isSameNumber(cell: string, stored: string): boolean {
  const [, whole = '', fraction = '', power] = SHOWN.exec(cell) ?? []
  if (!whole || /[1-9]/.test(whole.slice(KEPT_DIGITS))) return false
  const digits = power ? Math.min(whole.length + fraction.length, KEPT_DIGITS) : KEPT_DIGITS
  const rounded = (text: string) => Number(text.replace(',', '.')).toPrecision(digits)
  return (
    (NUMBER.test(stored) && rounded(cell) === rounded(stored)) ||
    (GROUPED.test(stored) && rounded(cell) === rounded(stored.replace(/[.,]/g, '')))
  )
}

/** 1/2 comes back as 01/02/2026 or 01-Feb, and MAR-0001 as 03/01/1: the parts stay, in another order. */
function isSameDate(cell: string, stored: string): boolean {
  const left = datePartsOf(cell)
  return (
    datePartsOf(stored).length > 1 &&
    datePartsOf(stored).every((part) => {
      const place = left.indexOf(part)
      if (place >= 0) left.splice(place, 1)
      return place >= 0
    })
  )
}

function datePartsOf(text: string): number[] {
  const parts = text.toLowerCase().split(/[-/. ]/)
  const numbers = parts.map((part) => (/^\d{1,4}$/.test(part) ? Number(part) % 100 : monthOf(part)))
  return parts.length <= 3 && numbers.every((number) => number !== null) ? numbers : []
}

const MONTHS = [
  ['jan'],
  ['feb', 'peb'],
  ['mar'],
  ['apr'],
  ['may', 'mei'],
  ['jun'],
  ['jul'],
  ['aug', 'agu', 'ags'],
  ['sep'],
  ['oct', 'okt'],
  ['nov'],
  ['dec', 'des'],
]

function monthOf(word: string): number | null {
  const month = MONTHS.findIndex((names) => names.includes(word.slice(0, 3)))
  return month < 0 ? null : month + 1
}

const OUTSIDE_WINDOWS_1252 = /[^\s -ÿ€‚ƒ„…†‡ˆ‰Š‹ŒŽ‘’“”•–—˜™š›œžŸ]/g

/** As a plain CSV file holds it: with a question mark for every letter that Windows-1252 has not. */
const inWindows1252 = (text: string) => text.replace(OUTSIDE_WINDOWS_1252, '?')
