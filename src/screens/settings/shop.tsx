/*
 * Edits who the shop is: its name, phone, address and picture, and its owner's name. The form
 * starts from what the app store holds and refuses to save while either name is blank. A save
 * trims the draft, writes it to the database in one transaction and then puts the same values into
 * the store, which the form's starting values are read from. The picture field is bound to a
 * setting of its own and isn't part of the draft.
 */
import { updateUserName } from '../../core/access/user-store'
import { inTransaction, type ShopDatabase } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { holdSettings, useAppStore } from '../../core/shop/app-store'
import { saveSettings } from '../../core/shop/settings-store'
import { useT } from '../../i18n/use-t'
import { ShopPictureField } from '../../settings/shop-picture-field'
import { SectionTitle } from '../../ui/cards/section-title'
import { TextField } from '../../ui/fields/text-field'
import { FormPage } from '../../ui/page/form-page'
import { FormSection } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'

type Profile = Record<'shopName' | 'ownerName' | 'shopPhone' | 'shopAddress', string>

/** Who the shop is, on screen and on its receipts. */
export function ShopSettingsScreen() {
  const t = useT()
  const db = useDatabase()
  const { shopName, shopPhone, shopAddress } = useAppStore((state) => state.settings)
  // With no owner in the store the field starts out empty.
  const ownerName = useAppStore((state) => state.owner?.name ?? '')
  return (
    <FormPage
      staysOpen
      start={{ shopName, ownerName, shopPhone, shopAddress }}
      check={(draft) => ({
        shopName: !draft.shopName.trim() && t('field.required'),
        ownerName: !draft.ownerName.trim() && t('field.required'),
      })}
      onSave={(draft) => saveProfile(db, draft)}
    >
      {(form) => (
        <>
          <FormSection>
            <SectionTitle title={t('logo.title')} />
            <ShopPictureField setting="shopLogo" />
            <AppText variant="caption" tone="secondary">
              {t('logo.help')}
            </AppText>
          </FormSection>
          <TextField label={t('field.shopName')} autoCapitalize="words" {...form.text('shopName')} />
          <TextField label={t('field.ownerName')} autoCapitalize="words" {...form.text('ownerName')} />
          <TextField
            label={t('field.phone')}
            hint={t('common.optional')}
            inputMode="tel"
            {...form.text('shopPhone')}
          />
          <TextField
            label={t('field.address')}
            hint={t('common.optional')}
            multiline
            {...form.text('shopAddress')}
          />
        </>
      )}
    </FormPage>
  )
}

async function saveProfile(db: ShopDatabase, profile: Profile) {
  const { owner, setOwner } = useAppStore.getState()
  const name = profile.ownerName.trim()
  // Null when no owner is held or the trimmed name is the same: "Sari " typed over "Sari" leaves
  // the user's record alone.
  const renamed = owner && owner.name !== name ? { ...owner, name } : null
  const settings = {
    shopName: profile.shopName.trim(),
    shopPhone: profile.shopPhone.trim(),
    shopAddress: profile.shopAddress.trim(),
  }
  // Shop and owner are one save to the user, so a name that fails to write takes the settings back
  // with it.
  await inTransaction(db, async (tx) => {
    await saveSettings(tx, settings)
    if (renamed) await updateUserName(tx, renamed.id, name)
  })
  // The store follows only once the transaction is through. A failed write throws before this
  // line, and the store goes on showing what the database still has.
  holdSettings(settings)
  if (renamed) setOwner(renamed)
}
