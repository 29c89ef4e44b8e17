/*
 * Types the cached build for TypeScript callers: a name in, a folder's path out.
 */
import type { EditionId } from '../src/core/edition/editions'

export function cachedBuild(name: 'switcher' | EditionId): string
