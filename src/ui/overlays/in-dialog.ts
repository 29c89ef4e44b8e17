import { createContext } from 'react'

/** True for whatever is drawn inside a dialog or a sheet. */
export const InDialog = createContext(false)
