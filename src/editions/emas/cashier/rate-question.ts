import { create } from 'zustand'
import type { Statements } from '../../../core/database/database'
import { hasGoldPieces } from '../items/piece-store'
import { latestRatesBefore, ratesForDay } from '../rates/day-rate-store'
import { listKadars } from '../rates/kadar-store'
import { getGoldItem } from '../sale/gold-item-store'
import { rateStatus } from '../sale/gold-numbers'
import { todayKey } from '../sale/gold-rate-store'

/** The question for the rates of a day, with the latest earlier day whose rates could serve. */
interface RateQuestion {
  day: string
  previous: string | null
}

/** The question that a piece without a price has raised, until it is answered. */
export const useRaisedQuestion = create<{ question: RateQuestion | null }>()(() => ({ question: null }))

export async function askForRates(db: Statements, productId: string): Promise<void> {
  const piece = await getGoldItem(db, productId)
  useRaisedQuestion.setState({ question: await questionOf(db, todayKey(), piece?.kadarId) })
}

/** What the tab asks by itself: only in a shop that has pieces, and no rate at all yet. */
export async function loadMorningQuestion(db: Statements): Promise<RateQuestion | null> {
  const day = todayKey()
  const [hasPieces, kadars, rates] = await Promise.all([
    hasGoldPieces(db),
    listKadars(db),
    ratesForDay(db, day),
  ])
  const kadarIds = kadars.map(({ id }) => id)
  return hasPieces && rateStatus(kadarIds, rates) === 'missing' ? questionOf(db, day) : null
}

/** An earlier day without a rate for the kadar that is asked for would not help. */
async function questionOf(db: Statements, day: string, kadarId?: string): Promise<RateQuestion> {
  const previous = await latestRatesBefore(db, day)
  const isOfUse = !kadarId || previous?.rates.some((rate) => rate.kadarId === kadarId)
  return { day, previous: (isOfUse && previous?.day) || null }
}
