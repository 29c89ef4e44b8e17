/*
 * Draws the card for one section of the receipt, with arrows for its place, a switch for printing
 * it and, while it is shown, its options and alignment. The card holds no state: it reads the
 * section out of the editor's layout and sends each change back through the editor. Moving goes
 * through update, the rest through edit. Order, items and totals have options of their own; other
 * sections have just the alignment.
 */
import { hasFeature } from '../../../core/edition/features'
import { useT } from '../../../i18n/use-t'
import { moveSection } from '../../../print/receipt/receipt-layout'
import type { ReceiptSection, SectionId } from '../../../print/receipt/receipt-templates'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { IconButton } from '../../../ui/controls/icon-button'
import { SwitchRow } from '../../../ui/controls/switch-row'
import { Box, Row } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'
import { ALIGNMENTS, Choice } from './choices'
import { fieldOf, type LayoutEditor } from './layout-editor'

/** One section of the receipt: its place, whether it is printed, and what it holds. */
export function SectionCard({ editor, section }: { editor: LayoutEditor; section: ReceiptSection }) {
  const t = useT()
  const { id, visible, align } = section
  // The arrows find the ends by identity, so the section passed in must be the very object in this
  // list. An equal copy would leave both arrows enabled at the top and at the bottom.
  const { sections } = editor.layout
  const name = t(`rl.sec.${id}`)
  // The step works on the layout it is given, not on the one drawn, so two quick presses add up:
  // the second starts from the order that the first one stored.
  const move = (delta: number) => editor.update((layout) => moveSection(layout, id, delta))
  const change = (patch: Partial<ReceiptSection>) =>
    editor.edit((draft) => {
      // The section is found by id, because the draft may be newer than the section on screen. A
      // patch of { visible: false } leaves align alone, so the alignment is still there when the
      // section is shown again.
      draft.sections = draft.sections.map((other) => (other.id === id ? { ...other, ...patch } : other))
    })
  return (
    <Box role="group" aria-label={name}>
      <Card>
        <Row style={HEAD}>
          <AppText as="h3" variant="heading" style={NAME}>
            {name}
          </AppText>
          <IconButton
            icon="arrow-up"
            variant="outlined"
            label={t('rl.up', { name })}
            disabled={section === sections[0]}
            onPress={() => move(-1)}
          />
          <IconButton
            icon="arrow-down"
            variant="outlined"
            label={t('rl.down', { name })}
            disabled={section === sections.at(-1)}
            onPress={() => move(1)}
          />
        </Row>
        <SwitchRow label={t('rl.show')} value={visible} onChange={(isOn) => change({ visible: isOn })} />
        {visible && (
          <>
            <SectionOptions editor={editor} id={id} />
            <Choice
              label="rl.align"
              options={ALIGNMENTS}
              value={align}
              onChange={(side) => change({ align: side })}
            />
          </>
        )}
      </Card>
    </Box>
  )
}

function SectionOptions({ editor, id }: { editor: LayoutEditor; id: SectionId }) {
  const t = useT()
  switch (id) {
    case 'order': {
      // The table line is offered when at least one of the three features is there. Without them
      // only its switch is left out; the stored value stays as it is.
      const hasTable = hasFeature('tables') || hasFeature('orderType') || hasFeature('queue')
      return ORDER_LINES.filter((line) => line !== 'table' || hasTable).map((line) => (
        <SwitchRow key={line} label={t(`rl.o.${line}`)} {...fieldOf(editor, 'order', line)} />
      ))
    }
    case 'items':
      return (
        <>
          <Choice label="rl.i.style" options={ITEM_STYLES} {...fieldOf(editor, 'items', 'style')} />
          <SwitchRow label={t('rl.i.notes')} {...fieldOf(editor, 'items', 'notes')} />
        </>
      )
    case 'totals': {
      // The layout stores a size, but the card offers a switch: on is 'double', and any other
      // value shows as off. Switching off writes 'normal'.
      const size = fieldOf(editor, 'totals', 'totalSize')
      return (
        <>
          {TOTAL_LINES.map((line) => (
            <SwitchRow key={line} label={t(`rl.tt.${line}`)} {...fieldOf(editor, 'totals', line)} />
          ))}
          <SwitchRow
            label={t('rl.tt.big')}
            value={size.value === 'double'}
            onChange={(isOn) => size.onChange(isOn ? 'double' : 'normal')}
          />
        </>
      )
    }
    default:
      return null
  }
}

/**
 * These names are both keys of the layout's order block and endings of the text keys, as in
 * rl.o.number, and their order is the order of the switches.
 */
const ORDER_LINES = ['number', 'date', 'cashier', 'customer', 'table'] as const
const TOTAL_LINES = ['subtotal', 'discount', 'service', 'tax', 'rounding'] as const
const ITEM_STYLES = (['twoLine', 'compact'] as const).map((style) => [style, `rl.i.${style}`] as const)

const HEAD: Style = { gap: 8 }
const NAME: Style = { flex: 1, fontSize: 17 }
