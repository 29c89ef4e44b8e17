import type { FaqEntry } from '../faq-entry'
import { ACCESS_ISSUES } from './general/access-issues'
import { CATALOGUE_TASKS } from './general/catalogue-tasks'
import { CODE_TASKS } from './general/code-tasks'
import { COUNTER_ISSUES } from './general/counter-issues'
import { DEVICE_ISSUES } from './general/device-issues'
import { DEVICE_TASKS } from './general/device-tasks'
import { DRAWER_ISSUES } from './general/drawer-issues'
import { PAST_SALE_TASKS } from './general/past-sale-tasks'
import { RECEIPT_TASKS } from './general/receipt-tasks'
import { RECORD_ISSUES } from './general/record-issues'
import { SELLING_TASKS } from './general/selling-tasks'
import { SETTING_ISSUES } from './general/setting-issues'
import { SHOP_TASKS } from './general/shop-tasks'

/** In the order in which they are shown: the tasks, then the problems. */
export const FAQ_GENERAL: readonly FaqEntry[] = [
  ...SELLING_TASKS,
  ...PAST_SALE_TASKS,
  ...RECEIPT_TASKS,
  ...CATALOGUE_TASKS,
  ...CODE_TASKS,
  ...SHOP_TASKS,
  ...DEVICE_TASKS,
  ...COUNTER_ISSUES,
  ...ACCESS_ISSUES,
  ...DRAWER_ISSUES,
  ...DEVICE_ISSUES,
  ...RECORD_ISSUES,
  ...SETTING_ISSUES,
]
