/**
 * Empty group, separate from `optionPicker`, which holds the `picker.` keys.
 */
export const picker = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
