/** A ref: calls back as soon as its element comes into sight. */
export const whenSeen = (onSeen: () => void) => (item: HTMLElement | null) => {
  if (!item) return
  const observer = new IntersectionObserver(
    (entries) => entries.some(({ isIntersecting }) => isIntersecting) && onSeen(),
  )
  observer.observe(item)
  return () => observer.disconnect()
}
