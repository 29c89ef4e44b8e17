import type { SyntheticEvent } from 'react'

type InputEvent = SyntheticEvent<HTMLInputElement>

/** For the input of a short number, which is replaced far more often than edited: each click selects it whole. */
export const SELECT_WHOLE = {
  onFocus: ({ currentTarget }: InputEvent) => currentTarget.select(),
  onClick: ({ currentTarget }: InputEvent) => {
    const { selectionStart, selectionEnd } = currentTarget
    // Who drags over a part of it means that part.
    if (selectionStart === selectionEnd) currentTarget.select()
  },
}
