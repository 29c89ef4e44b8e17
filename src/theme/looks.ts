/*
 * Turns the short look definitions into complete looks once, when the module loads, and answers
 * questions about look ids. Ids arrive as plain strings and pass through one guard, which decides
 * between the table and the default. Every look is merged from the base look, its own definition
 * and its extra colours, so readers never have to fill gaps.
 */
import { LOOK_COLORS } from './colors/look-colors'
import type { LookDefinition, PosTheme, ThemeGroup } from './look'
import { LOOK_DEFINITIONS } from './look-table'

export type PosThemeId = keyof typeof LOOK_DEFINITIONS

const DEFAULT_POS_THEME: PosThemeId = 'modern'

/** The look of an id; a look that no longer exists shows as "modern". */
export function posTheme(id: string): PosTheme {
  return POS_THEMES[isPosThemeId(id) ? id : DEFAULT_POS_THEME]
}

export function isPosThemeId(id: string): id is PosThemeId {
  return Object.hasOwn(LOOK_DEFINITIONS, id)
}

export function themeGroup(id: string): ThemeGroup | undefined {
  return isPosThemeId(id) ? LOOK_DEFINITIONS[id].group : undefined
}

/**
 * Must stay above POS_THEMES, as must BASE_LOOK: buildLooks runs while the module loads and reads
 * both, and a const can't be read before its line has run.
 */
export const POS_THEME_IDS = Object.keys(LOOK_DEFINITIONS).filter(isPosThemeId)

const BASE_LOOK: PosTheme = {
  radius: { sm: 10, md: 14, lg: 20, pill: 999 },
  border: { hair: 1, input: 1, strong: 2, dashed: false },
  shadow: 'none',
  font: { family: 'system', scale: 1, heading: '600', label: '600', upper: false, tracking: 0 },
  touch: 52,
  selection: 'soft',
  strong: 'accent',
  button: 'filled',
  list: 'card',
  tabBar: 'plain',
  cashier: { tile: 'card', columns: 0, images: true, categories: 'chips', cartBar: 'floating' },
  photo: { aspect: 1.35, align: 'left', add: 'dot' },
}

export const POS_THEMES = buildLooks(LOOK_DEFINITIONS)

function buildLooks(definitions: Record<PosThemeId, LookDefinition>): Record<PosThemeId, PosTheme> {
  const looks: Partial<Record<PosThemeId, PosTheme>> = {}
  for (const id of POS_THEME_IDS) {
    // The group is taken out because it sorts the looks and is no part of a PosTheme.
    const { group: _, ...own } = definitions[id]
    const colors = LOOK_COLORS[id]
    // Spreading the definition replaces whole groups, so the five nested ones are merged again
    // afterwards. A border given as { hair: 0 } thus still gets input 1, strong 2 and dashed false
    // from the base.
    looks[id] = {
      ...BASE_LOOK,
      ...own,
      radius: { ...BASE_LOOK.radius, ...own.radius },
      border: { ...BASE_LOOK.border, ...own.border },
      font: { ...BASE_LOOK.font, ...own.font },
      cashier: { ...BASE_LOOK.cashier, ...own.cashier },
      photo: { ...BASE_LOOK.photo, ...own.photo },
      ...(colors && { colors }),
    }
  }
  // The cast holds because the loop has filled in every id of the table.
  return looks as Record<PosThemeId, PosTheme>
}
