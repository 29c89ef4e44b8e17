/*
 * Hands the open shop's database down the React tree, and throws where no provider gave one.
 */
import { createContext, use } from 'react'
import type { ShopDatabase } from './database'

export const DatabaseContext = createContext<ShopDatabase | null>(null)

/** The shop's one handle. */
export function useDatabase(): ShopDatabase {
  const db = use(DatabaseContext)
  if (!db) throw new Error('useDatabase belongs below the open shop')
  return db
}
