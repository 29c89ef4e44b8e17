import { FieldError } from '../../../ui/fields/field'
import { Box } from '../../../ui/layout/box'

/** An error that belongs to no single field. A refused save leads here as it does to a wrong field. */
export function CardError({ text }: { text: string | false | null | undefined }) {
  if (!text) return null
  return (
    <Box aria-invalid>
      <FieldError text={text} />
    </Box>
  )
}
