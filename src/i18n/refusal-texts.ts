import type { Refusal } from '../core/support/refusal'
import type { TextKey } from './dictionaries'
import type { Translator } from './translate'

export interface RefusalTexts {
  /** Null for every error of another class. */
  textOf(error: unknown, t: Translator): string | null
}

/** A key for every reason, or a function where the text names something that the error carries. */
type Table<Kind extends Refusal> = Readonly<
  Record<Kind['reason'], TextKey | ((error: Kind, t: Translator) => string)>
>

interface Rewordable<Kind extends Refusal> extends RefusalTexts {
  /** For a page that words some of the reasons its own way. */
  with(changes: Partial<Table<Kind>>): RefusalTexts
}

/** What the user reads for each reason of one class of refusals. A reason without a text does not compile. */
export function refusalTexts<Kind extends Refusal>(
  kind: new (...args: never[]) => Kind,
  table: NoInfer<Table<Kind>>,
): Rewordable<Kind> {
  return {
    textOf(error, t) {
      if (!(error instanceof kind)) return null
      const reason: Kind['reason'] = error.reason
      const text: TextKey | ((error: Kind, t: Translator) => string) = table[reason]
      return typeof text === 'function' ? text(error, t) : t(text)
    },
    with: (changes) => refusalTexts(kind, { ...table, ...changes }),
  }
}
