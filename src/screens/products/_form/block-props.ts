import type { FormShape } from '../../../catalog/product-form/check-form'
import type { FormDraft } from '../../../catalog/product-form/form-draft'
import type { StoredForm } from '../../../catalog/product-form/load-form'
import type { Form } from '../../../ui/fields/use-form'

/** What each part of the product form draws from. */
export interface BlockProps {
  form: Form<FormDraft>
  stored: StoredForm
  shape: FormShape
}
