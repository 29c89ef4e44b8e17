/**
 * Gives every `virtual:texts/` import two flat tables from key to text.
 */
declare module 'virtual:texts/*' {
  export const texts: Record<string, string>
  export const desktopTexts: Record<string, string>
}
