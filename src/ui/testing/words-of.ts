/** What can be read, piece by piece. */
export const wordsOf = (markup: string) =>
  markup
    .split(/<[^>]*>/)
    .filter(Boolean)
    .join('|')
