import { Children, type ReactNode } from 'react'

/** The children that draw something. React keeps the empty text that `{note && <Note />}` leaves behind. */
export const shownChildren = (children: ReactNode) =>
  Children.toArray(children).filter((child) => child !== '')
