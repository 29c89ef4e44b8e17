/*
 * Names a drawer movement for display: a known "sys:" reason is translated, while a typed or
 * unknown one is shown as it is stored.
 */
import { hasText, type Translator } from '../../i18n/translate'
import type { DrawerMovement } from './shift-store'

/** What a drawer movement was for. */
export function movementLabel(
  { type, reason }: Pick<DrawerMovement, 'type' | 'reason'>,
  t: Translator,
): string {
  if (!reason) return t(type === 'PAY_IN' ? 'shift.payIn' : 'shift.payOut')
  const key = `shift.${reason.slice('sys:'.length)}`
  return reason.startsWith('sys:') && hasText(key) ? t(key) : reason
}
