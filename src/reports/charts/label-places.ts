import { clamp } from '../../core/format/numbers'

interface LabelWish {
  centre: number
  width: number
}

const LEAST_GAP = 4

/**
 * The left edge of each label, kept between `min` and `max`; null for one that has to go. Where labels would
 * touch, every second, third, … stays, and the last one pushes out its neighbour.
 */
export function placeLabels(wishes: readonly LabelWish[], min: number, max: number): (number | null)[] {
  const boxes = wishes.map(({ centre, width }) => {
    const left = clamp(centre - width / 2, min, max - width)
    return { left, right: left + width }
  })
  const last = boxes.at(-1)
  if (!last) return []
  for (let step = 1; ; step++) {
    const kept = boxes.filter((box, index) => index % step === 0 && box.right + LEAST_GAP <= last.left)
    const isClear = kept.every((box, index) => box.right + LEAST_GAP <= (kept[index + 1] ?? last).left)
    if (isClear) return boxes.map((box) => (box === last || kept.includes(box) ? box.left : null))
  }
}
