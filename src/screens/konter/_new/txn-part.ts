import type { CounterSetup, TxnDraft, TxnQuote } from '../../../editions/konter/recording/txn-draft'
import type { Form } from '../../../ui/fields/use-form'

/** What each part of the form is drawn from. */
export interface TxnPartProps {
  form: Form<TxnDraft>
  setup: CounterSetup
  quote: TxnQuote
}
