/** Whether the user moves by the keys of a keyboard, and would lose the way when the focus jumps. */
export const isLedByKeys = (): boolean => document.activeElement?.matches(':focus-visible') ?? false
