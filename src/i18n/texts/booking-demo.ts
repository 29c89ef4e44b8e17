/**
 * An empty dictionary that exports its name without any sample-data texts.
 */
export const bookingDemo = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
