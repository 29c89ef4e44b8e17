import type { Translator } from '../../i18n/translate'

/** The answer to one scanned code, or to an add that needs a word. */
export interface ScanNote {
  text: string
  tone: 'success' | 'danger'
}

export const unknownCode = (t: Translator, code: string): ScanNote => ({
  text: t('scan.unknown', { code }),
  tone: 'danger',
})
