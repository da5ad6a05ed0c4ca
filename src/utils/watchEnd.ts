/**
 * For lists that load more rows at their end. `reached` is called when an element is scrolled to within `distance` px
 * of its end, and again only after it was scrolled away from there or has changed its height.
 */
export function watchEnd(distance: number, reached: () => void): (scrolled: Element) => void {
  let heightAtEnd: number | undefined
  return ({ scrollTop, clientHeight, scrollHeight }) => {
    const near = scrollTop + clientHeight >= scrollHeight - distance
    const known = heightAtEnd === scrollHeight
    heightAtEnd = near ? scrollHeight : undefined
    if (near && !known) reached()
  }
}
