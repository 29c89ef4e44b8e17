import { isDeviceFull } from '../platform/device-full'
import type { TextKey } from './dictionaries'
import type { Translator } from './translate'

/** What the user reads of a failure that no rule foresaw. A full device is named: trying again does not help. */
export function failureTextOf(error: unknown, t: Translator, key: TextKey = 'common.error'): string {
  if (!isDeviceFull(error)) return t(key)
  return key === 'common.error' ? t('common.full') : `${t(key)} ${t('common.full')}`
}
