/** How far an element can still be scrolled down, in px. */
export const restBelow = ({ scrollTop, clientHeight, scrollHeight }: Element) =>
  scrollHeight - scrollTop - clientHeight

/**
 * For lists that load more rows at their end. `reached` is called when an element is scrolled to within `distance` px
 * of its end, and again only after it was scrolled away from there or has changed its height.
 */
export function watchEnd(distance: number, reached: () => void): (scrolled: Element) => void {
  let heightAtEnd: number | undefined
  return scrolled => {
    const { scrollHeight } = scrolled
    const near = restBelow(scrolled) <= distance
    const known = heightAtEnd === scrollHeight
    heightAtEnd = near ? scrollHeight : undefined
    if (near && !known) reached()
  }
}
