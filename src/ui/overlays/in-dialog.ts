import { createContext } from 'react'

/** The key of the dialog or sheet that something is drawn inside; empty outside of them. */
export const InDialog = createContext('')
