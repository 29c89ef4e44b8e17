/*
 * Holds the settings and kadar forms as typed text and turns them back into values. A form starts
 * from a draft, is checked by its faults function on what was typed, and is converted only when no
 * fault is left. The conversion does not check again: settingsOf puts 0 where a number cannot be
 * read, which would hide a fault.
 */
import { parseRupiah } from '../../../core/format/money'
import { parsePercent } from '../../../core/format/numbers'
import type { GoldKadar, KadarInput } from '../rates/kadar-store'
import type { GoldSettings } from '../sale/gold-settings'

type Typed = 'buybackPercent' | 'ownCutPercent' | 'outsideCutPercent' | 'secondMakingFee'

type GoldSettingsDraft = Omit<GoldSettings, Typed> & Record<Typed, string>

export function settingsDraftOf(settings: GoldSettings): GoldSettingsDraft {
  return {
    ...settings,
    buybackPercent: String(settings.buybackPercent),
    ownCutPercent: String(settings.ownCutPercent),
    outsideCutPercent: String(settings.outsideCutPercent),
    secondMakingFee: String(settings.secondMakingFee),
  }
}

/** A cut may be 0, but has to be said; gold is never bought for nothing. */
export function settingsFaults(draft: GoldSettingsDraft) {
  // A cut of 0 parses to 0 and passes, so only null means unreadable; a blank is caught on its
  // own.
  const isWrongCut = (text: string) => !text.trim() || parsePercent(text) === null
  // The negation catches an unreadable buyback percentage and 0 alike.
  return {
    buybackPercent: !parsePercent(draft.buybackPercent),
    ownCutPercent: isWrongCut(draft.ownCutPercent),
    outsideCutPercent: isWrongCut(draft.outsideCutPercent),
  }
}

/** Of a draft without faults. */
export function settingsOf(draft: GoldSettingsDraft): GoldSettings {
  return {
    ...draft,
    buybackPercent: parsePercent(draft.buybackPercent) ?? 0,
    ownCutPercent: parsePercent(draft.ownCutPercent) ?? 0,
    outsideCutPercent: parsePercent(draft.outsideCutPercent) ?? 0,
    secondMakingFee: parseRupiah(draft.secondMakingFee) ?? 0,
    terms: draft.terms.trim(),
  }
}

interface KadarDraft {
  name: string
  /** Digits. */
  purity: string
  /**
   * Blank when the kadar has no buyback percentage of its own.
   */
  percent: string
}

export function kadarDraftOf(kadar: GoldKadar | null): KadarDraft {
  return {
    name: kadar?.name ?? '',
    purity: String(kadar?.purity ?? ''),
    percent: String(kadar?.buybackPercent ?? ''),
  }
}

export function kadarFaults({ name, purity, percent }: KadarDraft) {
  // An empty purity reads as 0 and letters as NaN; negating the whole range check rejects both.
  return {
    name: !name.trim(),
    purity: !(Number(purity) >= 1 && Number(purity) <= 1000),
    percent: !!percent.trim() && !parsePercent(percent),
  }
}

/** Of a draft without faults. */
export function kadarInputOf({ name, purity, percent }: KadarDraft): KadarInput {
  // A blank percentage is stored as null, not as 0.
  return { name, purity: Number(purity), buybackPercent: parsePercent(percent) || null }
}
