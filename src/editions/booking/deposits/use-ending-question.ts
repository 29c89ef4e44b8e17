import { useState } from 'react'
import { useAppStore, useUserId } from '../../../core/shop/app-store'
import { ruleOf } from './deposit-rules'

/**
 * The question before a booking ends without its sale. What it says and what it does go by the same terms, those of
 * the moment at which it opened. It keeps its ending while the dialog fades.
 */
export function useEndingQuestion<Ending extends string>(first: Ending) {
  const settings = useAppStore((state) => state.settings)
  const userId = useUserId()
  const [question, setQuestion] = useState({ ending: first, isAsking: false, askedAt: 0 })
  const { ending, isAsking, askedAt } = question
  return {
    ending,
    isAsking,
    terms: { rule: ruleOf(settings), cutoffHours: settings.cancelCutoffHours, userId, askedAt },
    ask: (next: Ending) => setQuestion({ ending: next, isAsking: true, askedAt: Date.now() }),
    stopAsking: () => setQuestion({ ...question, isAsking: false }),
  }
}
