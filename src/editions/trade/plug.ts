import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {}
