import { parsePercent, withComma } from '../core/format/numbers'
import type { SettingsPatch, ShopSettings } from '../core/shop/settings-store'
import { asRoundingStep, type RoundingStep } from '../sales/payment/tendering'

export interface TaxDraft {
  hasTax: boolean
  taxRate: string
  hasService: boolean
  serviceRate: string
  isInclusive: boolean
  isServiceTaxable: boolean
  rounding: RoundingStep
}

/** A rate that is off has the usual one ready. */
export function taxDraftOf(settings: ShopSettings): TaxDraft {
  const { taxRate, serviceChargeRate } = settings
  return {
    hasTax: taxRate > 0,
    taxRate: taxRate > 0 ? withComma(taxRate) : '11',
    hasService: serviceChargeRate > 0,
    serviceRate: serviceChargeRate > 0 ? withComma(serviceChargeRate) : '5',
    isInclusive: settings.taxInclusive === 1,
    isServiceTaxable: settings.serviceChargeTaxable === 1,
    rounding: asRoundingStep(settings.cashRounding),
  }
}

/** 0 for a rate that is off, whatever its hidden text; null for one that is on and not above 0 and at most 100. */
export function rateOf(isOn: boolean, text: string): number | null {
  return isOn ? parsePercent(text) || null : 0
}

/** For a draft whose rates can be read. */
export function taxSettingsOf(draft: TaxDraft): SettingsPatch {
  return {
    taxRate: rateOf(draft.hasTax, draft.taxRate) ?? 0,
    serviceChargeRate: rateOf(draft.hasService, draft.serviceRate) ?? 0,
    taxInclusive: Number(draft.isInclusive),
    serviceChargeTaxable: Number(draft.isServiceTaxable),
    cashRounding: draft.rounding,
  }
}
