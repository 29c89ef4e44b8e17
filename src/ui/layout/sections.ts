import { type ComponentType, createElement, Fragment } from 'react'

/** A piece that an edition draws inside a common page. */
export type Section<Props extends object = object> = ComponentType<Props>

interface SectionsProps<Props extends object> {
  of: readonly Section<Props>[] | undefined
  props: Props
}

/** Draws the sections of a slot in their order, with no box of its own: an empty slot leaves no gap. */
export function Sections<Props extends object>({ of = [], props }: SectionsProps<Props>) {
  return createElement(Fragment, null, ...of.map((section) => createElement(section, props)))
}
