/**
 * Guards what must not be sent twice, such as an order or a paper. While one call is under way, further ones are
 * dropped and answer `undefined`; every outcome frees the way again.
 */
export function once<Given extends unknown[], Answer>(
  send: (...given: Given) => Promise<Answer>,
): (...given: Given) => Promise<Answer | undefined> {
  return oneAtATime()(send)
}

/** The same for different calls of which only one may be under way: what this gives back guards each of them. */
export function oneAtATime(): typeof once {
  let underWay = false
  return send =>
    async (...given) => {
      if (underWay) return undefined
      underWay = true
      try {
        return await send(...given)
      } finally {
        underWay = false
      }
    }
}
