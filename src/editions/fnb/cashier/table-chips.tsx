import { useEffect, useRef } from 'react'
import { formatRupiah } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { makeStyles } from '../../../theme/tokens'
import { PressableScale } from '../../../ui/controls/pressable-scale'
import { ScrollRow } from '../../../ui/layout/scroll-row'
import { Icon } from '../../../ui/pictures/icon'
import { AppText } from '../../../ui/text/app-text'
import type { TableChip } from '../bills/table-strip'

interface TableStripProps {
  chips: readonly TableChip[]
  /** The bills are not known yet. The line stays empty: they would push its chips from under the finger. */
  isPending: boolean
  /** A bill is on its way into the cart. */
  busy: boolean
  onOpen: (chip: TableChip) => void
  onNew: () => void
}

/** The open tables in one line, drawn for the header's band. */
export function TableStrip({ chips, isPending, busy, onOpen, onNew }: TableStripProps) {
  const t = useT()
  const styles = useStyles()
  const activeChip = useRef<HTMLButtonElement>(null)
  const active = chips.find((chip) => chip.active)
  // The chip grows with its total, and stays in sight as it does.
  const activeText = active && `${active.label} ${active.total}`
  useEffect(() => {
    if (activeText) activeChip.current?.scrollIntoView({ block: 'nearest', inline: 'nearest' })
  }, [activeText])

  return (
    <ScrollRow
      role="group"
      aria-label={t('fnb.tables')}
      aria-busy={busy}
      bleed={16}
      style={[STRIP, busy && WAITING, isPending && UNSEEN]}
    >
      {chips.map((chip) => (
        <PressableScale
          key={chip.label}
          ref={chip.active ? activeChip : null}
          aria-pressed={chip.active}
          onPress={() => onOpen(chip)}
          style={[styles.chip, chip.active && styles.active]}
        >
          <Icon name="restaurant-outline" size={16} />
          <AppText variant="label" style={TEXT}>
            {t(chip.itemCount > 0 ? 'fnb.tableChip' : 'fnb.tableEmpty', {
              label: chip.label,
              total: formatRupiah(chip.total),
            })}
          </AppText>
        </PressableScale>
      ))}
      <PressableScale onPress={onNew} style={[styles.chip, styles.add]}>
        <Icon name="add" size={18} />
        <AppText variant="label" style={TEXT}>
          {t('fnb.newTable')}
        </AppText>
      </PressableScale>
    </ScrollRow>
  )
}

const STRIP: Style = { scrollPaddingInline: 16 }
// Only a bill that keeps people waiting dims the line; a quick one would make it flicker.
const WAITING: Style = { opacity: 0.5, transition: 'opacity 150ms 200ms' }
const UNSEEN: Style = { visibility: 'hidden' }
const TEXT: Style = { color: 'inherit', whiteSpace: 'nowrap' }

const useStyles = makeStyles(({ c, r }) => ({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 0,
    gap: 6,
    minHeight: 44,
    paddingInline: 14,
    borderRadius: r.pill,
    color: c.onHero,
    backgroundColor: 'rgba(255,255,255,0.14)',
  },
  active: { color: c.heroFrom, backgroundColor: c.onHero },
  add: { backgroundColor: 'transparent', border: `1px dashed ${c.onHeroMuted}` },
}))
