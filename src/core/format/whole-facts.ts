/**
 * Parts a text by what is read as one: "Rp" and its figure, a number and its unit, a name and its number, dates,
 * phone numbers and those of documents; and a dot between two facts ends a line instead of beginning one. Every
 * second piece is a blank that must not break, with what stands before it, or a fact that keeps to one line where it
 * can.
 */
export const piecesOf = (text: string): string[] => (MAY_BREAK.test(text) ? text.split(UNBROKEN) : [text])

// Most texts are words, and are through here at once.
const MAY_BREAK = /\d.* |· | .*\d| .*\p{L}-\p{L}/u
const MONTH = '(?:Jan|Feb|Mar|Apr|Me?i|May|Jun|Jul|Agu|Aug|Sep|Okt|Oct|Nov|Des|Dec)'
const UNBROKEN = new RegExp(
  `(${[
    ' (?=· )',
    '[-−+]?Rp (?=\\d)',
    // "600 ml", "2 hari", "5 Mar", the end of a number plate
    '(?<=\\d) (?=\\p{L}{1,4}(?!\\p{L}))',
    // "5 barang", but not "Rp 1.250.000 kepada": that may be wider than its line
    '(?<=(?<![\\d.,])\\d{1,3}) (?=\\p{L}{5,6}(?!\\p{L}))',
    `(?<=\\d) (?=${MONTH})`,
    `(?<=${MONTH}\\p{L}*) (?=\\d{4})`,
    '(?<=(?<!\\p{L})[A-Z]{1,2}) (?=\\d{1,4} [A-Z]{1,3}(?!\\p{L}))',
    // "e-wallet", "Type-C": a letter or two say nothing on a line of their own
    '(?<=\\s)(?:\\p{L}{1,2}-\\p{L}\\S*|\\p{L}+-\\p{L}{1,2}(?!\\p{L})\\S*)',
    // "K-20260310-010", "10/03/2026", "0852-5550-9021"
    '(?<!\\S)\\S*[\\p{L}\\d][-–/]\\d\\S*',
    // The last number of a name, as in "Pindah ke Kamar 3A", but not "Cincin 22K"; at the start of a text it has its
    // line anyhow.
    '(?<=\\S )[^\\s\\p{L}\\d]?\\p{L}+ \\d{1,3}[A-J]?(?:[^\\s\\p{L}\\d]{1,2}(?!\\S)|(?=\\s+[^\\s\\p{L}]|\\n|$))',
    // A name in the middle of a sentence, as in "lalu Meja 1 dibuka"
    '(?<=\\S )\\p{Lu}\\p{L}+ \\d{1,3}(?= \\p{Ll}{5})',
  ].join('|')})`,
  'u',
)
