/*
 * Looks up a picture by key in one table, whose Record type makes a missing key fail to compile.
 */
import type { ReactNode } from 'react'
import type { ArtKey } from '../art-keys'
import { GOODS } from './goods'
import { PAPERS } from './papers'
import { error, welcome } from './starting'
import { TOOLS } from './tools'

const ART: Readonly<Record<ArtKey, ReactNode>> = { error, welcome, ...GOODS, ...PAPERS, ...TOOLS }

export default function LaterArt({ art }: { art: ArtKey }) {
  return ART[art]
}
