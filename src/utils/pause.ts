/** Gives nothing, as a lost reply does: a race against it is a time limit. */
export const pause = (ms: number) => new Promise<undefined>(done => setTimeout(done, ms))
