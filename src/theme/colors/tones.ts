/*
 * Holds two ways of turning a named tone into a foreground and background pair. The first is a
 * constant table indexed by hue name and scheme, so its results don't depend on the chosen
 * palette. The second builds the pair from the theme colours handed in, so the result changes with
 * them. Both hand back the same shape, which lets a caller draw either kind alike. The two name
 * lists overlap in violet, teal and pink, yet those names lead to different colours depending on
 * the function asked.
 */
import type { Scheme, ThemeColors } from './theme-colors'

/** A foreground colour and the background it is meant to stand on. */
export interface TonePair {
  fg: string
  bg: string
}

/**
 * The union type is derived from this list, and the table is a Record over that union, so a name
 * added here fails to compile until it has a light and a dark pair.
 */
export const TONE_NAMES = ['green', 'blue', 'orange', 'pink', 'violet', 'teal', 'amber', 'slate'] as const

export type ToneName = (typeof TONE_NAMES)[number]

/** Fixed hues for icons, badges and categories: they follow the scheme, never palette or look. */
export const TONES: Record<ToneName, Record<Scheme, TonePair>> = {
  green: {
    light: { fg: '#0b7a55', bg: '#e2f3ea' },
    dark: { fg: '#3ddc97', bg: 'rgba(61,220,151,0.14)' },
  },
  blue: {
    light: { fg: '#1d5fd1', bg: '#e7efff' },
    dark: { fg: '#86aefc', bg: 'rgba(134,174,252,0.15)' },
  },
  orange: {
    light: { fg: '#bf500a', bg: '#fff0e2' },
    dark: { fg: '#ffa864', bg: 'rgba(255,168,100,0.15)' },
  },
  pink: {
    light: { fg: '#c0266d', bg: '#fde8f1' },
    dark: { fg: '#ff86bb', bg: 'rgba(255,134,187,0.15)' },
  },
  violet: {
    light: { fg: '#6d3fd6', bg: '#f0eaff' },
    dark: { fg: '#b9a2ff', bg: 'rgba(185,162,255,0.15)' },
  },
  teal: {
    light: { fg: '#0e7490', bg: '#e0f4f8' },
    dark: { fg: '#5fd4ea', bg: 'rgba(95,212,234,0.14)' },
  },
  amber: {
    light: { fg: '#9a5b00', bg: '#fdf1d6' },
    dark: { fg: '#f5c451', bg: 'rgba(245,196,81,0.15)' },
  },
  slate: {
    light: { fg: '#475467', bg: '#eceef2' },
    dark: { fg: '#b3bac6', bg: 'rgba(179,186,198,0.14)' },
  },
}

/**
 * Looks up the table without a fallback, so an unchecked string has to be tested against the name
 * list first. The pair returned is the shared table entry itself and must not be changed.
 */
export function toneColors(tone: ToneName, scheme: Scheme): TonePair {
  return TONES[tone][scheme]
}

export const STATUS_TONES = [
  'success',
  'warning',
  'danger',
  'info',
  'neutral',
  'accent',
  'violet',
  'teal',
  'pink',
] as const

export type StatusTone = (typeof STATUS_TONES)[number]

/** The pair of a status in the running theme; a tone it does not know reads as neutral. */
export function statusColors(colors: ThemeColors, tone: string): TonePair {
  // Success, warning and danger take their separate text colours, while the other named tones use
  // the plain hue on its soft fill.
  switch (tone) {
    case 'success':
      return { fg: colors.successText, bg: colors.successSoft }
    case 'warning':
      return { fg: colors.warningText, bg: colors.warningSoft }
    case 'danger':
      return { fg: colors.dangerText, bg: colors.dangerSoft }
    case 'info':
      return { fg: colors.info, bg: colors.infoSoft }
    case 'violet':
      return { fg: colors.violet, bg: colors.violetSoft }
    case 'teal':
      return { fg: colors.teal, bg: colors.tealSoft }
    case 'pink':
      return { fg: colors.pink, bg: colors.pinkSoft }
    case 'accent':
      return { fg: colors.accent, bg: colors.accentSoft }
    // The listed tone "neutral" has no case of its own and is answered here, together with unknown
    // texts.
    default:
      return { fg: colors.textSecondary, bg: colors.surfaceHigh }
  }
}
