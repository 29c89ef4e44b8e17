export type Scheme = 'light' | 'dark'

/** Every colour that a screen may draw with, as CSS colour texts. */
export interface ThemeColors {
  text: string
  /** Large figures, quantities, emphasised values. */
  textStrong: string
  textSecondary: string
  /** Captions, hints, placeholders. */
  textMuted: string
  background: string
  /** Cards, sheets, tiles: what lies on the background. */
  backgroundElement: string
  /** Text inputs and inset panels. */
  surface: string
  /** Raised neutral fills: skeletons, tracks, neutral pills. */
  surfaceHigh: string
  accent: string
  accentStrong: string
  accentSoft: string
  onAccent: string
  border: string
  cardBorder: string
  success: string
  successSoft: string
  warning: string
  warningSoft: string
  danger: string
  dangerSoft: string
  /** The status texts are made for the pale fills of their status. */
  successText: string
  warningText: string
  dangerText: string
  info: string
  infoSoft: string
  violet: string
  violetSoft: string
  teal: string
  tealSoft: string
  pink: string
  pinkSoft: string
  /** Dims the page behind dialogs and sheets. */
  scrim: string
  /** The second emphasis colour, on and around hero bands. */
  highlight: string
  onHighlight: string
  heroFrom: string
  heroTo: string
  onHero: string
  onHeroMuted: string
  select: string
  selectText: string
  selectBorder: string
  /** The strongest actions: pay button, cart bar, floating add button. */
  strongFill: string
  strongText: string
  /** A CSS gradient over strong fills, or the empty text. */
  gradient: string
}
