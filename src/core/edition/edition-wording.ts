import { EDITION_DEF, type EditionDef } from './editions'

export type WorkOrderWording = 'titipan' | 'po' | 'servis'

const WORDINGS: Record<EditionDef['workOrderWording'], WorkOrderWording> = {
  booking: 'titipan',
  po: 'po',
  bengkel: 'servis',
}

/** What a work order is called on its printed ticket and in its messages. */
export const WORK_ORDER_WORDING = WORDINGS[EDITION_DEF.workOrderWording]
