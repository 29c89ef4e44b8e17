/**
 * An empty dictionary that is merged with the others but adds no key.
 */
export const branding = {} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
