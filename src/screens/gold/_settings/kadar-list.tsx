/*
 * Lists the kadars and edits them in a sheet, one at a time, writing each save or deletion to the
 * database apart from the surrounding form. `KadarList` decides whom the sheet is for;
 * `KadarEditor` makes a draft of it, checks it and stores it. The list keeps no copy of its own:
 * after a write it calls `onChanged` and shows whatever `kadars` the parent then passes.
 */
import { useState } from 'react'
import { useDatabase } from '../../../core/database/database-context'
import {
  deleteKadar,
  type GoldKadar,
  KADAR_REFUSALS,
  saveKadar,
} from '../../../editions/emas/rates/kadar-store'
import { kadarDraftOf, kadarFaults, kadarInputOf } from '../../../editions/emas/settings/settings-drafts'
import { useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { TextField } from '../../../ui/fields/text-field'
import { ListRow, ListSection } from '../../../ui/lists/list-rows'
import { FormSheet } from '../../../ui/overlays/form-sheet'

/** Saves by itself, apart from the form around it. */
export function KadarList({
  kadars,
  onChanged,
}: {
  kadars: readonly GoldKadar[]
  onChanged: () => Promise<void>
}) {
  const t = useT()
  // Two nulls with different meanings: null is a closed sheet, `{ kadar: null }` an open one for a
  // new kadar.
  const [editor, setEditor] = useState<{ kadar: GoldKadar | null } | null>(null)
  return (
    <>
      {kadars.length > 0 && (
        <ListSection title={t('emas.kadarTitle')}>
          {kadars.map((kadar) => (
            <ListRow
              key={kadar.id}
              icon="diamond-outline"
              iconTone="amber"
              title={`${kadar.name} · ${kadar.purity}`}
              subtitle={
                kadar.buybackPercent ? t('emas.kadarPercent', { percent: kadar.buybackPercent }) : undefined
              }
              onPress={() => setEditor({ kadar })}
            />
          ))}
        </ListSection>
      )}
      <Button
        label={t('emas.kadarAdd')}
        variant="secondary"
        icon="add"
        onPress={() => setEditor({ kadar: null })}
      />
      <KadarEditor
        visible={editor !== null}
        kadar={editor?.kadar ?? null}
        onChanged={onChanged}
        onClose={() => setEditor(null)}
      />
    </>
  )
}

interface KadarEditorProps {
  visible: boolean
  /** Null for a new one. */
  kadar: GoldKadar | null
  /**
   * Chained to the write, so it is part of the save and of the deletion. It runs only after the
   * write has succeeded; if it rejects, the whole save counts as failed although the kadar is
   * already stored.
   */
  onChanged: () => Promise<void>
  onClose: () => void
}

/**
 * `visible` and `onClose` pass through to the sheet in `sheet`. A new kadar is saved with `id`
 * undefined and offers no deletion. For an existing one the title comes from the stored name, so
 * it does not follow the typing.
 */
function KadarEditor({ kadar, onChanged, ...sheet }: KadarEditorProps) {
  const t = useT()
  const db = useDatabase()
  return (
    <FormSheet
      {...sheet}
      title={kadar?.name ?? t('emas.kadarAdd')}
      start={kadarDraftOf(kadar)}
      check={(draft) => {
        // Each fault becomes the text for its own field; a field without a fault gets a falsy
        // value and so no message.
        const faults = kadarFaults(draft)
        return {
          name: faults.name && t('field.required'),
          purity: faults.purity && t('emas.purityInvalid'),
          percent: faults.percent && t('emas.percentInvalid'),
        }
      }}
      onSave={(draft) => saveKadar(db, { ...kadarInputOf(draft), id: kadar?.id }).then(onChanged)}
      refusals={[KADAR_REFUSALS]}
      deletion={
        kadar !== null && {
          label: t('common.delete'),
          title: t('emas.kadarDelete', { name: kadar.name }),
          message: '',
          // Takes the stored kadar, not the draft, so whatever was typed before has no effect on
          // the deletion.
          onDelete: () => deleteKadar(db, kadar).then(onChanged),
        }
      }
    >
      {(form) => (
        <>
          <TextField label={t('emas.kadarName')} autoCapitalize="characters" {...form.text('name')} />
          <QuantityField
            digits={4}
            label={t('emas.purity')}
            hint={t('emas.purityHint')}
            {...form.text('purity')}
          />
          <QuantityField
            label={t('emas.kadarBuybackPercent')}
            hint={t('common.optional')}
            onSubmitEditing={form.submit}
            {...form.text('percent')}
          />
        </>
      )}
    </FormSheet>
  )
}
