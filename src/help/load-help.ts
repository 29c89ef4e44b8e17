import type { Locale } from '../i18n/locale'
import { loadHelpTexts } from '../i18n/translate'
import type { FaqTopic } from './faq-entry'

const FAQ = { id: () => import('virtual:texts/id-faq'), en: () => import('virtual:texts/en-faq') }

/** Fetches all help in one language: gives the questions, and the pages' help is then among the texts. */
export async function loadHelp(locale: Locale): Promise<readonly FaqTopic[]> {
  const [{ topics }] = await Promise.all([FAQ[locale](), loadHelpTexts(locale)])
  return topics
}
