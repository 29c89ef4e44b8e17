import type { ComponentPropsWithRef } from 'react'
import type { Style, StyleInput } from '../../theme/style'
import { classNameOf } from '../layout/class-name'

type ButtonProps = ComponentPropsWithRef<'button'>

export interface PressableProps
  extends Omit<ButtonProps, 'style' | 'className' | 'onClick' | 'onContextMenu'> {
  onPress?: () => void
  /** A long press, a right click or the menu key. */
  onLongPress?: () => void
  style?: StyleInput
  /** Laid over `style` while the finger is down. */
  pressedStyle?: Style
  /** How far beyond its edges a touch still counts, in pixels. */
  hitSlop?: number
}

/**
 * The surface of whatever can be tapped; it dims while held. Nothing tappable may stand inside:
 * a card with buttons of its own is a `PressableCard`.
 */
export function PressableScale({
  onPress,
  onLongPress,
  style,
  pressedStyle,
  hitSlop,
  disabled,
  type = 'button',
  children,
  ...rest
}: PressableProps) {
  return (
    <button
      {...rest}
      type={type}
      disabled={disabled}
      className={classNameOf(SURFACE, style, !disabled && pressedStyle && whilePressed(pressedStyle))}
      onClick={onPress && (() => onPress())}
      onContextMenu={
        onLongPress &&
        ((event) => {
          event.preventDefault()
          onLongPress()
        })
      }
    >
      {hitSlop ? <span style={{ position: 'absolute', inset: -hitSlop }} /> : null}
      {children}
    </button>
  )
}

// The dim is a property of its own, so that an opacity of the caller replaces it, at rest and while held.
const PRESS_DIM: Style = {
  '--press-dim': 1,
  opacity: 'var(--press-dim)',
  transition: 'opacity 120ms ease-in-out',
  ':hover': { '--press-dim': 0.92 },
  ':active': { '--press-dim': 0.82, transitionDuration: '70ms' },
  ':disabled': { '--press-dim': 1 },
}

const SURFACE: Style = {
  ...PRESS_DIM,
  display: 'flex',
  flexDirection: 'column',
  minWidth: 0,
  position: 'relative',
}

const pressedStyles = new WeakMap<Style, Style>()

/** The same style, for the time of the press only. */
function whilePressed(style: Style): Style {
  let pressed = pressedStyles.get(style)
  if (!pressed) {
    pressed = { ':active': style }
    pressedStyles.set(style, pressed)
  }
  return pressed
}
