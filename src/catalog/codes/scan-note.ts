/** The answer to one scanned code, or to an add that needs a word. */
export interface ScanNote {
  text: string
  tone: 'success' | 'danger'
}
