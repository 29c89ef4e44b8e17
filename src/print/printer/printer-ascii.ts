/** One byte for each letter: thermal printers agree on nothing beyond plain ASCII. */
export function toPrinterAscii(text: string): number[] {
  return lettersOf(text).map((letter) => {
    // Taken apart, an accented letter is its base letter and marks that can be left out.
    const character = String.fromCodePoint(letter.normalize('NFD').codePointAt(0) ?? 0)
    const code = character.charCodeAt(0)
    return code >= 32 && code <= 126 ? code : (LOOKALIKES.get(character) ?? QUESTION_MARK)
  })
}

/** What takes a column each on paper: letters with their marks. Signs without a width are left out. */
export function lettersOf(text: string): string[] {
  if (PLAIN.test(text)) return [...text]
  return Array.from(segmenter.segment(writtenOut(text)), ({ segment }) => segment).filter(
    (letter) => !WITHOUT_WIDTH.test(letter),
  )
}

/** Signs that take more or other letters on paper: the layout has to count those. */
export function writtenOut(text: string): string {
  if (PLAIN.test(text)) return text
  return text
    .replace(/\p{Zs}/gu, ' ')
    .replace(/(?<=\d)[½¼¾]/g, ' $&')
    .replace(/[½¼¾²³]/g, (sign) => WRITTEN_OUT[sign] ?? sign)
}

const QUESTION_MARK = 63

const PLAIN = /^[ -~]*$/
const WITHOUT_WIDTH = /^[\p{Default_Ignorable_Code_Point}\p{Mark}]+$/u
const WRITTEN_OUT: Readonly<Record<string, string>> = {
  '½': '1/2',
  '¼': '1/4',
  '¾': '3/4',
  '²': '2',
  '³': '3',
}
const segmenter = new Intl.Segmenter()

const LOOKALIKES = new Map(
  [
    ['\t', ' '],
    ['\u2013\u2014\u00b7\u2022', '-'],
    ['\u2018\u2019', "'"],
    ['\u201c\u201d', '"'],
  ].flatMap(([characters = '', ascii = '']) =>
    [...characters].map((one) => [one, ascii.charCodeAt(0)] as const),
  ),
)
