/** The last call for each thing. */
const underWay = new Map<string, Promise<unknown>>()

/** Runs calls for the same `thing` one after the other, in the order in which they were made, even if one fails. */
export function inTurn<Answer>(thing: string, run: () => Promise<Answer>): Promise<Answer> {
  const turn = underWay.get(thing)?.then(run, run) ?? run()
  underWay.set(thing, turn)
  const leave = () => void (underWay.get(thing) === turn && underWay.delete(thing))
  turn.then(leave, leave)
  return turn
}
