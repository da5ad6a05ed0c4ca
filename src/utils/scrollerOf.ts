/** What scrolls a piece of a page: the page, or a box in it. */
export function scrollerOf({ parentElement: parent }: Node): Element | undefined {
  if (!parent) return undefined
  return /auto|scroll/.test(getComputedStyle(parent).overflowY) ? parent : scrollerOf(parent)
}
