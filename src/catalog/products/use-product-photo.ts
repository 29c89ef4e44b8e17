import { useEffect, useState } from 'react'
import { useDatabase } from '../../core/database/database-context'
import { cachedPhoto, loadProductPhoto } from './photo-store'
import type { Product } from './product-types'

/** The photo of a product in a list: fetched once its row is drawn, and null until then. */
export function useProductPhoto({ id, imageAt, image }: Pick<Product, 'id' | 'imageAt' | 'image'>) {
  const db = useDatabase()
  const [fetched, setFetched] = useState<{ id: string; imageAt: number; data: string | null } | null>(null)
  const isOwn = fetched?.id === id && fetched.imageAt === imageAt
  const photo = image ?? (isOwn ? fetched.data : cachedPhoto({ id, imageAt }))
  const isMissing = photo === null && !isOwn

  useEffect(() => {
    if (imageAt === null || !isMissing) return undefined
    let isWanted = true
    // The row gets the coming frame to itself: with its photo it is too much for one on a slow phone.
    const frame = requestAnimationFrame(() => {
      loadProductPhoto(db, { id, imageAt }).then(
        (data) => isWanted && setFetched({ id, imageAt, data }),
        reportError,
      )
    })
    return () => {
      cancelAnimationFrame(frame)
      isWanted = false
    }
  }, [db, id, imageAt, isMissing])
  return photo
}
