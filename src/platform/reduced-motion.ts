import { useMediaQuery } from './media-query'

const REDUCED_MOTION = '(prefers-reduced-motion: reduce)'

/** Whether the system asks for as little movement as possible. */
export const useReduceMotion = () => useMediaQuery(REDUCED_MOTION)

/** The same, for animations started outside of drawing. */
export const prefersReducedMotion = () => matchMedia(REDUCED_MOTION).matches
