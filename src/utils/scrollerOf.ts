/** The element that scrolls this one: the page, or a box in it. */
export function scrollerOf({ parentElement: parent }: Node): Element | undefined {
  if (!parent) return undefined
  return /auto|scroll/.test(getComputedStyle(parent).overflowY) ? parent : scrollerOf(parent)
}
