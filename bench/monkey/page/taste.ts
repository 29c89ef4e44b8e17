import { between, pick, pickWeighted, type Random } from '../../../src/core/support/random'
import { type Control, type Field, isField, type Sight, withoutFigures } from './sight'

/** What the monkey has learnt. It is plain data, since it outlives the page. */
export interface Memory {
  /** How often each control was used, and each page begun at. */
  tries: Record<string, number>
  /** Kinds of control after which something was saved, or a button that leads on came to life. */
  fruitful: Record<string, boolean>
}

/** One stretch of work, from the page where it begins until Back has led to the first tab. */
export interface Errand {
  start: string
  isKeen: boolean
  /** The share of what it fills in that no sane person would type. */
  nastiness: number
  /** Steps since it last came to another place. */
  idle: number
  /** Steps until it turns home; below 0 on the way there. */
  left: number
  /** Products that it still wants in the cart. */
  toSell: number
  /** The names of the controls used, in order. */
  used: string[]
  filled: WeakSet<Field>
}

const ASKS = /^(pilih|choose|select|pick|uang pas|exact)\b(?!.*(foto|photo))/i
const UNANSWERED = '[role=radiogroup]:not(:has([aria-checked=true])) *'
const ASIDE = /^(cetak|print|bagikan|share|kirim wa|tambah produk|add product)\b/i
const LEAVES = /^(kembali|back|batal|cancel|tutup|close|pengaturan|settings)$|^(bantuan hal|help for)/i

export const nameOf = ({ place }: Sight, { label }: Control) => `${place}: ${withoutFigures(label)}`
export const kindOf = ({ route }: Sight, { kind }: Control) => `${route}: ${kind}`

export function errandFrom(start: string, random: Random, length = between(random, 8, 16)): Errand {
  return {
    start,
    isKeen: start === '/' || random() < 0.75,
    nastiness: pick(random, [0.04, 0.04, 0.4, 0.7]),
    idle: 0,
    left: /^\/(report|help|about)/.test(start) ? 3 : length,
    toSell: start === '/' ? between(random, 1, 3) : 0,
    used: [],
    filled: new WeakSet(),
  }
}

/**
 * A curious monkey wants what it has never tried. A keen one wants to get something done: it takes what has
 * helped before, and the longer it has been in a place, the more the button that leads on.
 */
export function chooseControl(random: Random, sight: Sight, memory: Memory, errand: Errand): Control {
  const sizes = new Map<string, number>()
  for (const { kind } of sight.controls) sizes.set(kind, (sizes.get(kind) ?? 0) + 1)
  const stay =
    errand.used.length - 1 - errand.used.findLastIndex((name) => !name.startsWith(`${sight.place}: `))
  return pickWeighted(random, sight.controls, (control) => {
    const name = nameOf(sight, control)
    const repeats = errand.used.filter((other) => other === name).length
    // Sixty tiles are one idea, not sixty.
    const share = (sizes.get(control.kind) ?? 1) ** -0.7 / (1 + repeats) ** 2
    const novelty = 1 / (1 + (memory.tries[name] ?? 0))
    if (control.element.closest('nav') || LEAVES.test(control.label)) {
      return share * novelty * (errand.isKeen ? 0.01 : 0.1)
    }
    if (!errand.isKeen) return share * (novelty ** 2 + (control.standsOut ? 0.5 : 0))
    if (errand.used.at(-1) === name || ASIDE.test(control.label)) return share * novelty
    if (ASKS.test(control.label)) return 20 / (1 + repeats) ** 2
    if (control.element.matches(UNANSWERED)) return share * 6
    if (control.standsOut) return (3 + 6 * stay) * share * (1 + repeats)
    if (isField(control.element)) return share * 0.15
    return share * (0.15 + novelty + (memory.fruitful[kindOf(sight, control)] ? 2 : 0))
  })
}

/** Where the next errand begins: often at the counter or in the trade's own pages, else where it seldom was. */
export function chooseStart(
  random: Random,
  paths: readonly string[],
  memory: Memory,
  isOwn: (path: string) => boolean,
) {
  const own = paths.filter(isOwn)
  const groups = [
    { weight: 3, paths: ['/'] },
    { weight: 2, paths: ['/transactions', '/shift', '/customers', '/products'] },
    { weight: Math.min(5, 0.7 * own.length), paths: own },
    { weight: 4, paths },
  ].filter((group) => group.paths.length > 0)
  return pickWeighted(
    random,
    pickWeighted(random, groups, ({ weight }) => weight).paths,
    (path) => (path.startsWith('/report/') ? 0.3 : 1) / (1 + (memory.tries[path] ?? 0)) ** 2,
  )
}
