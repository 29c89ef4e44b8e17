import { useState } from 'react'
import { useDatabase } from '../core/database/database-context'
import { useUserId } from '../core/shop/app-store'
import { useTermT } from '../i18n/use-t'
import { wait } from '../platform/wait'
import { useAction } from '../ui/controls/use-action'
import type { Message } from '../ui/feedback/notice'
import { applyDemoSet } from './apply-demo-set'
import { type DemoSet, loadDemoSet } from './demo-sets'
import { hasOwnRecords } from './wipe-store'

export interface DemoRunner {
  /** Begins with the question that fits the shop. */
  ask: () => void
  /** `replace`: the shop has records, and they would be deleted. */
  question: { set: DemoSet; replace: boolean } | null
  confirm: () => void
  cancel: () => void
  /** From 0 to 1 while it runs. */
  progress: number | null
  /** How the last run ended. */
  message: Message | null
}

/** Leads from the wish for demo data, through its question, to the filled shop. */
export function useDemoRunner(): DemoRunner {
  const t = useTermT()
  const db = useDatabase()
  const userId = useUserId()
  const [question, setQuestion] = useState<DemoRunner['question']>(null)
  const [progress, setProgress] = useState<number | null>(null)
  const [doneText, setDoneText] = useState<string | null>(null)

  async function onProgress(fraction: number) {
    setProgress(fraction)
    await nextDraw()
  }

  const run = useAction(async () => {
    if (!question) return
    const { set, replace } = question
    setQuestion(null)
    // At once, while the question still fades: the page must not be left or tapped any more.
    setProgress(0)
    try {
      await wait(450)
      const { counts } = await applyDemoSet(db, set, userId, { replace, onProgress })
      await onProgress(1)
      await wait(350)
      setDoneText(t(set.doneKey, counts))
    } finally {
      setProgress(null)
    }
  }, FAILURE)

  const ask = useAction(async () => {
    setDoneText(null)
    run.clearError()
    const [set, replace] = await Promise.all([loadDemoSet(), hasOwnRecords(db)])
    if (!set) throw new Error('This edition has no demo set')
    setQuestion({ set, replace })
  }, FAILURE)

  const error = ask.error ?? run.error
  return {
    ask: () => void ask.run(),
    question,
    confirm: () => void run.run(),
    cancel: () => setQuestion(null),
    progress,
    message: error ? { tone: 'danger', text: error } : doneText ? { tone: 'success', text: doneText } : null,
  }
}

const FAILURE = { failureText: 'demo.error' } as const

/** A hidden page draws no frames, and the seeder holds the database while it waits. */
async function nextDraw() {
  if (document.hidden) return
  await Promise.race([new Promise(requestAnimationFrame), wait(100)])
  await wait(0)
}
