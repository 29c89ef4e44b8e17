/*
 * Keeps one form above the list of categories, and the id in its draft decides what saving does:
 * null adds a category, an id changes that one. Editing a row copies it into the draft, and a save
 * writes the draft, empties the form and reloads the list. Deleting goes through doomed, which
 * both opens the dialog and names the category to remove. The saved values to compare with are not
 * stored apart but looked up in the loaded list on each render.
 */
import { useRef, useState } from 'react'
import { PhotoField } from '../catalog/photos/photo-field'
import { CATALOG_REFUSALS } from '../catalog/products/catalog-error'
import {
  type Category,
  createCategory,
  deleteCategory,
  listCategories,
  updateCategory,
} from '../catalog/products/category-store'
import { useDatabase } from '../core/database/database-context'
import { useFocusLoad } from '../core/database/use-focus-load'
import { useT } from '../i18n/use-t'
import type { Style } from '../theme/style'
import { makeStyles } from '../theme/tokens'
import { Button } from '../ui/controls/button'
import { useAction } from '../ui/controls/use-action'
import { useTapGuard } from '../ui/controls/use-tap-guard'
import { EmptyState } from '../ui/feedback/empty-state'
import { Loaded } from '../ui/feedback/loaded'
import { TextField } from '../ui/fields/text-field'
import { useLeaveForm, useUnsaved } from '../ui/fields/use-unsaved'
import { Box } from '../ui/layout/box'
import { classNameOf } from '../ui/layout/class-name'
import { Grid } from '../ui/layout/grid'
import { CONTENT_MAX_WIDTH } from '../ui/layout/layout'
import { EditableRow } from '../ui/lists/editable-row'
import { ConfirmDialog } from '../ui/overlays/confirm-dialog'
import { FormSection, Screen } from '../ui/page/screen'
import { IconBadge } from '../ui/pictures/icon-badge'

type CategoryDraft = Pick<Category, 'name' | 'image'> & { id: string | null }

/**
 * Serves as the empty form and also as what an unsaved category is compared with.
 */
const NEW: CategoryDraft = { id: null, name: '', image: null }

/** The categories, under the form that adds or changes one. */
export function CategoriesScreen() {
  const t = useT()
  const db = useDatabase()
  const styles = useStyles()
  const categories = useFocusLoad(listCategories)
  const nameField = useRef<HTMLInputElement>(null)
  const [draft, setDraft] = useState(NEW)
  const [isNameMissing, setNameMissing] = useState(false)
  const [doomed, setDoomed] = useState<Category | null>(null)
  const taps = useTapGuard()
  // A draft with id null matches no row, so it is compared with the empty name and the null image
  // of NEW. The same fallback holds while the list is still loading.
  const { name, image } = categories.data?.find(({ id }) => id === draft.id) ?? NEW
  // Spaces around the typed name do not count as a change: " Tea " against a saved "Tea" is still
  // unchanged.
  useUnsaved(draft.name.trim() !== name || draft.image !== image)
  const leaveForm = useLeaveForm()

  // Merges into the latest draft, so two changes made before the next render both survive. It
  // makes a new object each time, which save relies on to notice typing that went on during the
  // write. Any change also takes away the complaint about a missing name.
  const change = (fields: Partial<CategoryDraft>) => {
    setDraft((last) => ({ ...last, ...fields }))
    setNameMissing(false)
  }
  const save = useAction(
    async () => {
      // These are the values of the render in which the save began. Later typing changes the state
      // but not what is written here.
      const { id, name, image } = draft
      // The second tap of a double one finds the field emptied.
      if (!name.trim()) return setNameMissing(!taps.isSecondTap())
      await (id ? updateCategory(db, id, name, image) : createCategory(db, name, image))
      // Comes before the form is emptied, because the test for an empty name above asks the same
      // guard whether it is seeing the tail of a double tap.
      taps.noteMove()
      // Whoever types fast has begun the next one already.
      setDraft((last) => (last === draft ? NEW : last))
      await categories.reload()
    },
    { refusals: [CATALOG_REFUSALS] },
  )
  // The form and the dialog change after the delete has succeeded. If it rejects, doomed stays set
  // and the dialog stays open.
  const remove = useAction(async () => {
    if (!doomed) return
    await deleteCategory(db, doomed.id)
    // The form may be editing the very category that has gone. Left alone, its next save would
    // update an id that no longer exists.
    if (draft.id === doomed.id) setDraft(NEW)
    setDoomed(null)
    await categories.reload()
  })
  const edit = ({ id, name, image }: Category) => {
    change({ id, name, image })
    // The browser's own jump on focus is held back so that the smooth scroll on the next line does
    // the moving.
    nameField.current?.focus({ preventScroll: true })
    nameField.current?.scrollIntoView({ block: 'center', behavior: 'smooth' })
  }

  // PhotoField is keyed by the draft's id, so it starts afresh when the form turns to another
  // category. A row's edit goes through leaveForm because it replaces the draft, while cancel
  // drops the draft at once. The dialog is rendered even when closed, hence the empty name when
  // doomed is null.
  return (
    <Screen scroll edges={['bottom']}>
      <Box style={FORM}>
        <FormSection>
          <PhotoField key={draft.id} size={80} value={draft.image} onChange={(image) => change({ image })} />
          <TextField
            ref={nameField}
            label={t(draft.id ? 'categories.edit' : 'categories.add')}
            placeholder={t('categories.name')}
            autoCapitalize="words"
            enterKeyHint="done"
            value={draft.name}
            onChangeText={(name) => change({ name })}
            onSubmitEditing={save.run}
            error={isNameMissing && t('field.required')}
          />
          <Button label={t(draft.id ? 'common.save' : 'common.add')} action={save} />
          {draft.id && <Button label={t('common.cancel')} variant="ghost" onPress={() => setDraft(NEW)} />}
        </FormSection>
      </Box>
      <Loaded load={categories} skeleton={[68, 68]}>
        {(list) =>
          list.length === 0 ? (
            <EmptyState compact art="products" title={t('categories.empty')} />
          ) : (
            <Grid min={380} gap={16}>
              {list.map((category) => (
                <EditableRow
                  key={category.id}
                  title={category.name}
                  subtitle={t('categories.productCount', { count: category.productCount })}
                  leading={
                    category.image ? (
                      <img src={category.image} alt="" className={classNameOf(styles.photo)} />
                    ) : (
                      <IconBadge icon="pricetag-outline" tone="pink" size={44} />
                    )
                  }
                  outline={category.id === draft.id && 'accent'}
                  onEdit={() => leaveForm(() => edit(category))}
                  onDelete={() => setDoomed(category)}
                />
              ))}
            </Grid>
          )
        }
      </Loaded>
      <ConfirmDialog
        visible={doomed !== null}
        title={t('common.delete')}
        message={t('categories.deleteConfirm', { name: doomed?.name ?? '' })}
        confirmLabel={t('common.delete')}
        destructive
        action={remove}
        onCancel={() => setDoomed(null)}
      />
    </Screen>
  )
}

const FORM: Style = { maxWidth: CONTENT_MAX_WIDTH }

/**
 * The photo is as large as the badge that stands in for it, 44 by 44, so the titles line up in
 * rows with and without one.
 */
const useStyles = makeStyles(({ r }) => ({
  photo: { width: 44, height: 44, flexShrink: 0, objectFit: 'cover', borderRadius: r.md },
}))
