/**
 * Supplies no texts; a third string in an entry would not compile.
 */
export const reportsRental = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
