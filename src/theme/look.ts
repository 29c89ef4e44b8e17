import type { Scheme, ThemeColors } from './colors/theme-colors'

export const THEME_GROUPS = ['popular', 'cashier', 'style', 'dark'] as const

export type ThemeGroup = (typeof THEME_GROUPS)[number]

/** A cashier look: shape, type and layout of the whole app. Lengths are pixels. */
export interface PosTheme {
  radius: { sm: number; md: number; lg: number; pill: number }
  border: {
    /** Cards and dividers; 0 draws cards without a border. */
    hair: number
    input: number
    strong: number
    dashed: boolean
  }
  shadow: 'none' | 'soft' | 'hard' | 'glow'
  font: {
    family: LookFamily
    scale: number
    heading: '600' | '700' | '800'
    label: '600' | '700' | '800'
    /** Buttons, tabs, choices and product names in capitals. */
    upper: boolean
    tracking: number
  }
  /** The standard height of what is touched. */
  touch: number
  selection: 'soft' | 'solid' | 'yellow'
  strong: 'accent' | 'ink' | 'yellowInk'
  button: 'filled' | 'pill' | 'outline'
  list: 'card' | 'flat'
  tabBar: 'plain' | 'line' | 'pill'
  cashier: {
    tile: 'card' | 'photo' | 'big' | 'swatch' | 'row' | 'tag' | 'bold' | 'wash'
    /** Added to the number of columns that the width gives. */
    columns: -1 | 0 | 1
    images: boolean
    categories: 'chips' | 'tabs' | 'swatch' | 'sidebar'
    cartBar: 'floating' | 'docked' | 'printed'
  }
  /** Only for tiles of the kind "photo"; the aspect is width by height. */
  photo: { aspect: number; align: 'left' | 'center'; add: 'dot' | 'none' }
  /** Dark whatever the colour mode says. */
  dark?: boolean
  /** The share of accent in the page colours. */
  tint?: number
  gradient?: boolean
  /** Borders are mixed from the accent. */
  pastel?: boolean
  /** Laid over the colours of the palette. */
  colors?: Partial<Record<Scheme, Partial<ThemeColors>>>
}

type LookFamily = 'system' | 'rounded' | 'condensed' | 'serif' | 'mono' | 'display' | 'grotesk' | 'friendly'

type Grouped = 'radius' | 'border' | 'font' | 'cashier' | 'photo'

/** What a look says of itself; everything else it takes from the base look. */
export type LookDefinition = Partial<Omit<PosTheme, Grouped | 'colors'>> & {
  [Group in Grouped]?: Partial<PosTheme[Group]>
} & { group: ThemeGroup }
