/*
 * Shows one photo in a form, or an icon in its place, with buttons to replace or clear it. The
 * photo is not kept here: it comes in as `value`, and changes go out through `onChange`. Picking
 * runs inside an action, whose error text appears below the row, and the pickers' sheets are drawn
 * along with the field because the camera and the crop step live in them.
 */
import type { RefusalTexts } from '../../i18n/refusal-texts'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Button } from '../../ui/controls/button'
import { useAction } from '../../ui/controls/use-action'
import { FieldError } from '../../ui/fields/field'
import { Box, Row } from '../../ui/layout/box'
import { classNameOf } from '../../ui/layout/class-name'
import { Icon } from '../../ui/pictures/icon'
import { PHOTO_REFUSALS } from './photo-error'
import { type PhotoSource, usePhotoPickers } from './photo-pickers'

interface PhotoFieldProps {
  /** A data URL. */
  value: string | null
  /**
   * Gets null only from the remove button; leaving a picker calls nothing.
   */
  onChange: (photo: string | null) => void
  /** The side of the frame. */
  size?: number
  /** For a page that words a failed pick its own way. */
  refusals?: RefusalTexts
}

/** The square photo of a record in a form, with the buttons that choose, take and remove it. */
export function PhotoField({ value, onChange, size = 104, refusals = PHOTO_REFUSALS }: PhotoFieldProps) {
  const t = useT()
  const styles = useStyles()
  const { pickPhoto, sheets } = usePhotoPickers()
  const choosePhoto = useAction(
    async (source: PhotoSource) => {
      const photo = await pickPhoto(source)
      // Null means that the user left, so the present photo stays.
      if (photo) onChange(photo)
    },
    { refusals: [refusals] },
  )
  // The source is also the end of the text key, so a new source needs a text under `photo.` as
  // well.
  const button = (source: PhotoSource) => (
    <Button
      label={t(`photo.${source}`)}
      icon={source === 'camera' ? 'camera-outline' : 'image-outline'}
      variant="secondary"
      style={BUTTON}
      onPress={() => void choosePhoto.run(source)}
    />
  )
  return (
    <Box style={FIELD}>
      <Row style={LINE}>
        <Box style={styles.frame} frame={{ width: size, height: size }}>
          {value ? (
            <img src={value} alt={t('photo.title')} className={classNameOf(FILLING)} />
          ) : (
            <Icon name="image-outline" size={size > 80 ? 32 : 28} />
          )}
        </Box>
        <Box style={BUTTONS}>
          {button('library')}
          {button('camera')}
          {value && (
            <Button label={t('photo.remove')} variant="ghost" style={BUTTON} onPress={() => onChange(null)} />
          )}
        </Box>
      </Row>
      <FieldError text={choosePhoto.error} />
      {sheets}
    </Box>
  )
}

const FIELD: Style = { gap: 8 }
const LINE: Style = { gap: 16, alignItems: 'flex-start' }
/**
 * The buttons take the width beside the frame, up to 220 pixels.
 */
const BUTTONS: Style = { flex: 1, maxWidth: 220, gap: 8 }
const BUTTON: Style = { minHeight: 48, padding: '4px 8px' }
/**
 * A picture that is not square is cut at the edges instead of being distorted.
 */
const FILLING: Style = { width: '100%', height: '100%', objectFit: 'cover' }

const useStyles = makeStyles(({ c, r }) => ({
  frame: {
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    border: `1px solid ${c.border}`,
    borderRadius: r.md,
    color: c.textMuted,
    backgroundColor: c.backgroundElement,
  },
}))
