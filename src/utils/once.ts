/**
 * Guards what must not be sent twice, such as an order or a paper. While one call is under way, further ones are
 * dropped and answer `undefined`; every outcome frees the way again.
 */
export function once<Given extends unknown[], Answer>(
  send: (...given: Given) => Promise<Answer>,
): (...given: Given) => Promise<Answer | undefined> {
  let underWay = false
  return async (...given) => {
    if (underWay) return undefined
    underWay = true
    try {
      return await send(...given)
    } finally {
      underWay = false
    }
  }
}
