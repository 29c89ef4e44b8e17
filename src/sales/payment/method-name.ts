import { hasText, type Translator } from '../../i18n/translate'

/** The name of a stored payment method; one that this version does not know reads as it is stored. */
export function methodName(method: string, t: Translator): string {
  const key = `payment.${method}`
  return hasText(key) ? t(key) : method
}
