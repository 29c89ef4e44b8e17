/**
 * Adds no keys, and the constraint checks pairs without widening the type.
 */
export const reminders = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
