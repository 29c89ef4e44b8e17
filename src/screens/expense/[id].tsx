/*
 * Edits one expense as a draft of text fields, whether it is new or already stored. The loader
 * turns the record id into a starting draft, FormPage holds the changes, and expenseInputOf
 * converts them only when they are saved. The fields are bound through the helpers of the form
 * they are given, so they keep no state of their own.
 */
import { useDatabase } from '../../core/database/database-context'
import { followUntouched } from '../../core/database/same-value'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { addDays, parseIsoDate, toIsoDate } from '../../core/format/dates'
import { formatRupiah, parseRupiah } from '../../core/format/money'
import { useRecordId } from '../../core/routes/navigate'
import { useUserId } from '../../core/shop/app-store'
import { useDates } from '../../i18n/use-dates'
import { useT } from '../../i18n/use-t'
import { type ExpenseDraft, expenseInputOf, getExpenseDraft } from '../../sales/expenses/expense-draft'
import {
  deleteExpense,
  EXPENSE_CATEGORIES,
  EXPENSE_SOURCES,
  saveExpense,
} from '../../sales/expenses/expense-store'
import type { Style } from '../../theme/style'
import { HeroCard } from '../../ui/cards/hero-card'
import { ChipGroup } from '../../ui/controls/chips'
import { TextLink } from '../../ui/controls/text-link'
import { DateField } from '../../ui/fields/date-field'
import { Field } from '../../ui/fields/field'
import { MoneyField } from '../../ui/fields/money-field'
import { TextField } from '../../ui/fields/text-field'
import type { Form } from '../../ui/fields/use-form'
import { Box, Row } from '../../ui/layout/box'
import { FormPage } from '../../ui/page/form-page'
import { LoadedPage } from '../../ui/page/loaded-page'
import { usePageHeader } from '../../ui/page/use-page-header'
import { AppText } from '../../ui/text/app-text'

/** Records, changes or deletes one expense. */
export function ExpenseFormScreen() {
  const t = useT()
  const db = useDatabase()
  // Null stands for an expense not yet stored. It changes the title, leaves out the deletion and
  // is passed on as it is to both the loader and saveExpense.
  const id = useRecordId()
  const userId = useUserId()
  const dates = useDates()
  const expense = useFocusLoad(getExpenseDraft, id)
  usePageHeader({ title: t(id ? 'expense.edit' : 'expense.new') })

  // Each check gives false for a good field and a message for a bad one. A name of spaces alone
  // fails, and so does an amount of 0, since the test is for a truthy number. Only a new expense
  // gets followUntouched as its way to refresh; a stored one passes undefined.
  return (
    <LoadedPage load={expense} skeleton={[96, 56, 56]}>
      {(start) => (
        <FormPage
          start={start}
          refresh={id === null ? followUntouched : undefined}
          check={(draft) => ({
            name: !draft.name.trim() && t('field.required'),
            amount: !parseRupiah(draft.amount) && t('field.required'),
            date: !parseIsoDate(draft.date) && t('expense.dateInvalid'),
          })}
          onSave={async (draft, _, tell) => {
            // Converted once, so the confirmation names the same date and name that are saved. The
            // save is awaited inside the call to tell, so if it fails no confirmation is given.
            const input = expenseInputOf(draft)
            tell(
              await saveExpense(db, id, input, userId),
              `${dates.date(input.spentAt)} · ${input.name.trim()}`,
            )
          }}
          deletion={
            id !== null && {
              label: t('expense.delete'),
              message: t('expense.deleteConfirm'),
              // Reached only for a stored expense, because with a null id the whole deletion is
              // false.
              onDelete: () => deleteExpense(db, id),
            }
          }
        >
          {(form) => <ExpenseFields form={form} />}
        </FormPage>
      )}
    </LoadedPage>
  )
}

function ExpenseFields({ form }: { form: Form<ExpenseDraft> }) {
  const t = useT()
  // Read from the draft so the card at the top follows the form as it changes. While the amount
  // can't be read as a number, the card shows 0.
  const { category, amount } = form.draft
  // The draft keeps its date as text, so the day is worked out and then written in ISO form.
  // Pressed on 1 March with -1, it fills in the last day of February. Today is taken at the press,
  // so a form left open past midnight still gets the right day.
  const setDay = (days: number) => form.tap({ date: toIsoDate(new Date(addDays(new Date(), days))) })
  return (
    <>
      <HeroCard label={t(`expense.category.${category}`)} value={formatRupiah(parseRupiah(amount) ?? 0)} />
      <TextField
        label={t('expense.name')}
        placeholder={t('expense.namePlaceholder')}
        {...form.text('name')}
      />
      <MoneyField label={t('expense.amount')} {...form.money('amount')} />
      <Field label={t('expense.category')}>
        <ChipGroup
          options={EXPENSE_CATEGORIES.map((value) => ({ value, label: t(`expense.category.${value}`) }))}
          {...form.choice('category')}
        />
      </Field>
      <Field label={t('expense.source')}>
        <ChipGroup
          options={EXPENSE_SOURCES.map((value) => ({ value, label: t(`expense.source.${value}`) }))}
          {...form.choice('paySource')}
        />
        <AppText variant="caption" tone="secondary">
          {t('expense.sourceHint')}
        </AppText>
      </Field>
      <Box>
        <DateField label={t('expense.date')} hint={t('expense.dateHint')} {...form.text('date')} />
        <Row style={LINKS}>
          <TextLink label={t('expense.today')} onPress={() => setDay(0)} />
          <TextLink label={t('expense.yesterday')} onPress={() => setDay(-1)} />
        </Row>
      </Box>
      <TextField label={t('expense.notes')} hint={t('common.optional')} multiline {...form.text('notes')} />
    </>
  )
}

const LINKS: Style = { gap: 24 }
