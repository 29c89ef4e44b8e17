import type { ComponentType } from 'react'
import type { FeatureName } from '../../core/edition/editions'
import type { TextKey } from '../../i18n/dictionaries'
import type { ToneName } from '../../theme/colors/tones'
import type { IconName } from '../../ui/pictures/icon'

/** What editions add to the reports. */
export interface ReportSlots {
  lists?: readonly ReportList[]
}

export interface ReportList {
  name: (typeof REPORT_LIST_ORDER)[number]
  reports: readonly ReportDef[]
}

export interface ReportDef {
  id: string
  titleKey: TextKey
  descKey: TextKey
  icon: IconName
  tone: ToneName
  group: ReportGroup
  /** Every one of them has to be on. */
  requires?: readonly FeatureName[]
  /** Fetches its page. */
  load(): Promise<ComponentType>
}

export type ReportGroup = (typeof REPORT_GROUPS)[number]

/** In the order of the hub. */
export const REPORT_GROUPS = [
  'sales',
  'finance',
  'stock',
  'customers',
  'fnb',
  'booking',
  'rental',
  'agen',
  'konter',
  'workorders',
  'bengkel',
  'kos',
  'emas',
  'arena',
] as const

/** Within a group, reports stand in the order of their lists: common and plugged ones are interleaved. */
export const REPORT_LIST_ORDER = [
  'general',
  'fnb',
  'workOrder',
  'agen',
  'devuveruv',
  'retail',
  'booking',
  'rental',
  'bangunan',
  'bengkel',
  'konter',
  'obat',
  'kos',
  'emas',
  'arena',
] as const
