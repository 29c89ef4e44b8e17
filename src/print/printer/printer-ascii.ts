/** One byte for each character: thermal printers agree on nothing beyond plain ASCII. */
export function toPrinterAscii(text: string): number[] {
  // Taken apart, an accented letter is its base letter and a mark that can be left out.
  const plain = text.normalize('NFD').replace(/[\u0300-\u036f]/g, '')
  return Array.from(plain, (character) => {
    const code = character.codePointAt(0) ?? 0
    return code >= 32 && code <= 126 ? code : (LOOKALIKES.get(character) ?? QUESTION_MARK)
  })
}

const QUESTION_MARK = 63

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
