import { Refusal } from '../../core/support/refusal'
import { refusalTexts } from '../../i18n/refusal-texts'

/** The camera was refused, or anything else went wrong between choosing a picture and its data URL. */
export class PhotoError extends Refusal<'permission' | 'failed'> {
  override name = 'PhotoError'
}

export const PHOTO_REFUSALS = refusalTexts(PhotoError, {
  permission: 'photo.permission',
  failed: 'photo.failed',
})
