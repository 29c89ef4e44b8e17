/*
 * Lets the cashier narrow the products to one category, in a line above them or in a column beside
 * them. Both forms are controlled: the chosen id comes in as `value`, a press hands the new one to
 * `onChange`, and nothing is stored here. useEntries puts an entry for all products first, so the
 * empty id takes the same path as a real category. The tab lists share CategoryTab and differ in
 * the style they hand it; the chips variant is left to ChipGroup.
 */
import type { Category } from '../../catalog/products/category-store'
import { useT } from '../../i18n/use-t'
import { categoryHue, readableOn } from '../../theme/colors/color-math'
import type { PosTheme } from '../../theme/look'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles, usePosTheme, useTheme } from '../../theme/tokens'
import { ChipGroup } from '../../ui/controls/chips'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { Skeleton } from '../../ui/feedback/placeholders'
import { Box } from '../../ui/layout/box'
import { classNameOf } from '../../ui/layout/class-name'
import { ScrollRow } from '../../ui/layout/scroll-row'
import { AppText } from '../../ui/text/app-text'

/**
 * The column never shrinks, so the smallest area that gets one, 560 wide, leaves 360 for the
 * products.
 */
export const SIDEBAR_WIDTH = 200
/** The products' area has room for a sidebar from this width on. */
export const SIDEBAR_MIN_AREA = 560

/**
 * Just the fields that are drawn, so the entry for all products can be built without making up a
 * whole category.
 */
type Entry = Pick<Category, 'id' | 'name' | 'image'>

interface SelectorProps {
  categories: readonly Entry[]
  /** Empty for all products. */
  value: string
  onChange: (id: string) => void
}

interface CategoryBarProps extends SelectorProps {
  /**
   * The sidebar is a component of its own, so the caller has to tell it apart before it renders
   * this one.
   */
  variant: Exclude<PosTheme['cashier']['categories'], 'sidebar'>
  /**
   * Read for the filled swatches only; tabs and chips do without it.
   */
  hueOrder: readonly string[]
}

/** The categories in one line above the products. */
export function CategoryBar({ variant, categories, hueOrder, value, onChange }: CategoryBarProps) {
  const styles = useStyles()
  const { textStrong } = useTheme()
  const entries = useEntries(categories)
  // A tab shows the choice by its underline and text colour, a swatch by its border alone. An
  // unchosen swatch has a border in its own fill, so the width of 3 is there either way and
  // nothing moves when the choice changes.
  const lookOf = ({ id }: Entry): StyleInput => {
    if (variant === 'tabs') return [styles.tab, id === value && styles.chosenTab]
    // The empty id belongs to no category and so has no hue; it gets the strong text colour.
    const fill = id ? categoryHue(id, hueOrder) : textStrong
    const colors = {
      backgroundColor: fill,
      borderColor: id === value ? textStrong : fill,
      color: readableOn(fill),
    }
    return [styles.swatch, colors]
  }
  // The bleed of 16 in both branches equals the side padding of BAR; the two should change
  // together.
  return (
    <Box style={BAR}>
      {variant === 'chips' ? (
        <ChipGroup
          scroll
          filled
          bleed={16}
          value={value}
          onChange={onChange}
          options={entries.map(({ id, name, image }) => ({
            value: id,
            label: name,
            image: image ?? undefined,
          }))}
        />
      ) : (
        <ScrollRow role="tablist" bleed={16} style={variant === 'tabs' && SPACED}>
          {entries.map((entry) => (
            <CategoryTab
              key={entry.id}
              entry={entry}
              value={value}
              onChange={onChange}
              style={lookOf(entry)}
            />
          ))}
        </ScrollRow>
      )}
    </Box>
  )
}

/** Keeps the line of the categories free while they are read. */
export function PlaceholderCategories() {
  // Never lower than 44: a `touch` of 48 would give 40 and is raised to 44, while 60 gives 52.
  const { touch } = usePosTheme()
  return (
    <Box style={BAR}>
      <Skeleton height={Math.max(44, touch - 8)} radius={16} />
    </Box>
  )
}

/** The categories in a column beside the products. */
export function CategorySidebar({ categories, value, onChange }: SelectorProps) {
  const styles = useStyles()
  return (
    <Box role="tablist" aria-orientation="vertical" style={styles.sidebar}>
      {useEntries(categories).map((entry) => (
        <CategoryTab
          key={entry.id}
          entry={entry}
          value={value}
          onChange={onChange}
          style={[styles.sideEntry, entry.id === value && styles.chosenSideEntry]}
        />
      ))}
    </Box>
  )
}

/**
 * The passed style comes after TAB and so has the last word. The picture has an empty `alt`
 * because the name next to it already says what it is.
 */
function CategoryTab(props: Omit<SelectorProps, 'categories'> & { entry: Entry; style: StyleInput }) {
  const { entry, value, onChange, style } = props
  const styles = useStyles()
  return (
    <PressableScale
      role="tab"
      aria-selected={entry.id === value}
      onPress={() => onChange(entry.id)}
      style={[TAB, style]}
    >
      {entry.image && <img src={entry.image} alt="" className={classNameOf(styles.image)} />}
      <AppText variant="label" numberOfLines={1} style={NAME}>
        {entry.name}
      </AppText>
    </PressableScale>
  )
}

/**
 * Calls a hook, so it must itself run on every render. The empty id is taken by the first entry,
 * and the id is also the React key, so no category may have an empty one.
 */
function useEntries(categories: readonly Entry[]): Entry[] {
  return [{ id: '', name: useT()('products.allCategories'), image: null }, ...categories]
}

const BAR: Style = { padding: '10px 16px 4px', flexShrink: 0 }
const SPACED: Style = { gap: 16 }
/**
 * Entries keep their width in the scrolling line instead of being squeezed, but none grows wider
 * than its container; a longer name is cut to one line.
 */
const TAB: Style = { flexDirection: 'row', alignItems: 'center', gap: 8, flexShrink: 0, maxWidth: '100%' }
/**
 * Takes the colour set on the pressable, so each look has to set it in one place only.
 */
const NAME: Style = { color: 'inherit' }

/**
 * The transparent border of `tab` reserves the 3px that `chosenTab` colours, so choosing one does
 * not change its height. The sidebar's dividing line is at least 1px even where the theme's
 * hairline is thinner. The picture's radius stops at 14, half of its 28, which is already a full
 * circle.
 */
const useStyles = makeStyles(({ c, r, bw }) => ({
  tab: { minHeight: 44, paddingInline: 2, borderBottom: '3px solid transparent', color: c.textMuted },
  chosenTab: { borderBottomColor: c.accent, color: c.text },
  swatch: {
    justifyContent: 'center',
    minHeight: 48,
    minWidth: 72,
    paddingInline: 12,
    borderWidth: 3,
    borderRadius: r.md,
  },
  image: { width: 28, height: 28, flexShrink: 0, objectFit: 'cover', borderRadius: Math.min(r.sm, 14) },
  sidebar: {
    width: SIDEBAR_WIDTH,
    flexShrink: 0,
    gap: 2,
    padding: '12px 8px 96px',
    overflowY: 'auto',
    borderRight: `${Math.max(bw.hair, 1)}px solid ${c.cardBorder}`,
    backgroundColor: c.backgroundElement,
  },
  sideEntry: { minHeight: 44, paddingInline: 12, borderRadius: r.sm, color: c.text },
  chosenSideEntry: { color: c.selectText, backgroundColor: c.select },
}))
