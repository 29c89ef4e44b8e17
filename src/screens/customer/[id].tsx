/*
 * Shows the form of one customer and, once the customer has an id, the account with its panels and
 * the delete button beneath. Saving a new customer replaces the route with one that carries the
 * saved id, so the same screen goes on as the page of a saved customer. The lower part is given
 * the live draft of the form, so a changed name or number reaches it before it is saved.
 */
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { parseRupiah } from '../../core/format/money'
import { useNavigate, useRecordId, useRouteParams } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import {
  CUSTOMER_KEPT_REFUSALS,
  type CustomerDraft,
  getCustomerDraft,
  keepsAddresses,
  removeCustomer,
  saveCustomerDraft,
} from '../../customers/customer-draft'
import { newCustomerFrom } from '../../customers/customer-search'
import type { CustomerSlots } from '../../customers/customer-slots'
import { MemberPanel } from '../../customers/membership/member-panel'
import { membershipFrom } from '../../customers/membership/membership-rules'
import { useT } from '../../i18n/use-t'
import { Card } from '../../ui/cards/card'
import { MoneyField } from '../../ui/fields/money-field'
import { TextField } from '../../ui/fields/text-field'
import type { Form } from '../../ui/fields/use-form'
import { Sections } from '../../ui/layout/sections'
import { DeleteButton } from '../../ui/overlays/delete-button'
import { FormPage } from '../../ui/page/form-page'
import { LoadedPage } from '../../ui/page/loaded-page'
import { usePageHeader } from '../../ui/page/use-page-header'
import { useSlots } from '../frame/slots'
import { KasbonAccount } from './_customer/kasbon-account'

/** One customer: who they are, what they owe and their membership. */
export function CustomerScreen() {
  const slots = useSlots('customer')
  const t = useT()
  const db = useDatabase()
  const id = useRecordId()
  const { searched } = useRouteParams('customer/[id]')
  const navigate = useNavigate()
  const customer = useFocusLoad(getCustomerDraft, id)
  usePageHeader({ title: t(id ? 'customer.editTitle' : 'customer.newTitle2') })

  // For a new customer the fields made from the searched text are spread over the loaded start, so
  // they win over its values. With a saved customer the searched text is ignored, and the stored
  // values stand. The page stays open after saving a customer who has an id; a new one moves on
  // through the route instead.
  return (
    <LoadedPage load={customer} skeleton={[56, 56, 56]}>
      {(start) => (
        <FormPage
          start={id === null && searched ? { ...start, ...newCustomerFrom(searched) } : start}
          staysOpen={id !== null}
          saveLabel={t('customer.save')}
          check={({ name, limit }) => ({
            name: !name.trim() && t('field.required'),
            // It would read as no limit at all.
            limit: parseRupiah(limit) === 0 && t('kasbon.creditLimitZero'),
          })}
          onSave={async (draft) => {
            const savedId = await saveCustomerDraft(db, id, draft)
            // Replaces the route instead of pushing one, so that going back does not return to the
            // form for a new customer, where another save would add a second one.
            if (id === null) navigate.replace('customer/[id]', { id: savedId })
          }}
        >
          {(form) => (
            <>
              <CustomerFields form={form} />
              {id !== null && <SavedCustomer id={id} draft={form.draft} slots={slots} />}
            </>
          )}
        </FormPage>
      )}
    </LoadedPage>
  )
}

/**
 * The address and the limit can be hidden, but hiding a field does not remove its value from the
 * draft. The whole draft is saved, so a limit loaded earlier is still passed on while limits are
 * switched off.
 */
function CustomerFields({ form }: { form: Form<CustomerDraft> }) {
  const t = useT()
  // Any mode other than OFF brings up the field, so a mode added later would show it too.
  const hasLimit = useAppStore(({ settings }) => settings.creditLimitMode !== 'OFF')
  return (
    <Card>
      <TextField
        label={t('customer.name')}
        autoCapitalize="words"
        autoComplete="off"
        {...form.text('name')}
      />
      <TextField
        label={t('customer.phone')}
        hint={t('common.optional')}
        inputMode="tel"
        autoComplete="off"
        {...form.text('phone')}
      />
      {keepsAddresses() && (
        <TextField
          label={t('agen.customerAddress')}
          hint={t('common.optional')}
          multiline
          {...form.text('address')}
        />
      )}
      {hasLimit && (
        <MoneyField
          label={t('kasbon.creditLimit')}
          hint={t('kasbon.creditLimitHint')}
          {...form.money('limit')}
        />
      )}
    </Card>
  )
}

/**
 * Rendered just when there is an id, so the account, the slot sections and the delete can rely on
 * a string. The sections are given the id alone and see nothing of unsaved changes in the form.
 */
function SavedCustomer({ id, draft, slots }: { id: string; draft: CustomerDraft; slots: CustomerSlots }) {
  const t = useT()
  const db = useDatabase()
  const { back } = useNavigate()
  // Goes through membershipFrom instead of reading the settings directly, so the rules decide what
  // counts as switched on.
  const hasMembers = useAppStore(({ settings }) => membershipFrom(settings).enabled)
  // Messages go to the name and number in the form, saved or not.
  const customer = { id, name: draft.name.trim(), phone: draft.phone || null }
  // The delete button is handed in as a child, so KasbonAccount decides where it stands. It goes
  // back after the delete because the id of this page no longer has a customer behind it. The
  // refusals passed to it are the ones for a customer who has to be kept.
  return (
    <KasbonAccount
      customer={customer}
      panels={
        <>
          {hasMembers && <MemberPanel customer={customer} />}
          <Sections of={slots.sections} props={{ customerId: id }} />
        </>
      }
    >
      <DeleteButton
        label={t('customer.delete')}
        message={t('customer.deleteConfirm', { name: draft.name })}
        refusals={[CUSTOMER_KEPT_REFUSALS]}
        onDelete={() => removeCustomer(db, id)}
        onDeleted={back}
      />
    </KasbonAccount>
  )
}
