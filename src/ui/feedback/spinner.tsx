/*
 * Draws a faint full ring with a stronger quarter arc over it, both in `currentColor`, and turns
 * the whole svg without end.
 */
import type { Style, StyleInput } from '../../theme/style'
import { classNameOf } from '../layout/class-name'

/** Shows that something runs, in the colour of the text around it. */
export function Spinner({ size = 20, style }: { size?: number; style?: StyleInput }) {
  // It is hidden from screen readers, so the place that shows it must say in words that something
  // runs.
  return (
    <svg
      viewBox="0 0 24 24"
      width={size}
      height={size}
      aria-hidden="true"
      className={classNameOf(TURNING, style)}
    >
      <circle cx="12" cy="12" r="9.5" fill="none" stroke="currentColor" strokeWidth="3" opacity="0.25" />
      <path
        d="M12 2.5a9.5 9.5 0 0 1 9.5 9.5"
        fill="none"
        stroke="currentColor"
        strokeWidth="3"
        strokeLinecap="round"
      />
    </svg>
  )
}

const TURNING: Style = { display: 'block', flexShrink: 0, animation: 'spin 800ms linear infinite' }
