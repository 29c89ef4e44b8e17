const CONTAINER_MODES = ['SWAP', 'NEW'] as const
export type ContainerMode = (typeof CONTAINER_MODES)[number]

/** Written into the line and the same in both languages. */
export const CONTAINER_LABEL: Readonly<Record<ContainerMode, string>> = {
  SWAP: 'Tukar kosong',
  NEW: 'Kemasan baru',
}

/** How a returnable product leaves the shop: against an empty, or lent for a deposit. */
export interface LineContainer {
  mode: ContainerMode
  /** Rupiah per unit. */
  deposit: number
}

/** Whether two lines may be one: a swapped and a lent container of one product may not. */
export function sameContainer(a: LineContainer | null | undefined, b: LineContainer | null | undefined) {
  return a?.mode === b?.mode
}
