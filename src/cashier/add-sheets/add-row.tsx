import type { ReactNode } from 'react'
import { formatRupiah } from '../../core/format/money'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { Row } from '../../ui/layout/box'
import { AppText } from '../../ui/text/app-text'

interface AddRowProps {
  stepper: ReactNode
  label: string
  disabled?: boolean
  /** For a label with two amounts: on a phone the button takes a line of its own. */
  wide?: boolean
  onAdd: () => void
}

/** The foot of every add sheet: how many, and the button that takes the rest of the line. */
export function AddRow({ stepper, label, disabled, wide, onAdd }: AddRowProps) {
  return (
    <Row style={ROW}>
      {stepper}
      <Button label={label} disabled={disabled} onPress={onAdd} style={wide ? WIDE_BUTTON : BUTTON} />
    </Row>
  )
}

/** What one costs as it is chosen now, under the product's name. */
export function UnitPrice({ price }: { price: number }) {
  return (
    <AppText variant="label" tone="accent">
      {formatRupiah(price)}
    </AppText>
  )
}

const ROW: Style = { gap: 12, flexWrap: 'wrap', justifyContent: 'center' }
const WIDE_BUTTON: Style = { flex: '1 1 280px', paddingInline: 8 }
const BUTTON: Style = { flex: '1 1 150px', paddingInline: 12 }
