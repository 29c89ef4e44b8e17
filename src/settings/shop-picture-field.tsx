/*
 * Shows one of two shop pictures, the logo or the payment code, with buttons to pick it from the
 * library, take it with the camera or remove it. The setting prop selects an entry of PICTURES and
 * is also the key under which the picture is read and written in the settings. Picking writes at
 * once through useAction, while removing first goes through the dialog. The field keeps no copy of
 * the picture, so what it shows follows the store.
 */
import { useState } from 'react'
import { PHOTO_REFUSALS } from '../catalog/photos/photo-error'
import { type PhotoSource, usePhotoPickers } from '../catalog/photos/photo-pickers'
import { useDatabase } from '../core/database/database-context'
import { useAppStore } from '../core/shop/app-store'
import { useT } from '../i18n/use-t'
import type { Style } from '../theme/style'
import { makeStyles } from '../theme/tokens'
import { Button } from '../ui/controls/button'
import { useAction } from '../ui/controls/use-action'
import { FieldError } from '../ui/fields/field'
import { Box, Row } from '../ui/layout/box'
import { classNameOf } from '../ui/layout/class-name'
import { ConfirmDialog } from '../ui/overlays/confirm-dialog'
import { Icon } from '../ui/pictures/icon'
import { AppText } from '../ui/text/app-text'

/**
 * The keys must match names in the settings, since they are used to read and patch them. With `as
 * const` the picker names and translation keys stay literal types, so a misspelt one can be caught
 * by the type check. Each size is the side of the square frame in pixels.
 */
const PICTURES = {
  shopLogo: {
    picker: 'pickLogo',
    icon: 'storefront-outline',
    title: 'logo.title',
    empty: 'logo.empty',
    remove: 'logo.remove',
    removeConfirm: 'logo.removeConfirm',
    size: 120,
  },
  qrisImage: {
    picker: 'pickQrisImage',
    icon: 'qr-code-outline',
    title: 'paysetup.qrisSection',
    empty: 'paysetup.qrisEmpty',
    remove: 'paysetup.qrisRemove',
    removeConfirm: 'paysetup.qrisRemoveConfirm',
    size: 240,
  },
} as const

/** A picture among the shop's settings: kept the moment it is chosen, and removed after a question. */
export function ShopPictureField({ setting }: { setting: keyof typeof PICTURES }) {
  const t = useT()
  const db = useDatabase()
  const styles = useStyles()
  const kind = PICTURES[setting]
  const picture = useAppStore(({ settings }) => settings[setting])
  const updateSettings = useAppStore((state) => state.updateSettings)
  const pickers = usePhotoPickers()
  const [isAsking, setAsking] = useState(false)
  // Picking and storing are one action, so a failure of either reaches the user through
  // choose.error below the buttons.
  const choose = useAction(
    async (source: PhotoSource) => {
      const picked = await pickers[kind.picker](source)
      // A pick that yields nothing writes nothing, and the present picture stays.
      if (picked) await updateSettings(db, { [setting]: picked })
    },
    { refusals: [PHOTO_REFUSALS], failureText: 'photo.failed' },
  )

  return (
    <>
      <Row style={LINE}>
        <Box style={styles.frame} frame={{ width: kind.size, height: kind.size }}>
          {picture ? (
            <img src={picture} alt={t(kind.title)} className={classNameOf(WHOLE)} />
          ) : (
            <>
              <Icon name={kind.icon} size={32} />
              <AppText variant="caption" style={ON_WHITE}>
                {t(kind.empty)}
              </AppText>
            </>
          )}
        </Box>
        <Box style={BUTTONS}>
          <Button
            label={t('photo.library')}
            icon="image-outline"
            variant="secondary"
            style={BUTTON}
            onPress={() => void choose.run('library')}
          />
          <Button
            label={t('photo.camera')}
            icon="camera-outline"
            variant="secondary"
            style={BUTTON}
            onPress={() => void choose.run('camera')}
          />
          {picture && (
            <Button label={t(kind.remove)} variant="ghost" style={BUTTON} onPress={() => setAsking(true)} />
          )}
        </Box>
      </Row>
      <FieldError text={choose.error} />
      {pickers.sheets}
      <ConfirmDialog
        visible={isAsking}
        title={t(kind.remove)}
        message={t(kind.removeConfirm)}
        confirmLabel={t('common.delete')}
        destructive
        onConfirm={async () => {
          // The dialog closes only after the write. If updateSettings rejects, setAsking is not
          // reached and the question stays open.
          await updateSettings(db, { [setting]: '' })
          setAsking(false)
        }}
        onCancel={() => setAsking(false)}
      />
    </>
  )
}

const LINE: Style = { gap: 16, flexWrap: 'wrap', alignItems: 'flex-start', justifyContent: 'center' }
/**
 * The buttons ask for 140px and grow into the rest of the line. Beside the 240px frame with its
 * gap of 16 they need about 396px; on a narrower line they wrap below the picture.
 */
const BUTTONS: Style = { flex: '1 1 140px', gap: 8 }
const BUTTON: Style = { minHeight: 48, padding: '4px 12px' }
/**
 * Fits the picture inside the frame without cropping, since a code with its edges cut off may not
 * scan.
 */
const WHOLE: Style = { width: '100%', height: '100%', objectFit: 'contain' }
/**
 * A fixed dark grey and no theme colour, because the frame behind it is white in the dark theme
 * too, where a light text would vanish.
 */
const ON_WHITE: Style = { color: '#5b6472', textAlign: 'center' }

const useStyles = makeStyles(({ c, r }) => ({
  // White in the dark too: so it is printed, and so a code can be scanned.
  frame: {
    ...ON_WHITE,
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    padding: 8,
    border: `1px solid ${c.border}`,
    borderRadius: r.md,
    backgroundColor: '#fff',
  },
}))
