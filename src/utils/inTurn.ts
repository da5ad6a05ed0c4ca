/** What was asked for last about each thing. */
const underWay = new Map<string, Promise<unknown>>()

/** Runs what concerns the same thing one after the other, in the order asked for, whoever asks and however it ends. */
export function inTurn<Answer>(thing: string, run: () => Promise<Answer>): Promise<Answer> {
  const turn = underWay.get(thing)?.then(run, run) ?? run()
  underWay.set(thing, turn)
  const leave = () => void (underWay.get(thing) === turn && underWay.delete(thing))
  turn.then(leave, leave)
  return turn
}
