/** How many letters the longer line has when a name stands on two lines, divided as evenly as its words allow. */
export function longerOfTwoLines(name: string): number {
  let least = name.length
  for (let blank = name.indexOf(' '); blank >= 0; blank = name.indexOf(' ', blank + 1)) {
    least = Math.min(least, Math.max(blank, name.length - blank - 1))
  }
  return least
}
