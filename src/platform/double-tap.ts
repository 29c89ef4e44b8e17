/** How long after a tap another one may still be its second half. */
export const DOUBLE_TAP_MS = 400
