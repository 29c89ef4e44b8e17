/*
 * Edits the date and the kilometres of the next service as raw texts that the parent holds;
 * nothing is parsed here.
 */
import { useT } from '../../../i18n/use-t'
import { DateField } from '../../../ui/fields/date-field'
import { FieldError } from '../../../ui/fields/field'
import { FieldPair } from '../../../ui/fields/field-pair'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { Box } from '../../../ui/layout/box'
import type { NextServiceTexts } from './next-service'

interface NextServiceFieldsProps {
  texts: NextServiceTexts
  onChange: (texts: NextServiceTexts) => void
  /**
   * One message serves both fields, as readNextService gives null without telling which text was
   * wrong.
   */
  error: string | false | null | undefined
}

/**
 * Every change hands back both texts with one replaced, so typing a date keeps the kilometres.
 */
export function NextServiceFields({ texts, onChange, error }: NextServiceFieldsProps) {
  const t = useT()
  return (
    <Box aria-invalid={error ? true : undefined} style={GROUP}>
      <FieldPair long>
        <DateField
          label={t('veh.nextDate')}
          hint={t('veh.nextDateHint')}
          value={texts.date}
          onChangeText={(date) => onChange({ ...texts, date })}
        />
        <QuantityField
          whole
          label={t('veh.nextKm')}
          hint={t('common.optional')}
          value={texts.km}
          onChangeText={(km) => onChange({ ...texts, km })}
        />
      </FieldPair>
      <FieldError text={error} />
    </Box>
  )
}

const GROUP = { gap: 4 }
