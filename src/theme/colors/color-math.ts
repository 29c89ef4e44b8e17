export const CATEGORY_HUES = [
  '#dc2626',
  '#f97316',
  '#facc15',
  '#16a34a',
  '#0891b2',
  '#2563eb',
  '#7c3aed',
  '#db2777',
  '#84cc16',
  '#92400e',
] as const

/** The stable hue of a category: by its place in the list, or by its key when it has none. */
export function categoryHue(key: string, keys: readonly string[] = []): string {
  const place = keys.indexOf(key)
  return hueAt(place >= 0 ? place : hashOf(key))
}

/** The hue at a place in the list, which starts again after the last one. */
export function hueAt(place: number): string {
  return CATEGORY_HUES[place % CATEGORY_HUES.length] ?? CATEGORY_HUES[0]
}

export function initialsOf(name: string): string {
  const [first, second] = name
    .split(/\s+/)
    .map((word) => word.replace(/\p{P}/gu, ''))
    .filter(Boolean)
  if (!first) return '?'
  const letters = second ? [...first].slice(0, 1).concat([...second].slice(0, 1)) : [...first].slice(0, 2)
  return letters.join('').toUpperCase()
}

/** The colour that lies the fraction `t` of the way from the first to the second. */
export function mixHex(first: string, second: string, t: number): string {
  const [from, to] = [channelsOf(first), channelsOf(second)]
  return hexOf(from.map((value, index) => Math.round(value * (1 - t) + (to[index] ?? 0) * t)))
}

/** What a see-through `rgba(…)` comes to on the ground; any other colour stays as it is. */
export function opaqueOn(ground: string, color: string): string {
  if (!color.startsWith('rgba(')) return color
  const [red = 0, green = 0, blue = 0, alpha = 1] = color.slice(5, -1).split(',').map(Number)
  return mixHex(ground, hexOf([red, green, blue]), alpha)
}

/** From 1 (the same) to 21 (black on white), as WCAG 2 defines it. */
export function contrastRatio(first: string, second: string): number {
  const [dark = 0, light = 0] = [luminanceOf(first), luminanceOf(second)].sort((a, b) => a - b)
  return (light + 0.05) / (dark + 0.05)
}

/** Black or white, whichever reads better on the background. */
export function readableOn(background: string): '#000000' | '#ffffff' {
  return contrastRatio(background, '#ffffff') > contrastRatio(background, '#000000') ? '#ffffff' : '#000000'
}

/** Red, green and blue of a colour written as "#" and six digits. */
export function channelsOf(color: string): number[] {
  return [1, 3, 5].map((start) => Number.parseInt(color.slice(start, start + 2), 16))
}

function hexOf(channels: number[]): string {
  return `#${channels.map((value) => value.toString(16).padStart(2, '0')).join('')}`
}

function luminanceOf(color: string): number {
  const [red = 0, green = 0, blue = 0] = channelsOf(color).map((channel) => {
    const value = channel / 255
    return value <= 0.03928 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4
  })
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

function hashOf(text: string): number {
  let hash = 0
  for (let index = 0; index < text.length; index++) hash = (hash * 31 + text.charCodeAt(index)) >>> 0
  return hash
}
