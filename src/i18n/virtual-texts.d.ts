declare module 'virtual:texts/id' {
  export const texts: Record<string, string>
  export const desktopTexts: Record<string, string>
}
declare module 'virtual:texts/en' {
  export const texts: Record<string, string>
  export const desktopTexts: Record<string, string>
}
