/**
 * For what goes on at its end: `reached` is called when an element has been scrolled to within `distance` px of it,
 * and again only when the person returns there or the element has another height by now.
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
